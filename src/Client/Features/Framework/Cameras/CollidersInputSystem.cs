namespace Kestrune.Client.Features.Framework;

/// <summary>Tells the buttons in the features' own scenes that they were pressed, as far as nothing lies over them.</summary>
public sealed class CollidersInputSystem : SceneSystem
{
    private readonly List<World> _cameras = [];

    public static CollidersInputSystem Instance => Scene.Current.System<CollidersInputSystem>();

    public void RegisterCamera(World camera)
    {
        if (!_cameras.Contains(camera))
            _cameras.Add(camera);
    }

    public void UnregisterCamera(World camera) => _cameras.Remove(camera);

    protected override void OnCreate() => Scene.System<Pointer>().Pressed.Add(OnPress);

    private void OnPress(PointerEvent e)
    {
        if (e.Button != PointerButton.Primary || e.Hit?.FindAbove<ColliderButton2D>() is not { IsLive: true } pressed)
            return;
        if (_cameras.Exists(camera => pressed.Node.IsBelow(camera.Node)))
            pressed.OnClick();
    }
}

/// <summary>Stands beside a <see cref="World"/> and lets the buttons in it be pressed.</summary>
public sealed class CollidersInputCameraComponent : Component
{
    private World Camera => field ??= Node.Get<World>()!;

    protected override void OnCreate() => CollidersInputSystem.Instance.RegisterCamera(Camera);

    protected override void OnDestroy() => CollidersInputSystem.Instance.UnregisterCamera(Camera);
}
