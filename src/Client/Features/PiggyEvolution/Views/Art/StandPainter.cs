using SkiaSharp;

namespace Kestrune.Client.Features.PiggyEvolution;

/// <summary>A turned wooden stand, seen a little from above, with room for its shadow.</summary>
public sealed record StandPainter : Painter
{
    /// <summary>The height of the upper face, as a part of its width.</summary>
    private const float Tilt = .17f;

    /// <summary>The width of the foot, as a part of the upper face's width.</summary>
    private const float Foot = .9f;

    public float Radius { get; init; } = 200;

    /// <summary>The thickness of the stand.</summary>
    public float Depth { get; init; } = 24;

    /// <summary>The distance from the top of the box to the middle of the upper face.</summary>
    public float Middle { get; init; } = 44;

    public override float Bleed => 12;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        canvas.Save();
        canvas.Translate(size.Width / 2, Middle);
        PaintShadow(canvas);
        PaintSide(canvas);
        PaintFace(canvas);
        canvas.Restore();
    }

    private void PaintShadow(SKCanvas canvas)
    {
        Shades shadow = "rgba(20,3,8,.8), rgba(20,3,8,0)";
        canvas.Save();
        canvas.Translate(0, Depth + Radius * Tilt * .5f);
        canvas.Scale(1, .22f);
        canvas.Fill(Shape.Circle(0, 0, Radius * 1.16f), shadow.Around(0, 0, Radius * .5f, Radius * 1.16f));
        canvas.Restore();
    }

    private void PaintSide(SKCanvas canvas)
    {
        var foot = Radius * Foot;
        using var builder = new SKPathBuilder();
        builder.ArcTo(Oval(0, Radius), 0, 180, true);
        builder.CubicTo(-Radius, Depth * .5f, -foot, Depth * .5f, -foot, Depth);
        builder.ArcTo(Oval(Depth, foot), 180, -180, false);
        builder.CubicTo(foot, Depth * .5f, Radius, Depth * .5f, Radius, 0);
        builder.Close();
        using var side = builder.Detach();
        Shades light = "rgba(24,6,2,.7), rgba(255,214,160,.2) 30%, rgba(255,214,160,.05) 55%, rgba(24,6,2,.75)";
        canvas.Save();
        canvas.ClipPath(side, antialias: true);
        var box = SKRect.Create(-Radius, -2, 2 * Radius, Depth + Radius * Tilt + 4);
        new WoodPainter { Tones = "#a8673a, #7a4220, #4d240f", Seed = 7 }.Paint(canvas, box);
        canvas.Fill(box.Left, box.Top, box.Width, box.Height, light.Across(-Radius, Radius));
        canvas.Restore();
    }

    private void PaintFace(SKCanvas canvas)
    {
        var face = new SKRoundRect(Oval(0, Radius), Radius, Radius * Tilt);
        var box = Oval(0, Radius);
        Shades light = "rgba(60,16,10,.66), rgba(60,16,10,.14) 66%, rgba(255,224,170,.1)";
        canvas.Save();
        canvas.ClipRoundRect(face, antialias: true);
        new WoodPainter { Tones = "#8f5429, #b5763f, #cf9257", Seed = 19 }.Paint(canvas, box);
        canvas.Fill(box.Left, box.Top, box.Width, box.Height, light.Around(0, 0, 0, Radius));
        canvas.Restore();
        canvas.Stroke(face.Grown(-1), 2, "rgba(255,226,180,.6)");
    }

    private static SKRect Oval(float middle, float radius) =>
        new(-radius, middle - radius * Tilt, radius, middle + radius * Tilt);
}
