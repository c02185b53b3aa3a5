namespace Kestrune.Client.Features.Bingo;

/// <summary>The part of the bingo's controller that finds pictures by their names in the skin.</summary>
public abstract partial class BaseBingoController
{
    private const string TileColors = "tileColor_";

    public virtual Sprite? GetBoosterSprite(string? boosterName) => GetSprite(GoodBingoBooster.NAME + boosterName);

    /// <summary>The picture of the booster or crate that the bar for repeated numbers pays when it is full.</summary>
    public Sprite? GetCurrentBoosterSprite() => GetBoosterSprite(currentBarBooster);

    public Sprite? GetNextBoosterSprite() => GetBoosterSprite(nextBarBooster);

    /// <summary>The picture of goods: the bingo's own, or else the one that is used everywhere.</summary>
    public virtual Sprite? GetGoodsSprite(QuillmarGoodsList goods)
    {
        var key = goods.ResolveGoodsAssetKey();
        var (shipped, usual) = (BgAssetsCollection.shipped, $"good-{key}");
        return skin?.sprites.ContainsKey(key) != true && shipped.Pictures.Has(usual)
            ? shipped.Sprite(usual)
            : GetSprite(key);
    }

    /// <summary>The picture of a ball in one of its colours.</summary>
    public Sprite? GetCannonTileSprite(int index) => GetSprite($"{TileColors}{index}");

    public int GetCannonTileSpritesAmount() =>
        skin?.sprites.Keys.Count(name => name.StartsWith(TileColors, StringComparison.Ordinal)) ?? 0;

    public Sprite? GetBombSprite(int id) => GetSprite($"bomb_{id}");

    public Sprite? GetSprite(string key) => FindSprite(key);
}
