using System.Diagnostics;

namespace Kestrune.Stage;

/// <summary>
/// A clock that stands still while the program can't run, since the machine sleeps or the system holds the program back. Somebody
/// has to look at it every second: whoever hasn't for much longer couldn't.
/// </summary>
/// <param name="passed">The time since some moment, whether the program runs or not.</param>
public sealed class WakingTime(Func<TimeSpan> passed) : TimeProvider
{
    /// <summary>The shortest time between two looks that counts as rest. On a busy machine a look may come seconds late.</summary>
    private static readonly TimeSpan ShortestRest = TimeSpan.FromSeconds(5);

    private static readonly WakingTime _machine = new(() => Stopwatch.GetElapsedTime(0));
    private static readonly Timer _looks = new(_ => _machine.GetTimestamp(), null, 0, 1000);

    private readonly Lock _lock = new();
    private TimeSpan _lookedAt = passed();
    private TimeSpan _rested;

    /// <summary>The clock of this machine.</summary>
    public static TimeProvider Machine => _machine;

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override long GetTimestamp()
    {
        lock (_lock)
        {
            var now = passed();
            if (now - _lookedAt >= ShortestRest)
                _rested += now - _lookedAt;
            _lookedAt = now;
            return (now - _rested).Ticks;
        }
    }
}
