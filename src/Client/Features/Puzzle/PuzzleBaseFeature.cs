namespace Kestrune.Client.Features.Puzzle;

/// <summary>The services of the picture puzzle: its numbers are written in full.</summary>
public sealed class PuzzleBaseFeature(FeatureControllerBase feature) : FeatureServices(feature)
{
    protected override CurrencyFormat countFormat => CurrencyFormat.LONG_NO_DECIMAL;
}
