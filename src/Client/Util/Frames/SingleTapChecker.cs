namespace Kestrune.Client.Util;

/// <summary>Calls back once: at the next press anywhere, or when its lifetime is over.</summary>
public sealed class SingleTapChecker : Component
{
    private double _maxLifeTime = 30;
    private double _lifetime;
    private Action? _onClick;

    public static Node Create(Action? onClick, float maxLifetime)
    {
        var checker = new Node(nameof(SingleTapChecker), Scene.Current.Root).Add<SingleTapChecker>();
        checker.Init(onClick);
        checker._maxLifeTime = maxLifetime;
        return checker.Node;
    }

    public void Init(Action? onClick) => _onClick = onClick;

    protected override void OnUpdate()
    {
        if (!InputTools.IsDown && (_lifetime += Scene.Clock.Delta) <= _maxLifeTime)
            return;
        Node.Destroy();
        _onClick?.Invoke();
    }
}
