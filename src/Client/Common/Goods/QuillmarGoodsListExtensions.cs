using System.Diagnostics.CodeAnalysis;

namespace Kestrune.Client.Common;

/// <summary>What there is in a list of goods, which may be missing.</summary>
public static class QuillmarGoodsListExtensions
{
    public static bool HasGoodsOtherThanCoins([NotNullWhen(true)] this QuillmarGoodsList? goods) =>
        goods.GetGoodsCountWithoutCoins() > 0;

    public static int GetGoodsCountWithoutCoins(this QuillmarGoodsList? goods) => goods?.Goods.Count(IsNoCoins) ?? 0;

    public static QuillmarGood? GetFirstGoodNonCoins(this QuillmarGoodsList? goods) => goods?.Goods.Find(IsNoCoins);

    /// <summary>How much there is of a class and of those derived from it.</summary>
    public static int GetQuantityOfType<T>(this QuillmarGoodsList? goods)
        where T : QuillmarGood => unchecked((int)(goods?.Goods.OfType<T>().Sum(good => good.Quantity) ?? 0));

    /// <summary>What only says something of a purchase isn't among its goods.</summary>
    private static bool IsNoCoins(QuillmarGood good) => good is not (GoodCoins or GoodMGAP);
}

/// <summary>The coins in a list of goods.</summary>
public static class GoodCoinsExtensions
{
    /// <summary>The first coins of the list, as views show them.</summary>
    public static long GetGoodsCoinsValue(this QuillmarGoodsList list) => list.GetGood<GoodCoins>()?.Quantity ?? 0;
}
