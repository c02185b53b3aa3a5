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

    /// <summary>Whether a prize waits to be collected. That of a tier or of the road isn't always included.</summary>
    public bool hasCompletedStage { get; set; }

    /// <summary>The number of the present tier, from 1.</summary>
    public int currentTier { get; set; }

    /// <summary>Where the looks of each tier lie.</summary>
    public List<AssetsPaths> assetPaths { get; set; } = [];

    /// <summary>The player's progress; null until the server has told it.</summary>
    public MilestoneProgressModel? progress { get; set; }

    /// <summary>The player's steps on the present stage, if a game has told them since the plan came; otherwise 0.</summary>
    public long mainCurrencyBalance { get; set; }

    public bool isActive => DateUtils.UnixTimestamp() < endDate;

    /// <summary>Where the looks of the present tier lie, or of the nearest one that has any; null for none.</summary>
    public AssetsPaths? currentTierAssetPaths =>
        assetPaths.Count == 0 ? null : assetPaths[Math.Clamp(currentTier - 1, 0, assetPaths.Count - 1)];
}
