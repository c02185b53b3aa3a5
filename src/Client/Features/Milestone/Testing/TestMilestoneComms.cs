/*
 * Stands in for the server by calling the controller's own message handlers with data built from a
 * TestProgress. Each handler runs before the request returns, so a promise is already resolved
 * when the caller gets it. Nothing here writes to the TestProgress: a collected prize changes only
 * what the controller makes of the answer, and the next request for plan or progress reports the
 * old state again.
 */
namespace Kestrune.Client.Features.Milestone;

/// <summary>Answers the requests of the milestone road at once, without a server.</summary>
public sealed class TestMilestoneComms(BaseMilestoneController milestone, TestProgress road) : IMilestoneCommunications
{
    /// <summary>
    /// The single entry in assetPaths serves whatever tier is set, since MilestonePlanModel clamps
    /// its index to the list.
    /// </summary>
    public void SendGetMilestonePlanCommand() =>
        milestone.OnPlanMessageReceived(
            new()
            {
                planId = road.planId,
                planState = road.planState,
                endDate = road.milestoneEndDate,
                hasCompletedStage = road.hasCompletedStage,
                currentTier = road.currentTier,
                assetPaths = [AssetsPaths.Of(milestone.name)],
                mainCurrencyBalance = road.milestoneCurrencyBalance,
                progress = CreateProgress(),
            }
        );

    public void SendGetInGameConfigsCommand() => milestone.OnConfigDataReceived(new() { planId = 1 });

    public IPromise SendGetMilestonePlanProgressCommand()
    {
        milestone.OnPlanProgressMessageReceived(CreateProgress());
        return Promise.Resolved();
    }

    public IPromise SendCollectStageJackpotCommand(int stageOrderId)
    {
        milestone.OnCollectStageMessageReceived(
            new()
            {
                stageOrderId = stageOrderId,
                planState = MilestoneProgressModel.STATE_IN_PROGRESS,
                tierState = MilestoneProgressModel.STATE_IN_PROGRESS,
            }
        );
        return Promise.Resolved();
    }

    public IPromise SendCollectTierJackpotCommand()
    {
        milestone.OnCollectTierMessageReceived(new() { planState = MilestoneProgressModel.STATE_IN_PROGRESS });
        return Promise.Resolved();
    }

    public IPromise SendCollectPlanJackpotCommand()
    {
        milestone.OnCollectPlanMessageReceived(new() { planState = MilestoneProgressModel.STATE_COMPLETE });
        return Promise.Resolved();
    }

    /// <summary>
    /// Does nothing, so the plan that the cheat asks for afterwards shows the made-up progress as
    /// it stands.
    /// </summary>
    public void PurgeUserPlan() { }

    public void SetInGameItems(int quantity) { }

    /// <summary>Copies the made-up progress, since the client changes what it was told.</summary>
    private MilestoneProgressModel CreateProgress()
    {
        var progress = new MilestoneProgressModel();
        // The deep copy comes first, so that progress gets lists and goods of its own. Marking a
        // stage as awarded in it leaves the list in road as it was.
        Reflections.CopyPropertiesTo(Reflections.DeepCopy(road), progress);
        return progress;
    }
}
