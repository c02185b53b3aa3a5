using SkiaSharp;

namespace Kestrune.Client.UI;

/// <summary>
/// Lets the player drag a stack's pages from anywhere in the rectangle of the bounds, even outside their shape.
/// </summary>
public sealed class DirectionalPageStackInputNew : DirectionalPageStackInput
{
    protected override bool IsOutside(SKPoint place) => false;
}
