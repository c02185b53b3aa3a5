namespace Kestrune.Client.Util;

/// <summary>
/// Calls back once, after two quick presses anywhere. If they don't come within half a minute, the checker destroys itself.
/// </summary>
public sealed class DoubleTapChecker : Component
{
    public const float doubleClickTime = 0.5f;

    private const double MaxLifeTime = 30;

    private double _lifetime;
    private double _timer = -1;
    private Action? _onClick;

    public static Node Create(Action? onClick)
    {
        var checker = new Node(nameof(DoubleTapChecker), Scene.Current.Root).Add<DoubleTapChecker>();
        checker.Init(onClick);
        return checker.Node;
    }

    public void Init(Action? onClick) => _onClick = onClick;

    protected override void OnUpdate()
    {
        if (InputTools.IsDown)
        {
            if (_timer > 0)
            {
                LoggerController.Instance?.Log("Double tap");
                Node.Destroy();
                _onClick?.Invoke();
                return;
            }
            _timer = doubleClickTime;
        }
        _timer -= Scene.Clock.Delta;
        _lifetime += Scene.Clock.Delta;
        if (_lifetime > MaxLifeTime)
            Node.Destroy();
    }
}
