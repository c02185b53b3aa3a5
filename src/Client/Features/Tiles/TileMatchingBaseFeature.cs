namespace Kestrune.Client.Features.Tiles;

/// <summary>The services of tile matching, which write numbers in full.</summary>
public sealed class TileMatchingBaseFeature(FeatureControllerBase feature) : FeatureServices(feature)
{
    protected override CurrencyFormat countFormat => CurrencyFormat.LONG_NO_DECIMAL;

    /// <summary>Writes a text. Notices aren't made smaller to fit.</summary>
    public override void LocaliseText(Label text, string key)
    {
        if (key.StartsWith("TileMatching notification", StringComparison.Ordinal))
            LocaliseTextBypassAutoSize(text, key, []);
        else
            base.LocaliseText(text, key);
    }
}
