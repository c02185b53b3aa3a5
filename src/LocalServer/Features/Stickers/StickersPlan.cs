namespace Kestrune.LocalServer.Features;

/// <summary>The walls, picks and prizes of the special stickers.</summary>
/// <param name="Days">The length of a plan.</param>
/// <param name="Welcome">The first picks that a player gets in a plan.</param>
/// <param name="Daily">The picks that a player gets once a day, except on the first day in the plan.</param>
/// <param name="Bar">How many items fill the bar.</param>
/// <param name="Picks">The picks that a full bar brings.</param>
/// <param name="Hits">How many hits count in one game at most.</param>
/// <param name="Walls">The walls, one after the other; the last two come again and again.</param>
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
    public static StickersPlan Load() => EmbeddedFile.Read<StickersPlan>("stickers/plan.json");

    public Wall WallAt(int tier) => Walls[tier < Walls.Length ? tier : Walls.Length - 2 + (tier - Walls.Length) % 2];

    /// <summary>The bar for stickers that the player finds again.</summary>
    /// <param name="Cap">How many of these stickers fill the bar.</param>
    /// <param name="Prizes">The prizes of full bars, one after the other and then from the first on.</param>
    public sealed record DoubleBar(int Cap, Good[][] Prizes);

    /// <summary>A wall of doors, with a gold sticker behind one of them.</summary>
    /// <param name="IsNew">Whether the sticker is one that the player's album doesn't have; otherwise it can be any.</param>
    /// <param name="Prizes">The prizes behind the doors without the sticker.</param>
    public sealed record Wall(bool IsNew, Good[] Prizes);
}
