using SkiaSharp;

namespace Kestrune.Client.Util;

/// <summary>Keeps rectangles within bounds.</summary>
public static class RectExtensions2
{
    /// <summary>
    /// Moves a rectangle into the bounds. A rectangle that is larger than the bounds still reaches beyond them.
    /// </summary>
    public static void Constrain(this SKRect bounds, ref SKRect rect) =>
        rect.Offset(
            Push(rect.Left, rect.Right, bounds.Left, bounds.Right),
            Push(rect.Top, rect.Bottom, bounds.Top, bounds.Bottom)
        );

    private static float Push(float start, float end, float from, float to) =>
        end > to ? to - end
        : start < from ? from - start
        : 0;
}
