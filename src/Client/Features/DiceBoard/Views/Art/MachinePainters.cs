using SkiaSharp;

namespace Kestrune.Client.Features.DiceBoard;

/// <summary>The gumball machine: a globe on a wooden foot. Drawn for a box of 96 x 146.</summary>
public sealed record MachinePainter : Painter
{
    internal const float Width = 96;
    internal const float Globe = 47;

    /// <summary>The places of the balls around the middle of the globe, those behind first.</summary>
    internal static readonly SKPoint[] Balls =
    [
        new(-30, 30),
        new(-11, 35),
        new(9, 34),
        new(28, 30),
        new(-37, 12),
        new(-20, 16),
        new(-1, 17),
        new(18, 15),
        new(36, 11),
        new(-29, -3),
        new(-10, -2),
        new(9, -1),
        new(27, -5),
        new(-17, -19),
        new(3, -19),
    ];

    private static readonly int[] Colors = [1, 1, 2, 1, 3, 2, 4, 1, 2, 3, 1, 2, 1, 4, 3];

    /// <summary>
    /// Whether balls, glass and handle are painted, too. The open machine has views of its own for them, since balls and handle
    /// move.
    /// </summary>
    public bool IsWhole { get; init; } = true;

    public override float Bleed => 12;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        canvas.Scale(size.Width / Width);
        canvas.Translate(Width / 2, Globe + 1);
        PaintFoot(canvas);
        canvas.Fill(Shape.Circle(0, 0, Globe), "rgba(20,6,14,.55)");
        if (!IsWhole)
            return;
        canvas.Save();
        canvas.ClipRoundRect(Shape.Circle(0, 0, Globe - 1), antialias: true);
        foreach (var (place, color) in Balls.Zip(Colors))
            new GumballPainter { Rarity = color }.Paint(
                canvas,
                SKRect.Create(place.X - GumballPainter.Radius, place.Y - GumballPainter.Radius, 21, 21)
            );
        canvas.Restore();
        new GlassPainter().Paint(canvas, SKRect.Create(-Globe, -Globe, 2 * Globe, 2 * Globe));
        canvas.Translate(0, 54);
        canvas.RotateRadians(-.5f);
        Shades ivory = "#fffaf0, #b79a6d";
        canvas.Fill(Shape.Box(-17, -4, 34, 8, 4), ivory.Down(-5, 5));
    }

    private static void PaintFoot(SKCanvas canvas)
    {
        using var body = Shape.Polygon(new(-30, 34), new(30, 34), new(40, 86), new(-40, 86));
        canvas.Shadow(body, 7, 9, Css.Black(.45f));
        Shades wood = "#8a4a24, #b87645, #6b3517";
        canvas.Fill(body, wood.Across(-38, 38));
        Shades foot = "#c98a55, #6b3517";
        canvas.Fill(Shape.Box(-46, 82, 92, 12, 5), foot.Down(82, 94));
        Shades collar = "#d79a63, #7a411d";
        canvas.Fill(Shape.Box(-36, 30, 72, 11, 5), collar.Down(30, 42));
        canvas.Fill(Shape.Box(-12, 64, 24, 16, 6), "#2c0d18");
    }
}

/// <summary>The glass in front of the balls.</summary>
public sealed record GlassPainter : Painter
{
    public override float Bleed => 3;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var radius = MachinePainter.Globe;
        canvas.Scale(size.Width / (2 * radius));
        canvas.Translate(radius, radius);
        var globe = Shape.Circle(0, 0, radius);
        Shades light = "rgba(255,255,255,.3), rgba(255,255,255,.02)";
        canvas.Fill(globe, light.Down(-radius, radius));
        canvas.Stroke(globe, 2.5f, Css.White(.55f));
        canvas.Translate(-19, -24);
        canvas.RotateRadians(-.7f);
        canvas.Fill(new SKRoundRect(new SKRect(-12, -6, 12, 6), 12, 6), Css.White(.6f));
    }
}

/// <summary>A ball of the gumball machine, or one half of an open ball. Each rarity has its colour.</summary>
public sealed record GumballPainter : Painter
{
    internal const float Radius = 10.5f;

    private static readonly Shades[] Tones =
    [
        "#8df0c3, #128259",
        "#9fd0ff, #2f66b8",
        "#dcb8ff, #7a43b8",
        "#ffe594, #d98f22",
    ];

    /// <summary>The rarity, from 1, which decides the ball's colour.</summary>
    public int Rarity { get; init; } = 1;

    public BallHalf Half { get; init; }

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var tones = Tones[(Math.Max(1, Rarity) - 1) % Tones.Length];
        canvas.Scale(size.Width / (2 * Radius));
        if (Half != BallHalf.Both)
        {
            canvas.ClipRect(SKRect.Create(0, Half == BallHalf.Upper ? 0 : Radius, 2 * Radius, Radius));
            canvas.Fill(Shape.Circle(Radius, Radius, Radius), tones.Around(Radius - 3, Radius - 4, 1, 13));
            // The inside of the open ball.
            var cut = new SKRoundRect(SKRect.Create(.6f, Radius - 1.6f, 2 * Radius - 1.2f, 3.2f), Radius, 1.6f);
            canvas.Fill(cut, tones[tones.Count - 1].Lit(.6f));
            return;
        }
        canvas.Fill(Shape.Circle(Radius, Radius, Radius), tones.Around(Radius - 3, Radius - 4, 1, 13));
    }
}

/// <summary>The part of a gumball that is painted.</summary>
public enum BallHalf
{
    Both = 0,
    Upper = 1,
    Lower = 2,
}
