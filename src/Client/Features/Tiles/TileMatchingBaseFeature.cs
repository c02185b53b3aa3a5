namespace Kestrune.Client.Features.Tiles;

/// <summary>The services of the tile matching: its numbers are written in full.</summary>
public sealed class TileMatchingBaseFeature(FeatureControllerBase feature) : FeatureServices(feature)
{
    protected override CurrencyFormat countFormat => CurrencyFormat.LONG_NO_DECIMAL;

    /// <summary>Notices are all of one size.</summary>
    public override void LocaliseText(Label text, string key)
    {
        if (key.StartsWith("TileMatching notification", StringComparison.Ordinal))
            LocaliseTextBypassAutoSize(text, key, []);
        else
            base.LocaliseText(text, key);
    }
}
