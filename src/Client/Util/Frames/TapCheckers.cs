/*
 * Both components poll the input in each update and add up the scene clock's deltas to know when
 * to give up. Create puts a checker on a new node under the scene's root and sets its callback.
 * Each checker destroys its node before it calls back, and only the single one also calls back
 * when its time runs out.
 */
namespace Kestrune.Client.Util;

/// <summary>Waits for one press anywhere, calls back and leaves; so it does when nobody presses for too long.</summary>
public sealed class SingleTapChecker : Component
{
    private Action? _onClick;
    private double _maxLifeTime = 30;
    private double _lifetime;

    public static Node Create(Action onClick, float maxLifetime)
    {
        var checker = SceneObjects.Create<SingleTapChecker>(Scene.Current.Root);
        checker._maxLifeTime = maxLifetime;
        checker.Init(onClick);
        return checker.Node;
    }

    public void Init(Action onClick) => _onClick = onClick;

    protected override void OnUpdate()
    {
        _lifetime += Scene.Clock.Delta;
        if (!InputTools.IsDown && _lifetime <= _maxLifeTime)
            return;
        // Leaving comes first, so that a callback that throws isn't called again in the next
        // frame.
        Node.Destroy();
        Enabled = false;
        _onClick?.Invoke();
    }
}

/// <summary>Waits for two quick presses anywhere, calls back and leaves.</summary>
public sealed class DoubleTapChecker : Component
{
    private const double DoubleClickTime = 0.5;
    private const double MaxLifeTime = 30;

    private Action? _onClick;
    private double _lifetime;
    private double _timer;

    public static Node Create(Action onClick)
    {
        var checker = SceneObjects.Create<DoubleTapChecker>(Scene.Current.Root);
        checker.Init(onClick);
        return checker.Node;
    }

    public void Init(Action onClick) => _onClick = onClick;

    protected override void OnUpdate()
    {
        // This is read before the timer restarts, or the first press would already count as
        // double.
        var isDouble = InputTools.IsDown && _timer > 0;
        if (InputTools.IsDown)
            _timer = DoubleClickTime;
        // The frame of the press counts too: with frames of 0.2 seconds the timer goes from 0.5 to
        // 0.3 and 0.1, so a press two frames later is double, but not three frames later.
        _timer -= Scene.Clock.Delta;
        _lifetime += Scene.Clock.Delta;
        if (!isDouble && _lifetime <= MaxLifeTime)
            return;
        Node.Destroy();
        Enabled = false;
        if (isDouble)
            _onClick?.Invoke();
    }
}
