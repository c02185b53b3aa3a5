namespace Kestrune.Client.Core;

/// <summary>Opens pages in the player's browser.</summary>
public class WebExternalController : Component
{
    /// <summary>The place from which the player asks for help.</summary>
    public enum TicketSources
    {
        Unknown = 0,
        Settings = 1,
        RateUs = 2,
        FAQ = 3,
        ErrorMessage = 4,
        BanMessage = 5,
        SplashScreen = 6,
    }

    public bool IsFacebook => false;

    /// <summary>Opens a web address in the browser. The player is told when that isn't possible.</summary>
    public void OpenUrl(string url) =>
        OpenUrl(url, () => MessagePopup.Create(Bg.M.text.GetText("web page failed"))).Done();

    /// <summary>Opens a web address in the browser, or shows a popup when that isn't possible.</summary>
    public async IPromise OpenUrl(string url, Func<BgPopupBase> otherwise)
    {
        if (await Browser.OpenAndWatch(url))
            return;
        // After the end of a session, only the popup that tells the reason can still show something.
        if (Bg.C.popups is { dontShowPopUps: true, activePopup: { } last })
            Bg.C.popups.OpenPopupOnTop(otherwise(), last.Node, 100, addCanvas: true);
        else
            Bg.C.popups.DisplayPopup(otherwise(), PopupDisplayMode.ShowAndKeep);
    }

    /// <summary>The address of a page of the game's server, with the game's language added.</summary>
    public static string InGameLanguage(string page) =>
        $"{page}{(page.Contains('?') ? '&' : '?')}lang={Bg.M.text.lang?.iso}";

    /// <summary>Opens the support page, whose address says who the player is, and sends the log to the server.</summary>
    public void OpenSupportPage(TicketSources ticketSource)
    {
        var player = Bg.M.player.user_id;
        Bg.error.CreateUserLog($"Contact Us button clicked by user ID: {player}");
        OpenUrl(
            $"{Bg.M.comms.url.contactUsUrl}?did={Bg.M.device.fingerprint}&uid={player}&plt={(int)Bg.M.device.platformId}"
                + $"&lang={Bg.M.text.lang?.iso}&v={Uri.EscapeDataString(Bg.M.lobby.supportUrlVersion ?? "")}&tSe={(int)ticketSource}"
        );
    }

    public void Init() { }

    public bool IsOnline() => false;

    public void RefreshBrowser() { }

    public string ReadQueryParam(string paramId) => "";

    public string ReadURL() => "";

    protected override void OnCreate() => Node.Name = "_WebExternalController_";
}
