namespace Kestrune.Client.Features.Milestone;

/// <summary>The player's progress on the road, and the prizes. A stage leads to a milestone.</summary>
public sealed class MilestoneProgressModel
{
    public const string STATE_IN_PROGRESS = "I";

    /// <summary>The end is reached, and the prize can be collected.</summary>
    public const string STATE_COMPLETE = "C";

    /// <summary>The prize is paid.</summary>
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

    /// <summary>The steps that the present stage takes.</summary>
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

    /// <summary>Whether all milestones of this tier are reached.</summary>
    public bool AllStagesCollectedOrAwarded() =>
        stageCount > 0 && stageStates.TrueForAll(state => state is STATE_COMPLETE or STATE_AWARDED);
}

/// <summary>The progress that the road has shown last, from which it goes on when the player comes back.</summary>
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
