namespace Kestrune.Client.Core;

/// <summary>One address for each environment.</summary>
public sealed record FacebookCanvasURL
{
    public string dev { get; init; } = "";

    public string qa { get; init; } = "";

    public string prod { get; init; } = "";

    public string ResolveURL() => prod;
}

public sealed record FacebookParams
{
    public FacebookCanvasURL fbURL { get; init; } = new();

    public FacebookCanvasURL inGameProducts { get; init; } = new();

    /// <summary>Name of the picture for users whose own can't be had.</summary>
    public string default_facebook_image { get; init; } = "";
}

public sealed record TrackingParams
{
    public string appsflyer_dev_key { get; init; } = "";

    public string ios_app_id { get; init; } = "";
}

public sealed record PushNotificationParams
{
    public string fcmSenderId { get; init; } = "";

    public string pushAppId { get; init; } = "";

    public string pushAppIdDEV { get; init; } = "";
}

/// <summary>Pages that buttons open in the browser.</summary>
public sealed record SocialParams
{
    /// <summary>The game's own pages elsewhere. Where one is empty, the settings don't lead there.</summary>
    public string fbPageUrl { get; init; } = "";

    public string instagramPageUrl { get; init; } = "";

    public string privacyPolicyUrl { get; init; } = "";

    /// <summary>The store in the browser, which lets players in with a code from the settings.</summary>
    public string webStoreUrl { get; init; } = "";

    /// <summary>The page to which a player's invitation leads.</summary>
    public string inviteUrl { get; init; } = "";

    /// <summary>The site on which an invitation can be posted. Where it is empty, nothing leads there.</summary>
    public string twitterUrl { get; init; } = "";

    /// <summary>The site on which an invitation can be written as a letter.</summary>
    public string gmailUrl { get; init; } = "";

    /// <summary>Where players can say what they think of the game, if it comes from a shop.</summary>
    public string reviewUrl { get; init; } = "";

    /// <summary>The site with answers to common questions.</summary>
    public string helpDeskUrl { get; init; } = "";
}

/// <summary>What the store shows until the server has sent something better, as JSON.</summary>
public sealed record DefaultCashier
{
    public string qa { get; init; } = "";

    public string prod { get; init; } = "";

    public string ResolveCashierString() => prod;
}

public sealed record SideGamesParams
{
    /// <summary>Of the content of all slot machines.</summary>
    public int slots3Version { get; init; } = 27;
}

public sealed record IronSourceParams
{
    public string androidKey { get; init; } = "";

    public string iosKey { get; init; } = "";
}

/// <summary>Fonts that give way to another one in some languages.</summary>
public sealed record GlobalFontOverrides
{
    public GlobalFontOverride[] overrides { get; init; } = [];
}

/// <param name="lang">The machine's name of the language, two letters.</param>
/// <param name="fontToReplace">A font of the texts.</param>
/// <param name="replacementFont">The one that takes its place.</param>
public sealed record GlobalFontOverride(string lang, string fontToReplace, string replacementFont);
