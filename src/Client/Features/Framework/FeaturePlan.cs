namespace Kestrune.Client.Features.Framework;

/// <summary>A plan: one round of a feature, and how far the player is in it.</summary>
public class FeaturePlan<TProgress>
    where TProgress : class
{
    /// <summary>The last seconds of a plan, in which it no longer counts as active.</summary>
    private const int Margin = 2;

    public int id { get; set; }

    public AssetsPaths? assetPaths { get; set; }

    public FeatureDates dates { get; set; }

    /// <summary>The player's progress in the plan; null until the server has told it.</summary>
    public TProgress? progress { get; set; }

    public bool isActive =>
        DateUtils.UnixTimestamp() is var now && now >= dates.startDate && now < dates.endDate - Margin;
}
