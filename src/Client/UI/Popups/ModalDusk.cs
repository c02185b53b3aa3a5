using SkiaSharp;

namespace Kestrune.Client.UI;

/// <summary>The dark behind popups. It has a layer of its own: it stays while one popup follows another.</summary>
public sealed class ModalDusk : Graphic
{
    /// <summary>Lighter in the middle, where the popup stands.</summary>
    private static readonly ScrimPainter Scrim = new()
    {
        Tones = new Shades((0, new SKColor(4, 15, 20, 159)), (1, new SKColor(4, 15, 20, 236))),
    };

    protected override SKRect Reach => ModalBackground.WindowOf(Node);

    protected override void Draw(DrawContext context) =>
        PaintCache.Shared.Draw(context, Scrim, ModalBackground.WindowOf(Node));
}
