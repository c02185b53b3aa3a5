using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>
/// Keeps what painters painted, as pictures at the scale at which they are shown, so that a frame only copies pixels.
/// Any thread may paint ahead.
/// </summary>
public sealed class PaintCache(long mostBytes = 256L * 1024 * 1024, TimeProvider? time = null) : IDisposable
{
    /// <summary>A picture that was asked for within this time may still be in somebody's hands.</summary>
    private static readonly TimeSpan InUse = TimeSpan.FromSeconds(10);

    private static readonly TimeSpan Forgotten = TimeSpan.FromMinutes(3);

    private readonly TimeProvider _time = time ?? TimeProvider.System;
    private readonly Dictionary<(Painter Painter, SKSize Size), List<Kept>> _kept = [];

    /// <summary>The one that everything on the screen uses.</summary>
    public static PaintCache Shared { get; } = new();

    public long Bytes { get; private set; }

    /// <summary>
    /// The picture of a painter's box at so many pixels a unit, painted now if it has to be. It reaches
    /// <see cref="Margin"/> pixels out of the box and is good for the frame in which it was asked for.
    /// </summary>
    public SKImage Get(Painter painter, SKSize size, float scale) => Find(painter, size, scale).Picture;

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
        using var paint = new SKPaint { Color = SKColors.White.WithAlpha((byte)(context.Alpha * 255 + 0.5f)) };
        var matrix = canvas.TotalMatrix;
        var margin = Margin(painter, kept.Scale);
        var upright = matrix is { SkewX: 0, SkewY: 0, ScaleX: > 0 } && matrix.ScaleX == matrix.ScaleY;
        if (kept.Scale == scale && upright)
        {
            var corner = matrix.MapPoint(box.Location);
            canvas.Save();
            canvas.ResetMatrix();
            canvas.DrawImage(
                kept.Picture,
                MathF.Round(corner.X) - margin,
                MathF.Round(corner.Y) - margin,
                SKSamplingOptions.Default,
                paint
            );
            canvas.Restore();
            return;
        }
        var reach = margin / kept.Scale;
        var target = SKRect.Create(
            box.Left - reach,
            box.Top - reach,
            kept.Picture.Width / kept.Scale,
            kept.Picture.Height / kept.Scale
        );
        if (margin > 0)
            canvas.DrawStretched(kept.Picture, target, paint);
        else
            canvas.DrawImage(kept.Picture, target, new SKSamplingOptions(SKFilterMode.Linear), paint);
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
        canvas.Save();
        canvas.ResetMatrix();
        canvas.DrawImage(
            picture,
            MathF.Round(place.X - picture.Width / 2f),
            MathF.Round(place.Y - picture.Height / 2f),
            SKSamplingOptions.Default,
            paint
        );
        canvas.Restore();
    }

    /// <summary>Lets go of what nobody has asked for in a long time, and of more when there is too much.</summary>
    public void Tidy()
    {
        lock (_kept)
        {
            var now = _time.GetTimestamp();
            foreach (var (key, kept) in All().OrderBy(k => k.Kept.LastUse).ToList())
            {
                var unused = _time.GetElapsedTime(kept.LastUse, now);
                if (unused < InUse || (unused < Forgotten && Bytes <= mostBytes))
                    break;
                Release(key, kept);
            }
        }
    }

    public void Dispose()
    {
        lock (_kept)
            foreach (var (key, kept) in All().ToList())
                Release(key, kept);
    }

    private static void DrawLive(DrawContext context, Painter painter, SKRect box)
    {
        var canvas = context.Canvas;
        var count = canvas.SaveCount;
        if (context.Alpha < 1)
        {
            using var paint = new SKPaint { Color = SKColors.White.WithAlpha((byte)(context.Alpha * 255 + 0.5f)) };
            canvas.SaveLayer(SKRect.Inflate(box, painter.Bleed, painter.Bleed), paint);
        }
        else
            canvas.Save();
        canvas.Translate(box.Left, box.Top);
        painter.Paint(canvas, box.Size);
        canvas.RestoreToCount(count);
    }

    private Kept Find(Painter painter, SKSize size, float scale)
    {
        Kept? kept;
        lock (_kept)
        {
            if (!_kept.TryGetValue((painter, size), out var scales))
                _kept.Add((painter, size), scales = []);
            kept = scales.Find(k => k.Scale == scale);
            if (kept == null)
            {
                kept = new Kept(painter, size, scale);
                scales.Add(kept);
                Bytes += kept.Bytes;
            }
            kept.LastUse = _time.GetTimestamp();
        }
        if (!kept.IsPainted)
        {
            _ = kept.Picture;
            Tidy();
        }
        return kept;
    }

    /// <summary>The sharpest picture there is; the first is made for a node that isn't scaled itself.</summary>
    private Kept FindNear(Painter painter, SKSize size, float scale, float usual)
    {
        lock (_kept)
        {
            if (_kept.TryGetValue((painter, size), out var scales))
            {
                var best = scales.Find(k => k.Scale == scale) ?? scales.Where(k => k.IsPainted).MaxBy(k => k.Scale);
                if (best != null)
                {
                    best.LastUse = _time.GetTimestamp();
                    return best;
                }
            }
        }
        return Find(painter, size, usual > 0 ? usual : scale);
    }

    private IEnumerable<((Painter, SKSize) Key, Kept Kept)> All() =>
        _kept.SelectMany(scales => scales.Value.Select(kept => (scales.Key, kept)));

    private void Release((Painter, SKSize) key, Kept kept)
    {
        _kept[key].Remove(kept);
        if (_kept[key].Count == 0)
            _kept.Remove(key);
        Bytes -= kept.Bytes;
        kept.Release();
    }

    private sealed class Kept
    {
        /// <summary>Bytes: half the window.</summary>
        private const int LargePicture = 1_800_000;

        /// <summary>The pattern that hides the steps of a gradient repeats after eight rows, so a band's seam isn't seen.</summary>
        private const int BandHeight = 184;

        private readonly Lazy<SKImage> _picture;

        public Kept(Painter painter, SKSize size, float scale)
        {
            Scale = scale;
            var margin = Margin(painter, scale);
            var pixels = new SKImageInfo(
                (int)MathF.Ceiling(size.Width * scale) + 2 * margin,
                (int)MathF.Ceiling(size.Height * scale) + 2 * margin
            );
            Bytes = pixels.BytesSize64;
            _picture = new Lazy<SKImage>(() =>
            {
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
                return surface.Snapshot();
            });
        }

        public float Scale { get; }

        public long Bytes { get; }

        public long LastUse { get; set; }

        public bool IsPainted => _picture.IsValueCreated;

        public SKImage Picture => _picture.Value;

        public void Release()
        {
            if (IsPainted)
                Picture.Dispose();
        }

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
}
