using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>
/// What rests behind something that moves: a frame copies this picture instead of drawing all that is in it once more.
/// </summary>
internal sealed class Backdrop : IDisposable
{
    private SKBitmap? _pixels;

    /// <summary>The first node that isn't in the picture; null when there is none.</summary>
    public Node? Front { get; private set; }

    /// <summary>The part of the window that it shows.</summary>
    public SKRectI Area { get; private set; }

    /// <summary>The number of the drawing that used it last.</summary>
    public long LastUse { get; set; }

    /// <summary>Takes another picture, on a canvas as large as the window.</summary>
    /// <param name="paint">Paints what lies behind the front, and says whether it came as far as that.</param>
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
