namespace Kestrune.Client.Common;

/// <summary>Lights a tab while the pointer is over it.</summary>
public sealed class ButtonsOverViewTabs : Component, IPointerHover
{
    [FromView]
    private readonly Node _overObject = null!;

    public void OnPointerEnter(PointerEvent e) => _overObject.Active = true;

    public void OnPointerExit(PointerEvent e) => _overObject.Active = false;

    protected override void OnDisable() => _overObject.Active = false;
}
