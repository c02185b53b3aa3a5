using SkiaSharp;

namespace Kestrune.Client.Features.Framework;

/// <summary>
/// A token on the board that can be won: a lozenge of dark leather in a maple rim, let into a point's tip or a checker's edge.
/// Its box is as wide as the lozenge from corner to corner.
/// </summary>
public sealed record TokenPainter : Painter
{
    /// <summary>Whether the opponent holds the token's point.</summary>
    public bool IsShut { get; init; }

    /// <summary>Whether the player has won the token in this turn.</summary>
    public bool IsWon { get; init; }

    public override float Bleed => 22;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var side = size.Width * MathF.Sqrt(.5f);
        var shape = Shape.Box(-side / 2, -side / 2, side, side, side * .24f);
        canvas.Save();
        canvas.Translate(size.Width / 2, size.Height / 2);
        canvas.RotateDegrees(45);
        if (IsWon)
        {
            canvas.OuterShadow(shape.Grown(4), 0, 13, "rgba(110,255,210,.55)");
            canvas.Fill(shape.Grown(2.4f), Tone.Mint);
        }
        else
        {
            // The canvas is turned, so this shadow falls straight down.
            canvas.Shadow(shape.Grown(2).Moved(1.5f, 1.5f), 0, 4, Css.Black(.42f));
            canvas.Fill(shape.Grown(IsShut ? 2.6f : 2.8f), IsShut ? "rgba(46,16,3,.6)" : "rgba(46,16,3,.8)");
            canvas.Fill(shape.Grown(IsShut ? 1.6f : 1.8f), IsShut ? "#8f7a5d" : "#e9c793");
        }
        canvas.Fill(shape, (IsWon ? Lit : Leather).Along(new(-side / 2, -side / 2), new(side / 2, side / 2)));
        canvas.InnerShadow(shape, 1.5f, 3, Css.Black(.6f));
        canvas.Restore();
    }

    private static readonly Shades Leather = "#0b2a33, #164a57";
    private static readonly Shades Lit = "#1b7a60, #35b38b";
}
