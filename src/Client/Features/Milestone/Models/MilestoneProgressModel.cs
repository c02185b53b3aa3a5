namespace Kestrune.Client.Features.Milestone;

/// <summary>How far the player has come on the road, and what there is to win. A stage leads to a milestone.</summary>
public sealed class MilestoneProgressModel
{
    public const string STATE_IN_PROGRESS = "I";

    /// <summary>Reached: its prize can be collected.</summary>
    public const string STATE_COMPLETE = "C";

    /// <summary>The prize is paid.</summary>
    public const string STATE_AWARDED = "A";

    public string planState { get; set; } = "";

    public string tierState { get; set; } = "";

    /// <summary>Of the stages of the present tier, in their order.</summary>
    public List<string> stageStates { get; set; } = [];

    public string questType { get; set; } = "";

    /// <summary>The stage on which the player walks, counted from 1.</summary>
    public int stageOrderId { get; set; }

    /// <summary>His steps on it.</summary>
    public long milestoneCurrencyBalance { get; set; }

    /// <summary>Steps that it takes.</summary>
    public int currentStageItemsThreshold { get; set; }

    public QuillmarGoodsList? planGoods { get; set; }

    public QuillmarGoodsList? tierGoods { get; set; }

    /// <summary>What each stage wins.</summary>
    public List<QuillmarGoodsList> stagesJackpots { get; set; } = [];

    /// <summary>Tables to which the lounge leads.</summary>
    public List<int> openTables { get; set; } = [];

    public int stageCount => stageStates.Count;

    public bool hasCompletedStage => stageStates.Contains(STATE_COMPLETE);

    public QuillmarGoodsList? currentStageGoods => stagesJackpots.ElementAtOrDefault(stageOrderId - 1);

    /// <summary>There is no step left to take in this tier.</summary>
    public bool AllStagesCollectedOrAwarded() =>
        stageCount > 0 && stageStates.TrueForAll(state => state is STATE_COMPLETE or STATE_AWARDED);
}

/// <summary>What the road has shown last; from there it goes on when the player comes back.</summary>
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
