namespace Kestrune.Client.Social;

/// <summary>Addresses that open in the browser.</summary>
public class WebExternalController : Component
{
    /// <summary>Where a player was who asks for help.</summary>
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

    public void OpenUrl(string url) => Browser.Open(url);

    public void OpenSupportPage(TicketSources ticketSource) => Bg.Report($"Contact Us button clicked: {ticketSource}");

    /// <summary>Only a client that lives in a web page has one to load anew.</summary>
    public void RefreshBrowser() { }
}
