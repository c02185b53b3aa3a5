namespace Kestrune.Client.Features.Tiles;

/// <summary>The game's services for tile matching. Numbers that count up or down are written in full.</summary>
public sealed class TileMatchingBaseFeature(FeatureControllerBase feature) : FeatureServices(feature)
{
    protected override CurrencyFormat countFormat => CurrencyFormat.LONG_NO_DECIMAL;

    public override void LocaliseText(Label text, string key)
    {
        if (key.StartsWith("TileMatching notification", StringComparison.Ordinal))
            LocaliseTextBypassAutoSize(text, key, []);
        else
            base.LocaliseText(text, key);
    }
}
