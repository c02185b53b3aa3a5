/*
 * Ties message codes to parsers and controller methods in the constructor, so that the send
 * methods need only name a code. What an answer contains reaches the controller through these
 * handlers, not through the returned promise. GAME has a handler but no request here.
 */
namespace Kestrune.Client.Features.Milestone;

/// <summary>Sends the requests of the milestone road to the game's server.</summary>
public sealed class MilestoneSocketComms : BaseSocketComms, IMilestoneCommunications
{
    /// <summary>
    /// The controller's OnErrorReceived compares with this code: an error for the plan closes an
    /// open lounge.
    /// </summary>
    public const string PLAN = "CA";
    private const string TABLES = "CB";
    public const string PROGRESS = "CC";
    public const string STAGE_PRIZE = "CD";
    public const string TIER_PRIZE = "CE";
    public const string PLAN_PRIZE = "CF";
    private const string GAME = "CG";

    /// <summary>
    /// Runs inside the controller's own constructor, before a subclass's constructor body, so it
    /// may register the controller's methods but not call them. The progress handler is virtual, so
    /// a subclass's override receives the message.
    /// </summary>
    public MilestoneSocketComms(BaseMilestoneController milestone)
        : base(milestone)
    {
        HasPlan(PLAN, MilestoneParser.ParseGetMilestonePlanCommand, milestone.OnPlanMessageReceived);
        HasTables(TABLES, message => BaseFeatureParser.ParseTableConfigs(message, milestone.name));
        On(PROGRESS, MilestoneParser.ParseGetMilestonePlanProgressCommand, milestone.OnPlanProgressMessageReceived);
        On(STAGE_PRIZE, MilestoneParser.ParseCollectStageJackpotCommand, milestone.OnCollectStageMessageReceived);
        On(TIER_PRIZE, MilestoneParser.ParseCollectJackpotCommand, milestone.OnCollectTierMessageReceived);
        On(PLAN_PRIZE, MilestoneParser.ParseCollectJackpotCommand, milestone.OnCollectPlanMessageReceived);
        On(GAME, MilestoneParser.ParseGameNotificationCommand, milestone.OnAwardedMainCurrencyMessageReceived);
    }

    public void SendGetMilestonePlanCommand() => Send(PLAN);

    public void SendGetInGameConfigsCommand() => Send(TABLES);

    public IPromise SendGetMilestonePlanProgressCommand() => Send(PROGRESS);

    public IPromise SendCollectStageJackpotCommand(int stageOrderId) => Send(STAGE_PRIZE, stageOrderId);

    public IPromise SendCollectTierJackpotCommand() => Send(TIER_PRIZE);

    public IPromise SendCollectPlanJackpotCommand() => Send(PLAN_PRIZE);

    public void PurgeUserPlan() => Send(MilestoneDebugCommand.PurgeUserPlan());

    public void SetInGameItems(int quantity) => Send(MilestoneDebugCommand.SetInGameItems(quantity));
}
