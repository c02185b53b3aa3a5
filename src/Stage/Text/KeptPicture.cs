using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>Keeps an image of something that is slow to paint, at the scale at which it is shown.</summary>
/// <param name="bounds">The area to paint, in units.</param>
/// <param name="paint">Paints the content on a canvas of the same units.</param>
internal sealed class KeptPicture(SKRect bounds, Action<SKCanvas> paint) : IDisposable
{
    private SKImage? _image;
    private SKPointI _corner;
    private float _scale;

    /// <summary>Draws the image; false when it had to be stretched because the canvas has another scale.</summary>
    /// <param name="tint">The colour by which the image's colours are multiplied.</param>
    /// <param name="meanwhile">
    /// The scale at which a missing image is painted while the canvas may still change its scale; null when the scale is
    /// steady.
    /// </param>
    public bool Draw(SKCanvas canvas, SKColor tint, float? meanwhile)
    {
        var matrix = canvas.TotalMatrix;
        var scale = MathF.Sqrt(matrix.ScaleX * matrix.ScaleX + matrix.SkewY * matrix.SkewY);
        if (scale <= 0 || bounds.Width <= 0 || bounds.Height <= 0)
            return true;
        if (_image == null)
            Paint(meanwhile > 0 ? meanwhile.Value : scale);
        else if (meanwhile == null && scale != _scale)
            Paint(scale);
        using var color = new SKPaint { Color = SKColors.White.WithAlpha(tint.Alpha) };
        if (tint.WithAlpha(255) != SKColors.White)
            color.ColorFilter = SKColorFilter.CreateBlendMode(tint.WithAlpha(255), SKBlendMode.Modulate);
        if (scale == _scale && matrix.IsUpright())
            canvas.CopyPixels(_image!, new SKPoint(matrix.TransX, matrix.TransY), color, _corner);
        else
            Stretch(canvas, color);
        return scale == _scale;
    }

    public void Dispose() => _image?.Dispose();

    private void Stretch(SKCanvas canvas, SKPaint color)
    {
        canvas.Save();
        canvas.Scale(1 / _scale);
        var place = SKRect.Create(_corner.X, _corner.Y, _image!.Width, _image.Height);
        if (color.ColorFilter == null)
            canvas.DrawStretched(_image, place, color);
        else
            canvas.DrawImage(_image, place, new SKSamplingOptions(SKFilterMode.Linear), color);
        canvas.Restore();
    }

    private void Paint(float scale)
    {
        var pixels = SKRectI.Ceiling(
            new SKRect(bounds.Left * scale, bounds.Top * scale, bounds.Right * scale, bounds.Bottom * scale),
            outwards: true
        );
        // Small letters are aligned to whole pixels, and may extend beyond their outlines.
        pixels.Inflate(1, 1);
        using var surface = SKSurface.Create(new SKImageInfo(pixels.Width, pixels.Height));
        surface.Canvas.Translate(-pixels.Left, -pixels.Top);
        surface.Canvas.Scale(scale);
        paint(surface.Canvas);
        _image?.Dispose();
        _image = surface.Snapshot();
        _corner = pixels.Location;
        _scale = scale;
    }
}
