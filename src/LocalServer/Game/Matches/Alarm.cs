namespace Kestrune.LocalServer;

/// <summary>A timer that calls back once, under the lock of its owner, unless it is set again or cleared before.</summary>
/// <param name="gate">The owner's lock.</param>
internal sealed class Alarm(TimeProvider time, Lock gate, Action<string> log)
{
    private ITimer? _timer;
    private int _setting;

    /// <summary>Sets the alarm anew. All members have to be called under the owner's lock.</summary>
    public void Set(TimeSpan delay, Action ring)
    {
        Clear();
        var setting = _setting;
        _timer = time.CreateTimer(_ => Ring(setting, ring), null, delay, Timeout.InfiniteTimeSpan);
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
