using SkiaSharp;

namespace Kestrune.Client.Features.Bingo;

/// <summary>The half circle of a dial, filled from the left.</summary>
public sealed record DialPainter : Painter
{
    /// <summary>How much of the dial is filled, from 0 to 1.</summary>
    public float Value { get; init; }

    public override bool IsLive => true;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var radius = size.Width / 2;
        var round = SKRect.Inflate(SKRect.Create(0, 0, size.Width, size.Width), -radius * .15f, -radius * .15f);
        Arc(180, radius * .3f, "#0a2029");
        if (Value > 0)
            Arc(
                180 * Value,
                radius * .2f,
                new Shades((0, Css.Color("#7bf0c4")), (1, Css.Color("#1fa576"))).Across(0, size.Width)
            );

        void Arc(float degrees, float width, Ink ink)
        {
            using var pen = ink.Stroke(width);
            canvas.DrawArc(round, 180, degrees, false, pen);
        }
    }
}

/// <summary>The needle of a dial, which points upwards from the middle of its box.</summary>
public sealed record NeedlePainter : Painter
{
    public override float Bleed => 4;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var (x, y) = (size.Width / 2, size.Height / 2);
        using var hand = Shape.Polygon(new(x - 4, y), new(x, 0), new(x + 4, y));
        canvas.Shadow(hand, 2, 2, Css.Black(.5f));
        canvas.Fill(hand, "#ff8a6c");
        canvas.Fill(Shape.Circle(x, y, 5.5f), "#fff4df");
    }
}
