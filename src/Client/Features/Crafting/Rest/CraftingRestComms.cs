/*
 * Sends the village's requests as HTTP commands and passes each answer to the controller. An
 * ordinary command names its path, the CraftingRestParser method that reads the JSON, and the
 * callback of the village that takes the resulting model. Cheats go out under their own prefix
 * with neither parser nor callback, so their effect shows only once somebody asks for the progress
 * again, as CraftingTester does after most of them. Requests that only the game's server can
 * answer throw when they are called.
 */
using System.Text.Json.Nodes;

namespace Kestrune.Client.Features.Crafting;

/// <summary>The village's commands over HTTP. The game itself sends only cheats this way.</summary>
/// <param name="host">The address to which the commands' paths are added.</param>
/// <param name="village">The controller that gets the answers.</param>
public sealed class CraftingRestComms(string host, BaseCraftingController village)
    : FeatureRestComms(host, "Crafting", COMMAND_PREFIX),
        ICraftingCommunications
{
    private const string COMMAND_PREFIX = "crafting";
    /// <summary>
    /// The turn of the slot machine uses this prefix too, but unlike the other cheats it has an
    /// answer that is read.
    /// </summary>
    private const string COMMAND_CHEATS_PREFIX = "crafting/cheat";

    public void SendGetPlanCommand() =>
        Send("getActivePlan", CraftingRestParser.ParsePlanCommand, village.OnPlanMessageReceived);

    public void SendGetProgressCommand() =>
        Send("getUserPlanProgress", CraftingRestParser.ParseProgressCommand, village.OnPlanProgressMessageReceived);

    /// <summary>
    /// Returns the promise of the request, so that the caller can wait for the building to be
    /// changed. The index counts from 0.
    /// </summary>
    public IPromise SendModifyBuildingCommand(int index) =>
        Send(
            "buildObject",
            CraftingRestParser.ParseBuildingCommand,
            village.OnModifyBuildingCommandReceived,
            ("objIdx", index)
        );

    public void SendCollectTierCommand(int tierIndex) =>
        Send(
            "collectTierJackpot",
            CraftingRestParser.ParseCraftingTierCollectionCommand,
            village.OnCollectTierCommandReceived,
            ("tIdx", tierIndex)
        );

    public void SendCollectPlanCommand() =>
        Send(
            "collectPlanJackpot",
            CraftingRestParser.ParseCraftingPlanCollectionCommand,
            village.OnCollectPlanCommandReceived
        );

    public void PurgeUserPlan() => Cheat("purgeUserPlan");

    public void SendRunBackgroundAction() => Cheat("runActionCentre");

    public void SendResumeActionCenter() => Cheat("startActionCentre");

    public void SendStopActionCenter() => Cheat("stopActionCentre");

    public void AlmostCompleteUserTier() => Cheat("almostCompleteCurrentTier");

    public void ResetMainFtue() => Cheat("resetFTUE");

    /// <summary>
    /// The three balance cheats send their number under the same key, so only the command's name
    /// decides which balance is set.
    /// </summary>
    public void SetCraftingItems(long balance) => Cheat("setTokensBalance", ("quy", balance));

    public void SetSlotsSpinsBalance(long balance) => Cheat("setSlotsSpinsBalance", ("quy", balance));

    public void SetCraftingShields(int balance) => Cheat("setShieldsBalance", ("quy", balance));

    public void SetTierCheat(int tierOrderIndex) => Cheat("setTier", ("tOId", tierOrderIndex));

    public void SendSimulateFriendAttack(int index) => Cheat("friendAttack", ("objIdx", index));

    /// <summary>Turns the slot machine so that it brings a chosen prize.</summary>
    public void SendSpinSlotCommand(int multiplier, int goodListIndex) =>
        SendCommandTask(
                "spinSlotsMachine",
                COMMAND_CHEATS_PREFIX,
                CraftingRestParser.ParseSlotRoleModel,
                village.OnCollectSlotRoleCommandReceived,
                ("mTPr", multiplier),
                ("gIdx", goodListIndex)
            )
            .DoneQuietly();

    /// <summary>
    /// This and the following commands throw before anything is sent, so no callback of the village
    /// runs.
    /// </summary>
    public void SendFtueEndCommand() => throw NeedsServer();

    public void SendCollectSlotRoleCommand(int multiplier) => throw NeedsServer();

    public void SendGetAttackedUserCommand() => throw NeedsServer();

    public void SendGetAttackedUserWithIDCommand(long userId) => throw NeedsServer();

    public void SendAttackCommand(int buildingIndex) => throw NeedsServer();

    public void SendRaidCommand() => throw NeedsServer();

    public void SendGetLobbyConfigCommand() => throw NeedsServer();

    /// <summary>
    /// With null for parser and callback the answer's content is dropped; the type argument object
    /// is there only because no model is produced.
    /// </summary>
    private void Cheat(string command, params (string Name, JsonNode? Value)[] values) =>
        SendCommandTask<object>(command, COMMAND_CHEATS_PREFIX, null, null, values).DoneQuietly();

    /// <summary>
    /// Only creates the exception. Each command throws it itself, so the stack trace begins at the
    /// command that was called.
    /// </summary>
    private static NotSupportedException NeedsServer() => new("Only the game's server answers this.");
}
