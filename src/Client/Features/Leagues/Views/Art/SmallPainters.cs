using SkiaSharp;

namespace Kestrune.Client.Features.Leagues;

/// <summary>An arrow that marks the places that rise, or those that fall, at the end of a cycle.</summary>
public sealed record ZoneArrowPainter : Painter
{
    public bool Down { get; init; }

    public Shades Tones { get; init; } = "#7bf0c4, #1c9a6e";

    public override float Bleed => 4;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var side = size.Height;
        canvas.Save();
        canvas.Translate(size.Width / 2, side / 2);
        if (Down)
            canvas.RotateDegrees(180);
        using var arrow = Shape.Polygon(
            new(0, -side * .5f),
            new(side * .5f, side * .04f),
            new(side * .2f, side * .04f),
            new(side * .2f, side * .46f),
            new(-side * .2f, side * .46f),
            new(-side * .2f, side * .04f),
            new(-side * .5f, side * .04f)
        );
        canvas.Shadow(arrow, Down ? -2 : 2, 2, Css.Black(.3f));
        canvas.Fill(arrow, Tones.Down(-side / 2, side / 2));
        canvas.Restore();
    }
}

/// <summary>A line that fades away at both ends.</summary>
public sealed record ZoneLinePainter : Painter
{
    public SKColor Color { get; init; } = Css.Color("#57e0b0");

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var (none, color) = (Color.WithAlpha(0), Color);
        var line = new Shades((0, none), (.33f, color), (.67f, color), (1, none));
        canvas.Fill(0, 0, size.Width, size.Height, line.Across(0, size.Width));
    }
}

/// <summary>A glow around the player's own row or podium step, or around the cycle that runs.</summary>
public sealed record OwnGlowPainter : Painter
{
    public float Radius { get; init; } = 14;

    public SKColor Face { get; init; } = Css.Color("rgba(120,240,200,.3)");

    public override float Bleed => 24;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var shape = Shape.Box(size, Radius);
        canvas.Fill(shape, Face);
        var rim = Shape.Box(-1, -1, size.Width + 2, size.Height + 6, Radius + 1);
        canvas.OuterShadow(rim, 0, 18, "#5affd0");
        canvas.Stroke(rim, 3, Tone.Mint);
    }
}
