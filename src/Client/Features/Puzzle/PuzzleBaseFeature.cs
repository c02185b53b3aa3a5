namespace Kestrune.Client.Features.Puzzle;

/// <summary>The services of the picture puzzle, which write numbers in full.</summary>
public sealed class PuzzleBaseFeature(FeatureControllerBase feature) : FeatureServices(feature)
{
    protected override CurrencyFormat countFormat => CurrencyFormat.LONG_NO_DECIMAL;
}
