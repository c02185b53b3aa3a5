using SkiaSharp;

namespace Kestrune.Client.Features.Crafting;

/// <summary>A green island with a beach, on which a finished village stands when its prize is shown.</summary>
public sealed record IslandPainter : Painter
{
    private static readonly Shades Water = "rgba(126,224,232,.75), rgba(58,150,184,.55) 70%, rgba(58,150,184,0)";
    private static readonly Shades Sand = "#f6e0ae, #e2bd7c 60%, #b98a4a";
    private static readonly Shades Grass = "#a9d46a, #7cb04a 55%, #548a34";

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var (width, height) = (size.Width, size.Height);
        canvas.Fill(0, 0, width, height, Water.Oval(width / 2, height / 2, width / 2, height / 2));
        canvas.Fill(Oval(size, .44f, .38f, .07f), Sand.Down(height * .2f, height * .95f));
        canvas.Fill(Oval(size, .41f, .34f, 0), Grass.Down(height * .16f, height * .84f));
    }

    private static SKRoundRect Oval(SKSize size, float across, float down, float lower)
    {
        var (x, y) = (size.Width * across, size.Height * down);
        return new(SKRect.Create(size.Width / 2 - x, size.Height * (.5f + lower) - y, 2 * x, 2 * y), x, y);
    }
}
