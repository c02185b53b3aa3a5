using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>A sunk area, such as the track of a progress bar.</summary>
public sealed record SunkPainter : Painter
{
    public SKColor Face { get; init; } = Hue.Sea.Sunk;

    public float Radius { get; init; } = 999;

    public SKColor Shade { get; init; } = Css.Black(.5f);

    /// <summary>How far down the upper edge throws its shadow, in units.</summary>
    public float Depth { get; init; } = 3;

    public override float Bleed => 2;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var shape = Shape.Box(size, Radius);
        canvas.OuterShadow(shape, 1, 0, Css.White(.14f));
        canvas.Fill(shape, Face);
        canvas.InnerShadow(shape, Depth, Depth * 2, Shade);
    }
}
