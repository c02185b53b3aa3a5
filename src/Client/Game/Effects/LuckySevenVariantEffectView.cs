namespace Kestrune.Client.Game;

/// <summary>Celebrates a double for a moment.</summary>
public class LuckySevenVariantEffectView : Component
{
    private Timer? _timer;

    /// <summary>Seconds before it is seen, and for which it is.</summary>
    public float delayBeforeShowing { get; set; } = 1;

    public float timeShown { get; set; } = 0.5f;

    public void Init()
    {
        Node.Active = false;
        After(
            delayBeforeShowing,
            () =>
            {
                Node.Active = true;
                After(timeShown, Cancel);
            }
        );
    }

    /// <summary>Ends it, seen or not.</summary>
    public void Cancel()
    {
        Timer.Dispose(ref _timer);
        Bg.C.pooling.Despawn(Node);
    }

    private void After(float seconds, Action then)
    {
        Timer.Dispose(ref _timer);
        _timer = new Timer(seconds, 1, then).Start();
    }
}
