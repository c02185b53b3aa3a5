namespace Kestrune.Client.Debug;

/// <summary>Describes a prize in a few numbers, so that testers can type it or list many of them.</summary>
/// <param name="goodsType">The code of the kind, such as C for coins. Not all kinds can be described.</param>
/// <param name="goodsId">The id of the good; for packs, the highest rarity of their cards.</param>
/// <param name="goodsQuantity">How many goods the prize has.</param>
/// <param name="setId">The set to which a sticker belongs.</param>
/// <param name="isNew">Whether a sticker is shown as a new one.</param>
public sealed record QuillmarTestGoods(
    string goodsType = "",
    int goodsId = 0,
    int goodsQuantity = 0,
    int setId = 0,
    bool isNew = false
);

/// <summary>Describes prizes of the kinds that testers need most.</summary>
public static class QuillmarTestGoodsExtensions
{
    public static QuillmarTestGoods Coins(int amount) => new(GoodCoins.CODE, 0, amount);

    public static QuillmarTestGoods Gems(int amount) => new(GoodGem.CODE, 0, amount);

    public static QuillmarTestGoods Picker(int amount) => new(GoodPicker.CODE, 0, amount);

    public static QuillmarTestGoods MonopolyRolls(int amount) => new(GoodMonopolyRoll.CODE, 0, amount);

    public static QuillmarTestGoods Pack(int amount, int maxRarity) => new(GoodCollectiblePack.CODE, maxRarity, amount);

    public static QuillmarTestGoods Voucher(int amount) => new(GoodVoucher.CODE, 0, amount);

    public static QuillmarTestGoods FakeGood(int id, int amount) => new(GoodFake.CODE, id, amount);

    public static QuillmarTestGoods FakeChest(int id, int amount) => new(GoodBag.CODE, id, amount);

    public static QuillmarTestGoods Puzzle(int amount) => new(GoodPuzzle.CODE, 0, amount);

    public static QuillmarTestGoods Sticker(int amount, int id, int setId, bool isNew) =>
        new(GoodSticker.CODE, id, amount, setId, isNew);
}

/// <summary>Makes goods from their descriptions.</summary>
public static class QuillmarTestGoodsUtils
{
    private const int ChestPicture = 401;
    private const int Cards = 5;
    private const int Stake = 500;

    /// <summary>Makes one list of all described goods. Equal goods stay apart, and unknown kinds are left out.</summary>
    public static QuillmarGoodsList CreateGoodsFromTestGoodsList(IEnumerable<QuillmarTestGoods> testGoods) =>
        new(testGoods.Select(Create).OfType<QuillmarGood>());

    public static QuillmarGoodsList CreateGoodsFromTestGoods(QuillmarTestGoods testGoods) =>
        CreateGoodsFromTestGoodsList([testGoods]);

    /// <summary>Makes a list for each of the described goods, as wheels need them.</summary>
    public static List<QuillmarGoodsList> CreateGoodsListFromTestGoodsList(IEnumerable<QuillmarTestGoods> testGoods) =>
        [.. testGoods.Select(CreateGoodsFromTestGoods)];

    /// <summary>A prize of many kinds, to see whether a view has room for it.</summary>
    public static QuillmarGoodsList GetGoodsList_Test1() =>
        new(
            new GoodCoins(123456),
            new GoodGem(10),
            new GoodMonopolyRoll(21),
            new GoodPicker(12),
            new GoodCollectiblePack(2, numCardInPack: Cards, maxRarity: 5, maxRarityNumCards: Cards)
        );

    private static QuillmarGood? Create(QuillmarTestGoods test)
    {
        var (quantity, id) = (test.goodsQuantity, test.goodsId);
        return test.goodsType switch
        {
            GoodCoins.CODE => new GoodCoins(quantity, id),
            GoodGem.CODE or GoodGemAlt.CODE => new GoodGem(quantity, id),
            GoodPicker.CODE => new GoodPicker(quantity, id),
            GoodMonopolyRoll.CODE => new GoodMonopolyRoll(quantity, id),
            GoodPuzzle.CODE => new GoodPuzzle(quantity, id),
            GoodFake.CODE => new GoodFake(quantity, id),
            GoodSticker.CODE => new GoodSticker(quantity, id, test.setId, test.isNew),
            GoodBag.CODE => new GoodBag(quantity, id, ChestPicture, rarity: 1),
            GoodCollectiblePack.CODE => new GoodCollectiblePack(
                quantity,
                id,
                packId: id,
                numCardInPack: Cards,
                maxRarity: id,
                maxRarityNumCards: Cards
            ),
            GoodVoucher.CODE => new GoodVoucher(quantity, id, Stake, "C"),
            _ => null,
        };
    }
}
