namespace Kestrune.Client.Features.Puzzle;

/// <summary>The services that the picture puzzle uses of the program around it. They write numbers in full.</summary>
public sealed class PuzzleBaseFeature(FeatureControllerBase feature) : FeatureServices(feature)
{
    protected override CurrencyFormat countFormat => CurrencyFormat.LONG_NO_DECIMAL;
}
