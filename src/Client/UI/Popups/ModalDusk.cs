using SkiaSharp;

namespace Kestrune.Client.UI;

/// <summary>The dark behind popups. It has a layer of its own: it stays while one popup follows another.</summary>
public sealed class ModalDusk : Graphic
{
    /// <summary>From 0, which is none, to 1.</summary>
    public float Strength
    {
        get;
        set
        {
            field = value;
            Changed();
        }
    }

    protected override float Bleed => Scene.Size.Width;

    protected override void Draw(DrawContext context)
    {
        if (Strength <= 0)
            return;
        var darkness = Strength / BgPopupManager.MODAL_BG_ALPHA;
        PaintCache.Shared.Draw(context, new ScrimPainter { Tones = Dusk(darkness) }, ModalBackground.WindowOf(Node));
    }

    /// <summary>Lighter in the middle, where the popup stands.</summary>
    private static Shades Dusk(float darkness) => new((0, Tone(0.5f * darkness)), (1, Tone(0.74f * darkness)));

    private static SKColor Tone(float alpha) => new(4, 15, 20, (byte)(255 * Math.Clamp(alpha, 0, 1)));
}
