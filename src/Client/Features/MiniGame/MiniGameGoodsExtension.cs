namespace Kestrune.Client.Features.MiniGame;

/// <summary>
/// The goods that stand for what a chest can hold besides prizes: the end of the run, a jump over stages, or the content of all
/// chests.
/// </summary>
public static class MiniGameGoodsExtension
{
    public const int Fail = 40;
    public const int SkipLevels = 41;
    public const int CollectAll = 42;

    public static bool IsFakeFailItem(this QuillmarGoodsList goods) => goods.Marker()?.ID == Fail;

    public static bool IsSkipLevelItem(this QuillmarGoodsList goods) => goods.Marker()?.ID == SkipLevels;

    public static bool IsCollectAllItem(this QuillmarGoodsList goods) => goods.Marker()?.ID == CollectAll;

    public static GoodFake? Marker(this QuillmarGoodsList goods) => goods.GetGood<GoodFake>();

    /// <summary>How many stages further a chest with these goods brings the player.</summary>
    public static int Steps(this QuillmarGoodsList goods) =>
        goods.IsSkipLevelItem() ? 1 + (int)goods.Marker()!.Quantity : 1;

    /// <summary>Whether a list holds all the goods of another one, and at least as many of each.</summary>
    public static bool ContainsAll(this QuillmarGoodsList goods, QuillmarGoodsList others) =>
        others.Goods.TrueForAll(other =>
            goods.Goods.Exists(good => good.Equals(other) && good.Quantity >= other.Quantity)
        );
}
