namespace Kestrune.Stage;

/// <summary>A callback that a scene runs at a later time, unless it is cancelled before.</summary>
public sealed class Alarm
{
    private Action? _callback;

    internal Alarm(Action callback) => _callback = callback;

    public bool IsWaiting => _callback != null;

    public void Cancel() => _callback = null;

    internal void Ring()
    {
        var callback = _callback;
        _callback = null;
        callback?.Invoke();
    }
}
