namespace Kestrune.Client.Features.LavaQuest;

/// <summary>
/// The lava quest: the player crosses the lava with others, over stones that sink. Each won game is a jump, and those who reach
/// the end share a prize. This class keeps the player's progress.
/// </summary>
public abstract partial class BaseLavaQuestController : FeatureControllerBase
{
    protected BaseLavaQuestController()
        : base("lava") => comms = new LavaQuestSocketComms(this);

    public ILavaQuestCommunications comms { get; set; }

    public LavaQuestPlanModel? activePlan { get; private set; }

    /// <summary>The present or last game that counts for this quest; null until the server has told of one.</summary>
    public LavaQuestInGameModel? inGameModel { get; private set; }

    /// <summary>Whether the quest's button in the lobby says that a game has changed something in the quest.</summary>
    public bool needToShowMetaButtonProgressNotification { get; protected set; }

    /// <summary>Raised when the server has told the player's progress.</summary>
    public Signal onPlanProgressChanged { get; } = new();

    /// <summary>Raised when the player has joined a group of competitors.</summary>
    public Signal onAssignedToLavaQuest { get; } = new();

    public Signal onGemBalanceChange { get; } = new();

    public override string ambientSound => LavaQuestLounge.SOUND_AMBIENT;

    /// <summary>Whether the player can open the quest: its time isn't up, and the prize isn't collected yet.</summary>
    public override bool isPlanActive =>
        activePlan is { questStatus: not ("" or LavaQuestStatus.Awarded) } && featureTimerIsStillValid;

    public override bool hasWonPlan => questStatus == LavaQuestStatus.Awarded;

    public override bool doGamesCount => isLavaQuestActive;

    public bool isLavaQuestActive => questStatus == LavaQuestStatus.InProgress && featureTimerIsStillValid;

    public bool featureTimerIsStillValid => remainingSeconds > 0;

    public string questStatus =>
        activePlan is { questStatus: not "" } plan ? plan.questStatus : LavaQuestStatus.Pending;

    /// <summary>Whether the player has joined a group. After a fall, this stays true until the player has seen it.</summary>
    public bool isAssignedToLavaQuest => questStatus != LavaQuestStatus.Pending;

    public bool questStatusFailed => questStatus == LavaQuestStatus.Failed;

    /// <summary>Whether the player jumps on with the others. After a fall, the player stays behind.</summary>
    public bool playerShouldMove => !questStatusFailed;

    /// <summary>Whether the board has a jump or a fall to show when the lounge opens.</summary>
    public bool hasMoveToMake => progress is { } now && (now.previousStage < now.currentStage || questStatusFailed);

    public IReadOnlyList<LavaQuestCompetitorModel> remainingCompetitors => progress?.remainingCompetitors ?? [];

    public IReadOnlyList<LavaQuestCompetitorModel> droppedCompetitors => progress?.droppedCompetitors ?? [];

    public int initialCompetitors => progress?.initialCompetitors ?? 0;

    /// <summary>How many competitors are still in the quest, including the player unless the player has fallen.</summary>
    public int remainingCompetitorsCount =>
        Math.Min(initialCompetitors, remainingCompetitors.Count + (questStatusFailed ? 0 : 1));

    public int previousStage => progress?.previousStage ?? 0;

    public int currentStage => progress?.currentStage ?? 0;

    public int stagesThreshold => progress?.stagesThreshold ?? 0;

    public long gemsReviveCost => activePlan?.reviveCost ?? 0;

    public QuillmarGoodsList? GetPlanPrizePool => activePlan?.prizePool;

    public QuillmarGoodsList? GetUserPrize => progress?.userPrize;

    protected override AssetsPaths? assetPaths => activePlan?.assetPaths;

    private LavaQuestPlanProgressModel? progress => activePlan?.progress;

    public void OnGetPlanReceived(LavaQuestPlanModel plan)
    {
        activePlan = plan;
        StartPlanTimerByDuration(plan.planDuration);
        if (plan.questStatus != LavaQuestStatus.InProgress)
            UpdateTableConfigs(null);
        else
            SendGetTableConfigCommand();
        onPlanChanged.Raise();
        if (isLoungeOpen)
            CatchUp();
        if (_owesAnswer)
            ResumeRevive();
    }

    public void OnLobbyConfigDataReceived(TablePlanConfigModel configs) => UpdateTableConfigs(configs);

    public void OnPlanProgressReceived(LavaQuestPlanProgressModel received)
    {
        // The quest has ended while the answer was on its way.
        if (activePlan == null)
        {
            Release();
            return;
        }
        UpdateProgressData(received);
        // The tables are unknown after giving up, but an earlier payment may have kept the player in the quest.
        if (tableConfigs == null && questStatus == LavaQuestStatus.InProgress)
            SendGetTableConfigCommand();
        // The answer that would have raised this may have been lost with the connection.
        if (isLoungeOpen && !_isBoardShown && isAssignedToLavaQuest)
            ShowBoard();
        onPlanProgressChanged.Raise();
        OnProgress();
    }

    public override void OnErrorReceived(string code, string error)
    {
        switch (code)
        {
            // Without this answer the tables just don't mark the quest.
            case LavaQuestSocketComms.TABLES:
                break;
            case LavaQuestSocketComms.REVIVE:
                OnReviveFailed(error);
                break;
            default:
                base.OnErrorReceived(code, error);
                break;
        }
    }

    public override void OnRequestFailed(string code, string error)
    {
        if (code == LavaQuestSocketComms.REVIVE)
            OnReviveUnanswered();
        else
            base.OnRequestFailed(code, error);
    }

    public override void SendGetTableConfigCommand() => comms.SendGetTableConfigCommand();

    protected override void SendGetPlanCommand() => comms.SendGetPlanCommand();

    /// <summary>Asks for the progress. A player without a group has none, and the lounge opens at once.</summary>
    protected override void SendGetProgressCommand()
    {
        if (isAssignedToLavaQuest)
            comms.SendGetPlanProgressCommand();
        else
            OnProgress();
    }

    protected override void ResetUserData()
    {
        needToShowMetaButtonProgressNotification = _owesAnswer = _isPaying = false;
        base.ResetUserData();
        ForgetPlan();
    }

    /// <summary>Sets at which tables games count for the quest, so that the lobby marks them; null for none.</summary>
    private void UpdateTableConfigs(TablePlanConfigModel? configs)
    {
        tableConfigs = configs;
        onTableConfigsChanged.Raise();
    }

    private void UpdateProgressData(LavaQuestPlanProgressModel received)
    {
        activePlan?.progress = received;
        activePlan?.questStatus = received.questStatus;
    }

    protected override void ForgetPlan()
    {
        (activePlan, inGameModel) = (null, null);
        StartPlanTimerByDuration(0);
        UpdateTableConfigs(null);
        onPlanChanged.Raise();
    }
}
