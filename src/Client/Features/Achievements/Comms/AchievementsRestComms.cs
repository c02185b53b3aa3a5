/*
 * Turns each cheat into a command with named values and sends it through Send to the inherited
 * SendCommandTask. The replies are not read; only PurgeUserPlan does something afterwards.
 * BgAchievementsController makes the object when its restComms is first used.
 */
using System.Text.Json.Nodes;

namespace Kestrune.Client.Features.Achievements;

/// <summary>Sends the cheats that change a player's achievements, over HTTP.</summary>
/// <param name="host">The address to which the commands' paths are added.</param>
public sealed class AchievementsRestComms(string host) : FeatureRestComms(host, "Achievements", "achievements/cheat")
{
    /// <summary>Makes the server forget the player's progress, and asks for the plan anew.</summary>
    public void PurgeUserPlan() => Send("purgeUserPlan").Done(_ => Achievements.SendGetPlanCommand());

    public void ResetPlanTimeSpan() => Send("resetPlanTimeSpan").Done();

    public void SetDailyItemsBalance(long balance) => Send("setDailyItemsBalance", ("quantity", balance)).Done();

    public void SetMultiDayItemsBalance(long balance) => Send("setMultidaysItemsBalance", ("quantity", balance)).Done();

    /// <summary>
    /// The ids travel as one list: 3 and 7 are sent as [3, 7], and a call without ids sends an
    /// empty list.
    /// </summary>
    public void SetCompletedTasks(params int[] ids) => Send("setCompletedTasks", ("taskIds", List(ids))).Done();

    public void SetAlmostCompletedTasks(params int[] ids) =>
        Send("setAlmostCompletedTasks", ("taskIds", List(ids))).Done();

    /// <summary>
    /// The number of iterations is fixed at 1, so only the quantity varies the size of the event.
    /// </summary>
    public void SimulateTaskEvent(int taskId, int quantity) =>
        Send("simulateTaskEvent", ("taskId", taskId), ("quantity", quantity), ("iterations", 1)).Done();

    public void SetMultidaysTasks(int dayId, int configId) =>
        Send("setMultidaysTasks", ("day", dayId), ("configurationId", configId)).Done();

    public void SetDayComplete(int dayId) => Send("completeDayTasks", ("day", dayId)).Done();

    /// <summary>
    /// Passes neither a parser nor a callback for data, so a caller can wait for the reply but gets
    /// no model from it.
    /// </summary>
    private IPromise<Response> Send(string command, params (string Name, JsonNode? Value)[] pairs) =>
        SendCommandTask<JsonObject>(command, parse: null, dataCallback: null, pairs);

    /// <summary>
    /// Makes a new node for each id, because a JSON node can belong to only one parent.
    /// </summary>
    private static JsonArray List(int[] ids) => new([.. ids.Select(id => JsonValue.Create(id))]);
}
