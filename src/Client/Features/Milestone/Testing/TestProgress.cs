/*
 * Holds the values that the client gets when it plays without a server. Most properties bear the
 * names and types of those in MilestoneProgressModel, into which TestMilestoneComms copies them;
 * the others fill the plan itself.
 */
namespace Kestrune.Client.Features.Milestone;

/// <summary>The made-up progress from which <see cref="TestMilestoneComms"/> answers.</summary>
[Serializable]
public sealed class TestProgress
{
    public int planId { get; set; } = 1;

    public bool hasCompletedStage { get; set; }

    /// <summary>
    /// With the default 0, MilestonePlanModel clamps the index -1 to 0 and takes the first looks.
    /// </summary>
    public int currentTier { get; set; }

    public List<int> openTables { get; set; } = [];

    public string tierState { get; set; } = MilestoneProgressModel.STATE_IN_PROGRESS;

    public string planState { get; set; } = MilestoneProgressModel.STATE_IN_PROGRESS;

    public string questType { get; set; } = "P";

    /// <summary>When the plan ends, in Unix seconds.</summary>
    public long milestoneEndDate { get; set; }

    public long milestoneCurrencyBalance { get; set; } = 25;

    public int stageOrderId { get; set; } = 1;

    public int currentStageItemsThreshold { get; set; } = 100;

    /// <summary>
    /// Four stages in progress, one for each entry of stagesJackpots. The two lists belong together
    /// by position: stage 1 has the prize at index 0.
    /// </summary>
    public List<string> stageStates { get; set; } = ["I", "I", "I", "I"];

    public List<QuillmarGoodsList> stagesJackpots { get; set; } =
    [
        new(new GoodCoins(1000)),
        new(new GoodGem(5)),
        new(new GoodCoins(5000), new GoodGem(3)),
        new(new GoodCollectiblePack(1, maxRarity: 3)),
    ];

    public QuillmarGoodsList planGoods { get; set; } = new();

    public QuillmarGoodsList tierGoods { get; set; } = new();
}
