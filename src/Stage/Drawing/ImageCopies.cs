using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>Copies images pixel by pixel, or to images of another size.</summary>
internal static class ImageCopies
{
    /// <summary>
    /// Copies an image to whole pixels of the canvas and ignores the canvas's matrix. The image stays sharp, and this is far
    /// faster than interpolating.
    /// </summary>
    /// <param name="place">The position on the canvas in pixels, which is rounded to whole ones.</param>
    /// <param name="paint">
    /// The paint that changes the opacity or the colour of the copy; null copies the pixels as they are.
    /// </param>
    /// <param name="corner">The distance from the rounded position to the image's top left corner, in pixels.</param>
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

    /// <summary>
    /// Whether a matrix only moves and scales evenly, without turning or mirroring, so that pixels can be copied.
    /// </summary>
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
