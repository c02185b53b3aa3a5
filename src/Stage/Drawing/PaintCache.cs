using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>
/// Keeps what painters painted, as pictures at the scale at which they are shown, so that a frame only copies pixels.
/// Any thread may paint ahead.
/// </summary>
public sealed class PaintCache(ImageStore store)
{
    /// <summary>Bytes: half the window.</summary>
    private const int LargePicture = 1_800_000;

    /// <summary>The pattern that hides the steps of a gradient repeats after eight rows, so a band's seam isn't seen.</summary>
    private const int BandHeight = 184;

    /// <summary>The one that everything on the screen uses.</summary>
    public static PaintCache Shared { get; } = new(ImageStore.Shared);

    /// <summary>
    /// The picture of a painter's box at so many pixels a unit, painted now if it has to be. It reaches
    /// <see cref="Margin"/> pixels out of the box and is good for the drawing in which it was asked for.
    /// </summary>
    public SKImage Get(Painter painter, SKSize size, float scale) => Find(painter, size, scale).Image;

    /// <summary>Paints on another thread, so that showing it first costs nothing.</summary>
    public Task Prepare(Painter painter, SKSize size, float scale) => Task.Run(() => Get(painter, size, scale));

    public static int Margin(Painter painter, float scale) => (int)MathF.Ceiling(painter.Bleed * scale);

    /// <summary>
    /// Draws a painter's box at a place on the current node. What grows or shrinks just now takes a picture of another
    /// scale until it rests.
    /// </summary>
    public void Draw(DrawContext context, Painter painter, SKRect box)
    {
        var canvas = context.Canvas;
        var scale = context.PixelsPerUnit;
        if (scale <= 0 || box.Width <= 0 || box.Height <= 0)
            return;
        if (painter.IsLive)
        {
            DrawLive(context, painter, box);
            return;
        }
        var kept = context.Rests
            ? Find(painter, box.Size, scale)
            : FindNear(painter, box.Size, scale, context.UsualPixelsPerUnit);
        using var paint = new SKPaint { Color = context.Fade(SKColors.White) };
        var matrix = canvas.TotalMatrix;
        var margin = Margin(painter, kept.Scale);
        if (kept.Scale == scale && matrix.IsUpright())
        {
            canvas.CopyPixels(kept.Image, matrix.MapPoint(box.Location), paint, new SKPointI(-margin, -margin));
            return;
        }
        var reach = margin / kept.Scale;
        var target = SKRect.Create(
            box.Left - reach,
            box.Top - reach,
            kept.Image.Width / kept.Scale,
            kept.Image.Height / kept.Scale
        );
        if (margin > 0)
            canvas.DrawStretched(kept.Image, target, paint);
        else
            canvas.DrawImage(kept.Image, target, new SKSamplingOptions(SKFilterMode.Linear), paint);
        if (kept.Scale != scale)
            context.DrawAgain();
    }

    /// <summary>
    /// Draws something soft, such as a shadow, about a point of the current node and so many times as large as its box.
    /// It grows in small steps that nobody sees, since copying pixels is far faster than stretching them.
    /// </summary>
    public void DrawSoft(DrawContext context, Painter painter, SKSize box, SKPoint middle, float size, float alpha)
    {
        const int steps = 16;
        var scale = MathF.Max(1, MathF.Floor(context.PixelsPerUnit * size * steps)) / steps;
        var picture = Get(painter, box, scale);
        var canvas = context.Canvas;
        var place = canvas.TotalMatrix.MapPoint(middle);
        using var paint = new SKPaint { Color = context.Fade(SKColors.White.WithAlpha((byte)(255 * alpha))) };
        canvas.CopyPixels(picture, new SKPoint(place.X - picture.Width / 2f, place.Y - picture.Height / 2f), paint);
    }

    private static void DrawLive(DrawContext context, Painter painter, SKRect box)
    {
        var canvas = context.Canvas;
        var count = canvas.SaveCount;
        if (context.Alpha < 1)
        {
            using var paint = new SKPaint { Color = context.Fade(SKColors.White) };
            canvas.SaveLayer(SKRect.Inflate(box, painter.Bleed, painter.Bleed), paint);
        }
        else
            canvas.Save();
        canvas.Translate(box.Left, box.Top);
        painter.Paint(canvas, box.Size);
        canvas.RestoreToCount(count);
    }

    private StoredImage Find(Painter painter, SKSize size, float scale)
    {
        if (store.Find(painter, size, scale) is { } known)
            return known;
        var margin = Margin(painter, scale);
        var pixels = new SKImageInfo(
            (int)MathF.Ceiling(size.Width * scale) + 2 * margin,
            (int)MathF.Ceiling(size.Height * scale) + 2 * margin
        );
        return store.Make(painter, size, scale, pixels, () => Paint(painter, size, scale, pixels));
    }

    /// <summary>The sharpest picture there is; the first is made for a node that isn't scaled itself.</summary>
    private StoredImage FindNear(Painter painter, SKSize size, float scale, float usual) =>
        store.Find(painter, size, scale)
        ?? store.FindSharpest(painter, size)
        ?? Find(painter, size, usual > 0 ? usual : scale);

    private static SKImage Paint(Painter painter, SKSize size, float scale, SKImageInfo pixels)
    {
        var margin = Margin(painter, scale);
        using var surface = SKSurface.Create(pixels);
        InBands(
            surface,
            canvas =>
            {
                canvas.Translate(margin, margin);
                canvas.Scale(scale);
                painter.Paint(canvas, size);
            }
        );
        using var painted = surface.PeekPixels();
        // Copying what hides all below it is several times as fast as mixing, but it has to be known.
        return IsOpaque(painted)
            ? SKImage.FromPixelCopy(painted.WithAlphaType(SKAlphaType.Opaque))
            : surface.Snapshot();
    }

    private static bool IsOpaque(SKPixmap pixels) => !pixels.GetPixelSpan<uint>().ContainsAnyInRange(0u, 0xfeffffff);

    /// <summary>A large picture is painted by several threads, each a part of its rows: whoever opens a room waits for it.</summary>
    private static void InBands(SKSurface surface, Action<SKCanvas> paint)
    {
        using var pixels = surface.PeekPixels();
        if (pixels.BytesSize64 < LargePicture)
        {
            paint(surface.Canvas);
            return;
        }
        Parallel.For(
            0,
            (pixels.Height + BandHeight - 1) / BandHeight,
            band =>
            {
                var top = band * BandHeight;
                using var rows = SKSurface.Create(
                    pixels.Info.WithSize(pixels.Width, Math.Min(BandHeight, pixels.Height - top)),
                    pixels.GetPixels(0, top),
                    pixels.RowBytes
                );
                rows.Canvas.Translate(0, -top);
                paint(rows.Canvas);
            }
        );
    }
}
