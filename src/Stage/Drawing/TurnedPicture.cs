using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;
using System.Runtime.Intrinsics.X86;
using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>Draws turned and tilted pictures, several times as fast as the canvas itself.</summary>
public static unsafe class TurnedPicture
{
    /// <summary>The number 1 in the fixed-point format in which positions in the picture are computed.</summary>
    private const int One = 1 << 16;

    /// <summary>The factor that copies a number to all four channels of a pixel.</summary>
    private const ulong FourTimes = 0x0001_0001_0001_0001;

    /// <summary>The least number of pixels for which several threads share the work.</summary>
    private const int LargeArea = 150_000;

    private const int Bands = 4;

    [ThreadStatic]
    private static uint[]? _pixels;

    /// <summary>Stretches a picture to a rectangle on a canvas that may be turned.</summary>
    /// <param name="picture">The picture, whose outermost pixels must be transparent.</param>
    /// <param name="place">The rectangle that the picture covers, in the canvas's units.</param>
    /// <param name="paint">The opacity of the picture. On a turned canvas, everything else in the paint is ignored.</param>
    internal static void DrawStretched(this SKCanvas canvas, SKImage picture, SKRect place, SKPaint paint)
    {
        if (canvas.TotalMatrix is { SkewX: 0, SkewY: 0 })
            canvas.DrawImage(picture, place, new SKSamplingOptions(SKFilterMode.Linear), paint);
        else
            canvas.DrawTurned(picture, place, light: 1, paint.Color.Alpha / 255f);
    }

    /// <summary>Draws a picture on a canvas whose matrix may turn and skew it, but without perspective.</summary>
    /// <param name="picture">The picture, whose outermost pixels must be transparent.</param>
    /// <param name="place">The rectangle that the picture covers, in the canvas's units.</param>
    /// <param name="light">The brightness, from 0 (black) to 1 (unchanged).</param>
    /// <param name="alpha">The opacity, from 0 to 1.</param>
    public static void DrawTurned(this SKCanvas canvas, SKImage picture, SKRect place, float light, float alpha)
    {
        var matrix = canvas
            .TotalMatrix.PreConcat(SKMatrix.CreateTranslation(place.Left, place.Top))
            .PreConcat(SKMatrix.CreateScale(place.Width / picture.Width, place.Height / picture.Height));
        var area = SKRectI
            .Ceiling(matrix.MapRect(SKRect.Create(picture.Width, picture.Height)), outwards: true)
            .Within(canvas.DeviceClipBounds);
        using var source = picture.PeekPixels();
        if (area.Area() == 0 || source == null || !matrix.TryInvert(out var toPicture))
            return;
        if (_pixels == null || _pixels.Length < area.Area())
            _pixels = new uint[area.Area()];
        fixed (uint* pixels = _pixels)
        {
            SampleInBands(source, toPicture, area, pixels, (ushort)(256 * alpha * light), (ushort)(256 * alpha));
            var info = new SKImageInfo(area.Width, area.Height, source.ColorType, SKAlphaType.Premul);
            using var shown = SKImage.FromPixels(info, (IntPtr)pixels, info.RowBytes);
            canvas.CopyPixels(shown, area.Location);
        }
    }

    /// <summary>Computes the pixels of a turned picture; several threads share a large one, such as a wheel of fortune.</summary>
    private static void SampleInBands(
        SKPixmap source,
        SKMatrix toPicture,
        SKRectI area,
        uint* to,
        ushort color,
        ushort alpha
    )
    {
        if (area.Area() < LargeArea)
        {
            Sample(source, toPicture, area, to, color, alpha);
            return;
        }
        Parallel.For(
            0,
            Bands,
            band =>
            {
                var (top, bottom) = (area.Height * band / Bands, area.Height * (band + 1) / Bands);
                var rows = new SKRectI(area.Left, area.Top + top, area.Right, area.Top + bottom);
                Sample(source, toPicture, rows, to + top * area.Width, color, alpha);
            }
        );
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static void Sample(SKPixmap source, SKMatrix m, SKRectI area, uint* to, ushort color, ushort alpha)
    {
        var from = (uint*)source.GetPixels();
        var row = source.RowBytes / 4;
        var (width, height) = ((uint)(source.Width - 1) * One, (uint)(source.Height - 1) * One);
        var (stepX, stepY) = ((int)(m.ScaleX * One), (int)(m.SkewY * One));
        var tint = Vector128.Create(color, color, color, alpha, 0, 0, 0, 0);
        // The processor divides by 2^15, which is nearly 127 * 258. With 256 instead, the picture would be slightly too dark.
        var fineTint = (tint + (tint >>> 7)).AsInt16();
        for (var y = area.Top; y < area.Bottom; y++)
        {
            var start = m.MapPoint(area.Left + .5f, y + .5f);
            var (x, v) = ((int)((start.X - .5f) * One), (int)((start.Y - .5f) * One));
            for (var i = area.Width; i > 0; i--, x += stepX, v += stepY, to++)
            {
                if ((uint)x >= width || (uint)v >= height)
                {
                    *to = 0;
                    continue;
                }
                var at = from + (v >> 16) * row + (x >> 16);
                var (upper, lower) = (*(ulong*)at, *(ulong*)(at + row));
                *to =
                    (upper | lower) == 0 ? 0
                    : Ssse3.IsSupported ? Mixed(upper, lower, (x >> 9) & 127, (v >> 9) & 127, fineTint)
                    : Mixed(upper, lower, (x >> 8) & 255, (v >> 8) & 255, tint);
            }
        }
    }

    /// <summary>
    /// Mixes a pixel with its neighbours to the right and below by their weights in parts of 127. This takes half as many steps
    /// as with parts of 256, but not every processor can do it.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static uint Mixed(ulong upper, ulong lower, int right, int below, Vector128<short> tint)
    {
        var pairs = Sse2.UnpackLow(Vector128.CreateScalar(upper).AsByte(), Vector128.CreateScalar(lower).AsByte());
        var shares = Vector128.Create((short)(below << 8 | 127 - below)).AsSByte();
        var column = Ssse3.MultiplyAddAdjacent(pairs, shares);
        var sides = Vector128.Create((ulong)(127 - right) * 258 * FourTimes, (ulong)right * 258 * FourTimes).AsInt16();
        column = Ssse3.MultiplyHighRoundScale(column, sides);
        var mixed = Ssse3.MultiplyHighRoundScale(column + Sse2.ShiftRightLogical128BitLane(column, 8), tint);
        return Sse2.PackUnsignedSaturate(mixed, mixed).AsUInt32().ToScalar();
    }

    /// <summary>Mixes a pixel with its neighbours to the right and below by their weights in parts of 256.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static uint Mixed(ulong upper, ulong lower, int right, int below, Vector128<ushort> tint)
    {
        var column =
            (
                Vector128.WidenLower(Vector128.CreateScalar(upper).AsByte()) * (ushort)(256 - below)
                + Vector128.WidenLower(Vector128.CreateScalar(lower).AsByte()) * (ushort)below
            ) >>> 8;
        column *= Vector128.Create((ulong)(256 - right) * FourTimes, (ulong)right * FourTimes).AsUInt16();
        var other = Vector128.Shuffle(column.AsUInt64(), Vector128.Create(1UL, 0)).AsUInt16();
        var mixed = (column + other) >>> 8;
        mixed = (mixed * tint) >>> 8;
        return Vector128.Narrow(mixed, mixed).AsUInt32().ToScalar();
    }
}
