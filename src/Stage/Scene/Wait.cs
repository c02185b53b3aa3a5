namespace Kestrune.Stage;

/// <summary>A step of a routine that waits for some time, for a condition, or for the next frame.</summary>
public abstract class Wait
{
    /// <summary>Waits for this many seconds of game time.</summary>
    public static Wait Seconds(double seconds) => new Span(seconds, false);

    /// <summary>Waits for this many seconds of real time, even while game time is stopped.</summary>
    public static Wait RealSeconds(double seconds) => new Span(seconds, true);

    /// <summary>
    /// Waits until a condition holds. The condition is checked in every frame, but a scene at rest has no frames, so something
    /// in the scene has to change with it. To wait for a time, use <see cref="Seconds"/>.
    /// </summary>
    public static Func<bool> Until(Func<bool> condition) => condition;

    /// <summary>Waits until a condition holds, but at most this many seconds of game time.</summary>
    public static Wait Until(Func<bool> condition, double most) => new Span(most, false, condition);

    public static Func<bool> While(Func<bool> condition) => () => !condition();

    /// <summary>Begins to wait, and returns the test for whether the wait is over.</summary>
    internal abstract Func<bool> Begin(Clock clock);

    /// <summary>Returns a wait for the time that is left of this one, to continue it after a pause.</summary>
    internal virtual Wait Remainder(Clock clock) => this;

    /// <summary>
    /// The real time at which the wait ends by itself: 0 for the next frame, null for a wait in game time while game time is
    /// stopped.
    /// </summary>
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
            // A routine that waits in a loop for the rest of a time would never leave a frame that comes a hair too early.
            var frame = seconds > 0 ? clock.Frame : clock.Frame - 1;
            return () => (clock.Frame > frame && Time(clock) >= _end - 1e-6) || orUntil?.Invoke() == true;
        }

        internal override Wait Remainder(Clock clock) => new Span(_end - Time(clock), isReal, orUntil);

        internal override double? EndsAt(Clock clock) => isReal ? _end : clock.RealTimeOf(_end);

        private double Time(Clock clock) => isReal ? clock.RealTime : clock.Time;
    }
}
