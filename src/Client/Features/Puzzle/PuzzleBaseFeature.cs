namespace Kestrune.Client.Features.Puzzle;

/// <summary>The services of the picture puzzle: its numbers are written in full.</summary>
public sealed class PuzzleBaseFeature(FeatureControllerBase feature) : FeatureServices(feature)
{
    public override void CountNumbers(Label text, long from, long to, float duration, string prefix, string suffix) =>
        text.CountNumbers(from, to, duration, prefix, suffix, CurrencyFormat.LONG_NO_DECIMAL);
}
