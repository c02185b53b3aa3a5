using SkiaSharp;

namespace Kestrune.Client.Features.Quests;

/// <summary>Paints a step on the road of a quest: a hole, with an ivory peg in it once the player has passed.</summary>
internal sealed record PegPainter(bool IsIn) : Painter
{
    private static readonly Shades Depth = "#3a1f0c, #7a4c24";
    private static readonly Shades Ivory = "#fffdf6, #f1e2c6, #dcc59c";

    public override float Bleed => 4;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var radius = size.Width / 2 - (IsIn ? 0 : 1);
        canvas.Translate(size.Width / 2, size.Height / 2);
        var disc = Shape.Circle(0, 0, radius);
        if (!IsIn)
        {
            canvas.Fill(disc.Moved(0, 1.4f), "rgba(255,240,210,.6)");
            canvas.Fill(disc, Depth.Down(-radius, radius));
            return;
        }
        canvas.Shadow(disc, 4, 3, "rgba(40,16,2,.55)");
        canvas.Fill(disc.Moved(0, 1.5f), "#a98653");
        canvas.Fill(disc, Ivory.Down(-radius, radius));
        canvas.Fill(Shape.Circle(-2, -3, radius * .32f), Css.White(.8f));
    }
}
