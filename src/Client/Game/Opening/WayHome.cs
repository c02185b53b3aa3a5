using Kestrune.Client.Game.Art;
using SkiaSharp;

namespace Kestrune.Client.Game;

/// <summary>
/// The way that the player's checkers go, laid over the points and under all checkers: from the farthest one round the
/// board into the tray. Its arrows light up one after another.
/// </summary>
public sealed class WayHome : Graphic
{
    private const float Upper = 248;
    private const float Lower = 472;

    /// <summary>The horizontal place at which the way turns round, at the left of the board.</summary>
    private const float Turn = 342;
    private const float Corner = 40;

    /// <summary>The distance from the board's edge to where the way begins, past two checkers.</summary>
    private const float BelowCheckers = 130;

    /// <summary>The distance from one arrow to the next.</summary>
    private const float Step = 31;
    private const float FirstArrow = 14;

    /// <summary>How far the light reaches to either side, as a share of the way.</summary>
    private const float LightLength = 0.16f;

    private static readonly Ink Shade = "rgba(3,20,25,.3)";
    private static readonly Ink Edge = Tone.Mint.Faded(.2f);
    private static readonly Ink Bed = "rgba(12,60,62,.38)";

    private readonly List<(SKPoint Place, SKPoint Towards)> _arrows = [];
    private SKPath? _way;
    private float _light = -1;

    /// <summary>How far along the way the light has come, from 0 to 1; below 0 there is none.</summary>
    public float light
    {
        get => _light;
        set
        {
            _light = value;
            Changed();
        }
    }

    /// <param name="from">The player's farthest point.</param>
    public void Lay(int from)
    {
        _way?.Dispose();
        _way = Draw(from);
        _arrows.Clear();
        using var measure = new SKPathMeasure(_way);
        for (var at = FirstArrow; at < measure.Length - Step; at += Step)
            if (measure.GetPositionAndTangent(at, out var place, out var towards))
                _arrows.Add((place, towards));
        Changed();
    }

    protected override void OnDestroy() => _way?.Dispose();

    protected override bool Contains(SKPoint point) => false;

    protected override void Draw(DrawContext context)
    {
        if (_way == null)
            return;
        var canvas = context.Canvas;
        using var layer = new SKPaint { Color = SKColors.White.WithAlpha(context.Fade(SKColors.White).Alpha) };
        canvas.SaveLayer(layer);
        canvas.Stroke(_way, 38, Shade);
        canvas.Stroke(_way, 34, Edge);
        canvas.Stroke(_way, 30, Bed);
        using var arrow = Shape.Polygon(new(-7, -8), new(8, 0), new(-7, 8), new(-3, 0));
        foreach (var (index, (place, towards)) in _arrows.Index())
        {
            canvas.Save();
            canvas.Translate(place.X, place.Y);
            canvas.RotateRadians(MathF.Atan2(towards.Y, towards.X));
            var ink = Tone.Mint.Faded(Brightness((float)index / _arrows.Count));
            canvas.Fill(arrow, ink);
            canvas.Stroke(arrow, 2, ink);
            canvas.Restore();
        }
        DrawEnd(canvas);
        canvas.Restore();
    }

    /// <summary>The brightness of an arrow: more towards home, and where the light is.</summary>
    private float Brightness(float at)
    {
        var usual = .5f + .5f * MathF.Pow(at, 1.3f);
        var distance = Math.Abs(at - _light);
        return _light < 0 ? usual : Math.Max(usual * .7f, 1 - distance / LightLength);
    }

    /// <summary>Draws the outline of the tray, and the arrowhead at the end of the way.</summary>
    private static void DrawEnd(SKCanvas canvas)
    {
        var well = BoardGeometry.BottomWell;
        canvas.Stroke(Shape.Box(well.Left - 1, well.Top - 1, well.Width + 2, well.Height + 2, 10), 3, Tone.Mint);
        using var head = Shape.Polygon(new(994, Lower - 24), new(1036, Lower), new(994, Lower + 24));
        canvas.Stroke(head, 5, "rgba(3,20,25,.75)");
        canvas.Stroke(head, 3, Tone.Mint);
        canvas.Fill(head, Tone.Mint);
    }

    private static SKPath Draw(int from)
    {
        const float radius = (Lower - Upper) / 2;
        var x = BoardGeometry.PointX(from);
        using var way = new SKPathBuilder();
        if (BoardGeometry.IsTop(from))
        {
            way.MoveTo(x, BoardGeometry.LeftField.Top + BelowCheckers);
            way.LineTo(x, Upper - Corner);
            way.QuadTo(x, Upper, Math.Max(x - Corner, Turn), Upper);
            way.LineTo(Turn, Upper);
            way.ArcTo(SKRect.Create(Turn - radius, Upper, 2 * radius, 2 * radius), -90, -180, false);
        }
        else
            way.MoveTo(x, Lower);
        way.LineTo(BoardGeometry.BottomWell.Left - 2, Lower);
        return way.Detach();
    }
}
