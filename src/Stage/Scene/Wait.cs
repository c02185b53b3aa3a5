namespace Kestrune.Stage;

/// <summary>What a routine can wait for besides frames and other routines.</summary>
public abstract class Wait
{
    /// <summary>Seconds of game time.</summary>
    public static Wait Seconds(double seconds) => new Span(seconds, c => c.Time, false);

    /// <summary>Seconds of real time, also while game time stands still.</summary>
    public static Wait RealSeconds(double seconds) => new Span(seconds, c => c.RealTime, true);

    public static Func<bool> Until(Func<bool> condition) => condition;

    public static Func<bool> While(Func<bool> condition) => () => !condition();

    internal double? EndsAt { get; private protected set; }

    internal abstract Func<bool> Begin(Clock clock);

    private sealed class Span(double seconds, Func<Clock, double> time, bool real) : Wait
    {
        internal override Func<bool> Begin(Clock clock)
        {
            var end = time(clock) + seconds;
            EndsAt =
                real ? end
                : clock.Scale > 0 ? clock.RealTime + (end - clock.Time) / clock.Scale
                : null;
            return () => time(clock) >= end - 1e-6;
        }
    }
}
