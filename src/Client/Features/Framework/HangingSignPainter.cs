/*
 * Paints a wooden sign from back to front, so that the board covers the lower ends of its two
 * ropes and the outlines lie on top of the wood.
 */
using SkiaSharp;

namespace Kestrune.Client.Features.Framework;

/// <summary>A wooden board that hangs on two ropes, for texts in a lounge that shows a landscape.</summary>
public sealed record HangingSignPainter : Painter
{
    private static readonly Shades Light = "rgba(255,230,190,.3), rgba(255,230,190,0) 30%, rgba(30,8,0,.3)";

    public float Radius { get; init; } = 14;

    /// <summary>The length of the ropes above the board.</summary>
    public float Rope { get; init; } = 20;

    public int Seed { get; init; } = 90;

    /// <summary>
    /// The ropes start at -Rope, above the box, so a rope of 45 needs 45 here, while the default 20
    /// gives 30.
    /// </summary>
    public override float Bleed => Math.Max(Rope, 30);

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        foreach (var x in (float[])[26, size.Width - 26])
        {
            canvas.Line(new(x, -Rope), new(x, 8), 4, "rgba(40,18,6,.8)");
            // Covers x - 1.5 to x + .5 of the dark line's x - 2 to x + 2, which leaves a wider
            // dark edge on the right.
            canvas.Line(new(x - .5f, -Rope), new(x - .5f, 8), 2, "#c99a5e");
        }
        var board = Shape.Box(size, Radius);
        canvas.Shadow(board, 8, 16, Css.Black(.45f));
        canvas.Fill(board.Moved(0, 3), "#3a1c0c");
        canvas.Save();
        // The wood is given only a size, so this clip rounds its corners; it must end before the
        // last stroke, whose outer half lies beyond the board.
        canvas.ClipRoundRect(board, antialias: true);
        new WoodPainter { Seed = Seed, Figures = 1 }.Paint(canvas, size);
        canvas.Fill(board, Light.Down(0, size.Height));
        canvas.Restore();
        canvas.Stroke(board.Grown(-1), 1.6f, "rgba(255,226,180,.5)");
        canvas.Stroke(board.Grown(-7), 1.4f, "rgba(243,210,158,.5)");
        canvas.Stroke(board, 1.5f, Tone.Outline);
    }
}
