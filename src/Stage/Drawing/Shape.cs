/*
 * Builds rounded rectangles, circles and polygons as new objects that the caller owns, with boxes
 * and circles sharing one rounded-rectangle method.
 */
using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>The outlines that painters draw.</summary>
public static class Shape
{
    public static SKRoundRect Box(float x, float y, float width, float height, float radius = 0) =>
        new(SKRect.Create(x, y, width, height), radius);

    public static SKRoundRect Box(SKSize size, float radius = 0) => Box(0, 0, size.Width, size.Height, radius);

    /// <summary>
    /// The corner radius is half the side, so the corners meet in a circle: centre (10, 10) with
    /// radius 4 spans 6 to 14 both ways.
    /// </summary>
    public static SKRoundRect Circle(float x, float y, float radius) =>
        Box(x - radius, y - radius, radius * 2, radius * 2, radius);

    public static SKPath Polygon(params ReadOnlySpan<SKPoint> corners)
    {
        using var builder = new SKPathBuilder();
        // True joins the last corner back to the first.
        builder.AddPoly(corners, true);
        return builder.Detach();
    }

    /// <summary>The outline enlarged by a distance on each side; a negative distance shrinks it.</summary>
    public static SKRoundRect Grown(this SKRoundRect shape, float by)
    {
        // Inflate works in place, so a copy keeps the caller's outline unchanged.
        var grown = new SKRoundRect(shape);
        grown.Inflate(by, by);
        return grown;
    }

    public static SKRoundRect Moved(this SKRoundRect shape, float x, float y)
    {
        var moved = new SKRoundRect(shape);
        moved.Offset(x, y);
        return moved;
    }
}
