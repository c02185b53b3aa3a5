namespace Kestrune.Client.Features.Bingo;

/// <summary>Pictures by their names in the skin.</summary>
public abstract partial class BaseBingoController
{
    private const string TileColors = "tileColor_";

    public virtual Sprite? GetBoosterSprite(string? boosterName) => GetSprite(GoodBingoBooster.NAME + boosterName);

    /// <summary>What the bar pays.</summary>
    public Sprite? GetCurrentBoosterSprite() => GetBoosterSprite(currentBarBooster);

    public Sprite? GetNextBoosterSprite() => GetBoosterSprite(nextBarBooster);

    /// <summary>What the skin doesn't draw looks as it does everywhere.</summary>
    public virtual Sprite? GetGoodsSprite(QuillmarGoodsList goods)
    {
        var key = goods.ResolveGoodsAssetKey();
        var (shipped, usual) = (BgAssetsCollection.shipped, $"good-{key}");
        return skin?.sprites.ContainsKey(key) != true && shipped.Pictures.Has(usual)
            ? shipped.Sprite(usual)
            : GetSprite(key);
    }

    /// <summary>One of the colours in which balls are drawn.</summary>
    public Sprite? GetCannonTileSprite(int index) => GetSprite($"{TileColors}{index}");

    public int GetCannonTileSpritesAmount() =>
        skin?.sprites.Keys.Count(name => name.StartsWith(TileColors, StringComparison.Ordinal)) ?? 0;

    public Sprite? GetBombSprite(int id) => GetSprite($"bomb_{id}");

    public Sprite? GetSprite(string key) => FindSprite(key);
}
