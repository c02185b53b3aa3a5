namespace Kestrune.LocalServer.Features;

/// <summary>
/// The album that a player has in a season, the season's own or the one that has followed it, and all that belongs to no single album,
/// such as past albums.
/// </summary>
public sealed record AlbumProgress : PlanProgress
{
    /// <summary>
    /// The place in <see cref="AlbumPlan.Again"/> of the album that the player has now; null for the season's own.
    /// </summary>
    public int? Other { get; set; }

    /// <summary>How many of each card the player has, by the card's place in the album.</summary>
    public Dictionary<int, int> Cards { get; set; } = [];

    public HashSet<int> PaidSets { get; set; } = [];

    public bool IsPaid { get; set; }

    /// <summary>Whether no other album can follow any more: one has followed already, or the season is over.</summary>
    public bool IsSeasonDone { get; set; }

    /// <summary>The sets whose stickers the player has.</summary>
    public HashSet<int> Stickers { get; set; } = [];

    /// <summary>The sets whose stickers have paid their prizes.</summary>
    public HashSet<int> PaidStickers { get; set; } = [];

    public int GiftsOpened { get; set; }

    public DateTimeOffset GiftRestsUntil { get; set; }

    [OutlastsPlan]
    public int Stars { get; set; }

    [OutlastsPlan]
    public List<AlbumJoker> Jokers { get; set; } = [];

    [OutlastsPlan]
    public int LastJoker { get; set; }

    /// <summary>How many packs and jokers games have brought the player today, without the packs for new levels.</summary>
    [OutlastsPlan]
    public int PacksToday { get; set; }

    /// <summary>The moment until which packs that are won in games hold an additional card.</summary>
    [OutlastsPlan]
    public DateTimeOffset BoostedUntil { get; set; }

    /// <summary>The moment at which <see cref="BoostedUntil"/> was changed last.</summary>
    [OutlastsPlan]
    public DateTimeOffset BoostedSince { get; set; }

    /// <summary>
    /// Whether the player's minutes of better packs wait for the next pack from a game, since a day's last one had come.
    /// </summary>
    [OutlastsPlan]
    public bool DoesBoostWait { get; set; }

    [OutlastsPlan]
    public bool HasDaily { get; set; }

    /// <summary>
    /// The player's level when the album last noted it. Once the level has risen, a game brings the player a pack of cards.
    /// </summary>
    [OutlastsPlan]
    public int Level { get; set; }

    /// <summary>The player's unopened packs that are better than usual for their rarity.</summary>
    [OutlastsPlan]
    public List<AlbumPack> BetterPacks { get; set; } = [];

    /// <summary>
    /// The albums of other seasons, the one that has ended last at the end. After the clock was set back, there can be some of later
    /// seasons.
    /// </summary>
    [OutlastsPlan]
    public List<PastAlbum> Past { get; set; } = [];
}

/// <summary>What can still be seen of an album whose season has ended.</summary>
/// <param name="Season">The id of the season's plan.</param>
/// <param name="Other">
/// The place in <see cref="AlbumPlan.Again"/> of the album that had followed the season's own; null if none had.
/// </param>
public sealed record PastAlbum(int Season, Dictionary<int, int> Cards, int? Other = null);

/// <summary>A pack of cards, with what makes it better than usual, or a joker.</summary>
/// <param name="Rarity">The pack's rarity, or the highest rarity for which the joker can stand.</param>
/// <param name="Cards">How many cards the pack has more than usual.</param>
/// <param name="Raised">By how much the pack's rarity was raised.</param>
public sealed record AlbumPack(int Rarity, int Cards = 0, int Raised = 0, bool HasAce = false, bool IsJoker = false)
{
    public bool IsBetter => Cards + Raised > 0 || HasAce;
}

/// <summary>A joker, which can be traded for a missing card of its rarity or a lower one.</summary>
public sealed record AlbumJoker(int Id, int Rarity, DateTimeOffset End);
