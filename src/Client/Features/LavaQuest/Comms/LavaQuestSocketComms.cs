/*
 * Ties the quest's message codes to a parser and a controller method, and sends requests under
 * those codes. The constructor does the tying; afterwards an answer runs through LavaQuestParser
 * into the controller. The controller holds the returned promises while it waits for a group, a
 * payment or the prize.
 */
namespace Kestrune.Client.Features.LavaQuest;

/// <summary>Sends the requests of the lava quest to the game's server.</summary>
public sealed class LavaQuestSocketComms : BaseSocketComms, ILavaQuestCommunications
{
    /// <summary>
    /// The controller compares failed codes with TABLES and REVIVE, so these must stay visible to
    /// it.
    /// </summary>
    public const string PLAN = "QA";
    public const string TABLES = "QD";
    public const string PROGRESS = "QE";
    public const string JOIN = "QF";
    public const string COLLECT = "QG";
    public const string REVIVE = "QH";
    private const string SAW_FALL = "QI";
    private const string GAME = "QJ";

    /// <summary>
    /// Runs inside the base controller's constructor, before the derived constructor's body. It
    /// should therefore only register handlers, not call into the quest.
    /// </summary>
    public LavaQuestSocketComms(BaseLavaQuestController quest)
        : base(quest)
    {
        HasPlan(PLAN, LavaQuestParser.ParseGetActivePlanCommand, quest.OnGetPlanReceived);
        On(
            TABLES,
            message => BaseFeatureParser.ParseTablePlanConfig(message, quest.name),
            quest.OnLobbyConfigDataReceived
        );
        On(PROGRESS, LavaQuestParser.ParsePlanProgressCommand, quest.OnPlanProgressReceived);
        On(JOIN, LavaQuestParser.ParseJoinCommand, quest.OnJoinLavaQuestMessageReceived);
        On(COLLECT, LavaQuestParser.ParseCollectPrizesCommand, quest.OnCollectPrizeReceived);
        On(REVIVE, LavaQuestParser.ParseReviveCommand, quest.OnReviveReceived);
        // The answer carries nothing to use; the controller asks for the plan separately.
        On(SAW_FALL, _ => true, _ => { });
        // No method here sends this code, so the message isn't the answer to a request of this
        // class.
        On(GAME, LavaQuestParser.ParseReviveCostCommand, quest.OnGameModelReceived);
    }

    public void SendGetPlanCommand() => Send(PLAN);

    public void SendGetTableConfigCommand() => Send(TABLES);

    public void SendGetPlanProgressCommand() => Send(PROGRESS);

    public IPromise SendJoinLavaQuestCommand() => Send(JOIN);

    public IPromise SendCollectPlanCommand() => Send(COLLECT);

    public IPromise SendReviveCommand() => Send(REVIVE);

    public void SendSawFailedScreenCommand() => Send(SAW_FALL);

    public void PurgeUserPlan() => Send(LavaQuestDebugCommand.PurgeUserPlan());

    public void SetCurrentStage(int stage) => Send(LavaQuestDebugCommand.SetCurrentStage(stage));
}
