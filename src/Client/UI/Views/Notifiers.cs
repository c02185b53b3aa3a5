namespace Kestrune.Client.UI;

/// <summary>Raises an event once, when the program is about to end.</summary>
public sealed class ApplicationQuitNotifier : Component
{
    public event Action? onApplicationQuit;

    protected override void OnDestroy()
    {
        var handlers = Interlocked.Exchange(ref onApplicationQuit, null);
        handlers?.Invoke();
    }
}

/// <summary>Raises an event once, when its node was destroyed.</summary>
public sealed class DestroyNotifier : Component
{
    public event Action<DestroyNotifier>? onDestroy;

    protected override void OnDestroy()
    {
        var handlers = Interlocked.Exchange(ref onDestroy, null);
        handlers?.Invoke(this);
    }
}

/// <summary>Raises events when its node is shown and hidden.</summary>
public sealed class ActivationNotifier : Component
{
    public event Action<ActivationNotifier>? onObjectActivated;

    public event Action<ActivationNotifier>? onObjectDeactivated;

    protected override void OnEnable()
    {
        onObjectActivated?.Invoke(this);
        Bg.Report($"Activated!{this}");
    }

    protected override void OnDisable()
    {
        if (Node.IsActiveInTree)
            throw new InvalidOperationException($"{GetType().Name} should not be disabeld via code");
        onObjectDeactivated?.Invoke(this);
        Bg.Report($"Deactivated!{this}");
    }
}
