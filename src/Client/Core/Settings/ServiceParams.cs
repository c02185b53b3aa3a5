namespace Kestrune.Client.Core;

/// <summary>The address of a page on the social network, for each environment.</summary>
public sealed record FacebookCanvasURL
{
    public string dev { get; init; } = "";

    public string qa { get; init; } = "";

    public string prod { get; init; } = "";

    public string ResolveURL() => prod;
}

/// <summary>Settings for the social network with which players can sign in.</summary>
public sealed record FacebookParams
{
    public FacebookCanvasURL fbURL { get; init; } = new();

    public FacebookCanvasURL inGameProducts { get; init; } = new();

    /// <summary>The name of the picture that stands for all users of the social network.</summary>
    public string default_facebook_image { get; init; } = "";
}

/// <summary>Keys for the service that counts installations on phones. They are unused on a desktop.</summary>
public sealed record TrackingParams
{
    public string appsflyer_dev_key { get; init; } = "";

    public string ios_app_id { get; init; } = "";
}

/// <summary>Ids for the services that notify players of phones. They are unused on a desktop.</summary>
public sealed record PushNotificationParams
{
    public string fcmSenderId { get; init; } = "";

    public string pushAppId { get; init; } = "";

    public string pushAppIdDEV { get; init; } = "";
}

/// <summary>The addresses of pages outside the game.</summary>
public sealed record SocialParams
{
    /// <summary>The address of the game's own page on a social network; empty when there is none.</summary>
    public string fbPageUrl { get; init; } = "";

    public string instagramPageUrl { get; init; } = "";

    public string privacyPolicyUrl { get; init; } = "";

    /// <summary>The address of the web store, which players enter with a code.</summary>
    public string webStoreUrl { get; init; } = "";

    /// <summary>The address to which a player's invitation leads, unless the server names another one.</summary>
    public string inviteUrl { get; init; } = "";

    /// <summary>The address of the site on which an invitation can be posted; empty when there is none.</summary>
    public string twitterUrl { get; init; } = "";

    /// <summary>The address of the site for sending an invitation by mail. Unused, since no button for it is shown.</summary>
    public string gmailUrl { get; init; } = "";

    /// <summary>The address where players can review the game; empty when there is none.</summary>
    public string reviewUrl { get; init; } = "";

    /// <summary>The address of the site with answers to common questions.</summary>
    public string helpDeskUrl { get; init; } = "";
}

/// <summary>The content of the store, as JSON, for when the server has sent none that can be shown.</summary>
public sealed record DefaultCashier
{
    public string qa { get; init; } = "";

    public string prod { get; init; } = "";

    public string ResolveCashierString() => prod;
}

/// <summary>Settings for the web store's checkout, in which nothing costs real money in the sandbox.</summary>
public sealed record AppChargeParams
{
    public AppChargeSettings sandbox { get; init; } = new();

    public AppChargeSettings production { get; init; } = new();
}

/// <summary>The web store's checkout in one environment.</summary>
public sealed record AppChargeSettings
{
    /// <summary>The address at which a checkout without an invoice is opened.</summary>
    public string sessionUrl { get; init; } = "";

    /// <summary>The secret with which the checkout knows the game.</summary>
    public string publisherToken { get; init; } = "";

    /// <summary>Leaves out the secret, which mustn't get into a log.</summary>
    public override string ToString() => sessionUrl;
}

/// <summary>Settings for the slot machines.</summary>
public sealed record SideGamesParams
{
    /// <summary>The version of the content of all slot machines.</summary>
    public int slots3Version { get; init; } = 28;
}

/// <summary>Keys for an advertising network on phones. They are unused on a desktop.</summary>
public sealed record IronSourceParams
{
    public string androidKey { get; init; } = "";

    public string iosKey { get; init; } = "";
}

/// <summary>Fonts that are replaced by others in some languages.</summary>
public sealed record GlobalFontOverrides
{
    public GlobalFontOverride[] overrides { get; init; } = [];
}

/// <summary>A font that is replaced by another one in one language.</summary>
/// <param name="lang">The code of the language, two letters.</param>
public sealed record GlobalFontOverride(string lang, string fontToReplace, string replacementFont);
