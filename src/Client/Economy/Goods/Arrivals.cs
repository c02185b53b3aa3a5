namespace Kestrune.Client.Economy;

/// <summary>Where each kind of goods flies to, and who counts it when it is there.</summary>
internal static class Arrivals
{
    private static readonly Dictionary<string, Arrival> ByCode = new()
    {
        [GoodPicker.CODE] = new(GoodsType.Hammer, goods => Bg.C.picker.TryUpdatePicksAmountFromGoods(goods)),
        [GoodMonopolyRoll.CODE] = new(
            GoodsType.MonopolyRolls,
            goods => Bg.C.monopoly.TryUpdateDicesAmountFromGoods(goods)
        ),
        [GoodTopicalHeart.CODE] = new(GoodsType.topicalHeart),
        [GoodCollectiblesBooster.CODE] = new(GoodsType.Booster),
        [GoodGem.CODE] = new(GoodsType.MiniGameSecondaryCurrency),
        [GoodGemAlt.CODE] = new(GoodsType.MiniGameSecondaryCurrency),
        [GoodBingoItem.CODE] = new(GoodsType.BingoItems, goods => Bg.C.bingo.TryUpdateItemsFromGoods(goods)),
        [GoodBingoBooster.CODE] = new(GoodsType.BingoItems, goods => Bg.C.bingo.TryUpdateBoosterFromGoods(goods)),
        [GoodBattlepass.CODE] = new(GoodsType.Battlepass, goods => Bg.C.battlepass.TryUpdateBattlepassFromGoods(goods)),
        [GoodAdsRemoval.CODE] = new(GoodsType.adsRemoval),
        [GoodInGameBooster.CODE] = new(GoodsType.InGameBooster),
        [GoodAchievementsMultiDay.CODE] = new(
            GoodsType.AchievementsMultiDay,
            goods => Bg.C.achievements.TryUpdateAchievementsFromGoods(goods)
        ),
        [GoodAchievementsDaily.CODE] = new(
            GoodsType.AchievementsDaily,
            goods => Bg.C.achievements.TryUpdateAchievementsFromGoods(goods)
        ),
        [GoodSnLRegularRoll.CODE] = new(GoodsType.SnLRegular, goods => Bg.C.snl.TryUpdateRollsAmountFromGoods(goods)),
        [GoodCraftingSpins.CODE] = new(
            GoodsType.CraftingSpins,
            goods => Bg.C.crafting.TryUpdateCraftingFromGoods(goods)
        ),
        [GoodCraftingTokens.CODE] = new(
            GoodsType.CraftingItems,
            goods => Bg.C.crafting.TryUpdateCraftingFromGoods(goods)
        ),
        [GoodStickerPicks.CODE] = new(
            GoodsType.StickerPicks,
            goods => Bg.C.specialStickers.TryUpdatePicksFromGoods(goods)
        ),
        [GoodPuzzle.CODE] = new(GoodsType.Puzzle, goods => Bg.C.puzzle.TryUpdatePuzzlesFromGoods(goods)),
        [GoodTileMatchingFlips.CODE] = new(
            GoodsType.tileMatchingFlips,
            goods => Bg.C.tileMatching.TryUpdateMainCurrencyFromGoods(goods)
        ),
        [GoodTileMatchingBoosterHammer.CODE] = new(
            GoodsType.tileMatchingBoosterHammer,
            goods => Bg.C.tileMatching.TryUpdateHammerBoostersFromGoods(goods)
        ),
        [GoodTileMatchingBoosterTwin.CODE] = new(
            GoodsType.tileMatchingBoosterTwin,
            goods => Bg.C.tileMatching.TryUpdateTwinBoostersFromGoods(goods)
        ),
        [GoodTileMatchingBoosterPlusOne.CODE] = new(
            GoodsType.tileMatchingBoosterPlusOne,
            goods => Bg.C.tileMatching.TryUpdatePlusOneBoostersFromGoods(goods)
        ),
        [FormulaGuessGood.CODE] = new(
            GoodsType.FormulaGood,
            goods => Bg.C.formula.TryUpdateMainCurrencyFromGoods(goods)
        ),
    };

    /// <summary>None for goods that don't fly.</summary>
    public static Arrival? Of(QuillmarGood good) => ByCode.GetValueOrDefault(good.TypeCode);
}

/// <summary>A kind's place, and its owner when he counts it only then.</summary>
internal sealed record Arrival(GoodsType Target, Action<QuillmarGoodsList>? Count = null);
