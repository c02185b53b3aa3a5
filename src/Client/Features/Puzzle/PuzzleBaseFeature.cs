namespace Kestrune.Client.Features.Puzzle;

/// <summary>
/// The services that the picture puzzle uses of the program around it. Numbers that count up or down are written in full.
/// </summary>
public sealed class PuzzleBaseFeature(FeatureControllerBase feature) : FeatureServices(feature)
{
    protected override CurrencyFormat countFormat => CurrencyFormat.LONG_NO_DECIMAL;
}
