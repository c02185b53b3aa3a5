namespace Kestrune.Stage;

/// <summary>The scene's time, by which nodes move and routines wait.</summary>
public sealed class Clock
{
    /// <summary>
    /// The most seconds that the work of a frame adds to game time, and the greatest <see cref="Delta"/> at normal pace, so
    /// that motion continues after a slow frame instead of jumping.
    /// </summary>
    private const double LongestStep = 0.05;

    /// <summary>
    /// The seconds by which the system may correct the time of day without the machine having slept. They are a little fewer than
    /// the shortest rest of <see cref="WakingTime"/>, which would otherwise be missing from both clocks.
    /// </summary>
    private const double Correction = 4.9;

    private readonly TimeProvider _source;
    private readonly long _start;
    private long _last;
    private long _workEndedAt;
    private double _passed;

    internal Clock(TimeProvider source)
    {
        _source = source;
        _start = _last = source.GetTimestamp();
    }

    /// <summary>The number of the current frame, counted from 1.</summary>
    public int Frame { get; private set; }

    /// <summary>The seconds of game time since the start, which run at the pace of <see cref="Scale"/>.</summary>
    public double Time { get; private set; }

    /// <summary>
    /// The seconds of game time for which an update moves things on in this frame: at most 0.05 at normal pace, even when the
    /// scene has slept for minutes.
    /// </summary>
    public double Delta { get; private set; }

    /// <summary>The real seconds since the previous frame.</summary>
    public double RealDelta { get; private set; }

    /// <summary>The pace of game time: 0 stops it, 1 is normal.</summary>
    public double Scale { get; set; } = 1;

    /// <summary>
    /// The real seconds since the start, including those while the window was minimised, but not those while the machine slept.
    /// </summary>
    public double RealTime => _source.GetElapsedTime(_start).TotalSeconds;

    public DateTimeOffset UtcNow => _source.GetUtcNow();

    /// <summary>The seconds by which the time of day is ahead of <see cref="RealTime"/>, more after each sleep of the machine.</summary>
    public double Lead => UtcNow.ToUnixTimeMilliseconds() / 1000.0 - RealTime;

    public TimeProvider Source => _source;

    /// <summary>The real time at which the current frame began.</summary>
    internal double SteppedAt => _source.GetElapsedTime(_start, _last).TotalSeconds;

    /// <summary>
    /// The real time at which game time will reach a value if its pace stays the same; null while game time is stopped.
    /// </summary>
    internal double? RealTimeOf(double time) => Scale > 0 ? SteppedAt + (time - Time) / Scale : null;

    /// <summary>The seconds for which the machine has slept since <see cref="Lead"/> had the given value.</summary>
    public double SleptSince(double lead) => Lead - lead is > Correction and var slept ? slept : 0;

    internal void Step()
    {
        var now = _source.GetTimestamp();
        RealDelta = _source.GetElapsedTime(_last, now).TotalSeconds;
        // The scene's sleep counts fully as game time, but the work of a frame only up to the longest step.
        var slept = Frame == 0 ? 0 : _source.GetElapsedTime(_workEndedAt, now).TotalSeconds;
        var passed = slept + Math.Min(RealDelta - slept, LongestStep);
        _last = now;
        _passed = passed * Scale;
        Delta = Math.Min(passed, LongestStep) * Scale;
        Time += _passed;
        Frame++;
    }

    /// <summary>Notes that the work of a frame is done, or that a pause begins or ends.</summary>
    internal void EndWork() => _workEndedAt = _source.GetTimestamp();

    /// <summary>
    /// The seconds by which this frame advances a motion that began in the given frame: 0 if that is this frame.
    /// </summary>
    internal double PassedFor(int begunIn, bool real = false) =>
        Frame == begunIn ? 0
        : real ? RealDelta
        : _passed;
}
