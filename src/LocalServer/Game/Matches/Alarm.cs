namespace Kestrune.LocalServer;

/// <summary>A timer that calls back once, under the lock of its owner, unless it is set again or cleared before.</summary>
/// <param name="gate">The owner's lock.</param>
internal sealed class Alarm(TimeProvider time, Lock gate, Action<string> log)
{
    private static readonly TimeSpan LongestWait = TimeSpan.FromMinutes(1);

    private ITimer? _timer;
    private int _setting;

    /// <summary>Sets the alarm anew. All members have to be called under the owner's lock.</summary>
    public void Set(TimeSpan delay, Action ring)
    {
        Clear();
        var setting = _setting;
        _timer = time.CreateTimer(_ => Ring(setting, ring), null, delay, Timeout.InfiniteTimeSpan);
    }

    /// <summary>
    /// Sets the alarm to a moment of the clock. If the machine sleeps at that moment, the alarm rings at most a minute after it
    /// has woken up.
    /// </summary>
    public void SetTo(DateTimeOffset moment, Action ring)
    {
        // Timers stand still while the machine sleeps, so none may wait for long.
        var wait = TimeSpan.FromTicks(Math.Clamp((moment - time.GetUtcNow()).Ticks, 0, LongestWait.Ticks));
        Set(
            wait,
            () =>
            {
                if (time.GetUtcNow() < moment)
                    SetTo(moment, ring);
                else
                    ring();
            }
        );
    }

    public void Clear()
    {
        _setting++;
        _timer?.Dispose();
        _timer = null;
    }

    // Errors are caught, since one on a timer's thread would end the server.
    private void Ring(int setting, Action ring)
    {
        try
        {
            lock (gate)
            {
                if (setting == _setting)
                    ring();
            }
        }
        catch (Exception error)
        {
            log($"A timer failed: {error}");
        }
    }
}
