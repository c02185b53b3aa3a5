using System.Text.Json.Nodes;

namespace Kestrune.LocalServer;

/// <summary>Cheats that let developers see every message, and try every action of messages.</summary>
internal sealed class MessageCheats(MessagePlan plan, TimeProvider time)
{
    private const string Folder = "admin/messages";

    /// <summary>Shows the player the messages of another day.</summary>
    [HttpCheat(Folder, "setDate")]
    private void SetDate(long player, int month, int day)
    {
        var now = time.GetUtcNow();
        var date = new DateTimeOffset(now.Year, month, day, now.Hour, now.Minute, now.Second, default);
        plan.Rehearsals.Begin(player).Ahead = date - now;
    }

    /// <summary>Makes the client carry out a decision, such as opening popups, when the developer triggers it.</summary>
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

    /// <summary>Shows the player a message with its banner, whether or not it is meant for them.</summary>
    [HttpCheat(Folder, "include")]
    private void Include(long player, string message) => plan.Rehearsals.Begin(player).Messages.Add(message);

    /// <summary>
    /// Shows the player a banner for an hour, in a place such as "L1", the lobby's carousel. A click on the banner carries out the
    /// action. With the place "H2", the banner is a sale, which can also open by itself at a table.
    /// </summary>
    [HttpCheat(Folder, "placeBanner")]
    private void PlaceBanner(long player, int action, string value, string place) =>
        plan.Rehearsals.Begin(player).Banner = new()
        {
            ["mTe"] = "B",
            ["lon"] = place,
            ["src"] = "gift",
            ["orr"] = -1,
            ["vLt"] = new JsonObject { ["exs"] = time.GetUtcNow().AddHours(1).ToUnixTimeSeconds(), ["iVe"] = 1 },
            ["acs"] = new JsonArray(
                new JsonObject
                {
                    ["aId"] = action,
                    ["aVe"] = new JsonObject { ["vae"] = value },
                }
            ),
        };
}
