namespace Kestrune.Client.Features.Topical;

/// <summary>The plan of a topical event, with all its chests.</summary>
public sealed class TopicalPlanModel : FeaturePlan<TopicalProgressDataModel>
{
    public List<ChestAssetData> chestsAssets { get; set; } = [];

    /// <summary>What each kind of chest can hold, in the order in which the wheel and the list of chests show them.</summary>
    public List<ChestLegend> chestsLegend { get; set; } = [];
}

/// <summary>The addresses from which the view and the picture of a kind of chest are loaded.</summary>
/// <param name="assetId">The kind of chest.</param>
/// <param name="bundlePath">The address of the bundle with the chest's view.</param>
/// <param name="chestImagePath">The address of the chest's picture, used only if the bundles don't have this picture.</param>
public sealed record ChestAssetData(int assetId, string bundlePath, string chestImagePath);

/// <summary>What a kind of chest can hold.</summary>
/// <param name="chestId">The kind of chest.</param>
public sealed record ChestLegend(int chestId, QuillmarGoodsList goods);

/// <summary>The player's progress in the topical event: with the current chest, and with the hearts.</summary>
public sealed class TopicalProgressDataModel
{
    public int itemBalance { get; set; }

    /// <summary>How many items the player needs to open the current chest.</summary>
    public int stageThreshold { get; set; }

    /// <summary>The id of the current chest's kind.</summary>
    public int stageAssetId { get; set; }

    /// <summary>The ids of the tables whose games bring more items.</summary>
    public List<int> tables { get; set; } = [];

    /// <summary>How many hearts the player has.</summary>
    public int checkpointBalance { get; set; }

    /// <summary>The prizes that the player gets for hearts, in their order on the bar.</summary>
    public List<CheckPointData> checkPoints { get; set; } = [];
}

/// <summary>A checkpoint: a prize that the player gets for a number of hearts.</summary>
/// <param name="threshold">How many hearts the player needs for the prize.</param>
public sealed record CheckPointData(int orderId, int threshold, QuillmarGoodsList goods, string state)
{
    public const string STATE_IN_PROGRESS = "I";
    public const string STATE_COMPLETE = "C";
    public const string STATE_AWARDED = "A";
}

/// <summary>The answer when the player has opened a chest: its goods, and what the next chest is.</summary>
public sealed record TopicalStageRewardModel(
    int itemBalance,
    int nextStageThreshold,
    int nextStageAssetId,
    long totalCoinsBalance,
    QuillmarGoodsList awardedGoods,
    int checkpointBalance,
    List<CheckPointData> checkPoints,
    List<ChestLegend> chestsLegend
);

/// <summary>The answer when the player has collected a prize for hearts.</summary>
public sealed record TopicalCollectCheckPointModel(
    long coinsBalance,
    QuillmarGoodsList goods,
    List<CheckPointData> checkPoints,
    int checkpointOrderId
);
