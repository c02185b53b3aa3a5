namespace Kestrune.Client.Features.Milestone;

/// <summary>A plan of the milestone road. Each of its tiers has looks of its own.</summary>
public sealed class MilestonePlanModel
{
    public int planId { get; set; }

    /// <summary>The state of the plan, a letter of <see cref="MilestoneProgressModel"/>.</summary>
    public string planState { get; set; } = "";

    /// <summary>The seconds that were left when the server told the plan.</summary>
    public long remainingPlanTime { get; set; }

    /// <summary>When the plan ends, in Unix seconds.</summary>
    public long endDate { get; set; }

    /// <summary>
    /// Whether the prize of a stage waits to be collected. As long as the progress isn't known, this also tells of other prizes.
    /// </summary>
    public bool hasCompletedStage { get; set; }

    /// <summary>The number of the present tier, from 1.</summary>
    public int currentTier { get; set; }

    /// <summary>Where the looks of each tier lie.</summary>
    public List<AssetsPaths> assetPaths { get; set; } = [];

    /// <summary>The player's progress; null until the server has told it.</summary>
    public MilestoneProgressModel? progress { get; set; }

    /// <summary>The player's steps on the present stage, as the last game has told them; 0 before there was one.</summary>
    public long mainCurrencyBalance { get; set; }

    public bool isActive => DateUtils.UnixTimestamp() < endDate;

    /// <summary>Where the looks of the present tier lie, or of the nearest one that has any.</summary>
    public AssetsPaths? currentTierAssetPaths =>
        assetPaths.Count == 0 ? null : assetPaths[Math.Clamp(currentTier - 1, 0, assetPaths.Count - 1)];
}
