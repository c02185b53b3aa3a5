namespace Kestrune.Client.Features.Puzzle;

/// <summary>The picture puzzle's services, which write numbers that count up or down in full.</summary>
public sealed class PuzzleBaseFeature(FeatureControllerBase feature) : FeatureServices(feature)
{
    protected override CurrencyFormat countFormat => CurrencyFormat.LONG_NO_DECIMAL;
}
