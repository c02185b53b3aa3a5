using SkiaSharp;

namespace Kestrune.Client.Game.Art;

/// <summary>The light around a tray into which the player's checker may be borne off.</summary>
public sealed record TrayGlowPainter : Painter
{
    private static readonly Shades Wash = "rgba(120,255,214,.30), rgba(120,255,214,.08)";

    public override float Bleed => 20;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var tray = Shape.Box(size, 10);
        canvas.OuterShadow(tray, 0, 18, "rgba(90,245,198,.55)");
        canvas.Fill(tray, Wash.Down(size.Height, 0));
        canvas.Stroke(tray, 3, Tone.Mint);
    }
}
