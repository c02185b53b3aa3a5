namespace Kestrune.Client.Economy;

/// <summary>The kind of the one good in a list that is shown large.</summary>
public enum BigGoodsType
{
    None = 0,
    Board = 1,
    Dice = 2,
    Card = 3,
}

/// <summary>Finds the one good of a list that is shown large: its board, else its dice, else its best packs.</summary>
public static class IMSGoodsListExtensions
{
    /// <returns>
    /// The kind and the id of the list's large good: the number of the board or the dice, or the name of the pack's picture;
    /// "0" without one.
    /// </returns>
    public static (BigGoodsType Type, string Id) ResolveBigGoodsType(this QuillmarGoodsList? goods) =>
        FindBigGood(goods) switch
        {
            GoodBoard board => (BigGoodsType.Board, $"{board.ID}"),
            GoodDice dice => (BigGoodsType.Dice, $"{dice.ID}"),
            GoodCollectiblePack pack => (BigGoodsType.Card, pack.spriteId),
            _ => (BigGoodsType.None, "0"),
        };

    public static QuillmarGoodsList RemoveBigGoodsFromGoodsList(this QuillmarGoodsList? goods)
    {
        var big = FindBigGood(goods);
        return new((goods?.Goods ?? []).Where(good => good != big));
    }

    public static QuillmarGood? FindBigGood(this QuillmarGoodsList? goods) =>
        goods?.GetGood<GoodBoard>()
        ?? (QuillmarGood?)goods?.GetGood<GoodDice>()
        ?? goods?.GetGoodsOfType<GoodCollectiblePack>().OrderBy(pack => pack.cardRank).LastOrDefault();
}
