namespace Kestrune.Client.Features.Framework;

/// <summary>Where the content of a plan lies; what the server didn't send is none.</summary>
public class AssetsPaths
{
    /// <summary>The feature's main view.</summary>
    public string? loungePath { get; set; }

    /// <summary>What it shows during games.</summary>
    public string? ingamePath { get; set; }

    /// <summary>Its button in the lobby.</summary>
    public string? buttonBundlePath { get; set; }

    public string? iconImagePath { get; set; }

    public string? buttonImagePath { get; set; }
}

/// <summary>When a plan runs, in Unix seconds; 0 when that isn't said.</summary>
public readonly record struct FeatureDates(long startDate, long endDate, long previewDate, long postviewDate);

/// <summary>What a finished game brought for a feature.</summary>
public class AwardedEndGameModel
{
    public long gameId { get; set; }

    public int awardedFeatureCurrency { get; set; }
}

/// <summary>A checker that carries something, by its point and its place there.</summary>
public sealed record MoveCheckerData(int triangleIndex, int checkerIndex);
