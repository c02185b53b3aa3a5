using System.Net;
using System.Text.Json;
using System.Text.Json.Nodes;
using Kestrune.Content;
using Kestrune.LocalServer.Features;

namespace Kestrune.LocalServer;

/// <summary>How a game server is started. A port of 0 lets the system choose.</summary>
public sealed record ServerOptions
{
    private static readonly Lazy<string> SaltHere = new(ReadSalt);

    public required string DataFolder { get; init; }
    public IPAddress Address { get; init; } = IPAddress.Loopback;
    public int Port { get; init; }
    public int HttpPort { get; init; }

    /// <summary>The experience with which new players begin, so that features of a higher level can be open to them.</summary>
    public double Experience { get; init; }

    /// <summary>The least coins with which new players begin, so that they can afford the stakes of a higher level.</summary>
    public long Purse { get; init; }

    /// <summary>Whether the server has only one player, so that no table waits for more of them.</summary>
    public bool IsForOnePlayer { get; init; }

    /// <summary>
    /// Whether players can invite friends and play against them. With the debug option they always can, if need be with made-up ones.
    /// </summary>
    public bool CanFriendsCome => !IsForOnePlayer || Debug;

    /// <summary>The way in which players who have never played are taught; by default they are taken to know the game.</summary>
    public Teaching Newcomers { get; init; }

    /// <summary>
    /// A seed that makes the dice, and the choice of opponents outside of tournaments, repeatable; null for random ones.
    /// </summary>
    public int? Seed { get; init; }

    /// <summary>A seed that makes the luck of side features repeatable; null for random luck.</summary>
    public int? Luck { get; init; }

    /// <summary>The length of a day in leagues and gift plans, so that developers can see a whole season.</summary>
    public TimeSpan Day { get; init; } = TimeSpan.FromDays(1);

    /// <summary>Whether cheats are allowed, and the server can be made to fail on purpose.</summary>
    public bool Debug { get; init; }

    /// <summary>An OpenID Connect provider with whose accounts players can sign in; null for none.</summary>
    public Uri? SignIn { get; init; }

    /// <summary>The name under which the provider of <see cref="SignIn"/> knows this game.</summary>
    public string ClientId { get; init; } = "kestrune";

    /// <summary>Whether players can sign in. With the debug option they always can, if need be with a stand-in.</summary>
    public bool CanSignIn => SignIn != null || Debug;

    /// <summary>The secret word with which clients sign commands over HTTP, read from the clients' settings.</summary>
    public string SigningSalt { get; init; } = SaltHere.Value;

    /// <summary>How long things around a game take, such as the search for a player and the thinking of opponents.</summary>
    public Pace Pace { get; init; } = Pace.Load();

    public TimeProvider Time { get; init; } = TimeProvider.System;
    public Action<string> Log { get; init; } = _ => { };

    /// <summary>
    /// The file that <see cref="Log"/> writes to, which is shown to visitors from this machine; null if there is none.
    /// </summary>
    public string? LogFile { get; init; }

    private static string ReadSalt()
    {
        using var file = File.OpenRead(Path.Combine(ContentFolder.Path, "settings.json"));
        var settings = JsonNode.Parse(
            file,
            documentOptions: new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true }
        );
        return (string?)settings!["urls"]?["prod"]?["signingSalt"] ?? "";
    }
}
