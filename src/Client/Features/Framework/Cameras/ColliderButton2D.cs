namespace Kestrune.Client.Features.Framework;

/// <summary>
/// Something in a feature's own scene that can be pressed, if the scene's <see cref="World"/> has a <see
/// cref="CollidersInputCameraComponent"/> beside it.
/// </summary>
public sealed class ColliderButton2D : Component, ICursor
{
    private Action? _onClick;

    /// <summary>What the pointer looks like over the button.</summary>
    public CursorShape? Cursor { get; set; }

    public void OnClick() => _onClick?.Invoke();

    /// <summary>Sets the only listener for clicks, in place of the last one.</summary>
    public void SetListener(Action? listener) => _onClick = listener;

    protected override void OnCreate()
    {
        if (Node.Get<Graphic>() == null)
            Node.Add<HitArea>();
    }
}
