namespace Kestrune.Client.Accounts;

/// <summary>What the player can choose. Each entry looks after itself; the view says which there are.</summary>
public sealed class SettingsPopupNew : BgPopupBase
{
    [FromView]
    private ButtonBehaviour _backgroundExitButton = null!;

    public SettingsPopupNew()
    {
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SCALE_OUT_FADE;
        // Its picture reaches over the upper rail.
        scaleFromCenterOffset = new(0, 25);
    }

    public static SettingsPopupNew Create(Node? parent = null) =>
        Bg.assets.templates.settings.Instantiate<SettingsPopupNew>(parent);

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(_backgroundExitButton.onClick, OnCloseClick);
    }
}
