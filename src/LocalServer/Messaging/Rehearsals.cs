using System.Collections.Concurrent;
using System.Text.Json.Nodes;

namespace Kestrune.LocalServer;

/// <summary>What a developer sees of the messages though it isn't for him now. It is forgotten when the server ends.</summary>
internal sealed class Rehearsal
{
    /// <summary>How far his calendar is ahead of the others'.</summary>
    public TimeSpan Ahead { get; set; }

    /// <summary>Messages that he gets whoever he is.</summary>
    public HashSet<string> Messages { get; } = [];

    /// <summary>What happens on the occasion that only rehearsals have.</summary>
    public JsonObject? Decision { get; set; }

    /// <summary>A banner for trying a button.</summary>
    public JsonObject? Banner { get; set; }
}

internal sealed class Rehearsals
{
    private readonly ConcurrentDictionary<long, Rehearsal> _players = [];

    public Rehearsal? Of(long player) => _players.GetValueOrDefault(player);

    public Rehearsal Begin(long player) => _players.GetOrAdd(player, _ => new());

    public DateTimeOffset DateOf(long player, DateTimeOffset now) => now + (Of(player)?.Ahead ?? default);
}
