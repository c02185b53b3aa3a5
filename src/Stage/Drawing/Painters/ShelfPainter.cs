using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>A shelf seen from slightly above, with a lit top on which things stand and a front for their names.</summary>
public sealed record ShelfPainter : Painter
{
    /// <summary>The depth of the shelf's lit top, in units.</summary>
    public float Top { get; init; } = 18;

    public int Seed { get; init; } = 301;

    public override float Bleed => 30;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var (width, front) = (size.Width, size.Height - Top);
        canvas.Shadow(Shape.Box(0, 6, width, size.Height), -4, 20, Css.Black(.5f));
        new WoodPainter { Tones = "#c98a55, #b5713f, #a9653a", Seed = Seed }.Paint(
            canvas,
            SKRect.Create(0, 0, width, Top)
        );
        new WoodPainter { Tones = "#8f4f27, #7a411d, #54290f", Seed = Seed + 1 }.Paint(
            canvas,
            SKRect.Create(0, Top, width, front)
        );
        canvas.Fill(0, Top - 1, width, 1.6f, "rgba(255,226,180,.6)");
        Shades under = "rgba(30,8,0,.35), rgba(30,8,0,0)";
        canvas.Fill(0, Top + 1, width, 9, under.Down(Top + 1, Top + 10));
        canvas.Fill(0, size.Height - 6, width, 1.4f, "rgba(243,210,158,.35)");
    }
}
