namespace Kestrune.Client.Accounts;

/// <summary>A button of the settings that leads out of the game; players for whom it isn't made don't see it.</summary>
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

public sealed class FAQButtonView : SettingsPageButtonView
{
    /// <summary>Opens the help page, which learns who asks, but not the device's id, which would let others in.</summary>
    protected override void Open() =>
        Bg.C.web.OpenUrl(
            $"{Pages.helpDeskUrl}support/home?uid={Player.user_id}&plt={(int)Bg.M.device.platformId}"
                + $"&lang={Bg.M.text.lang?.iso}&tSe={(int)WebExternalController.TicketSources.FAQ}"
        );
}

public sealed class ContactUsButtonView : SettingsPageButtonView
{
    protected override bool IsForPlayer => Player.uvsLevel >= 2;

    protected override void Open() => Bg.C.web.OpenSupportPage(WebExternalController.TicketSources.Settings);
}

public sealed class PrivacyButtonView : SettingsPageButtonView
{
    protected override void Open() => Bg.C.web.OpenUrl(Pages.privacyPolicyUrl);
}

/// <summary>Opens the game's own page on another site, if there is one.</summary>
public sealed class FBPageButtonView : SettingsPageButtonView
{
    protected override bool IsForPlayer => Pages.fbPageUrl != "";

    protected override void Open() => Bg.C.web.OpenUrl(Pages.fbPageUrl);
}

/// <summary>Opens the game's own page on another site, if there is one.</summary>
public sealed class InstagramPageButtonView : SettingsPageButtonView
{
    protected override bool IsForPlayer => Pages.instagramPageUrl != "";

    protected override void Open() => Bg.C.web.OpenUrl(Pages.instagramPageUrl);
}

/// <summary>Opens the deletion of the account. Players of a higher value level write to the support instead.</summary>
public sealed class AppleDeleteAccountButtonView : SettingsPageButtonView
{
    protected override bool IsForPlayer => Player.uvsLevel <= Bg.M.lobby.deleteAccountMaxUvs;

    /// <summary>Disables the button during a game, since an opponent waits there.</summary>
    protected override void OnStart()
    {
        base.OnStart();
        Node.Get<Button>()!.Interactable = !Bg.V.HasGame();
    }

    protected override void Open() =>
        Bg.C.popups.DisplayPopup(DeleteAccountPopup.Create(), PopupDisplayMode.ShowAndRemove);
}

public sealed class SendLogButtonView : SettingsPageButtonView
{
    /// <summary>Opens the window for sending a log over the settings, with which it closes.</summary>
    protected override void Open() => BgErrorController.ShowSendLogView(Node.FindAbove<BgPopupBase>()?.Node);
}
