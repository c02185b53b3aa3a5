namespace Kestrune.Stage;

/// <summary>What a routine can wait for besides other routines and whatever else has an end.</summary>
public abstract class Wait
{
    /// <summary>Seconds of game time.</summary>
    public static Wait Seconds(double seconds) => new Span(seconds, false);

    /// <summary>Seconds of real time, also while game time stands still.</summary>
    public static Wait RealSeconds(double seconds) => new Span(seconds, true);

    /// <summary>
    /// It is looked at in every frame, but asks for none: what it depends on has to happen in the scene. Where time alone
    /// decides, it takes a limit.
    /// </summary>
    public static Func<bool> Until(Func<bool> condition) => condition;

    /// <summary>The same, but no longer than so many seconds of game time.</summary>
    public static Wait Until(Func<bool> condition, double most) => new Span(most, false, condition);

    public static Func<bool> While(Func<bool> condition) => () => !condition();

    /// <summary>Gives the test whether it is over.</summary>
    internal abstract Func<bool> Begin(Clock clock);

    /// <summary>Real time at which it will be over if nothing else happens.</summary>
    internal abstract double? EndsAt(Clock clock);

    internal sealed class NextFrame : Wait
    {
        internal override Func<bool> Begin(Clock clock)
        {
            var frame = clock.Frame;
            return () => clock.Frame > frame;
        }

        internal override double? EndsAt(Clock clock) => 0;
    }

    private sealed class Span(double seconds, bool isReal, Func<bool>? orUntil = null) : Wait
    {
        private double _end;

        internal override Func<bool> Begin(Clock clock)
        {
            _end = Time(clock) + seconds;
            return () => Time(clock) >= _end - 1e-6 || orUntil?.Invoke() == true;
        }

        internal override double? EndsAt(Clock clock) => isReal ? _end : clock.RealTimeOf(_end);

        private double Time(Clock clock) => isReal ? clock.RealTime : clock.Time;
    }
}
