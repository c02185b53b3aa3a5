using SkiaSharp;

namespace Kestrune.Client.Features.Framework;

/// <summary>Something that a game has brought, and that flies into the tray beside the board.</summary>
/// <param name="Icon">The find's picture.</param>
/// <param name="From">Where the find sets out, in the scene.</param>
/// <param name="To">The feature's place in the tray.</param>
public sealed record Find(Sprite Icon, SKPoint From, Node To)
{
    /// <summary>How many equal things the game has brought at once; more than a few fly as one.</summary>
    public int Count { get; init; } = 1;

    /// <summary>Whether the find stays won when the player takes back a step, and so may fly before the turn ends.</summary>
    public bool IsCertain { get; init; }

    /// <summary>The token that lies on the board until the find sets out; null for a find without a token.</summary>
    public Node? Token { get; init; }

    /// <summary>Called when the whole find lies in the tray, or when the game ends before that.</summary>
    public Action? Landed { get; init; }
}
