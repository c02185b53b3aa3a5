using System.Diagnostics.CodeAnalysis;

namespace Kestrune.Client.Common;

/// <summary>Methods for lists of goods that may be null.</summary>
public static class QuillmarGoodsListExtensions
{
    public static bool HasGoodsOtherThanCoins([NotNullWhen(true)] this QuillmarGoodsList? goods) =>
        goods.GetGoodsCountWithoutCoins() > 0;

    public static int GetGoodsCountWithoutCoins(this QuillmarGoodsList? goods) => goods?.Goods.Count(IsNoCoins) ?? 0;

    public static QuillmarGood? GetFirstGoodNonCoins(this QuillmarGoodsList? goods) => goods?.Goods.Find(IsNoCoins);

    /// <summary>The goods of a list, followed by what was found in its chests and in chests inside them.</summary>
    public static IEnumerable<QuillmarGood> WithContents(this QuillmarGoodsList goods) =>
        goods.Goods.Concat(
            goods.Goods.OfType<GoodBag>().SelectMany(chest => chest.CollectedGoods?.WithContents() ?? [])
        );

    /// <summary>The total quantity of goods of a class and of those derived from it.</summary>
    public static int GetQuantityOfType<T>(this QuillmarGoodsList? goods)
        where T : QuillmarGood => unchecked((int)(goods?.Goods.OfType<T>().Sum(good => good.Quantity) ?? 0));

    /// <summary>Whether a good is neither coins nor the mark for a wheel or lottery after the purchase.</summary>
    private static bool IsNoCoins(QuillmarGood good) => good is not (GoodCoins or GoodMGAP);
}

/// <summary>Finds the coins in a list of goods.</summary>
public static class GoodCoinsExtensions
{
    /// <summary>The quantity of the first coins in the list; 0 when there are none.</summary>
    public static long GetGoodsCoinsValue(this QuillmarGoodsList list) => list.GetGood<GoodCoins>()?.Quantity ?? 0;
}
