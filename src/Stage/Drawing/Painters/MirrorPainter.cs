/*
 * Paints another painter through a canvas flipped about the box's vertical middle line, so x = 0
 * lands on the right edge.
 */
using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>Paints the mirror image of what another painter paints.</summary>
public sealed record MirrorPainter(Painter Face) : Painter
{
    public override float Bleed => Face.Bleed;

    public override bool IsLive => Face.IsLive;

    /// <summary>
    /// Two flips cancel out, so the mirrored form of a mirror is the plain painter.
    /// </summary>
    public override Painter FromTheRight() => Face;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        canvas.Save();
        canvas.Scale(-1, 1, size.Width / 2, 0);
        Face.Paint(canvas, size);
        canvas.Restore();
    }
}
