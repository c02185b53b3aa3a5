namespace Kestrune.LocalServer.Features;

/// <summary>
/// The base of the album that a player has in a season: the season's own, or the one that has followed it. It is put away whole
/// when the season ends, and taken out again if a changed clock leads back to that season.
/// </summary>
public abstract record Album : PlanProgress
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
}

/// <summary>The album that the player had in another season.</summary>
public sealed record PastAlbum : Album
{
    public PastAlbum() { }

    public PastAlbum(Album album)
        : base(album) => Season = album.Plan.Id;

    /// <summary>The id of the season's plan.</summary>
    public int Season { get; set; }
}
