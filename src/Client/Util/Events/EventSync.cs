namespace Kestrune.Client.Util;

/// <summary>Runs an action once in the next frame, however often <see cref="Invoke"/> is called until then.</summary>
public sealed class EventSync(Action onEvent)
{
    private bool _scheduledUpdate;

    public void Invoke()
    {
        if (_scheduledUpdate)
            return;
        _scheduledUpdate = true;
        FrameHooks.OnEnterFrame(OnSync);
    }

    private void OnSync()
    {
        try
        {
            onEvent();
        }
        finally
        {
            _scheduledUpdate = false;
        }
    }
}
