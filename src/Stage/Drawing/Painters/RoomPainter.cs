using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>A wall with a faint pattern of star tiles, lit by one warm lamp.</summary>
public sealed record RoomPainter : Painter
{
    private const float Tile = 96;

    public Hue Hue { get; init; } = Hue.Sea;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var (width, height) = (size.Width, size.Height);
        var wide = width / Scene.Reference.Width;
        var high = height / Scene.Reference.Height;
        canvas.Save();
        canvas.ClipRect(SKRect.Create(size));
        Light(canvas, size, Hue.Room.Oval(width / 2, height * .26f, 820 * wide, 560 * high));
        using var pen = ((Ink)Hue.Tiles).Stroke(2);
        // The pattern is aligned to the middle, so that a wider window shows more tiles without moving any.
        var left = (width / 2 - 624) % Tile - Tile;
        for (var y = 30f; y < height + Tile; y += Tile)
        for (var x = left; x < width + Tile; x += Tile)
            Star(canvas, x, y, pen);
        var lamp = new Shades((0, Hue.Lamp), (1, Hue.Lamp.WithAlpha(0)));
        Light(canvas, size, lamp.Around(width / 2, 60, 0, 620 * MathF.Max(wide, high)));
        canvas.Restore();
    }

    /// <summary>Paints a large light with dithering, since on dark walls the steps of a gradient would show.</summary>
    private static void Light(SKCanvas canvas, SKSize size, Ink ink)
    {
        using var paint = ink.Fill();
        paint.IsDither = true;
        canvas.DrawRect(SKRect.Create(size), paint);
    }

    private static void Star(SKCanvas canvas, float x, float y, SKPaint pen)
    {
        using var square = Shape.Polygon(new(x + 40, y), new(x, y + 40), new(x - 40, y), new(x, y - 40));
        canvas.DrawPath(square, pen);
        var half = 40 * MathF.Sqrt(.5f);
        canvas.DrawRect(x - half, y - half, 2 * half, 2 * half, pen);
        canvas.DrawCircle(x, y, 16, pen);
    }
}
