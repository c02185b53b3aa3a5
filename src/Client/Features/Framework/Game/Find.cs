using SkiaSharp;

namespace Kestrune.Client.Features.Framework;

/// <summary>Something that a game has brought, on its way into the tray.</summary>
/// <param name="Icon">What it looks like.</param>
/// <param name="From">Where it was found, in the scene.</param>
/// <param name="To">Its place in the tray.</param>
public sealed record Find(Sprite Icon, SKPoint From, Node To)
{
    /// <summary>How many of them.</summary>
    public int Count { get; init; } = 1;

    /// <summary>The player can't take back any more what has brought it, and it needn't wait for the end of his turn.</summary>
    public bool IsCertain { get; init; }

    /// <summary>What lies on the board in its stead until it sets out.</summary>
    public Node? Token { get; init; }

    /// <summary>Called when all of them lie in the tray, or when the game ends before.</summary>
    public Action? Landed { get; init; }
}
