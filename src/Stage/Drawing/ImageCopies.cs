using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>Copies of images: on a canvas, pixel upon pixel, or as images of another size.</summary>
internal static class ImageCopies
{
    /// <summary>
    /// Puts an image on whole pixels of the canvas, whatever its matrix is. That leaves it sharp, and is far faster than
    /// mixing neighbours.
    /// </summary>
    /// <param name="canvas">Where to.</param>
    /// <param name="image">What is copied.</param>
    /// <param name="place">Where on the canvas, in its pixels; the nearest whole one counts.</param>
    /// <param name="paint">Fades or dyes it.</param>
    /// <param name="corner">Of the image, seen from that place.</param>
    public static void CopyPixels(
        this SKCanvas canvas,
        SKImage image,
        SKPoint place,
        SKPaint? paint = null,
        SKPointI corner = default
    )
    {
        canvas.Save();
        canvas.ResetMatrix();
        canvas.DrawImage(
            image,
            MathF.Round(place.X) + corner.X,
            MathF.Round(place.Y) + corner.Y,
            SKSamplingOptions.Default,
            paint
        );
        canvas.Restore();
    }

    /// <summary>Whether nothing is turned, mirrored or squeezed, so that pixels can be copied.</summary>
    public static bool IsUpright(this SKMatrix matrix) =>
        matrix is { SkewX: 0, SkewY: 0, ScaleX: > 0 } && matrix.ScaleX == matrix.ScaleY;

    public static SKImage Scaled(this SKImage image, SKSizeI pixels)
    {
        using var surface = SKSurface.Create(new SKImageInfo(pixels.Width, pixels.Height));
        surface.Canvas.DrawImage(
            image,
            SKRect.Create(pixels.Width, pixels.Height),
            new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear)
        );
        return surface.Snapshot();
    }
}
