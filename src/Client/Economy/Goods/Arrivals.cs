namespace Kestrune.Client.Economy;

/// <summary>Maps kinds of goods to the kind of place on screen to which they fly.</summary>
internal static class Arrivals
{
    private static readonly Dictionary<string, GoodsType> ByCode = new()
    {
        [GoodPicker.CODE] = GoodsType.Hammer,
        [GoodMonopolyRoll.CODE] = GoodsType.MonopolyRolls,
        [GoodTopicalHeart.CODE] = GoodsType.topicalHeart,
        [GoodCollectiblesBooster.CODE] = GoodsType.Booster,
        [GoodGem.CODE] = GoodsType.MiniGameSecondaryCurrency,
        [GoodGemAlt.CODE] = GoodsType.MiniGameSecondaryCurrency,
        [GoodBingoItem.CODE] = GoodsType.BingoItems,
        [GoodBingoBooster.CODE] = GoodsType.BingoItems,
        [GoodBattlepass.CODE] = GoodsType.Battlepass,
        [GoodAdsRemoval.CODE] = GoodsType.adsRemoval,
        [GoodInGameBooster.CODE] = GoodsType.InGameBooster,
        [GoodAchievementsMultiDay.CODE] = GoodsType.AchievementsMultiDay,
        [GoodAchievementsDaily.CODE] = GoodsType.AchievementsDaily,
        [GoodSnLRegularRoll.CODE] = GoodsType.SnLRegular,
        [GoodCraftingSpins.CODE] = GoodsType.CraftingSpins,
        [GoodCraftingTokens.CODE] = GoodsType.CraftingItems,
        [GoodStickerPicks.CODE] = GoodsType.StickerPicks,
        [GoodPuzzle.CODE] = GoodsType.Puzzle,
        [GoodTileMatchingFlips.CODE] = GoodsType.tileMatchingFlips,
        [GoodTileMatchingBoosterHammer.CODE] = GoodsType.tileMatchingBoosterHammer,
        [GoodTileMatchingBoosterTwin.CODE] = GoodsType.tileMatchingBoosterTwin,
        [GoodTileMatchingBoosterPlusOne.CODE] = GoodsType.tileMatchingBoosterPlusOne,
        [FormulaGuessGood.CODE] = GoodsType.FormulaGood,
    };

    /// <summary>
    /// The kind of place to which a good flies; null for coins, packs, vouchers, chests and goods that don't fly.
    /// </summary>
    public static GoodsType? Of(QuillmarGood good) => ByCode.TryGetValue(good.TypeCode, out var target) ? target : null;
}
