using SkiaSharp;

namespace Kestrune.Client.Lobby.Art;

/// <summary>The mint light around and over the card of a table that has just opened.</summary>
public sealed record TableLightPainter : Painter
{
    private const float Radius = 27;

    public override float Bleed => 44;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var card = Shape.Box(size, Radius);
        canvas.Save();
        canvas.ClipRoundRect(card, SKClipOperation.Difference, antialias: true);
        canvas.Shadow(card, 0, 38, "rgba(90,245,198,.8)");
        canvas.Restore();
        canvas.Fill(card, "rgba(134,255,217,.2)");
        canvas.Stroke(card, 5, Tone.Mint);
    }
}
