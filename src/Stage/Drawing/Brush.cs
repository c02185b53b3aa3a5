using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>
/// Drawing methods that the painters share. A blur is given as in a style sheet: twice the sigma of the Gaussian.
/// </summary>
public static class Brush
{
    public static void Fill(this SKCanvas canvas, SKRoundRect shape, Ink ink)
    {
        using var paint = ink.Fill();
        canvas.DrawRoundRect(shape, paint);
    }

    public static void Fill(this SKCanvas canvas, SKPath shape, Ink ink)
    {
        using var paint = ink.Fill();
        canvas.DrawPath(shape, paint);
    }

    public static void Fill(this SKCanvas canvas, float x, float y, float width, float height, Ink ink)
    {
        using var paint = ink.Fill();
        canvas.DrawRect(x, y, width, height, paint);
    }

    public static void Stroke(this SKCanvas canvas, SKRoundRect shape, float width, Ink ink)
    {
        using var paint = ink.Stroke(width);
        canvas.DrawRoundRect(shape, paint);
    }

    public static void Stroke(this SKCanvas canvas, SKPath shape, float width, Ink ink)
    {
        using var paint = ink.Stroke(width);
        canvas.DrawPath(shape, paint);
    }

    public static void Line(this SKCanvas canvas, SKPoint from, SKPoint to, float width, Ink ink)
    {
        using var paint = ink.Stroke(width);
        canvas.DrawLine(from, to, paint);
    }

    /// <summary>Draws a dashed line, for example stitches.</summary>
    public static void Dash(this SKCanvas canvas, SKPath shape, float width, float dash, float gap, Ink ink)
    {
        using var paint = ink.Stroke(width);
        using var effect = SKPathEffect.CreateDash([dash, gap], 0);
        paint.PathEffect = effect;
        canvas.DrawPath(shape, paint);
    }

    public static void Dash(this SKCanvas canvas, SKRoundRect shape, float width, float dash, float gap, Ink ink)
    {
        using var builder = new SKPathBuilder();
        builder.AddRoundRect(shape, SKPathDirection.Clockwise);
        using var path = builder.Detach();
        canvas.Dash(path, width, dash, gap, ink);
    }

    /// <summary>
    /// Draws the shadow that a shape throws on the ground, including the part that the shape itself will cover. For a transparent
    /// shape, see <see cref="OuterShadow"/>.
    /// </summary>
    public static void Shadow(this SKCanvas canvas, SKRoundRect shape, float down, float blur, Ink ink)
    {
        using var paint = Blurred(ink, blur);
        canvas.DrawRoundRect(shape.Moved(0, down), paint);
    }

    public static void Shadow(this SKCanvas canvas, SKPath shape, float down, float blur, Ink ink)
    {
        using var paint = Blurred(ink, blur);
        canvas.Save();
        canvas.Translate(0, down);
        canvas.DrawPath(shape, paint);
        canvas.Restore();
    }

    /// <summary>Draws the shadow around a transparent shape: no part of the shadow lies inside the shape.</summary>
    public static void OuterShadow(this SKCanvas canvas, SKRoundRect shape, float down, float blur, Ink ink)
    {
        canvas.Save();
        canvas.ClipRoundRect(shape, SKClipOperation.Difference, antialias: true);
        canvas.Shadow(shape, down, blur, ink);
        canvas.Restore();
    }

    /// <summary>
    /// Draws the shadow that the edge of a hole throws into it; without blur, a sharp line along the upper edge, or along the
    /// lower one if the shadow falls upwards.
    /// </summary>
    public static void InnerShadow(this SKCanvas canvas, SKRoundRect shape, float down, float blur, Ink ink)
    {
        using var paint = Blurred(ink, blur);
        var margin = blur + Math.Abs(down) + 2;
        using var hole = shape.Moved(0, down);
        using var around = new SKRoundRect(SKRect.Inflate(shape.Rect, margin, margin));
        canvas.Save();
        canvas.ClipRoundRect(shape, antialias: true);
        if (blur == 0)
            canvas.DrawRoundRectDifference(around, hole, paint);
        else
        {
            using var builder = new SKPathBuilder();
            builder.AddRoundRect(around, SKPathDirection.Clockwise);
            builder.AddRoundRect(hole, SKPathDirection.CounterClockwise);
            using var path = builder.Detach();
            canvas.DrawPath(path, paint);
        }
        canvas.Restore();
    }

    private static SKPaint Blurred(Ink ink, float blur)
    {
        var paint = ink.Fill();
        if (blur > 0)
            paint.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur / 2);
        return paint;
    }
}
