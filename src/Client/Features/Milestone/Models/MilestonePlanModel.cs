namespace Kestrune.Client.Features.Milestone;

/// <summary>A road of milestones, in tiers that each have a look of their own.</summary>
public sealed class MilestonePlanModel
{
    public int planId { get; set; }

    /// <summary>One of <see cref="MilestoneProgressModel"/>'s letters.</summary>
    public string planState { get; set; } = "";

    /// <summary>Seconds, when the server told it.</summary>
    public long remainingPlanTime { get; set; }

    /// <summary>In Unix seconds.</summary>
    public long endDate { get; set; }

    /// <summary>The prize of a stage waits.</summary>
    public bool hasCompletedStage { get; set; }

    /// <summary>Counted from 1.</summary>
    public int currentTier { get; set; }

    /// <summary>One for each tier.</summary>
    public List<AssetsPaths> assetPaths { get; set; } = [];

    /// <summary>None until the server has told it.</summary>
    public MilestoneProgressModel? progress { get; set; }

    /// <summary>Steps on the present stage, as the last game told them.</summary>
    public long mainCurrencyBalance { get; set; }

    public bool isActive => DateUtils.UnixTimestamp() < endDate;

    /// <summary>Of the nearest tier that has looks.</summary>
    public AssetsPaths? currentTierAssetPaths =>
        assetPaths.Count == 0 ? null : assetPaths[Math.Clamp(currentTier - 1, 0, assetPaths.Count - 1)];
}
