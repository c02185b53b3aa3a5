/*
 * Draws one narrow triangle again and again, turning the canvas about the middle of the box
 * between draws, and blurs the result.
 */
using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>Soft rays from the middle of the box, for example behind a prize.</summary>
public sealed record RaysPainter : Painter
{
    public SKColor Color { get; init; } = Css.Color("rgba(255,214,120,.36)");

    public int Count { get; init; } = 18;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var reach = MathF.Min(size.Width, size.Height) / 2;
        var light = new Shades((0, Color), (1, Color.WithAlpha(0)));
        using var blur = SKImageFilter.CreateBlur(7, 7);
        using var soft = new SKPaint { ImageFilter = blur };
        // The layer collects the rays and is blurred as a whole on Restore, not ray by ray.
        canvas.SaveLayer(soft);
        canvas.Translate(size.Width / 2, size.Height / 2);
        using var ray = Shape.Polygon(new(0, 0), new(reach, -.072f * reach), new(reach, .072f * reach));
        using var paint = ((Ink)light.Around(0, 0, reach * .094f, reach * .875f)).Fill();
        canvas.RotateRadians(.08f);
        for (var i = 0; i < Count; i++)
        {
            canvas.DrawPath(ray, paint);
            // The turns add up: 18 rays stand 20 degrees apart, each about 8 degrees wide.
            canvas.RotateDegrees(360f / Count);
        }
        canvas.Restore();
    }
}
