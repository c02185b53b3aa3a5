using System.Text.Json;
using System.Text.Json.Serialization;

namespace Kestrune.Client.Core;

/// <summary>Everything that is decided outside the code, as <c>settings.json</c> says it; what it leaves out has a default.</summary>
public sealed record InitParams
{
    /// <summary>Stands in the settings for the address of the server that the program was started with.</summary>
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

    public FacebookParams facebook { get; init; } = new();

    public PushNotificationParams push { get; init; } = new();

    public TrackingParams tracking { get; init; } = new();

    public SocialParams social { get; init; } = new();

    public DefaultCashier defaultCashier { get; init; } = new();

    public SideGamesParams sideGames { get; init; } = new();

    public DebugParams debug { get; init; } = new();

    public IronSourceParams ironSource { get; init; } = new();

    public GlobalFontOverrides globalFontOverrides { get; init; } = new();

    /// <param name="json">The settings as text.</param>
    /// <param name="server">Address of the server that provides configuration, content and services.</param>
    /// <exception cref="JsonException">The message says where the settings are wrong.</exception>
    public static InitParams Read(string json, Uri server) =>
        JsonSerializer.Deserialize<InitParams>(json.Replace(ServerPlace, Escape(server)), Format)!;

    private static string Escape(Uri server) => JsonEncodedText.Encode(server.AbsoluteUri).Value;
}
