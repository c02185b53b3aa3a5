namespace Kestrune.Client.Accounts;

/// <summary>
/// A button of the settings that opens a web page or a popup. Some of these buttons are hidden from some players.
/// </summary>
public abstract class SettingsPageButtonView : Component
{
    protected virtual bool IsForPlayer => true;

    protected static PlayerModel Player => Bg.M.player;

    protected static SocialParams Pages => Bg.initParams.social;

    protected abstract void Open();

    protected override void OnStart()
    {
        Node.Get<Button>()!.OnClick.Add(Open);
        Node.Active = IsForPlayer;
    }
}

/// <summary>
/// Opens the help page in the browser. Without a browser, the game shows the answers itself; it also does so for players who can
/// repeat the lessons, since only there a button leads to them.
/// </summary>
public sealed class FAQButtonView : SettingsPageButtonView
{
    /// <summary>
    /// The address of the help page. It contains the player's id, but not the device's, since that would let others log in as the
    /// player.
    /// </summary>
    private static string Address =>
        $"{Pages.helpDeskUrl}support/home?uid={Player.user_id}&plt={(int)Bg.M.device.platformId}"
        + $"&lang={Bg.M.text.lang?.iso}&tSe={(int)WebExternalController.TicketSources.FAQ}";

    protected override void Open()
    {
        if (HelpPopup.LeadsToLessons)
            Bg.C.popups.DisplayPopup(HelpPopup.Create(), PopupDisplayMode.ShowAndKeep);
        else
            Bg.C.web.OpenUrl(Address, HelpPopup.Create).Done();
    }
}

/// <summary>Opens the page for questions to the support. Players with a value level below 2 don't have this button.</summary>
public sealed class ContactUsButtonView : SettingsPageButtonView
{
    protected override bool IsForPlayer => Player.uvsLevel >= 2;

    protected override void Open() => Bg.C.web.OpenSupportPage(WebExternalController.TicketSources.Settings);
}

/// <summary>Opens the privacy policy in the browser.</summary>
public sealed class PrivacyButtonView : SettingsPageButtonView
{
    protected override void Open() => Bg.C.web.OpenUrl(WebExternalController.InGameLanguage(Pages.privacyPolicyUrl));
}

/// <summary>Opens the game's page on a social network. Without such a page, the button is hidden.</summary>
public sealed class FBPageButtonView : SettingsPageButtonView
{
    protected override bool IsForPlayer => Pages.fbPageUrl != "";

    protected override void Open() => Bg.C.web.OpenUrl(Pages.fbPageUrl);
}

/// <summary>Opens the game's page on a social network. Without such a page, the button is hidden.</summary>
public sealed class InstagramPageButtonView : SettingsPageButtonView
{
    protected override bool IsForPlayer => Pages.instagramPageUrl != "";

    protected override void Open() => Bg.C.web.OpenUrl(Pages.instagramPageUrl);
}

/// <summary>
/// Opens the popup in which players delete their account. Players of a high value level don't have this button.
/// </summary>
public sealed class AppleDeleteAccountButtonView : SettingsPageButtonView
{
    protected override bool IsForPlayer => Player.uvsLevel <= Bg.M.lobby.deleteAccountMaxUvs;

    /// <summary>Disables the button during a game, since the server wouldn't delete the player then.</summary>
    protected override void OnStart()
    {
        base.OnStart();
        Node.Get<Button>()!.Interactable = !Bg.V.HasGame();
    }

    protected override void Open() =>
        Bg.C.popups.DisplayPopup(DeleteAccountPopup.Create(), PopupDisplayMode.ShowAndKeep);
}

/// <summary>Lets the player send the game's log to the server.</summary>
public sealed class SendLogButtonView : SettingsPageButtonView
{
    /// <summary>Opens the window for sending the log on top of the settings, so that it closes with them.</summary>
    protected override void Open() => BgErrorController.ShowSendLogView(Node.FindAbove<BgPopupBase>()?.Node);
}
