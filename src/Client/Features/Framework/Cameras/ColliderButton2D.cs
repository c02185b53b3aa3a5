namespace Kestrune.Client.Features.Framework;

/// <summary>
/// Something in a feature's own scene that can be pressed. It hears of it when the scene's camera has a
/// <see cref="CollidersInputCameraComponent"/>.
/// </summary>
public sealed class ColliderButton2D : Component, ICursor
{
    private Action? _onClick;

    /// <summary>What the pointer becomes over it.</summary>
    public CursorShape? Cursor { get; set; }

    public void OnClick() => _onClick?.Invoke();

    /// <summary>The only one that hears of it from now on.</summary>
    public void SetListener(Action? listener) => _onClick = listener;

    protected override void OnCreate()
    {
        if (Node.Get<Graphic>() == null)
            Node.Add<HitArea>();
    }
}
