using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>Operations on rectangles of pixels. Merging a rectangle with an empty one doesn't enlarge it.</summary>
internal static class PixelRects
{
    public static long Area(this SKRectI rect) => Math.Max(0L, rect.Width) * Math.Max(0L, rect.Height);

    public static SKRectI With(this SKRectI a, SKRectI b) =>
        b.Area() == 0 ? a
        : a.Area() == 0 ? b
        : new SKRectI(
            Math.Min(a.Left, b.Left),
            Math.Min(a.Top, b.Top),
            Math.Max(a.Right, b.Right),
            Math.Max(a.Bottom, b.Bottom)
        );

    public static SKRectI Within(this SKRectI a, SKRectI b) =>
        a.Meets(b)
            ? new SKRectI(
                Math.Max(a.Left, b.Left),
                Math.Max(a.Top, b.Top),
                Math.Min(a.Right, b.Right),
                Math.Min(a.Bottom, b.Bottom)
            )
            : SKRectI.Empty;

    /// <summary>Whether two rectangles, neither of them empty, have a pixel in common.</summary>
    public static bool Meets(this SKRectI a, SKRectI b) =>
        a.Left < b.Right && b.Left < a.Right && a.Top < b.Bottom && b.Top < a.Bottom;
}
