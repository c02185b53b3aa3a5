namespace Kestrune.LocalServer.Features;

/// <summary>What albums consist of, and how players get packs, gifts and jokers.</summary>
/// <param name="Days">How many days a season lasts.</param>
/// <param name="PostDays">For how many days after its end clients still open an album, if no other one is running.</param>
/// <param name="Welcome">The goods that every player gets at the beginning of a season.</param>
/// <param name="Daily">The goods that each player gets once a day.</param>
/// <param name="NewLevel">The rarity of the pack that players get for a new level.</param>
/// <param name="Packs">What packs contain: an entry for each rarity, the lowest first.</param>
/// <param name="Stars">How many stars a duplicate card adds to the gift box: a number for each rarity, the lowest first.</param>
/// <param name="JokerHours">For how many hours a joker can be used.</param>
/// <param name="PacksADay">How many packs a player can win in games on one day.</param>
/// <param name="Tables">The packs of tables at each of the <see cref="Feed.Steps"/>.</param>
/// <param name="Specials">The days of the week on which games bring more packs, or better ones.</param>
/// <param name="Again">The albums that can follow a finished one in the same season.</param>
public sealed record AlbumPlan(
    int Days,
    int PostDays,
    Good[] Welcome,
    Good[] Daily,
    int NewLevel,
    AlbumPlan.Pack[] Packs,
    int[] Stars,
    int JokerHours,
    AlbumPlan.GiftBox Gift,
    int PacksADay,
    AlbumPlan.TablePacks[] Tables,
    AlbumPlan.Special[] Specials,
    AlbumPlan.Set[] Sets,
    Good[] Prize,
    AlbumPlan.Other[] Again,
    AlbumPlan.StickerWeeks Stickers
)
{
    public static AlbumPlan Load() => EmbeddedFile.Read<AlbumPlan>("album/plan.json");

    /// <summary>The content of packs of one rarity.</summary>
    /// <param name="Odds">The chance in a thousand of each rarity, for the cards whose rarity is left to luck.</param>
    /// <param name="Sure">How many cards always have the pack's own rarity.</param>
    public sealed record Pack(int Cards, int Sure, int[] Odds);

    /// <summary>A set of cards, with the prize for completing it.</summary>
    /// <param name="Cards">The cards in the order in which the set shows them.</param>
    public sealed record Set(string Name, Good[] Prize, Card[] Cards);

    /// <summary>A card of the album.</summary>
    public sealed record Card(string Name, int Rarity);

    /// <summary>The gift box of the album. Stars from duplicate cards fill the box, and opening it brings a prize.</summary>
    /// <param name="Threshold">How many stars fill the box.</param>
    /// <param name="RestHours">The hours for which the box stays closed after it was opened.</param>
    /// <param name="LevelUp">How often the box has to be opened to reach its next level.</param>
    /// <param name="Prizes">The possible prizes at each level of the box, the best one first.</param>
    public sealed record GiftBox(int Threshold, double RestHours, int LevelUp, Good[][][] Prizes);

    /// <summary>The packs that games bring at tables of similar stakes.</summary>
    /// <param name="Rarities">The rarities of these packs, all equally likely.</param>
    /// <param name="Chance">The chance of a pack for a won game, in a hundred. A lost game has a third of it.</param>
    public sealed record TablePacks(int[] Rarities, int Chance);

    /// <summary>A day of the week on which games bring more packs, or better ones.</summary>
    /// <param name="Share">How many in a hundred packs are better on this day.</param>
    /// <param name="Cards">How many additional cards a better pack has.</param>
    /// <param name="Raised">By how much the rarity of a better pack is raised.</param>
    /// <param name="Ace">Whether a better pack holds an ace, which is a card of the highest rarity.</param>
    /// <param name="Joker">The rarity of the jokers that come in place of better packs; 0 for none.</param>
    /// <param name="Sure">Whether each game brings a pack, up to the number that a player can win on one day.</param>
    public sealed record Special(
        DayOfWeek Day,
        int Share = 0,
        int Cards = 0,
        int Raised = 0,
        bool Ace = false,
        int Joker = 0,
        bool Sure = false
    );

    /// <summary>An album with the same cards and other prizes, which can follow the season's own.</summary>
    /// <param name="Factor">How many times as large the prizes are as those of the season's own album.</param>
    /// <param name="Given">The lowest rarity of the cards that are in the album from the beginning; null if it begins empty.</param>
    public sealed record Other(string Name, double Factor, int? Given = null);

    /// <summary>The part of a season in which packs also bring stickers.</summary>
    /// <param name="Day">How many days after the season's beginning the first stickers come.</param>
    /// <param name="Share">The prize of a sticker as a part of the coins that its set pays: 0.5 is half of them.</param>
    /// <param name="Chance">The chance in a hundred that a card from a pack brings the sticker of its set.</param>
    public sealed record StickerWeeks(int Day, int Days, double Share, int Chance, Good[] Prize);
}
