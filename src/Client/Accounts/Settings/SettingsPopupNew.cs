namespace Kestrune.Client.Accounts;

/// <summary>The popup with the settings. Each of its lines has a component of its own.</summary>
public sealed class SettingsPopupNew : BgPopupBase
{
    /// <summary>
    /// The largest number of optional lines that fit into the usual view of the settings. With more, a fuller view is used.
    /// </summary>
    private const int MostRareLines = 3;

    [FromView]
    private readonly ButtonBehaviour _backgroundExitButton = null!;

    public SettingsPopupNew()
    {
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SCALE_OUT_FADE;
        // The popup's picture extends above its frame, so the middle of the frame is lower.
        scaleFromCenterOffset = new(0, 25);
    }

    private static bool HasMany =>
        new[]
        {
            Bg.C.notifications.canAppear,
            Bg.C.sourcePoint.isNeeded,
            Bg.C.facebook.isAvailable,
            Bg.C.apple.manager != null,
            DiceLineView.HasChoice,
        }.Count(isThere => isThere) > MostRareLines;

    public static SettingsPopupNew Create(Node? parent = null)
    {
        var templates = Bg.assets.templates;
        return (HasMany ? templates.settingsFull : templates.settings).Instantiate<SettingsPopupNew>(parent);
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(_backgroundExitButton.onClick, OnCloseClick);
    }
}
