using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>
/// A picture of the unchanged nodes behind a moving one, which a frame copies instead of drawing all of them again.
/// </summary>
internal sealed class Backdrop : IDisposable
{
    private SKBitmap? _pixels;

    /// <summary>The first node in front of the picture, which isn't part of it; null while there is no picture.</summary>
    public Node? Front { get; private set; }

    /// <summary>The part of the window that the picture covers, in pixels.</summary>
    public SKRectI Area { get; private set; }

    /// <summary>The number of the drawing that last used the picture.</summary>
    public long LastUse { get; set; }

    /// <summary>Takes a new picture of everything behind a node.</summary>
    /// <param name="paint">Draws everything behind the front node; true when the drawing reached that node.</param>
    public void Take(Node front, SKRectI area, SKSizeI window, Func<SKCanvas, bool> paint)
    {
        if (_pixels == null || _pixels.Info.Size != window)
        {
            _pixels?.Dispose();
            _pixels = new SKBitmap(window.Width, window.Height, SKColorType.Bgra8888, SKAlphaType.Opaque);
        }
        Area = area;
        using var canvas = new SKCanvas(_pixels);
        Front = paint(canvas) ? front : null;
    }

    public void Forget() => Front = null;

    public void Copy(SKCanvas canvas)
    {
        var corner = _pixels!.GetAddress(Area.Left, Area.Top);
        using var picture = SKImage.FromPixels(_pixels.Info.WithSize(Area.Size), corner, _pixels.RowBytes);
        canvas.DrawImage(picture, Area.Left, Area.Top, SKSamplingOptions.Default);
    }

    public void Dispose()
    {
        _pixels?.Dispose();
        (_pixels, Front) = (null, null);
    }
}
