using SkiaSharp;

namespace Kestrune.Client.Lobby.Art;

/// <summary>How a part of a landmark is shaded.</summary>
public enum Surface
{
    /// <summary>Lit from the left, in shade on the right.</summary>
    Solid,

    /// <summary>One even colour.</summary>
    Flat,

    /// <summary>Dark by day, lit at sunset and by night.</summary>
    Glass,
}

/// <summary>
/// A part of a landmark: an SVG path with its colour by daylight. If Line isn't 0, only the outline is drawn, in that width.
/// </summary>
public sealed record Part(string Color, string Path, Surface Surface = Surface.Solid, float Line = 0);

/// <summary>
/// What makes a view of a city recognisable, such as a tower or a mountain. It stands on (0, 0), and its top has a
/// negative y.
/// </summary>
public sealed record Landmark(params Part[] Parts)
{
    private static readonly SKColor Lamps = Css.Color("#f2c690");

    private readonly Lazy<SKRect> _extent = new(() => Measure(Parts));

    /// <summary>Whether lamps at the foot of the landmark light it by night.</summary>
    public bool IsFloodlit { get; init; } = true;

    /// <summary>How far the landmark reaches to both sides and upwards.</summary>
    public SKRect Extent => _extent.Value;

    public void Paint(SKCanvas canvas, Hour hour)
    {
        foreach (var part in Parts)
        {
            using var path = SKPath.ParseSvgPathData(part.Path);
            path.FillType = SKPathFillType.EvenOdd;
            var color = ColorOf(part, hour);
            if (part.Line > 0)
            {
                canvas.Stroke(path, part.Line, color);
                continue;
            }
            canvas.Fill(path, color);
            if (part.Surface != Surface.Solid)
                continue;
            var bounds = path.TightBounds;
            var side = new Shades((0, Css.White(.2f)), (.45f, Css.White(0)), (1, hour.Shade));
            canvas.Fill(path, side.Across(bounds.Left, bounds.Right));
        }
    }

    private static SKRect Measure(Part[] parts)
    {
        var extent = SKRect.Empty;
        foreach (var part in parts)
        {
            using var path = SKPath.ParseSvgPathData(part.Path);
            extent.Union(path.TightBounds);
        }
        return extent;
    }

    private SKColor ColorOf(Part part, Hour hour)
    {
        if (part.Surface == Surface.Glass)
            return hour.Lit > .4f ? Css.Color("#ffe08a") : hour.Window;
        var color = Css.Color(part.Color);
        return IsFloodlit && hour.HasStars ? color.Under(Lamps) : hour.On(color);
    }

    /// <summary>The path of a shape that is repeated in a row, such as columns or windows.</summary>
    internal static string Row(int count, float x, float y, float step, string shape) =>
        string.Concat(
            Enumerable.Range(0, count).Select(i => FormattableString.Invariant($"M{x + i * step} {y}{shape}"))
        );
}
