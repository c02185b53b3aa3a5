using SkiaSharp;

namespace Kestrune.Stage.Tests;

/// <summary>
/// Draws a scene as a window does, only where it has changed, and once more as a whole: both pictures must look the same.
/// </summary>
internal sealed class BothWays(Scene scene) : IDisposable
{
    /// <summary>
    /// How far colours may differ: turned and stretched pictures are rounded differently when only a part of them is
    /// drawn.
    /// </summary>
    private const int Rounding = 4;

    /// <summary>
    /// How far colours may differ in kept pictures: further than elsewhere, since a picture may have been painted before its
    /// node was turned.
    /// </summary>
    private const int RoundingInPictures = 16;

    /// <summary>
    /// How many pixels wide and high a difference must be to count as dirt. Soft edges differ, too, but only in thin lines.
    /// </summary>
    private const int Thickness = 3;
    private const int EdgeRounding = 60;

    /// <summary>How many pixels may differ by more than <see cref="EdgeRounding"/>, as in corners.</summary>
    private const int MostCorners = 8;

    private readonly SKBitmap _changed = Canvas(scene);
    private readonly SKBitmap _whole = Canvas(scene);

    /// <summary>Draws what has changed since the last call.</summary>
    public void Draw()
    {
        using var canvas = new SKCanvas(_changed);
        scene.DrawChanges(canvas);
    }

    /// <summary>Says where the picture is dirty; null when it is clean.</summary>
    public string? FindDirt()
    {
        using (var canvas = new SKCanvas(_whole))
            scene.DrawAgain(canvas);
        return Compare(Rounding);
    }

    /// <summary>Says where the picture is dirty, with kept pictures painted anew for the comparison; null when it is clean.</summary>
    public string? FindDirtInKeptPictures()
    {
        // Kept pictures that are out of date are painted anew by this.
        Draw();
        foreach (var still in scene.Root.FindAll<Still>())
            still.Node.Changed();
        using (var canvas = new SKCanvas(_whole))
            scene.Draw(canvas);
        return Compare(RoundingInPictures);
    }

    private string? Compare(int rounding)
    {
        var (dirt, strong) = (SKRectI.Empty, 0);
        foreach (var y in Enumerable.Range(0, _whole.Height).Where(y => !IsSameRow(y)))
            for (var x = 0; x < _whole.Width; x++)
            {
                var difference = Difference(x, y);
                if (difference > EdgeRounding)
                    strong++;
                if (difference <= rounding || (strong <= MostCorners && !IsThick(x, y, rounding)))
                    continue;
                var place = SKRectI.Create(x, y, 1, 1);
                dirt = dirt.Width == 0 ? place : SKRectI.Union(dirt, place);
            }
        return dirt.Width == 0 ? null : $"{dirt} is dirty";
    }

    private bool IsThick(int left, int top, int rounding)
    {
        for (var y = top; y < top + Thickness; y++)
        for (var x = left; x < left + Thickness; x++)
            if (x >= _whole.Width || y >= _whole.Height || Difference(x, y) <= rounding)
                return false;
        return true;
    }

    private unsafe bool IsSameRow(int y)
    {
        var length = _whole.RowBytes;
        return new ReadOnlySpan<byte>(At(_changed, 0, y), length).SequenceEqual(new(At(_whole, 0, y), length));
    }

    /// <summary>How much a pixel differs between the two pictures, from 0 to 255, in the channel that differs most.</summary>
    private unsafe int Difference(int x, int y)
    {
        var (changed, whole, most) = ((nint)At(_changed, x, y), (nint)At(_whole, x, y), 0);
        for (var i = 0; i < 4; i++)
            most = Math.Max(most, Math.Abs(((byte*)changed)[i] - ((byte*)whole)[i]));
        return most;
    }

    private static unsafe byte* At(SKBitmap picture, int x, int y) =>
        (byte*)picture.GetPixels() + y * picture.RowBytes + x * 4;

    /// <summary>Saves both pictures side by side, and below them their difference, made strong enough to be seen.</summary>
    public void Save(string file)
    {
        var (width, height) = (_whole.Width, _whole.Height);
        using var surface = SKSurface.Create(new SKImageInfo(2 * width, 2 * height));
        surface.Canvas.DrawBitmap(_changed, 0, 0, SKSamplingOptions.Default);
        surface.Canvas.DrawBitmap(_whole, width, 0, SKSamplingOptions.Default);
        using var strong = new SKPaint
        {
            ColorFilter = SKColorFilter.CreateColorMatrix([
                12,
                0,
                0,
                0,
                0,
                0,
                12,
                0,
                0,
                0,
                0,
                0,
                12,
                0,
                0,
                0,
                0,
                0,
                1,
                0,
            ]),
        };
        surface.Canvas.SaveLayer(strong);
        surface.Canvas.DrawBitmap(_changed, 0, height, SKSamplingOptions.Default);
        using var difference = new SKPaint { BlendMode = SKBlendMode.Difference };
        surface.Canvas.DrawBitmap(_whole, 0, height, SKSamplingOptions.Default, difference);
        surface.Canvas.Restore();
        using var picture = surface.Snapshot();
        using var data = picture.Encode(SKEncodedImageFormat.Png, 90);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllBytes(file, data.ToArray());
    }

    public void Dispose()
    {
        _changed.Dispose();
        _whole.Dispose();
    }

    private static SKBitmap Canvas(Scene scene) =>
        new(scene.Pixels.Width, scene.Pixels.Height, SKColorType.Bgra8888, SKAlphaType.Opaque);
}
