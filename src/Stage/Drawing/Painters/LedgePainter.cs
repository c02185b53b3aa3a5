using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>A small board on a wall, with a lit top on which things stand and a front for their names.</summary>
public sealed record LedgePainter : Painter
{
    /// <summary>The depth of the board's lit top, in units.</summary>
    public float Top { get; init; } = 7;

    public float Radius { get; init; } = 6;

    /// <summary>The width of the shadows that the walls on both sides throw on the board, in units; 0 for none.</summary>
    public float Walls { get; init; }

    public int Seed { get; init; } = 401;

    public override float Bleed => 24;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var (width, height) = (size.Width, size.Height);
        var outline = Shape.Box(size, Radius);
        canvas.Save();
        if (Walls > 0)
            canvas.ClipRect(SKRect.Create(0, -Bleed, width, height + 2 * Bleed));
        canvas.Shadow(outline, 8, 16, Css.Black(.55f));
        canvas.Save();
        canvas.ClipRoundRect(outline, antialias: true);
        new WoodPainter { Tones = "#d79a64, #c07c48, #a9653a", Seed = Seed }.Paint(
            canvas,
            SKRect.Create(0, 0, width, Top)
        );
        new WoodPainter { Tones = "#8f4f27, #7a411d, #5a2c11", Seed = Seed + 1 }.Paint(
            canvas,
            SKRect.Create(0, Top, width, height - Top)
        );
        canvas.Fill(0, Top - 1, width, 1.4f, "rgba(255,226,180,.6)");
        Shades under = "rgba(30,8,0,.35), rgba(30,8,0,0)";
        canvas.Fill(0, Top, width, 7, under.Down(Top, Top + 7));
        canvas.Restore();
        Shades edge = "rgba(255,232,196,.7), rgba(20,6,0,.55)";
        canvas.Stroke(outline.Grown(-.5f), 1, edge.Down(0, height));
        if (Walls > 0)
        {
            Shades wall = "rgba(20,5,0,.62), rgba(20,5,0,0)";
            canvas.Fill(0, 0, Walls, height, wall.Across(0, Walls));
            canvas.Fill(width - Walls, 0, Walls, height, wall.Across(width, width - Walls));
        }
        canvas.Restore();
    }
}
