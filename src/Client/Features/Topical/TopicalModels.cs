namespace Kestrune.Client.Features.Topical;

/// <summary>An event's plan: when it runs, and the chests that there are.</summary>
public sealed class TopicalPlanModel : FeaturePlan<TopicalProgressDataModel>
{
    public List<ChestAssetData> chestsAssets { get; set; } = [];

    /// <summary>What each kind of chest can hold, in the order in which the wheel and the list show them.</summary>
    public List<ChestLegend> chestsLegend { get; set; } = [];
}

/// <param name="assetId">The kind of chest.</param>
/// <param name="bundlePath">Where its looks lie.</param>
/// <param name="chestImagePath">Its picture alone.</param>
public sealed record ChestAssetData(int assetId, string bundlePath, string chestImagePath);

/// <param name="chestId">The kind of chest.</param>
public sealed record ChestLegend(int chestId, QuillmarGoodsList goods);

/// <summary>How far the player is with his chest, and with his hearts.</summary>
public sealed class TopicalProgressDataModel
{
    public int itemBalance { get; set; }

    /// <summary>Items that open the chest.</summary>
    public int stageThreshold { get; set; }

    /// <summary>The kind of chest that stands before him.</summary>
    public int stageAssetId { get; set; }

    /// <summary>Tables that the event leads to.</summary>
    public List<int> tables { get; set; } = [];

    /// <summary>Hearts.</summary>
    public int checkpointBalance { get; set; }

    /// <summary>In their order.</summary>
    public List<CheckPointData> checkPoints { get; set; } = [];
}

/// <summary>A prize on the way of the hearts.</summary>
/// <param name="threshold">Hearts that lead there.</param>
public sealed record CheckPointData(int orderId, int threshold, QuillmarGoodsList goods, string state)
{
    public const string STATE_IN_PROGRESS = "I";
    public const string STATE_COMPLETE = "C";
    public const string STATE_AWARDED = "A";
}

/// <summary>A chest was opened: what was in it, and how things stand with the next one.</summary>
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

/// <summary>A prize of the hearts was collected.</summary>
public sealed record TopicalCollectCheckPointModel(
    long coinsBalance,
    QuillmarGoodsList goods,
    List<CheckPointData> checkPoints,
    int checkpointOrderId
);
