namespace Kestrune.Client.Features.Milestone;

/// <summary>A plan of the milestone road. Each of its tiers has looks of its own.</summary>
public sealed class MilestonePlanModel
{
    public int planId { get; set; }

    /// <summary>The plan's state, one of the constants of <see cref="MilestoneProgressModel"/>.</summary>
    public string planState { get; set; } = "";

    /// <summary>The seconds to the plan's end at the moment when the plan was received.</summary>
    public long remainingPlanTime { get; set; }

    /// <summary>When the plan ends, in Unix seconds.</summary>
    public long endDate { get; set; }

    /// <summary>
    /// Whether the prize of a stage waits to be collected. The waiting prize of a tier or of the road may count, too.
    /// </summary>
    public bool hasCompletedStage { get; set; }

    /// <summary>The number of the present tier, from 1.</summary>
    public int currentTier { get; set; }

    /// <summary>The paths of each tier's pictures, sounds and views.</summary>
    public List<AssetsPaths> assetPaths { get; set; } = [];

    /// <summary>The player's progress; null until the server has told it.</summary>
    public MilestoneProgressModel? progress { get; set; }

    /// <summary>
    /// The player's steps on the present stage, if a game has reported them since the plan was received; otherwise 0.
    /// </summary>
    public long mainCurrencyBalance { get; set; }

    public bool isActive => DateUtils.UnixTimestamp() < endDate;

    /// <summary>The paths of the looks for the present tier; null when the plan has no looks at all.</summary>
    public AssetsPaths? currentTierAssetPaths =>
        assetPaths.Count == 0 ? null : assetPaths[Math.Clamp(currentTier - 1, 0, assetPaths.Count - 1)];
}
