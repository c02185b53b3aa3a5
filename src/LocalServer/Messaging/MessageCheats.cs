using System.Text.Json.Nodes;

namespace Kestrune.LocalServer;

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
