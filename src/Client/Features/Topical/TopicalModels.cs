namespace Kestrune.Client.Features.Topical;

/// <summary>The plan of a topical event, with all its chests.</summary>
public sealed class TopicalPlanModel : FeaturePlan<TopicalProgressDataModel>
{
    public List<ChestAssetData> chestsAssets { get; set; } = [];

    /// <summary>What each kind of chest can hold, in the order of the wheel and the list.</summary>
    public List<ChestLegend> chestsLegend { get; set; } = [];
}

/// <summary>Where the looks of a kind of chest lie.</summary>
/// <param name="assetId">The kind of chest.</param>
/// <param name="bundlePath">Where the chest's looks lie.</param>
/// <param name="chestImagePath">Where the chest's picture lies.</param>
public sealed record ChestAssetData(int assetId, string bundlePath, string chestImagePath);

/// <summary>What a kind of chest can hold.</summary>
/// <param name="chestId">The kind of chest.</param>
public sealed record ChestLegend(int chestId, QuillmarGoodsList goods);

/// <summary>The player's progress with the present chest, and with the hearts.</summary>
public sealed class TopicalProgressDataModel
{
    public int itemBalance { get; set; }

    /// <summary>How many items open the chest.</summary>
    public int stageThreshold { get; set; }

    /// <summary>The kind of the present chest.</summary>
    public int stageAssetId { get; set; }

    /// <summary>The ids of the tables to which the event leads.</summary>
    public List<int> tables { get; set; } = [];

    /// <summary>How many hearts the player has.</summary>
    public int checkpointBalance { get; set; }

    /// <summary>The prizes for hearts, those for the fewest hearts first.</summary>
    public List<CheckPointData> checkPoints { get; set; } = [];
}

/// <summary>A checkpoint: a prize that the player gets for a number of hearts.</summary>
/// <param name="threshold">How many hearts the prize takes.</param>
public sealed record CheckPointData(int orderId, int threshold, QuillmarGoodsList goods, string state)
{
    public const string STATE_IN_PROGRESS = "I";
    public const string STATE_COMPLETE = "C";
    public const string STATE_AWARDED = "A";
}

/// <summary>The answer to an opened chest: its goods, and the state of the next one.</summary>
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

/// <summary>The answer to a collected prize of the hearts.</summary>
public sealed record TopicalCollectCheckPointModel(
    long coinsBalance,
    QuillmarGoodsList goods,
    List<CheckPointData> checkPoints,
    int checkpointOrderId
);
