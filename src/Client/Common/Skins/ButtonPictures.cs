namespace Kestrune.Client.Common;

/// <summary>
/// Changes the picture of a control while the pointer or the keyboard focus is on it, while it is pressed, and while it is
/// disabled: <c>&lt;ButtonPictures highlighted="box-ajar" /&gt;</c>. For states without a picture, the usual one stays; a pressed
/// control then has the highlighted one.
/// </summary>
public sealed class ButtonPictures : Component, IStateLook
{
    private Sprite? _usual;
    private bool _isChanged;

    public Sprite? highlighted { get; set; }

    public Sprite? pressed { get; set; }

    public Sprite? disabled { get; set; }

    /// <summary>The picture of the control itself, or the first one below it.</summary>
    private Picture? Picture => Node.Find<Picture>(includeInactive: true);

    void IStateLook.Show(ControlState state)
    {
        if (Picture is not { } picture)
            return;
        if (!_isChanged)
            _usual = picture.Sprite;
        var other = Choose(state);
        _isChanged = other != null;
        picture.Sprite = other ?? _usual;
    }

    private Sprite? Choose(ControlState state) =>
        state.HasFlag(ControlState.Disabled) ? disabled
        : state.HasFlag(ControlState.Pressed) ? pressed ?? highlighted
        : state == ControlState.Rest ? null
        : highlighted;
}
