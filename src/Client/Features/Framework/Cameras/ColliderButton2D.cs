namespace Kestrune.Client.Features.Framework;

/// <summary>
/// A button in a feature's own scene. It only works if the scene's <see cref="World"/> has a <see
/// cref="CollidersInputCameraComponent"/> on the same node.
/// </summary>
public sealed class ColliderButton2D : Component, ICursor
{
    private Action? _onClick;

    /// <summary>What the pointer looks like over the button; null leaves this to the nodes above.</summary>
    public CursorShape? Cursor { get; set; }

    public void OnClick() => _onClick?.Invoke();

    /// <summary>Sets what a click does, in place of what it did before.</summary>
    public void SetListener(Action? listener) => _onClick = listener;

    protected override void OnCreate()
    {
        if (Node.Get<Graphic>() == null)
            Node.Add<HitArea>();
    }
}
