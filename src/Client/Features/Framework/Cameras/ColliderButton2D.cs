namespace Kestrune.Client.Features.Framework;

/// <summary>
/// Something in a feature's own scene that can be pressed, if the scene's camera has a <see
/// cref="CollidersInputCameraComponent"/>.
/// </summary>
public sealed class ColliderButton2D : Component, ICursor
{
    private Action? _onClick;

    /// <summary>What the pointer looks like over the button.</summary>
    public CursorShape? Cursor { get; set; }

    public void OnClick() => _onClick?.Invoke();

    /// <summary>Sets who is told of clicks, in place of the last listener.</summary>
    public void SetListener(Action? listener) => _onClick = listener;

    protected override void OnCreate()
    {
        if (Node.Get<Graphic>() == null)
            Node.Add<HitArea>();
    }
}
