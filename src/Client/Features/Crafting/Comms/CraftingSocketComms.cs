/*
 * Links the village controller to the game's server: requests go out under message codes, and the
 * constructor ties the codes of incoming messages to a parser and, except for the tables, to a
 * method of the controller. Answers therefore come back through those ties and not as results of
 * the request methods; only building returns a promise. Requests that concern the running plan
 * pass the controller's active plan along. Cheats take another way, through a second
 * communications object that is created when it is first needed.
 */
using static Kestrune.Client.Features.Crafting.CraftingCodes;

namespace Kestrune.Client.Features.Crafting;

/// <summary>Sends the village's requests to the game's server, and those of cheats over HTTP.</summary>
public sealed class CraftingSocketComms : BaseSocketComms, ICraftingCommunications
{
    private const int AttackKind = 1;
    private const int RevengeKind = 2;

    private readonly BaseCraftingController _village;
    /// <summary>
    /// The factory runs at the first cheat request, and later ones reuse its object; a session
    /// without cheats never creates it.
    /// </summary>
    private readonly Lazy<ICraftingCommunications> _cheats;

    /// <param name="village">The controller that gets the answers.</param>
    /// <param name="cheats">Creates the object that sends the requests of cheats.</param>
    public CraftingSocketComms(BaseCraftingController village, Func<ICraftingCommunications> cheats)
        : base(village)
    {
        (_village, _cheats) = (village, new(cheats));
        HasPlan(Plan, CraftingSocketParser.ParsePlanCommand, village.OnPlanMessageReceived);
        HasTables(Tables, CraftingSocketParser.ParseCraftingTablePlanConfigModel);
        On(Progress, CraftingSocketParser.ParseProgressCommand, village.OnPlanProgressMessageReceived);
        On(Building, CraftingSocketParser.ParseCraftingModifyBuilding, village.OnModifyBuildingCommandReceived);
        On(Spin, CraftingSocketParser.ParseCraftingSlotsRole, village.OnCollectSlotRoleCommandReceived);
        // Both target codes share one parser and one handler, so a village the player chose and
        // one the server picked are handled alike.
        On(Target, CraftingSocketParser.ParseAttackedUserCommand, village.OnCollectAttackedUserCommandReceived);
        On(ChosenTarget, CraftingSocketParser.ParseAttackedUserCommand, village.OnCollectAttackedUserCommandReceived);
        On(Attack, CraftingSocketParser.ParseAttackCommand, village.OnCollectAttackCommandReceived);
        On(Raid, CraftingSocketParser.ParseRaidCommand, village.OnRaidCommandReceived);
        On(CollectTier, CraftingSocketParser.ParseCraftingTierCollectionCommand, village.OnCollectTierCommandReceived);
        On(CollectPlan, CraftingSocketParser.ParseCraftingPlanCollectionCommand, village.OnCollectPlanCommandReceived);
        On(FtueCompleted, CraftingSocketParser.ParseCraftingFtueCompleted, village.OnCollectFtueCompleted);
        On(
            VillageAttacked,
            CraftingSocketParser.ParseVillageAttackedCommand,
            village.OnCollectVillageAttackedCommandReceived
        );
        // No method here sends this code or VillageAttacked; both messages arrive without a
        // request from this class.
        On(SpinsAwarded, CraftingSocketParser.ParseSpinsNotification, village.OnCollectSpinsNotification);
    }

    public void SendGetPlanCommand()
    {
        // The minimum level is inclusive: with a minimum of 10, level 10 sends the request, while
        // level 9 sends nothing and fails at once through the controller, so the caller still gets
        // an outcome.
        if (Bg.M.lobby.isCraftingActive && Bg.M.player.level >= Bg.M.lobby.craftingMinLevel)
            Send(Plan);
        else
            _village.OnRequestFailed(Plan, "not open yet");
    }

    public void SendGetLobbyConfigCommand() => Send(Tables);

    public void SendGetProgressCommand() => Send(Progress);

    public void SendCollectTierCommand(int tierIndex) => SendInPlan(_village.activePlan, CollectTier, tierIndex);

    public void SendCollectPlanCommand() => SendInPlan(_village.activePlan, CollectPlan);

    /// <summary>
    /// The controller's CollectSlotRole takes the stake off the balance and remembers it before
    /// calling this. A direct call only sends the message and skips that bookkeeping.
    /// </summary>
    public void SendCollectSlotRoleCommand(int multiplier) => Send(Spin, multiplier);

    public void SendFtueEndCommand() => Send(FtueCompleted);

    public IPromise SendModifyBuildingCommand(int index) => SendInPlan(_village.activePlan, Building, index);

    public void SendGetAttackedUserCommand() => Send(Target);

    public void SendGetAttackedUserWithIDCommand(long userId) => Send(ChosenTarget, userId);

    /// <summary>
    /// The kind is read from the attack view at the moment of sending. Without such a view the
    /// comparison with null is false, so the attack counts as an ordinary one.
    /// </summary>
    public void SendAttackCommand(int buildingIndex) =>
        Send(
            Attack,
            buildingIndex,
            _village.GetAttackViewHandler()?.IsCurrentUserRevenge() == true ? RevengeKind : AttackKind
        );

    public void SendRaidCommand() => Send(Raid);

    public void PurgeUserPlan() => _cheats.Value.PurgeUserPlan();

    public void SendRunBackgroundAction() => _cheats.Value.SendRunBackgroundAction();

    public void SendResumeActionCenter() => _cheats.Value.SendResumeActionCenter();

    public void SendStopActionCenter() => _cheats.Value.SendStopActionCenter();

    public void SetCraftingItems(long balance) => _cheats.Value.SetCraftingItems(balance);

    public void SetCraftingShields(int balance) => _cheats.Value.SetCraftingShields(balance);

    public void SetTierCheat(int tierOrderIndex) => _cheats.Value.SetTierCheat(tierOrderIndex);

    public void SetSlotsSpinsBalance(long balance) => _cheats.Value.SetSlotsSpinsBalance(balance);

    public void SendSpinSlotCommand(int multiplier, int goodListIndex)
    {
        _cheats.Value.SendSpinSlotCommand(multiplier, goodListIndex);
        // This request doesn't pass through CollectSlotRole, so the multiplier is recorded here
        // for whatever reads the last stake. It is set only if sending didn't throw.
        _village.lastMultiplierUsed = multiplier;
    }

    public void SendSimulateFriendAttack(int index) => _cheats.Value.SendSimulateFriendAttack(index);

    public void AlmostCompleteUserTier() => _cheats.Value.AlmostCompleteUserTier();

    public void ResetMainFtue() => _cheats.Value.ResetMainFtue();
}
