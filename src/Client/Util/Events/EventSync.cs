namespace Kestrune.Client.Util;

/// <summary>Combines all calls of <see cref="Invoke"/> in a frame into one call of the action in the next frame.</summary>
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
