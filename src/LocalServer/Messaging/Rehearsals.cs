using System.Collections.Concurrent;
using System.Text.Json.Nodes;

namespace Kestrune.LocalServer;

/// <summary>The messages that a developer has chosen to see, due or not. They are forgotten when the server ends.</summary>
internal sealed class Rehearsal
{
    /// <summary>How far the player's calendar is ahead of the real one.</summary>
    public TimeSpan Ahead { get; set; }

    /// <summary>The names of the messages that the player gets although they may be meant for others.</summary>
    public HashSet<string> Messages { get; } = [];

    /// <summary>What the client does when the developer triggers it; null for nothing.</summary>
    public JsonObject? Decision { get; set; }

    /// <summary>A banner with an action that the developer wants to try; null for none.</summary>
    public JsonObject? Banner { get; set; }
}

/// <summary>The messages that developers have chosen to see, by their players.</summary>
internal sealed class Rehearsals
{
    private readonly ConcurrentDictionary<long, Rehearsal> _players = [];

    public Rehearsal? Of(long player) => _players.GetValueOrDefault(player);

    public Rehearsal Begin(long player) => _players.GetOrAdd(player, _ => new());

    public DateTimeOffset DateOf(long player, DateTimeOffset now) => now + (Of(player)?.Ahead ?? default);
}
