namespace Kestrune.Client.Features.Framework;

/// <summary>The paths at which a plan's looks are stored; null for those that the server didn't send.</summary>
public class AssetsPaths
{
    /// <summary>The path of the lounge's looks.</summary>
    public string? loungePath { get; set; }

    /// <summary>The path of what the feature shows during games.</summary>
    public string? ingamePath { get; set; }

    /// <summary>The path of the view for the feature's button in the lobby.</summary>
    public string? buttonBundlePath { get; set; }

    public string? iconImagePath { get; set; }

    public string? buttonImagePath { get; set; }

    /// <summary>The paths of a skin that brings its own pictures for the feature's icon and button.</summary>
    public static AssetsPaths Of(string skin) =>
        new()
        {
            loungePath = skin,
            iconImagePath = $"{skin}-icon",
            buttonImagePath = $"{skin}-button",
        };
}

/// <summary>The dates of a plan, in Unix seconds; 0 for those that the server doesn't send.</summary>
public readonly record struct FeatureDates(long startDate, long endDate, long previewDate, long postviewDate);

/// <summary>What a finished game brought for a feature.</summary>
public class AwardedEndGameModel
{
    public long gameId { get; set; }

    public int awardedFeatureCurrency { get; set; }
}

/// <summary>A checker that carries something to be won, by its point and its place in the stack, both counted from 0.</summary>
public sealed record MoveCheckerData(int triangleIndex, int checkerIndex);
