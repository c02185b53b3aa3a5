namespace Kestrune.Client.Features.Framework;

/// <summary>Lets the player press buttons in features' own scenes, unless something lies over them.</summary>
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

/// <summary>Lets the player press the buttons in the <see cref="World"/> on the same node.</summary>
public sealed class CollidersInputCameraComponent : Component
{
    private World Camera => field ??= Node.Get<World>()!;

    protected override void OnCreate() => CollidersInputSystem.Instance.RegisterCamera(Camera);

    protected override void OnDestroy() => CollidersInputSystem.Instance.UnregisterCamera(Camera);
}
