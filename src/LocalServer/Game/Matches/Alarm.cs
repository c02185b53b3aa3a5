namespace Kestrune.LocalServer;

/// <summary>Rings once, under the lock of what it belongs to, unless it was set anew or switched off before.</summary>
internal sealed class Alarm(TimeProvider time, Lock gate, Action<string> log)
{
    private ITimer? _timer;
    private int _setting;

    /// <summary>Call it, like everything here, under the lock.</summary>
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

    // An error on a timer's thread would end the server.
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
