/*
 * Links the dice board's painters with the names they are looked up by, and draws the ground on
 * which its tiles lie. LoopBedPainter works from back to front: felt, strap, corner ornaments,
 * wooden frame and at last a recess. Its shapes have fixed places in a drawing space 868 wide, to
 * which the canvas is scaled by the width alone, while felt and recess are painted in the real
 * size of the box.
 */
using SkiaSharp;

namespace Kestrune.Client.Features.DiceBoard;

/// <summary>Registers the dice board's painters under the names that views and styles use.</summary>
public static class BoardPainters
{
    public static void Register()
    {
        Painters.Register("loop-bed", new LoopBedPainter());
        Painters.Register("gumball-machine", new MachinePainter());
        Painters.Register("gumball-glass", new GlassPainter());
        Painters.Register("gumball", new GumballPainter());
        Painters.Register("marsh-view", new MarshPainter());
        Painters.Register("sea-view", new SeaPainter());
        Painters.Register("keep-view", new KeepPainter());
        Painters.Register("volcano-view", new VolcanoPainter());
    }
}

/// <summary>
/// The ground under the tiles: a leather strap sewn onto felt, and in its middle a rounded wooden frame for the landscape
/// behind the boss. Drawn for a box of 868 x 652.
/// </summary>
public sealed record LoopBedPainter : Painter
{
    private const float Width = 868;
    private const float StrapWidth = 90;
    private const float Rail = 14;

    /// <summary>
    /// The middle line of the strap, not its edge: a stroke 90 wide, 50 from the border, covers 5
    /// to 95 and leaves 19 of felt before the frame at 114.
    /// </summary>
    private static readonly SKRoundRect Loop = Shape.Box(50, 50, 768, 552, 172);
    /// <summary>
    /// Less the rail of 14 on each side, this leaves a hole of 612 x 396 with corners of 104, which
    /// are the size and default radius of ScenePainter's picture. They have to change together.
    /// </summary>
    private static readonly SKRoundRect Hoop = Shape.Box(114, 114, 640, 424, 118);

    public Shades Felt { get; init; } = "#8f3c50, #6c2839 55%, #501a2a";

    public Shades Strap { get; init; } = "#a8505f, #84384a, #662838";

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        new FeltPainter
        {
            Tones = Felt,
            Radius = 0,
            Seed = 420,
        }.Paint(canvas, size);
        canvas.Save();
        canvas.Scale(size.Width / Width);
        PaintStrap(canvas);
        foreach (var x in (float[])[28, 840])
        foreach (var y in (float[])[28, 624])
            new OrnamentPainter().Paint(canvas, SKRect.Create(x - 21, y - 21, 42, 42));
        PaintHoop(canvas);
        canvas.Restore();
        new RecessPainter { Radius = 9 }.Paint(canvas, size);
    }

    private void PaintStrap(SKCanvas canvas)
    {
        using (var shade = ((Ink)Css.Black(.6f)).Stroke(StrapWidth + 3))
        {
            shade.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 3);
            canvas.DrawRoundRect(Loop.Moved(0, 3), shade);
        }
        canvas.Stroke(Loop, StrapWidth + 3, "#3f1520");
        canvas.Stroke(Loop, StrapWidth, Strap.Down(0, 652));
        // The seams run 40.5 to either side of the middle line, so 4.5 inside the strap's edges.
        // The radius changes by the same amount, to 131.5 and 212.5, which keeps the stitches
        // parallel to the edge in the corners.
        foreach (var side in (int[])[-1, 1])
        {
            using var seam = new SKRoundRect(SKRect.Inflate(Loop.Rect, side * 40.5f, side * 40.5f), 172 + side * 40.5f);
            canvas.Dash(seam, 1.6f, 7, 5, "rgba(255,214,200,.5)");
        }
    }

    /// <summary>Paints the wooden frame around the landscape.</summary>
    private static void PaintHoop(SKCanvas canvas)
    {
        var (box, radius) = (Hoop.Rect, 118f);
        var hole = Hoop.Grown(-Rail);
        canvas.Shadow(Hoop, 8, 18, Css.Black(.5f));
        canvas.Save();
        canvas.ClipRoundRect(Hoop, antialias: true);
        new WoodPainter { Tones = "#bb7a47, #955528, #6f3a1b", Seed = 431 }.Paint(canvas, box);
        foreach (var x in (float[])[box.Left, box.Right - Rail])
        {
            // The uprights take only the straight part of the sides, from 232 to 420, between the
            // rounded corners.
            var upright = SKRect.Create(x, box.Top + radius, Rail, box.Height - 2 * radius);
            new WoodPainter
            {
                Tones = "#a2633a, #965729, #8a5027",
                Upright = true,
                Seed = 431 + (int)x,
            }.Paint(canvas, upright);
            canvas.Fill(x, upright.Top, Rail, 1, "rgba(45,16,2,.55)");
            canvas.Fill(x, upright.Bottom, Rail, 1, "rgba(45,16,2,.55)");
        }
        canvas.Restore();
        Line(1, 2, "rgba(255,226,180,.8)", "rgba(40,14,2,.55)");
        Line(Rail * .5f, Rail * .34f, "rgba(255,222,176,.16)", "rgba(255,222,176,.1)");
        Line(Rail * .42f, 1.3f, "rgba(243,210,158,.6)", "rgba(243,210,158,.45)");
        Line(Rail - 1, 2.4f, "rgba(30,8,0,.6)", "rgba(255,222,176,.55)");
        // Comes last because it has to cover the wood inside the rail and the end of the innermost
        // line, which reaches from 11.8 to 14.2.
        canvas.Fill(hole, "#2a0f1c");

        void Line(float inset, float width, string top, string foot) =>
            canvas.Stroke(
                Hoop.Grown(-inset),
                width,
                new Shades((.12f, Css.Color(top)), (.88f, Css.Color(foot))).Down(box.Top, box.Bottom)
            );
    }
}
