namespace Kestrune.Client.Features.Bingo;

/// <summary>Bingo; no plan is active, and balls and boosters wait for the next one.</summary>
public class BgBingoController
{
    public int itemsAmount { get; private set; }

    /// <summary>Quantities by the names of <see cref="GoodBingoBooster"/>.</summary>
    public Dictionary<string, int> boosters { get; } = [];

    public void TryUpdateItemsFromGoods(QuillmarGoodsList goods) =>
        itemsAmount += goods.GetQuantityOfType<GoodBingoItem>();

    public void TryUpdateBoosterFromGoods(QuillmarGoodsList goods)
    {
        foreach (var booster in goods.GetGoodsOfType<GoodBingoBooster>())
            if (GoodBingoBooster.KeyOf(booster.ID) is { } key)
                boosters[key] = boosters.GetValueOrDefault(key) + (int)booster.Quantity;
    }
}
