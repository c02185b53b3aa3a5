namespace Kestrune.Stage;

/// <summary>The scene's time: everything that moves or waits reads it here, never from the machine.</summary>
public sealed class Clock
{
    /// <summary>After a pause or a slow frame, game time goes on from where it was instead of leaping.</summary>
    private const double LongestStep = 0.1;

    private readonly TimeProvider _source;
    private readonly long _start;
    private long _last;

    internal Clock(TimeProvider source)
    {
        _source = source;
        _start = _last = source.GetTimestamp();
    }

    /// <summary>Number of the current frame, counted from 1.</summary>
    public int Frame { get; private set; }

    /// <summary>Seconds of game time since the start; runs with <see cref="Scale"/>.</summary>
    public double Time { get; private set; }

    /// <summary>Game seconds since the last frame.</summary>
    public double Delta { get; private set; }

    /// <summary>Real seconds since the last frame.</summary>
    public double RealDelta { get; private set; }

    /// <summary>How fast game time runs: 0 stops it, 1 is normal.</summary>
    public double Scale { get; set; } = 1;

    /// <summary>Real seconds since the start, also while the window is minimised.</summary>
    public double RealTime => _source.GetElapsedTime(_start).TotalSeconds;

    public DateTimeOffset UtcNow => _source.GetUtcNow();

    public TimeProvider Source => _source;

    internal void Step()
    {
        var now = _source.GetTimestamp();
        RealDelta = _source.GetElapsedTime(_last, now).TotalSeconds;
        _last = now;
        Delta = Math.Min(RealDelta, LongestStep) * Scale;
        Time += Delta;
        Frame++;
    }
}
