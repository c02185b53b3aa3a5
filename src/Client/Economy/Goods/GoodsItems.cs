namespace Kestrune.Client.Economy;

/// <summary>The kinds of goods in the order in which a container shows them, and the item of each.</summary>
internal static class GoodsItems
{
    public static IReadOnlyList<GoodsItem> InOrder { get; } =
    [
        new(GoodCollectiblePack.CODE, GoodsType.Pack, CreatePack),
        new(GoodVoucher.CODE, GoodsType.Voucher, CreateVoucher),
        new(GoodBoard.CODE, GoodsType.Board, CreateBoard),
        new(GoodCollectiblesBooster.CODE, GoodsType.Booster, CreateBooster),
        new(GoodBingoBooster.CODE, GoodsType.BingoBooster, CreateBingoBooster),
        new(GoodAdsRemoval.CODE, GoodsType.adsRemoval, CreateAdsRemoval),
        new(GoodInGameBooster.CODE, GoodsType.InGameBooster, CreateInGameBooster),
        Simple(GoodBingoItem.CODE, GoodsType.BingoItems),
        Simple(GoodMonopolyRoll.CODE, GoodsType.MonopolyRolls),
        Simple(GoodPicker.CODE, GoodsType.Hammer),
        Simple(GoodTopicalHeart.CODE, GoodsType.topicalHeart),
        Simple(GoodGemAlt.CODE, GoodsType.MiniGameSecondaryCurrency),
        Simple(GoodGem.CODE, GoodsType.MiniGameSecondaryCurrency),
        Simple(GoodCraftingSpins.CODE, GoodsType.CraftingSpins),
        Simple(GoodCraftingTokens.CODE, GoodsType.CraftingItems, GoodCraftingTokens.NAME),
        Simple(GoodSnLRegularRoll.CODE, GoodsType.SnLRegular),
        Simple(GoodAchievementsMultiDay.CODE, GoodsType.AchievementsMultiDay),
        Simple(GoodAchievementsDaily.CODE, GoodsType.AchievementsDaily),
        Simple(GoodTileMatchingFlips.CODE, GoodsType.tileMatchingFlips),
        Simple(GoodTileMatchingBoosterHammer.CODE, GoodsType.tileMatchingBoosterHammer),
        Simple(GoodTileMatchingBoosterTwin.CODE, GoodsType.tileMatchingBoosterTwin),
        Simple(GoodTileMatchingBoosterPlusOne.CODE, GoodsType.tileMatchingBoosterPlusOne),
        Simple(FormulaGuessGood.CODE, GoodsType.FormulaGood),
        Simple(GoodBattlepass.CODE, GoodsType.Battlepass),
        new(GoodBag.CODE, GoodsType.Chest, CreateChest),
        Simple(GoodPuzzle.CODE, GoodsType.Puzzle),
        Simple(GoodStickerPicks.CODE, GoodsType.StickerPicks),
    ];

    private static GoodsItem Simple(string code, GoodsType type, string? name = null) =>
        new(
            code,
            type,
            (container, good, parent) =>
                good.Quantity > 0
                    ? CreateSimple(container, name ?? good.GoodName, good.Quantity, container.ShowsQuantity, parent)
                    : null
        );

    private static GoodsItemView? CreateSimple(
        MiniGameGoodsContainer container,
        string name,
        long quantity,
        bool showQuantity,
        Node parent
    )
    {
        var view = container.Create<SimpleGoodView>(container.Templates.simpleGoodTemplate, parent);
        view?.Init(name, quantity, showQuantity);
        return view;
    }

    private static GoodsItemView? CreateChest(MiniGameGoodsContainer container, QuillmarGood good, Node parent) =>
        CreateSimple(container, good.GoodName, good.Quantity, good.Quantity > 1, parent);

    private static GoodsItemView? CreatePack(MiniGameGoodsContainer container, QuillmarGood good, Node parent)
    {
        var pack = (GoodCollectiblePack)good;
        var view = container.Create<GoodsItemView_Pack>(container.Templates.packTemplate, parent);
        view?.Init(
            pack.NumCardInPack,
            pack.MaxRarityNumCards,
            pack.MaxRarity,
            pack.IsJoker,
            pack.Quantity,
            container.ShowsQuantity,
            container.showPackCardsAmount
        );
        return view;
    }

    private static GoodsItemView? CreateVoucher(MiniGameGoodsContainer container, QuillmarGood good, Node parent)
    {
        var view = container.Create<GoodsItemView_Voucher>(container.Templates.voucherTemplate, parent);
        view?.Init(((GoodVoucher)good).EntryCost, good.Quantity, container.ShowsQuantity);
        return view;
    }

    private static GoodsItemView? CreateBoard(MiniGameGoodsContainer container, QuillmarGood good, Node parent)
    {
        var view = container.Create<GoodsItemView_Board>(container.Templates.boardTemplate, parent);
        view?.Init(good.ID);
        return view;
    }

    private static GoodsItemView? CreateBooster(MiniGameGoodsContainer container, QuillmarGood good, Node parent)
    {
        var view = container.Create<GoodsItemView_Booster>(container.Templates.booster, parent);
        view?.Init($"{good.ID}", good.Quantity);
        return view;
    }

    private static GoodsItemView? CreateBingoBooster(MiniGameGoodsContainer container, QuillmarGood good, Node parent)
    {
        var view = container.Create<GoodsItemView_BingoBooster>(container.Templates.bingoBoosterTemplate, parent);
        view?.Init(good.Quantity, container.ShowsQuantity);
        view?.SetImage(good.ID);
        return view;
    }

    private static GoodsItemView? CreateAdsRemoval(MiniGameGoodsContainer container, QuillmarGood good, Node parent)
    {
        var view = container.Create<GoodsItemView_AdsRemoval>(container.Templates.adsRemovalTemplate, parent);
        view?.Init(good.Quantity);
        return view;
    }

    private static GoodsItemView? CreateInGameBooster(MiniGameGoodsContainer container, QuillmarGood good, Node parent)
    {
        var view = container.Create<GoodsItemView_InGameBooster>(container.Templates.inGameBoosterTemplate, parent);
        view?.Init(good.GoodName, good.Quantity, ((GoodInGameBooster)good).Factor);
        return view;
    }
}

/// <summary>One kind of goods and how its item is made; none when there is nothing to show.</summary>
internal sealed record GoodsItem(
    string Code,
    GoodsType Type,
    Func<MiniGameGoodsContainer, QuillmarGood, Node, GoodsItemView?> Create
);
