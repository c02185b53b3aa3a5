using SkiaSharp;

namespace Kestrune.Client.Features.LavaQuest;

/// <summary>
/// A round figure on a small foot, which stands in the middle of the box's lower edge. The picture of a player is laid over it.
/// </summary>
public sealed record FigurePainter : Painter
{
    /// <summary>The height of the picture's middle above the box's lower edge, as a part of the width.</summary>
    public const float Middle = .62f;

    public SKColor Ring { get; init; } = Tone.Mint;

    public Shades Tones { get; init; } = "#8fe0c8, #2f8f7c";

    public override float Bleed => 14;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var side = size.Width;
        canvas.Save();
        canvas.Translate(side / 2, size.Height);
        Shades shadow = "rgba(20,6,10,.6), rgba(20,6,10,0)";
        canvas.Fill(LavaPainters.Oval(0, 0, side * .5f, side * .15f), shadow.Oval(0, 0, side * .5f, side * .15f));
        PaintFoot(canvas, side);
        canvas.Translate(0, -side * Middle);
        var ring = Shape.Circle(0, 0, side * .57f);
        canvas.Shadow(ring, 4, 8, Css.Black(.4f));
        canvas.Fill(ring, Ring);
        var face = Shape.Circle(0, 0, side * .5f);
        canvas.Fill(face, Tones.Around(0, -side * .2f, 0, side * .75f));
        canvas.InnerShadow(face, 2, 0, Css.White(.75f));
        canvas.Restore();
    }

    private static void PaintFoot(SKCanvas canvas, float side)
    {
        using var builder = new SKPathBuilder();
        builder.MoveTo(-side * .13f, -side * .2f);
        builder.LineTo(side * .13f, -side * .2f);
        builder.LineTo(side * .27f, 0);
        builder.QuadTo(0, side * .13f, -side * .27f, 0);
        builder.Close();
        using var foot = builder.Detach();
        canvas.Shadow(foot, 2, 3, "rgba(20,4,4,.5)");
        Shades wood = "#c98a55, #6b3a1a";
        canvas.Fill(foot, wood.Down(-10, 4));
    }
}
