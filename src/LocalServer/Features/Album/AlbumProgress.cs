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

    public bool IsWelcomed { get; set; }
}

/// <summary>Stands for a missing card of its rarity or a lower one.</summary>
public sealed record AlbumJoker(int Id, int Rarity, DateTimeOffset End);
