using SkiaSharp;

namespace Kestrune.Client.Game;

/// <summary>A picture of something that is painted.</summary>
public sealed class PaintedSprite(Painter painter, SKSize size) : Sprite
{
    private SKImage? _shown;

    public override SKSize Size => size;

    public override SKImage At(SKSizeI pixels)
    {
        if (_shown?.Width == pixels.Width && _shown.Height == pixels.Height)
            return _shown;
        using var surface = SKSurface.Create(new SKImageInfo(pixels.Width, pixels.Height));
        surface.Canvas.Scale(pixels.Width / size.Width, pixels.Height / size.Height);
        painter.Paint(surface.Canvas, size);
        return _shown = surface.Snapshot();
    }
}
