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

/// <summary>Lets developers see every message, and try whatever messages can lead to.</summary>
internal sealed class MessageCheats(MessagePlan plan, TimeProvider time)
{
    private const string Folder = "admin/messages";

    /// <summary>Messages are those of another day.</summary>
    [HttpCheat(Folder, "setDate")]
    private void SetDate(long player, int month, int day)
    {
        var now = time.GetUtcNow();
        var date = new DateTimeOffset(now.Year, month, day, now.Hour, now.Minute, now.Second, default);
        plan.Rehearsals.Begin(player).Ahead = date - now;
    }

    /// <summary>On the next occasion, the client does what this decision says.</summary>
    [HttpCheat(Folder, "decide")]
    private void Decide(long player, int decision, string message, string value)
    {
        var rehearsal = plan.Rehearsals.Begin(player);
        if (message != "")
            rehearsal.Messages.Add(message);
        rehearsal.Decision = new()
        {
            ["id"] = decision,
            ["iZs"] = message == "" ? [] : new JsonArray(message),
            ["vas"] = value == "" ? [] : new JsonArray(value),
        };
    }

    /// <summary>The player gets this message, with its banner.</summary>
    [HttpCheat(Folder, "include")]
    private void Include(long player, string message) => plan.Rehearsals.Begin(player).Messages.Add(message);

    /// <summary>A banner whose click does what this action says.</summary>
    [HttpCheat(Folder, "placeBanner")]
    private void PlaceBanner(long player, int action, string value) =>
        plan.Rehearsals.Begin(player).Banner = new()
        {
            ["mTe"] = "B",
            ["lon"] = "L1",
            ["src"] = "gift",
            ["orr"] = -1,
            ["acs"] = new JsonArray(
                new JsonObject
                {
                    ["aId"] = action,
                    ["aVe"] = new JsonObject { ["vae"] = value },
                }
            ),
        };
}
