namespace Kestrune.LocalServer.Features;

/// <summary>How far a player has come in the album of the season, or in the one that has taken its place.</summary>
public sealed class AlbumProgress
{
    /// <summary>Which of <see cref="AlbumPlan.Again"/> he plays; none for the season's own.</summary>
    public int? Other { get; set; }

    /// <summary>How many he has of each card, by its place in the album.</summary>
    public Dictionary<int, int> Cards { get; set; } = [];

    public HashSet<int> PaidSets { get; set; } = [];

    public bool IsPaid { get; set; }

    /// <summary>The season's own album was full and paid before another one took its place.</summary>
    public bool IsSeasonDone { get; set; }

    public int Stars { get; set; }

    public int GiftsOpened { get; set; }

    public DateTimeOffset GiftRestsUntil { get; set; }

    public List<AlbumJoker> Jokers { get; set; } = [];

    public int LastJoker { get; set; }

    /// <summary>Stickers that he has, by their sets, and those that were paid.</summary>
    public HashSet<int> Stickers { get; set; } = [];

    public HashSet<int> PaidStickers { get; set; } = [];

    /// <summary>Packs that games have brought since midnight.</summary>
    public int PacksToday { get; set; }

    /// <summary>Until then each pack that a game brings holds a card more.</summary>
    public DateTimeOffset BoostedUntil { get; set; }

    /// <summary>When he was last given some of that time.</summary>
    public DateTimeOffset BoostedSince { get; set; }

    public bool HasDaily { get; set; }

    /// <summary>At which he was when the last pack for a new one was given.</summary>
    public int Level { get; set; }

    /// <summary>What is better about some of the packs that he has.</summary>
    public List<AlbumPack> BetterPacks { get; set; } = [];

    public bool IsWelcomed { get; set; }

    /// <summary>Albums of earlier seasons, the latest last.</summary>
    public List<PastAlbum> Past { get; set; } = [];
}

/// <summary>An album that can only be looked at.</summary>
public sealed record PastAlbum(int Season, Dictionary<int, int> Cards);

/// <summary>A pack that a game has brought.</summary>
/// <param name="Rarity">The best card that can be in it, or for which the joker stands.</param>
/// <param name="Cards">More than usual.</param>
/// <param name="Raised">By how much it is rarer than it would have been.</param>
public sealed record AlbumPack(int Rarity, int Cards = 0, int Raised = 0, bool HasAce = false, bool IsJoker = false)
{
    public bool IsBetter => Cards + Raised > 0 || HasAce;
}

/// <summary>Stands for a missing card of its rarity or a lower one.</summary>
public sealed record AlbumJoker(int Id, int Rarity, DateTimeOffset End);
