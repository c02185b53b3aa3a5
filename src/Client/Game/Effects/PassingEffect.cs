namespace Kestrune.Client.Game;

/// <summary>An effect that is shown for a moment after a short delay. Its node is then kept for the next time.</summary>
public abstract class PassingEffect : Component
{
    private Timer? _timer;

    /// <summary>The seconds before the effect is seen.</summary>
    public float delayBeforeShowing { get; set; } = 1;

    public float timeShown { get; set; } = 0.5f;

    /// <summary>Ends the effect, whether it was seen or not.</summary>
    public void Cancel()
    {
        Timer.Dispose(ref _timer);
        Bg.C.pooling.Despawn(Node);
    }

    /// <param name="onShown">Called as soon as the effect can be seen.</param>
    protected void ComeAndGo(Action? onShown = null)
    {
        Node.Active = false;
        After(
            delayBeforeShowing,
            () =>
            {
                Node.Active = true;
                onShown?.Invoke();
                After(timeShown, Cancel);
            }
        );
    }

    private void After(float seconds, Action then)
    {
        Timer.Dispose(ref _timer);
        _timer = new Timer(seconds, 1, then).Start();
    }
}
