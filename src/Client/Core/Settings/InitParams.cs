using System.Text.Json;
using System.Text.Json.Serialization;

namespace Kestrune.Client.Core;

/// <summary>The settings in <c>settings.json</c>. Those that are missing there have defaults.</summary>
public sealed record InitParams
{
    /// <summary>The placeholder in the settings for the address of the server with which the program was started.</summary>
    public const string ServerPlace = "{server}";

    private static readonly JsonSerializerOptions Format = new()
    {
        ReadCommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true,
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
    };

    public AppParams app { get; init; } = new();

    public ConfigXMLParams configXML { get; init; } = new();

    public LangParams lang { get; init; } = new();

    public ConnectionParams connection { get; init; } = new();

    public URLParams urls { get; init; } = new();

    public AppChargeParams appCharge { get; init; } = new();

    public FacebookParams facebook { get; init; } = new();

    public PushNotificationParams push { get; init; } = new();

    public TrackingParams tracking { get; init; } = new();

    public SocialParams social { get; init; } = new();

    public DefaultCashier defaultCashier { get; init; } = new();

    public SideGamesParams sideGames { get; init; } = new();

    public DebugParams debug { get; init; } = new();

    public IronSourceParams ironSource { get; init; } = new();

    public GlobalFontOverrides globalFontOverrides { get; init; } = new();

    /// <param name="json">The text of the settings.</param>
    /// <param name="server">The address of the server that provides configuration, content and services.</param>
    /// <exception cref="JsonException">The settings are malformed; the message tells where.</exception>
    public static InitParams Read(string json, Uri server) =>
        JsonSerializer.Deserialize<InitParams>(json.Replace(ServerPlace, Escape(server)), Format)!;

    private static string Escape(Uri server) => JsonEncodedText.Encode(server.AbsoluteUri).Value;
}
