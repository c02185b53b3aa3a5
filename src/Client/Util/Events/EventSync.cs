namespace Kestrune.Client.Util;

/// <summary>Makes one call in the next frame out of any number of requests in this one.</summary>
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
