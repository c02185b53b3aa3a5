using System.Globalization;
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

    /// <summary>Two letters: where this machine is, and so its players.</summary>
    public string Country { get; init; } = CountryHere();

    /// <summary>What new players begin with; features open with the levels.</summary>
    public double Experience { get; init; }

    /// <summary>Coins that new players have at least, so that who begins on a higher level can play for what is played for there.</summary>
    public long Purse { get; init; }

    /// <summary>How those are taught who have never played. Unless it is said, they are taken to know the game.</summary>
    public Teaching Newcomers { get; init; }

    /// <summary>Makes the dice repeatable.</summary>
    public int? Seed { get; init; }

    /// <summary>Makes the luck of the side features repeatable.</summary>
    public int? Luck { get; init; }

    /// <summary>How long a day takes for leagues, so that a developer sees whole seasons.</summary>
    public TimeSpan Day { get; init; } = TimeSpan.FromDays(1);

    /// <summary>Allows the test commands and the server's deliberate misbehaviour.</summary>
    public bool Debug { get; init; }

    /// <summary>An OpenID Connect provider with whose accounts players can sign in; null for none.</summary>
    public Uri? SignIn { get; init; }

    /// <summary>The name under which that provider knows this game.</summary>
    public string ClientId { get; init; } = "kestrune";

    /// <summary>Developers can always sign in: without a provider, with a stand-in on this machine.</summary>
    public bool CanSignIn => SignIn != null || Debug;

    /// <summary>The word by which commands over HTTP are recognised as a client's: that of the clients' settings.</summary>
    public string SigningSalt { get; init; } = SaltHere.Value;

    /// <summary>How long players are looked for and opponents think.</summary>
    public Pace Pace { get; init; } = Pace.Load();

    public TimeProvider Time { get; init; } = TimeProvider.System;
    public Action<string> Log { get; init; } = _ => { };

    private static string ReadSalt()
    {
        using var file = File.OpenRead(Path.Combine(ContentFolder.Path, "settings.json"));
        var settings = JsonNode.Parse(
            file,
            documentOptions: new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true }
        );
        return (string?)settings!["urls"]?["prod"]?["signingSalt"] ?? "";
    }

    private static string CountryHere()
    {
        var region = RegionInfo.CurrentRegion.TwoLetterISORegionName;
        return region.Length == 2 && region.All(char.IsAsciiLetter) && region != "IV" ? region : "GB";
    }
}
