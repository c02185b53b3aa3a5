using SkiaSharp;

namespace Kestrune.Client.UI;

/// <summary>The darkness behind popups. It has a layer of its own, and stays while one popup follows another.</summary>
public sealed class ModalDusk : Graphic
{
    /// <summary>Paints the darkness, which is lighter in the middle, behind the popup.</summary>
    private static readonly ScrimPainter Scrim = new()
    {
        Tones = new Shades((0, new SKColor(4, 15, 20, 159)), (1, new SKColor(4, 15, 20, 236))),
    };

    protected override SKRect Reach => ModalBackground.WindowOf(Node);

    protected override void Draw(DrawContext context) =>
        PaintCache.Shared.Draw(context, Scrim, ModalBackground.WindowOf(Node));
}
