namespace Kestrune.Client.Features.Milestone;

/// <summary>The player's progress on the milestone road, and the prizes. Each stage ends at a milestone.</summary>
public sealed class MilestoneProgressModel
{
    public const string STATE_IN_PROGRESS = "I";

    /// <summary>The end of the stage, tier or plan is reached, and its prize can be collected.</summary>
    public const string STATE_COMPLETE = "C";

    /// <summary>The prize of the stage, tier or plan is paid.</summary>
    public const string STATE_AWARDED = "A";

    public string planState { get; set; } = "";

    public string tierState { get; set; } = "";

    /// <summary>The states of the present tier's stages, in their order.</summary>
    public List<string> stageStates { get; set; } = [];

    public string questType { get; set; } = "";

    /// <summary>The number of the present stage, from 1.</summary>
    public int stageOrderId { get; set; }

    /// <summary>The player's steps on the present stage.</summary>
    public long milestoneCurrencyBalance { get; set; }

    /// <summary>How many steps the present stage takes.</summary>
    public int currentStageItemsThreshold { get; set; }

    public QuillmarGoodsList? planGoods { get; set; }

    public QuillmarGoodsList? tierGoods { get; set; }

    /// <summary>The prize of each stage.</summary>
    public List<QuillmarGoodsList> stagesJackpots { get; set; } = [];

    /// <summary>The ids of the tables to which the lounge leads.</summary>
    public List<int> openTables { get; set; } = [];

    public int stageCount => stageStates.Count;

    public bool hasCompletedStage => stageStates.Contains(STATE_COMPLETE);

    public QuillmarGoodsList? currentStageGoods => stagesJackpots.ElementAtOrDefault(stageOrderId - 1);

    /// <summary>Whether the player has reached all milestones of this tier.</summary>
    public bool AllStagesCollectedOrAwarded() =>
        stageCount > 0 && stageStates.TrueForAll(state => state is STATE_COMPLETE or STATE_AWARDED);
}

/// <summary>The progress that the player has seen last. From there the token walks on at the next visit.</summary>
public sealed record MilestoneProgressSnapshot(
    int stageOrderId,
    long milestoneCurrencyBalance,
    int currentStageItemsThreshold,
    int stageCount
)
{
    public static MilestoneProgressSnapshot? From(MilestoneProgressModel? progress) =>
        progress == null
            ? null
            : new(
                progress.stageOrderId,
                progress.milestoneCurrencyBalance,
                progress.currentStageItemsThreshold,
                progress.stageCount
            );

    public bool MatchesCurrent(MilestoneProgressModel? progress) => this == From(progress);
}
