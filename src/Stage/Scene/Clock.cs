namespace Kestrune.Stage;

/// <summary>The scene's time: everything that moves or waits reads it here, never from the machine.</summary>
public sealed class Clock
{
    /// <summary>After a pause or a slow frame, game time goes on from where it was instead of leaping.</summary>
    private const double LongestStep = 0.05;

    private readonly TimeProvider _source;
    private readonly long _start;
    private long _last;
    private long _restedSince;
    private double _passed;

    internal Clock(TimeProvider source)
    {
        _source = source;
        _start = _last = source.GetTimestamp();
    }

    /// <summary>Number of the current frame, counted from 1.</summary>
    public int Frame { get; private set; }

    /// <summary>Seconds of game time since the start; runs with <see cref="Scale"/>.</summary>
    public double Time { get; private set; }

    /// <summary>
    /// Game seconds by which things move in this frame. It is short even when the scene has slept for minutes.
    /// </summary>
    public double Delta { get; private set; }

    /// <summary>Real seconds since the last frame.</summary>
    public double RealDelta { get; private set; }

    /// <summary>How fast game time runs: 0 stops it, 1 is normal.</summary>
    public double Scale { get; set; } = 1;

    /// <summary>Real seconds since the start, also while the window is minimised.</summary>
    public double RealTime => _source.GetElapsedTime(_start).TotalSeconds;

    public DateTimeOffset UtcNow => _source.GetUtcNow();

    public TimeProvider Source => _source;

    /// <summary>Real time at which the last frame began.</summary>
    internal double SteppedAt => _source.GetElapsedTime(_start, _last).TotalSeconds;

    /// <summary>When game time will be this, if nobody stops it or changes its pace; null while it stands still.</summary>
    internal double? RealTimeOf(double time) => Scale > 0 ? SteppedAt + (time - Time) / Scale : null;

    internal void Step()
    {
        var now = _source.GetTimestamp();
        RealDelta = _source.GetElapsedTime(_last, now).TotalSeconds;
        // Sleep until something is due belongs to the game; slow work doesn't.
        var slept = Frame == 0 ? 0 : _source.GetElapsedTime(_restedSince, now).TotalSeconds;
        var passed = slept + Math.Min(RealDelta - slept, LongestStep);
        _last = now;
        _passed = passed * Scale;
        Delta = Math.Min(passed, LongestStep) * Scale;
        Time += _passed;
        Frame++;
    }

    /// <summary>The work of a frame, or a pause, is over.</summary>
    internal void Rest() => _restedSince = _source.GetTimestamp();

    /// <summary>Seconds that this frame adds to something begun in a given one: none yet in that same frame.</summary>
    internal double PassedFor(int begunIn, bool real = false) =>
        Frame == begunIn ? 0
        : real ? RealDelta
        : _passed;
}
