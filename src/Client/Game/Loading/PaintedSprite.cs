using SkiaSharp;

namespace Kestrune.Client.Game;

/// <summary>A picture of something that is painted.</summary>
public sealed class PaintedSprite(Painter painter, SKSize size) : Sprite
{
    /// <summary>The same thing is seen in a few sizes at once.</summary>
    private const int MostSizes = 4;

    private readonly List<SKImage> _shown = [];

    public override SKSize Size => size;

    public override SKImage At(SKSizeI pixels)
    {
        if (_shown.Find(image => image.Width == pixels.Width && image.Height == pixels.Height) is { } shown)
            return shown;
        using var surface = SKSurface.Create(new SKImageInfo(pixels.Width, pixels.Height));
        surface.Canvas.Scale(pixels.Width / size.Width, pixels.Height / size.Height);
        painter.Paint(surface.Canvas, size);
        if (_shown.Count == MostSizes)
            _shown.RemoveAt(0);
        _shown.Add(surface.Snapshot());
        return _shown[^1];
    }
}
