using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Kestrune.Stage;

/// <summary>
/// A clock that stands still while the machine sleeps. On most systems the usual clock does so; on Windows it continues, but the
/// system also tells how long it was awake.
/// </summary>
/// <param name="passed">The time since some moment, including the time asleep.</param>
/// <param name="awake">The time since some moment, not counting the time asleep; it may be inexact.</param>
public sealed partial class WakingTime(Func<TimeSpan> passed, Func<TimeSpan> awake) : TimeProvider
{
    /// <summary>The least difference that counts as sleep, since the two times also drift apart by themselves.</summary>
    private static readonly TimeSpan ShortestSleep = TimeSpan.FromSeconds(2);

    private readonly Lock _lock = new();
    private TimeSpan _apart = passed() - awake();
    private TimeSpan _slept;

    /// <summary>The clock of this machine, which stands still while the machine sleeps.</summary>
    public static TimeProvider Machine { get; } =
        OperatingSystem.IsWindows()
            ? new WakingTime(() => Stopwatch.GetElapsedTime(0), () => AwakeOnWindows())
            : System;

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override long GetTimestamp()
    {
        lock (_lock)
        {
            var now = passed();
            var apart = now - awake();
            if (apart - _apart > ShortestSleep)
                _slept += apart - _apart;
            _apart = apart;
            return (now - _slept).Ticks;
        }
    }

    private static TimeSpan AwakeOnWindows()
    {
        QueryUnbiasedInterruptTime(out var ticks);
        return TimeSpan.FromTicks(ticks);
    }

    [LibraryImport("kernel32.dll")]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool QueryUnbiasedInterruptTime(out long ticks);
}
