namespace Kestrune.LocalServer.Features;

/// <summary>What albums are made of, and how packs, gifts and jokers come to the player.</summary>
/// <param name="Days">Length of an album.</param>
/// <param name="PostDays">Days for which an ended one can still be looked at.</param>
/// <param name="Welcome">What everybody begins an album with.</param>
/// <param name="Daily">What waits each day for those who come.</param>
/// <param name="NewLevel">The pack that a new level brings, by its rarity.</param>
/// <param name="Packs">What is in a pack, by its rarity, the lowest first.</param>
/// <param name="Stars">What a double is worth for the gift box, by the card's rarity.</param>
/// <param name="JokerHours">How long a joker lasts.</param>
/// <param name="PacksADay">Packs that games bring at most.</param>
/// <param name="Tables">What tables bring for a quarter of the player's measure, half of it, and all of it.</param>
/// <param name="Specials">Days of the week on which games bring better packs.</param>
/// <param name="Again">Albums that may take the place of a finished one.</param>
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

    /// <param name="Odds">Chance in a thousand of each rarity for the cards that aren't sure.</param>
    /// <param name="Sure">Cards of the pack's own rarity.</param>
    public sealed record Pack(int Cards, int Sure, int[] Odds);

    /// <param name="Cards">Their names and rarities, in the order in which the set shows them.</param>
    public sealed record Set(string Name, Good[] Prize, Card[] Cards);

    public sealed record Card(string Name, int Rarity);

    /// <param name="Threshold">Stars that fill it.</param>
    /// <param name="RestHours">How long it rests after each opening.</param>
    /// <param name="LevelUp">Openings that raise its level.</param>
    /// <param name="Prizes">What it can hold, by its level; the first is the best.</param>
    public sealed record GiftBox(int Threshold, double RestHours, int LevelUp, Good[][][] Prizes);

    /// <param name="Chance">In a hundred, for a won game. A lost one has a third of it.</param>
    public sealed record TablePacks(int[] Rarities, int Chance);

    /// <param name="Share">In a hundred, of the packs that are so.</param>
    /// <param name="Cards">More than usual.</param>
    /// <param name="Raised">By how much they are rarer.</param>
    /// <param name="Ace">One of their cards is an ace.</param>
    /// <param name="Joker">They are jokers of this rarity.</param>
    public sealed record Special(
        DayOfWeek Day,
        int Share,
        int Cards = 0,
        int Raised = 0,
        bool Ace = false,
        int Joker = 0
    );

    /// <param name="Factor">Its prizes are so many times those of the season's album.</param>
    public sealed record Other(string Name, double Factor);

    /// <param name="Day">Of the album, on which they begin.</param>
    /// <param name="Share">Of a set's coins, which its sticker adds.</param>
    /// <param name="Chance">In a hundred, that a card out of a pack brings the sticker of its set along.</param>
    public sealed record StickerWeeks(int Day, int Days, double Share, int Chance, Good[] Prize);
}
