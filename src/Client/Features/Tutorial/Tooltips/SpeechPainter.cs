/*
 * Draws the bubble in layers from one outline: first the shadow, then a brown copy shifted down by
 * 5, which shows as a rim below, and last the ivory face. The outline joins a rounded box with a
 * tail that leaves it on the right.
 */
using SkiaSharp;

namespace Kestrune.Client.Features.Tutorial;

/// <summary>The bubble for the teacher's words: ivory, with a tail that reaches to the teacher on the right.</summary>
public sealed record SpeechPainter : Painter
{
    private const float Radius = 28;
    private const float Reach = 42;

    /// <summary>The height of the teacher's beak above the bubble's lower edge.</summary>
    private const float Mouth = 54;

    private static readonly Shades Face = "#fffaf0, #f6e8cd 70%, #ead5ae";

    /// <summary>
    /// The tail is drawn outside the given size, so this has to grow with Reach.
    /// </summary>
    public override float Bleed => Reach + 30;

    public override Painter FromTheRight() => new MirrorPainter(this);

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        using var shape = Outline(size);
        canvas.Shadow(shape, 12, 26, Css.Black(.55f));
        canvas.Save();
        canvas.Translate(0, 5);
        canvas.Fill(shape, Css.Color("#b79a6d"));
        canvas.Restore();
        canvas.Fill(shape, Face.Down(0, size.Height));
    }

    private static SKPath Outline(SKSize size)
    {
        // At a height of 126 the mouth is at 72 and the tail's root runs from 46 to 90, clear of
        // the corners, which end at 28 and begin at 98.
        var (right, mouth) = (size.Width, size.Height - Mouth);
        using var tail = new SKPathBuilder();
        tail.MoveTo(right - 6, mouth - 26);
        tail.QuadTo(right + 22, mouth - 8, right + Reach, mouth);
        tail.QuadTo(right + 6, mouth + 12, right - 6, mouth + 18);
        tail.Close();
        using var builder = new SKPathBuilder();
        builder.AddRoundRect(Shape.Box(size, Radius), SKPathDirection.Clockwise);
        using var box = builder.Detach();
        using var reaching = tail.Detach();
        // If the union fails, the bubble goes without its tail. The box is copied because it is
        // disposed on return, while the caller disposes the result.
        return box.Op(reaching, SKPathOp.Union) ?? new SKPath(box);
    }
}
