using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>A picture of something that is slow to paint, kept at the scale at which it is shown.</summary>
/// <param name="bounds">What is painted, in units.</param>
/// <param name="paint">Paints it onto a canvas of which one unit is one unit.</param>
internal sealed class KeptPicture(SKRect bounds, Action<SKCanvas> paint) : IDisposable
{
    private SKImage? _image;
    private SKPointI _corner;
    private float _scale;

    /// <summary>Draws it on a canvas of the same units; false when the picture has another scale than the canvas.</summary>
    /// <param name="canvas">Where to.</param>
    /// <param name="tint">Multiplies the colours.</param>
    /// <param name="meanwhile">Given while the canvas changes its scale: the scale of the picture that has to do.</param>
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
        // Small letters are shaped to whole pixels, and may stand out of their outlines.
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
