using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>The tinted background of a player's picture, round or with rounded corners.</summary>
public sealed record AvatarPainter : Painter
{
    public Shades Tones { get; init; } = "#8fe0c8, #2f8f7c";

    public float Radius { get; init; } = 22;

    /// <summary>Whether the picture has the golden ring of a winner.</summary>
    public bool Won { get; init; }

    /// <summary>
    /// The width of the ivory frame around the picture, in units; 0 for none. A winner's ring replaces the frame.
    /// </summary>
    public float Frame { get; init; }

    public override float Bleed => Won ? 46 : 24 + Frame;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var shape = Shape.Box(size, Radius);
        // On a large picture, the edge of a small one would look too thin.
        var edge = MathF.Max(1, size.Height / 64);
        if (Won)
        {
            canvas.Shadow(shape, 0, 30, "rgba(255,207,87,.5)");
            canvas.Fill(shape.Grown(2.5f * edge), "#ffcf57");
        }
        else if (Frame > 0)
        {
            canvas.Shadow(shape, 12, 18, Css.Black(.5f));
            canvas.Fill(shape.Grown(Frame + 2), "rgba(4,16,21,.6)");
            canvas.Fill(shape.Grown(Frame), Tone.Ivory);
        }
        else
        {
            canvas.Shadow(shape, 4 * edge, 7 * edge, Css.Black(.43f));
            canvas.Fill(shape.Grown(1 + edge), "rgba(4,16,21,.6)");
        }
        canvas.Fill(shape, Tones.Spot(size, .5f, .3f));
        if (Frame == 0)
            canvas.InnerShadow(shape, 1 + edge, 0, Won ? Css.White(.6f) : SKColors.White);
    }
}
