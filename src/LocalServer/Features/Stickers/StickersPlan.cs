namespace Kestrune.LocalServer.Features;

/// <summary>What plans of the special stickers are made of.</summary>
/// <param name="Days">Length of a plan.</param>
/// <param name="Welcome">Picks that everybody begins a plan with.</param>
/// <param name="Daily">Picks that wait each day for those who come.</param>
/// <param name="Bar">Items that fill the bar during games.</param>
/// <param name="Picks">What a full bar brings.</param>
/// <param name="Hits">So many count in one game.</param>
/// <param name="Walls">One after the other; the last one comes again and again.</param>
public sealed record StickersPlan(
    int Days,
    int Welcome,
    int Daily,
    int Bar,
    int Picks,
    int Hits,
    TableRewards Rewards,
    StickersPlan.DoubleBar Doubles,
    StickersPlan.Wall[] Walls
)
{
    public static StickersPlan Load(Edition edition = Edition.Present) => edition.Read<StickersPlan>("stickers");

    public Wall WallAt(int tier) => Walls[Math.Min(tier, Walls.Length - 1)];

    /// <param name="Cap">Double stickers that fill it.</param>
    /// <param name="Prizes">What a full one brings, one after the other and then from the first on.</param>
    public sealed record DoubleBar(int Cap, Good[][] Prizes);

    /// <param name="IsNew">Its sticker is missing in the album; else it may be any.</param>
    /// <param name="Prizes">All but the sticker.</param>
    public sealed record Wall(bool IsNew, Good[] Prizes);
}
