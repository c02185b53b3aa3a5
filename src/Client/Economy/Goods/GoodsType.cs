namespace Kestrune.Client.Economy;

/// <summary>
/// The kinds of goods. The kind decides on a good's template and picture, and on the place to which the good flies.
/// </summary>
public enum GoodsType
{
    Booster = 0,
    Album = 1,
    Voucher = 2,
    Pack = 3,
    Coins = 4,
    MiniGameMainCurrency = 5,
    MiniGameSecondaryCurrency = 6,
    Item = 7,
    Hammer = 8,
    MonopolyRolls = 9,
    topicalHeart = 10,
    PiggyCoins = 11,
    Board = 12,
    BingoItems = 13,
    BingoBooster = 14,
    CraftingItems = 15,
    CraftingShields = 16,
    CraftingSpins = 17,
    SnLRegular = 18,
    SnLExclusive = 19,
    adsRemoval = 20,
    AchievementsMultiDay = 21,
    AchievementsDaily = 22,
    Chest = 23,
    Battlepass = 24,
    Puzzle = 25,
    StickerPicks = 26,
    Sticker = 27,
    InGameBooster = 28,
    tileMatchingFlips = 29,
    tileMatchingBoosterHammer = 30,
    tileMatchingBoosterTwin = 31,
    tileMatchingBoosterPlusOne = 32,
    FormulaGood = 33,
}
