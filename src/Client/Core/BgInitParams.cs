/*
 * Groups what the client is started with: two references that the creator must supply, and two
 * parameter objects that default to new instances. The remaining properties hold nothing
 * themselves; each reads through initParamsAsset on every access.
 */
namespace Kestrune.Client.Core;

/// <summary>The settings with which the client is started, and the nodes that hold it.</summary>
public class BgInitParams
{
    public required Node controllersRoot { get; init; }

    public required ViewParams viewParams { get; init; }

    public AnimationParams animation { get; init; } = new();

    /// <summary>
    /// Can be set only at initialization. When it is left out, the shortcuts below read from this
    /// new InitParams.
    /// </summary>
    public InitParams initParamsAsset { get; init; } = new();

    public AppParams app => initParamsAsset.app;

    public ConfigXMLParams configXML => initParamsAsset.configXML;

    public LangParams lang => initParamsAsset.lang;

    public ConnectionParams connection => initParamsAsset.connection;

    public FacebookParams facebook => initParamsAsset.facebook;

    public TrackingParams tracking => initParamsAsset.tracking;

    public PushNotificationParams push => initParamsAsset.push;

    public SocialParams social => initParamsAsset.social;

    public SideGamesParams sideGames => initParamsAsset.sideGames;

    public DebugParams debug => initParamsAsset.debug;

    public IronSourceParams ironSource => initParamsAsset.ironSource;

    public GlobalFontOverrides globalFontOverrides => initParamsAsset.globalFontOverrides;
}
