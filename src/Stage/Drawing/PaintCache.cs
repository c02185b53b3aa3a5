using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>
/// Keeps the images of painters at the scale at which they are shown, so that a frame can copy their pixels. Any thread may paint
/// in advance.
/// </summary>
public sealed class PaintCache(ImageStore store)
{
    /// <summary>The least size in bytes of an image that several threads paint together.</summary>
    private const int LargePicture = 1_800_000;

    /// <summary>
    /// The height in pixels of a band painted by one thread. It is a multiple of eight, the rows after which the gradients'
    /// dithering repeats, so that no seam shows.
    /// </summary>
    private const int BandHeight = 184;

    /// <summary>The cache that everything on the screen uses.</summary>
    public static PaintCache Shared { get; } = new(ImageStore.Shared);

    /// <summary>
    /// An image of a box that the painter paints, made now if the cache doesn't have it. The scale is in pixels per unit. The
    /// image extends <see cref="Margin"/> pixels beyond the box and is valid until the current drawing ends.
    /// </summary>
    public SKImage Get(Painter painter, SKSize size, float scale) => Find(painter, size, scale).Image;

    /// <summary>Paints an image on another thread, so that it can be shown without delay.</summary>
    public Task Prepare(Painter painter, SKSize size, float scale) => Task.Run(() => Get(painter, size, scale));

    public static int Margin(Painter painter, float scale) => (int)MathF.Ceiling(painter.Bleed * scale);

    /// <summary>
    /// Draws what a painter paints into a box of the current node. While the node grows or shrinks, an image of another scale
    /// may be stretched.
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
        var kept = context.IsRescaling
            ? FindNear(painter, box.Size, scale, context.UsualPixelsPerUnit)
            : Find(painter, box.Size, scale);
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
    /// Draws a soft picture, such as a shadow, centred on a point of the current node. A growing picture changes its size in
    /// small invisible steps, since copying pixels is far faster than stretching them.
    /// </summary>
    /// <param name="size">The factor by which the picture is larger than the box.</param>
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

    /// <summary>
    /// An image of a painter's box for a node that grows or shrinks: one of exactly this scale or else the sharpest that the
    /// cache has. If there is none, one is painted at the usual scale.
    /// </summary>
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
        // An image without transparent pixels is copied several times as fast, but it has to be marked as opaque.
        return IsOpaque(painted)
            ? SKImage.FromPixelCopy(painted.WithAlphaType(SKAlphaType.Opaque))
            : surface.Snapshot();
    }

    private static bool IsOpaque(SKPixmap pixels) => !pixels.GetPixelSpan<uint>().ContainsAnyInRange(0u, 0xfeffffff);

    /// <summary>
    /// Paints an image; a large one in horizontal bands on several threads, since the player waits for it when a room opens.
    /// </summary>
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
