using Kestrune.Client.Game.Art;
using SkiaSharp;

namespace Kestrune.Client.Features.Slots;

/// <summary>Paints a golden arrow, such as those at the ends of the lines of a machine with three reels.</summary>
public sealed record LineArrowPainter : Painter
{
    private static readonly Shades Gold = "#fff3c4, #ffcf57, #eda02b";

    public bool IsLeftwards { get; init; }

    public override float Bleed => 8;

    public override Painter FromTheRight() => this with { IsLeftwards = !IsLeftwards };

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var (tip, foot) = IsLeftwards ? (0f, size.Width) : (size.Width, 0f);
        using var arrow = Shape.Polygon(new(foot, 0), new(tip, size.Height / 2), new(foot, size.Height));
        canvas.Fill(arrow, Gold.Down(0, size.Height));
    }
}

/// <summary>Paints a winning line across the reels of a slot machine, with the line's number at both ends.</summary>
public sealed record ScoreLinePainter : Painter
{
    private const int Heights = 3;
    private const float Tag = 15;
    private const float GreatTag = 16.5f;

    /// <summary>The radius of the gap that a golden line leaves around symbols that don't belong to its win.</summary>
    private const float Passed = 40;
    private const float Frame = 104;

    private static readonly string[] Colors =
    [
        "#ff5d5d",
        "#3fc7ff",
        "#5fe08a",
        "#ffd23f",
        "#d58bff",
        "#ff9440",
        "#57e6da",
        "#ff86c0",
        "#b9e34b",
        "#8ea6ff",
    ];

    /// <summary>The row in which the line crosses each reel, from the left, such as "0 1 2"; 0 is the top row.</summary>
    public string Rows { get; init; } = "";

    /// <summary>The number of the line, from 1.</summary>
    public int Number { get; init; }

    /// <summary>How many symbols on the line have won, from the left.</summary>
    public int Winning { get; init; }

    /// <summary>Whether the line is golden and has no frames, since the winning symbols are framed already.</summary>
    public bool IsGreat { get; init; }

    public override float Bleed => 2 * Tag;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var color = IsGreat ? "#ffcf57" : Colors[(Number - 1) % Colors.Length];
        var heights = Rows.Split(' ').Select(row => (row[0] - '0' + .5f) * size.Height / Heights).ToArray();
        var step = size.Width / heights.Length;
        using var builder = new SKPathBuilder();
        builder.MoveTo(0, heights[0]);
        for (var i = 0; i < heights.Length; i++)
            builder.LineTo((i + .5f) * step, heights[i]);
        builder.LineTo(size.Width, heights[^1]);
        using var way = builder.Detach();
        var frames = Enumerable
            .Range(0, Winning)
            .Select(i => Shape.Box((i + .5f) * step - Frame / 2, heights[i] - Frame / 2, Frame, Frame, 20))
            .ToArray();
        canvas.Save();
        foreach (var frame in frames)
            canvas.ClipRoundRect(frame, SKClipOperation.Difference, antialias: true);
        if (IsGreat)
            for (var i = Winning; i < heights.Length; i++)
                canvas.ClipRoundRect(
                    Shape.Circle((i + .5f) * step, heights[i], Passed),
                    SKClipOperation.Difference,
                    antialias: true
                );
        Stroke((width, ink) => canvas.Stroke(way, width, ink), color);
        canvas.Restore();
        if (!IsGreat)
            foreach (var frame in frames)
                Stroke((width, ink) => canvas.Stroke(frame, width, ink), color);
        var tag = IsGreat ? GreatTag : Tag;
        foreach (var (x, y) in ((float, float)[])[(0, heights[0]), (size.Width, heights[^1])])
        {
            canvas.Fill(Shape.Circle(x, y + 1, tag + 2), "rgba(30,8,12,.7)");
            canvas.Fill(Shape.Circle(x, y, tag), color);
            Numerals.Draw(canvas, $"{Number}", x, y + tag * .36f, tag * 1.1f, Css.Color("#2a0c14"));
        }
    }

    private void Stroke(Action<float, Ink> stroke, string color)
    {
        stroke(IsGreat ? 15 : 10, IsGreat ? "#5a2f06" : "rgba(30,8,12,.55)");
        stroke(IsGreat ? 10 : 6, color);
        stroke(IsGreat ? 3 : 2, "rgba(255,255,255,.75)");
    }
}
