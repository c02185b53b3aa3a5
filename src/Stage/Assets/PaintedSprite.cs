/*
 * Turns a painter's output into an image of the requested pixel size, painting only when the
 * shared store lacks one.
 */
using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>A picture that a <see cref="Painter"/> paints.</summary>
public sealed class PaintedSprite(Painter painter, SKSize size) : Sprite
{
    public override SKSize Size => size;

    public override SKImage At(SKSizeI pixels) => Keep(pixels, () => Paint(pixels));

    private SKImage Paint(SKSizeI pixels)
    {
        using var surface = SKSurface.Create(new SKImageInfo(pixels.Width, pixels.Height));
        // The painter draws in units, so a 100x50 sprite at 200x100 pixels is scaled by 2.
        surface.Canvas.Scale(pixels.Width / size.Width, pixels.Height / size.Height);
        painter.Paint(surface.Canvas, size);
        return surface.Snapshot();
    }
}
