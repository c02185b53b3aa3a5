namespace Kestrune.Client.Features.Tiles;

/// <summary>Tile matching; no plan is active, and what helps there waits for the next one.</summary>
public class BgTileMatchingController
{
    public int flips { get; private set; }

    /// <summary>Quantities by the code of their good.</summary>
    public Dictionary<string, int> boosters { get; } = [];

    public void TryUpdateAllFromGoods(QuillmarGoodsList goods)
    {
        TryUpdateMainCurrencyFromGoods(goods);
        TryUpdateHammerBoostersFromGoods(goods);
        TryUpdateTwinBoostersFromGoods(goods);
        TryUpdatePlusOneBoostersFromGoods(goods);
    }

    public void TryUpdateMainCurrencyFromGoods(QuillmarGoodsList goods) =>
        flips += goods.GetQuantityOfType<GoodTileMatchingFlips>();

    public void TryUpdateHammerBoostersFromGoods(QuillmarGoodsList goods) =>
        Add(GoodTileMatchingBoosterHammer.CODE, goods.GetQuantityOfType<GoodTileMatchingBoosterHammer>());

    public void TryUpdateTwinBoostersFromGoods(QuillmarGoodsList goods) =>
        Add(GoodTileMatchingBoosterTwin.CODE, goods.GetQuantityOfType<GoodTileMatchingBoosterTwin>());

    public void TryUpdatePlusOneBoostersFromGoods(QuillmarGoodsList goods) =>
        Add(GoodTileMatchingBoosterPlusOne.CODE, goods.GetQuantityOfType<GoodTileMatchingBoosterPlusOne>());

    private void Add(string code, int quantity) => boosters[code] = boosters.GetValueOrDefault(code) + quantity;
}
