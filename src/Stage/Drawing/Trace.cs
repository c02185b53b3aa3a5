using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>What has happened to a node since it was last drawn.</summary>
[Flags]
internal enum News : byte
{
    None = 0,

    /// <summary>Something below it has news.</summary>
    Below = 1,

    /// <summary>Its own graphics were drawn for the time being and want to be drawn again.</summary>
    Again = 2,

    /// <summary>Its own graphics look different, or what its wrappers do to everything below.</summary>
    Looks = 4,

    /// <summary>It has come, gone, moved or faded, and everything below with it.</summary>
    Place = 8,
}

/// <summary>What a node left on the picture when it was last drawn, in pixels.</summary>
internal struct Trace
{
    public News News;

    /// <summary>Covered by its own graphics.</summary>
    public SKRectI Own;

    /// <summary>Covered by these and by everything below.</summary>
    public SKRectI All;

    /// <summary>Pixels that a unit covered.</summary>
    public float Scale;

    /// <summary>The drawing for which that was another number than before.</summary>
    public long RescaledIn;

    public void Leave() => Own = All = SKRectI.Empty;
}

/// <summary>Rectangles of pixels, of which empty ones count for nothing wherever they are.</summary>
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

    /// <summary>Whether they have a pixel in common.</summary>
    public static bool Meets(this SKRectI a, SKRectI b) =>
        a.Left < b.Right && b.Left < a.Right && a.Top < b.Bottom && b.Top < a.Bottom;
}
