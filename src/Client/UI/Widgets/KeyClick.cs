namespace Kestrune.Client.UI;

/// <summary>
/// Lets Enter and Space click the place of a text that says "click to continue", unless a popup lies over the text or a control
/// has used the key.
/// </summary>
public sealed class KeyClick : Component
{
    protected override void OnEnable() => Scene.System<Keyboard>().Unused.Add(OnKey);

    protected override void OnDisable() => Scene.System<Keyboard>().Unused.Remove(OnKey);

    private void OnKey(KeyStroke stroke)
    {
        if (stroke is not { Key: Key.Enter or Key.Space, IsRepeat: false } || Node.Alpha <= 0)
            return;
        var pointer = Scene.System<Pointer>();
        if (pointer.HitAt(Node.WorldCenter)?.FindAbove<BgPopupBase>() == Node.FindAbove<BgPopupBase>())
            pointer.ClickByKey(Node.WorldCenter);
    }
}
