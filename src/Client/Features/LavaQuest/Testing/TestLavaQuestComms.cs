/*
 * Stands in for the server by calling the quest's reply handlers directly, with models built from
 * a shared TestProgress. Each answer is created anew, so a change to that object shows in the next
 * request, not in models already handed out. Nothing here writes back to it: joining, reviving or
 * collecting leaves the made-up state as it was. Where a promise is returned, the handler has
 * already run by then, so the caller's continuation finds the quest updated.
 */
namespace Kestrune.Client.Features.LavaQuest;

/// <summary>Answers the lava quest's requests at once, without a server.</summary>
public sealed class TestLavaQuestComms(BaseLavaQuestController quest, TestProgress progress) : ILavaQuestCommunications
{
    public void SendGetPlanCommand() =>
        quest.OnGetPlanReceived(
            new()
            {
                planId = 1,
                planDuration = progress.planDuration,
                questStatus = progress.questStatusPlan,
                reviveCost = progress.reviveCost,
                prizePool = progress.planPrizes,
                assetPaths = new() { loungePath = quest.name, buttonImagePath = $"{quest.name}-button" },
            }
        );

    /// <summary>
    /// There is no stored plan to delete, so the plan is simply told again from the current state.
    /// </summary>
    public void PurgeUserPlan() => SendGetPlanCommand();

    public void SendGetTableConfigCommand() { }

    public void SendGetPlanProgressCommand() => quest.OnPlanProgressReceived(Fill(new LavaQuestPlanProgressModel()));

    public IPromise SendJoinLavaQuestCommand()
    {
        quest.OnJoinLavaQuestMessageReceived(Fill(new LavaQuestJoinModel { reviveCost = progress.reviveCost }));
        return Promise.Resolved();
    }

    public IPromise SendCollectPlanCommand()
    {
        quest.OnCollectPrizeReceived(new() { goods = progress.planPrizes });
        return Promise.Resolved();
    }

    public IPromise SendReviveCommand()
    {
        // The cost is taken from the quest rather than from TestProgress: with a balance of 500
        // and a cost of 100, the answer tells 400.
        quest.OnReviveReceived(new() { gemBalance = quest.gemBalance - quest.gemsReviveCost });
        return Promise.Resolved();
    }

    public void SendSawFailedScreenCommand() { }

    /// <summary>
    /// The stage is ignored; answers keep the stages of TestProgress until those are set there.
    /// </summary>
    public void SetCurrentStage(int stage) { }

    /// <summary>
    /// Fills the fields that progress and join answers share, and returns the same instance in its
    /// own type, so a revive cost set by the caller stays.
    /// </summary>
    private T Fill<T>(T model)
        where T : LavaQuestPlanProgressModel
    {
        model.questStatus = progress.questStatusProgress;
        (model.previousStage, model.currentStage) = (progress.previousStage, progress.currentStage);
        model.initialCompetitors = progress.initialCompetitorsNumber;
        model.stagesThreshold = progress.stageThreshold;
        model.remainingCompetitors = CreateCompetitors(progress.remainingCompetitors);
        model.droppedCompetitors = CreateCompetitors(progress.mockDroppedCount);
        (model.prizePool, model.userPrize) = (progress.planPrizes, progress.userPrizes);
        return model;
    }

    /// <summary>Creates competitors, all with the player's picture.</summary>
    private static List<LavaQuestCompetitorModel> CreateCompetitors(int count) =>
        [
            .. Enumerable.Repeat(
                new LavaQuestCompetitorModel(Bg.M.player.GetFbId() ?? "", Bg.M.player.GetAvatarId() ?? ""),
                Math.Max(0, count)
            ),
        ];
}

/// <summary>The state from which <see cref="TestLavaQuestComms"/> answers.</summary>
public sealed class TestProgress
{
    public string questStatusPlan { get; set; } = LavaQuestStatus.Pending;

    public string questStatusProgress { get; set; } = LavaQuestStatus.InProgress;

    /// <summary>The seconds until the quest ends, the same in each answer.</summary>
    public long planDuration { get; set; } = 3600;

    public int reviveCost { get; set; } = 100;

    public int initialCompetitorsNumber { get; set; } = 100;

    public int stageThreshold { get; set; } = 7;

    public int remainingCompetitors { get; set; } = 4;

    public QuillmarGoodsList planPrizes { get; set; } = new(new GoodCoins(150000));

    public QuillmarGoodsList userPrizes { get; set; } = new(new GoodCoins(35000));

    public int previousStage { get; set; } = 1;

    /// <summary>
    /// One above previousStage, so that the default answers tell of a step forward since the last
    /// visit.
    /// </summary>
    public int currentStage { get; set; } = 2;

    public int mockDroppedCount { get; set; } = 3;
}
