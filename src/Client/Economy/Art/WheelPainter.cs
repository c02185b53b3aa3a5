using SkiaSharp;

namespace Kestrune.Client.Economy;

/// <summary>A wheel of fortune without its prizes: coloured wedges in a golden rim. The first wedge points up.</summary>
public sealed record WheelPainter(int Wedges = 12) : Painter
{
    private const float Rim = 0.09f;

    private static readonly Shades Gold = "#fff3c4, #ffcf57 45%, #d98f22";
    private static readonly Shades Light = "rgba(255,255,255,.22), rgba(255,255,255,.04) 55%, rgba(4,16,21,.34)";
    private static readonly Shades[] Enamel =
    [
        "#b5dbe0, #6db3bf",
        "#fffaf0, #ead5ae",
        "#bff0d9, #63cd9f",
        "#fffaf0, #ead5ae",
        "#e6c8e0, #bd8fb5",
        "#fffaf0, #ead5ae",
    ];

    public override float Bleed => 40;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var radius = size.Width / 2;
        var inner = radius * (1 - Rim);
        canvas.Save();
        canvas.Translate(radius, radius);
        canvas.Shadow(Shape.Circle(0, 0, radius), 12, 34, Css.Black(.6f));
        canvas.Fill(Shape.Circle(0, 0, radius), Gold.Down(-radius, radius));
        canvas.Stroke(Shape.Circle(0, 0, radius - 1), 2, "#6d3d08");
        for (var i = 0; i < Wedges; i++)
            using (var wedge = WedgePainter.Shape(inner, i, Wedges))
            {
                canvas.Fill(wedge, Enamel[i % Enamel.Length].Around(0, 0, inner * .2f, inner));
                canvas.Stroke(wedge, 2.5f, "rgba(58,32,16,.55)");
            }
        canvas.Fill(Shape.Circle(0, 0, inner), Light.Around(0, 0, 0, inner));
        canvas.Stroke(Shape.Circle(0, 0, inner), 3, "#6d3d08");
        canvas.Restore();
    }
}

/// <summary>
/// A golden wedge of a wheel of fortune, for the best prize. Its tip is in the middle of the picture's lower edge.
/// </summary>
public sealed record WedgePainter(int Wedges = 12) : Painter
{
    private static readonly Shades Gold = "#fff6d2, #ffcf57 55%, #eda02b";

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        canvas.Save();
        canvas.Translate(size.Width / 2, size.Height);
        using var wedge = Shape(size.Height, 0, Wedges);
        canvas.Fill(wedge, Gold.Around(0, 0, size.Height * .2f, size.Height));
        canvas.Stroke(wedge, 2.5f, "#6d3d08");
        canvas.Restore();
    }

    /// <param name="wide">How many wedges the shape covers, from the one of this index on.</param>
    internal static SKPath Shape(float radius, int index, int count, int wide = 1)
    {
        var angle = 360f / count;
        using var path = new SKPathBuilder();
        path.MoveTo(0, 0);
        path.ArcTo(new SKRect(-radius, -radius, radius, radius), (index - 0.5f) * angle - 90, wide * angle, false);
        path.Close();
        return path.Detach();
    }
}

/// <summary>Darkens a wheel of fortune that has stopped, except for its hub and the won wedge, which points up.</summary>
public sealed record WheelVeilPainter(int Wedges = 12) : Painter
{
    /// <summary>The radius of the hub's picture.</summary>
    private const float Hub = 65;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var radius = size.Width / 2;
        canvas.Save();
        canvas.Translate(radius, radius);
        canvas.ClipRoundRect(Shape.Circle(0, 0, Hub), SKClipOperation.Difference, antialias: true);
        using var others = WedgePainter.Shape(radius, 1, Wedges, wide: Wedges - 1);
        canvas.Fill(others, "rgba(5,16,20,.5)");
        canvas.Restore();
    }
}

/// <summary>Half of the lamps on the rim of a wheel: every second one.</summary>
public sealed record LampsPainter(int Lamps = 12, bool IsOdd = false) : Painter
{
    private static readonly Shades Glow = "rgba(255,250,220,.95), rgba(255,220,120,.45) 45%, rgba(255,220,120,0)";

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var radius = size.Width / 2;
        var way = radius * 0.955f;
        canvas.Save();
        canvas.Translate(radius, radius);
        canvas.RotateDegrees(360f / Lamps * (IsOdd ? 0.5f : 0));
        for (var i = 0; i < Lamps; i++, canvas.RotateDegrees(360f / Lamps))
        {
            canvas.Fill(Shape.Circle(0, -way, 15), Glow.Around(0, -way, 0, 15));
            canvas.Fill(Shape.Circle(0, -way, 5.5f), "#fffef6");
        }
        canvas.Restore();
    }
}
