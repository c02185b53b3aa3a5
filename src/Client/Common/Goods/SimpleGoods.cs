namespace Kestrune.Client.Common;

/// <summary>Gems, the second currency of the game.</summary>
public class GoodGem(long quantity = 0, int id = 0) : SimpleGood(CODE, NAME, quantity, id)
{
    public const string CODE = "G";
    public const string NAME = "gems";
}

/// <summary>Gems under the second code that messages can have for them.</summary>
public sealed class GoodGemAlt(long quantity = 0, int id = 0) : GoodGem(quantity, id)
{
    public new const string CODE = "E";

    public override string TypeCode => CODE;
}

/// <summary>Coins that go into the piggy bank.</summary>
public sealed class GoodPiggyCoins(long quantity = 0, int id = 0) : SimpleGood(CODE, NAME, quantity, id)
{
    public const string CODE = "PC";
    public const string NAME = "piggyCoins";
}

/// <summary>A design for the dice.</summary>
public sealed class GoodDice(long quantity = 0, int id = 0) : SimpleGood(CODE, NAME, quantity, id)
{
    public const string CODE = "D";
    public const string NAME = "dice";
}

/// <summary>An item for the figure that stands for a player.</summary>
public sealed class GoodAvatarItem(long quantity = 0, int id = 0) : SimpleGood(CODE, NAME, quantity, id)
{
    public const string CODE = "I";
    public const string NAME = "avatarItem";
}

/// <summary>A booster that lasts for a time.</summary>
public class GoodBooster(long quantity = 0, int id = 0) : SimpleGood(CODE, NAME, quantity, id)
{
    public const string CODE = "BX";
    public const string NAME = "booster";
}

/// <summary>A booster under the second code that messages can have for it.</summary>
public sealed class GoodBoosterAlt(long quantity = 0, int id = 0) : GoodBooster(quantity, id)
{
    public new const string CODE = "BR";

    public override string TypeCode => CODE;
}

/// <summary>An item that helps the player during a game.</summary>
public sealed class GoodGameItem(long quantity = 0, int id = 0) : SimpleGood(CODE, NAME, quantity, id)
{
    public const string CODE = "GI";
    public const string NAME = "In-Game Item";
    public const int IN_GAME_BOOSTER = 1;
    public const int REVIVE = 1000;
}

/// <summary>Minutes without adverts; -1 for ever.</summary>
public sealed class GoodAdsRemoval(long quantity = 0, int id = 0) : SimpleGood(CODE, NAME, quantity, id)
{
    public const string CODE = "AR";
    public const string NAME = "adsRemoval";
}

/// <summary>Marks a purchase after which there is a wheel or a lottery. Nobody owns it.</summary>
public sealed class GoodMGAP(long quantity = 0, int id = 0) : SimpleGood(CODE, NAME, quantity, id)
{
    public const string CODE = "BM";
    public const string NAME = "MGAP";
}

/// <summary>Marks a purchase that counts for a mission. Nobody owns it.</summary>
public sealed class GoodStamp(long quantity = 0, int id = 0) : SimpleGood(CODE, NAME, quantity, id)
{
    public const string CODE = "BC";
    public const string NAME = "stamp";
}

/// <summary>Minutes in which games bring packs with more stickers.</summary>
public sealed class GoodCollectiblesBooster(long quantity = 0, int id = 0) : SimpleGood(CODE, NAME, quantity, id)
{
    public const string CODE = "CB";
    public const string NAME = "collectiblesBooster";
}

/// <summary>Picks, with which the player opens doors in search of a special sticker.</summary>
public sealed class GoodStickerPicks(long quantity = 0, int id = 0) : SimpleGood(CODE, NAME, quantity, id)
{
    public const string CODE = "SP";
    public const string NAME = "stickerPicks";
}

/// <summary>Balls for the bingo.</summary>
public sealed class GoodBingoItem(long quantity = 0, int id = 0) : SimpleGood(CODE, NAME, quantity, id)
{
    public const string CODE = "BI";
    public const string NAME = "bingoItem";
}

/// <summary>Rolls for the dice board.</summary>
public sealed class GoodMonopolyRoll(long quantity = 0, int id = 0) : SimpleGood(CODE, NAME, quantity, id)
{
    public const string CODE = "MR";
    public const string NAME = "dice";
}

/// <summary>A way out of the dice board's prison.</summary>
public sealed class GoodMonopolyPrisonBreak(long quantity = 0, int id = 0) : SimpleGood(CODE, NAME, quantity, id)
{
    public const string CODE = "PB";
    public const string NAME = "PrisonBreak";
}

/// <summary>Hammers that open the picker's boxes.</summary>
public sealed class GoodPicker(long quantity = 0, int id = 0) : SimpleGood(CODE, NAME, quantity, id)
{
    public const string CODE = "PR";
    public const string NAME = "picker";
}

/// <summary>Crowns, which the client can read but no feature uses.</summary>
public sealed class GoodCrown(long quantity = 0, int id = 0) : SimpleGood(CODE, NAME, quantity, id)
{
    public const string CODE = "PP";
    public const string NAME = "Crown";
}

/// <summary>Spins for the village.</summary>
public sealed class GoodCraftingSpins(long quantity = 0, int id = 0) : SimpleGood(CODE, NAME, quantity, id)
{
    public const string CODE = "CP";
    public const string NAME = "crafting_spins";
}

/// <summary>Shields for the village.</summary>
public sealed class GoodCraftingShields(long quantity = 0, int id = 0) : SimpleGood(CODE, NAME, quantity, id)
{
    public const string CODE = "CS";
    public const string NAME = "shield";
}

/// <summary>Rolls for snakes and ladders.</summary>
public sealed class GoodSnLRegularRoll(long quantity = 0, int id = 0) : SimpleGood(CODE, NAME, quantity, id)
{
    public const string CODE = "SD";
    public const string NAME = "snlRegularRoll";
}

/// <summary>Hammers, a booster for the matching of tiles.</summary>
public sealed class GoodTileMatchingBoosterHammer(long quantity = 0, int id = 0) : SimpleGood(CODE, NAME, quantity, id)
{
    public const string CODE = "TB";
    public const string NAME = "tileMatching booster hammer";
}

/// <summary>Boosters that make room for one more tile in the matching of tiles.</summary>
public sealed class GoodTileMatchingBoosterPlusOne(long quantity = 0, int id = 0) : SimpleGood(CODE, NAME, quantity, id)
{
    public const string CODE = "TX";
    public const string NAME = "tileMatching booster plusOne";
}

/// <summary>Twins, boosters that turn into another tile in the matching of tiles.</summary>
public sealed class GoodTileMatchingBoosterTwin(long quantity = 0, int id = 0) : SimpleGood(CODE, NAME, quantity, id)
{
    public const string CODE = "TW";
    public const string NAME = "tileMatching booster twin";
}

/// <summary>Flips, with which the player draws tiles in the matching of tiles.</summary>
public sealed class GoodTileMatchingFlips(long quantity = 0, int id = 0) : SimpleGood(CODE, NAME, quantity, id)
{
    public const string CODE = "TF";
    public const string NAME = "tileMatching flips";
}

/// <summary>Guesses, with which the player finds out the codes of the formula.</summary>
public sealed class FormulaGuessGood(long quantity = 0, int id = 0) : SimpleGood(CODE, NAME, quantity, id)
{
    public const string CODE = "FG";
    public const string NAME = "formulaGuessGood";
}

/// <summary>The currency of the formula's store.</summary>
public sealed class FormulaStoreGood(long quantity = 0, int id = 0) : SimpleGood(CODE, NAME, quantity, id)
{
    public const string CODE = "FS";
    public const string NAME = "formulaStoreGood";
}

/// <summary>Pieces of the picture puzzle.</summary>
public sealed class GoodPuzzle(long quantity = 0, int id = 0) : SimpleGood(CODE, NAME, quantity, id)
{
    public const string CODE = "PA";
    public const string NAME = "puzzle";
}

/// <summary>Hearts from the chests of the topical event. The player collects them for the event's other prizes.</summary>
public sealed class GoodTopicalHeart(long quantity = 0, int id = 0) : SimpleGood(CODE, NAME, quantity, id)
{
    public const string CODE = "PH";
    public const string NAME = "topical_heart";
}

/// <summary>Points in the league.</summary>
public sealed class GoodLeagueLP(long quantity = 0, int id = 0) : SimpleGood(CODE, NAME, quantity, id)
{
    public const string CODE = "LP";
    public const string NAME = "leagueLP";
}

/// <summary>Points from the day's achievements.</summary>
public sealed class GoodAchievementsDaily(long quantity = 0, int id = 0) : SimpleGood(CODE, NAME, quantity, id)
{
    public const string CODE = "AD";
    public const string NAME = "achievements_daily";
}

/// <summary>Points from the achievements that last several days.</summary>
public sealed class GoodAchievementsMultiDay(long quantity = 0, int id = 0) : SimpleGood(CODE, NAME, quantity, id)
{
    public const string CODE = "AM";
    public const string NAME = "achievements_multi_day";
}
