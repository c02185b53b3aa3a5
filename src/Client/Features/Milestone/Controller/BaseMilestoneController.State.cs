namespace Kestrune.Client.Features.Milestone;

/// <summary>The state of the milestone road, for its views.</summary>
public abstract partial class BaseMilestoneController
{
    public const string SAVE_KEY_MAIN_FTUE = "Milestone_main_ftue_shown";
    private const int MAX_MAIN_FTUE_SHOW_COUNT = 3;

    public MilestoneProgressModel? progress => activePlan?.progress;

    /// <summary>The player's steps on the present stage.</summary>
    public long mainCurrencyBalance => progress?.milestoneCurrencyBalance ?? activePlan?.mainCurrencyBalance ?? 0;

    public int stageCount => progress?.stageCount ?? 0;

    public string planState => progress?.planState is { Length: > 0 } told ? told : activePlan?.planState ?? "";

    public string tierState => progress?.tierState ?? "";

    /// <summary>The number of the present tier, from 1; 0 without a plan.</summary>
    public int currentTier => activePlan?.currentTier ?? 0;

    public int tierCount => activePlan?.assetPaths.Count ?? 0;

    public IReadOnlyList<int> tables => progress?.openTables ?? [];

    public QuillmarGoodsList? tierGoods => progress?.tierGoods;

    public QuillmarGoodsList? planGoods => progress?.planGoods;

    /// <summary>What the milestone road's wheel brings in the present or last game; null when that isn't known.</summary>
    public MilestoneAwardDataModel? awardDataModel => awardData as MilestoneAwardDataModel;

    public MilestoneProgressSnapshot? progressSnapshot { get; private set; }

    /// <summary>1 while the prize of a stage, of the tier or of the road waits, otherwise 0.</summary>
    public override int indicatorCount =>
        activePlan?.hasCompletedStage == true
        || tierState == MilestoneProgressModel.STATE_COMPLETE
        || planState == MilestoneProgressModel.STATE_COMPLETE
            ? 1
            : 0;

    /// <summary>
    /// Whether to explain the milestone road now: as soon as the player has steps on a tier's first stage, but only once in a
    /// plan, and in three plans at most.
    /// </summary>
    public bool needToShowFtue =>
        progress?.stageOrderId == 1
        && mainCurrencyBalance > 0
        && baseFeature.NeedToShowFtueByPlanId(SAVE_KEY_MAIN_FTUE, MAX_MAIN_FTUE_SHOW_COUNT, activePlan!.planId);

    public void OnMainFtueFinish()
    {
        if (activePlan is { } plan)
            baseFeature.SaveFtuePlanID(SAVE_KEY_MAIN_FTUE, plan.planId);
    }

    public void ResetMainFtueSaveKey() => baseFeature.SaveStringValue(SAVE_KEY_MAIN_FTUE, "");

    /// <summary>Remembers the present progress as the one that the player has seen.</summary>
    public void CaptureProgressSnapshot() => progressSnapshot = MilestoneProgressSnapshot.From(progress);

    /// <summary>Lets the player's token start from the beginning of a new tier.</summary>
    private void SeedZeroProgressSnapshot() =>
        progressSnapshot = MilestoneProgressSnapshot.From(progress) is { } now
            ? now with
            {
                stageOrderId = 1,
                milestoneCurrencyBalance = 0,
            }
            : null;
}
