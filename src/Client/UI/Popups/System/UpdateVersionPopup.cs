namespace Kestrune.Client.UI;

/// <summary>
/// Tells the player of a newer version. If that is required and there is a page to get it from, the popup can't be closed.
/// </summary>
public sealed class UpdateVersionPopup : BgPopupBase
{
    [FromView]
    private readonly Button _updateButton = null!;

    private bool _force;

    public UpdateVersionPopup()
    {
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SLIDE_OUT_TO_RIGHT;
    }

    public static UpdateVersionPopup Create(bool force)
    {
        var popup = Bg.assets.templates.updateVersion.Instantiate<UpdateVersionPopup>();
        popup._force = force;
        return popup;
    }

    /// <summary>Shows the popup after all that are waiting.</summary>
    public static void AddPopup(bool force) => Bg.C.popups.AddPopUp(Create(force), true);

    protected override void OnAdded()
    {
        base.OnAdded();
        // When there is no page with the new version, the player may go on with this one.
        closeButton?.Node.Active = !_force || !Bg.C.versionController.HasStore;
        if (Bg.C.versionController.HasStore)
            listeners.Add(_updateButton.OnClick, Bg.C.versionController.OpenAppStore);
        else
        {
            _updateButton.SetTextMapping("feature ok button");
            listeners.Add(_updateButton.OnClick, Close);
        }
    }
}
