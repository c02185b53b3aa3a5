using SkiaSharp;

namespace Kestrune.Client.Features.Formula;

/// <summary>An orb of coloured glass. Each colour has a sign of its own for players who can't tell the colours apart.</summary>
public sealed record OrbPainter : Painter
{
    public const int Colors = 8;

    /// <summary>The light, middle and dark tones of the glass: blue, pink, orange, yellow, green, red, purple, cyan.</summary>
    private static readonly Shades[] Glass =
    [
        "#9dc0ff, #2f62ea 42%, #0a1c72 94%",
        "#ffb8e6, #e846ae 42%, #6c0a52 94%",
        "#ffc07a, #f0701c 42%, #7a2602 94%",
        "#fff0a0, #f2bd1d 42%, #805004 94%",
        "#a4f5b4, #23b558 42%, #034d2a 94%",
        "#ff9aa4, #e3264a 42%, #6a0522 94%",
        "#dcb0ff, #8d3fe0 42%, #350a72 94%",
        "#a6f4ff, #18b3d3 42%, #044a66 94%",
    ];

    /// <summary>The sign of each colour, as an SVG path around (0, 0) that is about two units wide.</summary>
    private static readonly string[] Signs =
    [
        "M0 -1.05L.8 0L0 1.05L-.8 0Z",
        "M-.8 -.8L.8 .8M.8 -.8L-.8 .8",
        "M0 1L.92 -.62L-.92 -.62Z",
        "M.86 0A.86 .86 0 1 1 -.86 0A.86 .86 0 1 1 .86 0Z",
        "M-.8 -.8H.8V.8H-.8Z",
        "M0 -1L.92 .62L-.92 .62Z",
        "M.636 .636A.9 .9 0 1 1 .636 -.636L.453 -.667A.68 .68 0 1 0 .453 .667Z",
        "M0 -1V1M-.9 0H.9",
    ];

    private const string Cracks =
        "M.1 -.95L.34 -.56L.62 -.44L.56 .02L.92 .24M.56 0L.44 .5L.12 .7L.08 .96M-.93 .2L-.55 .34L-.42 .74";

    /// <summary>The number of the orb's colour, from 1.</summary>
    public int Kind { get; init; } = 1;

    /// <summary>Whether the orb is dull and cracked, because it was judged wrong.</summary>
    public bool IsBroken { get; init; }

    public static SKColor ColorOf(int kind) => Glass[kind - 1][1];

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        canvas.Translate(size.Width / 2, size.Height / 2);
        canvas.Scale(size.Width / 2);
        if (IsBroken)
        {
            using var dull = new SKPaint { ColorFilter = Tone.Dim(.72f, .78f) };
            canvas.SaveLayer(dull);
        }
        PaintGlass(canvas, Glass[Kind - 1]);
        if (!IsBroken)
            return;
        canvas.Restore();
        PaintCracks(canvas, 2 / size.Width);
    }

    private void PaintGlass(SKCanvas canvas, Shades glass)
    {
        canvas.Fill(Shape.Circle(0, 0, 1), glass.Around(-.16f, -.2f, .1f, 1.2f));
        // The light that gathers at the bottom of the orb.
        var light = new Shades((0, glass[0].WithAlpha(230)), (.5f, glass[0].WithAlpha(80)), (1, glass[0].WithAlpha(0)));
        canvas.Fill(Shape.Circle(0, 0, .98f), light.Around(.12f, .62f, 0, .8f));
        PaintSign(canvas);
        var rim = new Shades((0, Css.White(.15f)), (1, glass[0]));
        canvas.Stroke(Shape.Circle(0, 0, .965f), .045f, rim.Down(-1, 1));
        PaintShine(canvas, .4f, .19f, .95f);
    }

    private void PaintSign(SKCanvas canvas)
    {
        const float reach = .36f;
        using var sign = SKPath.ParseSvgPathData(Signs[Kind - 1]);
        canvas.Save();
        canvas.Scale(reach);
        canvas.Translate(0, .06f / reach);
        Draw(.08f, .12f, "rgba(20,0,30,.4)");
        Draw(0, .105f, Css.White(IsBroken ? .8f : .92f));
        canvas.Restore();

        void Draw(float down, float width, Ink ink)
        {
            using var pen = ink.Stroke(width / reach);
            pen.StrokeCap = SKStrokeCap.Round;
            pen.StrokeJoin = SKStrokeJoin.Round;
            canvas.Save();
            canvas.Translate(0, down);
            canvas.DrawPath(sign, pen);
            canvas.Restore();
        }
    }

    /// <summary>Paints the reflection of a lamp on a ball with a radius of 1.</summary>
    internal static void PaintShine(SKCanvas canvas, float width, float height, float light)
    {
        canvas.Save();
        canvas.Translate(-.3f, -.56f);
        canvas.RotateRadians(-.42f);
        var shine = new Shades((0, Css.White(light)), (1, Css.White(.15f)));
        using var spot = new SKRoundRect(SKRect.Create(-width, -height, 2 * width, 2 * height), width, height);
        canvas.Fill(spot, shine.Down(-height, height));
        canvas.Restore();
    }

    /// <param name="canvas">The canvas, on which the orb's radius is 1.</param>
    /// <param name="unit">The length of one pixel of the view on this canvas.</param>
    private static void PaintCracks(SKCanvas canvas, float unit)
    {
        using var cracks = SKPath.ParseSvgPathData(Cracks);
        canvas.Stroke(cracks, 1.9f * unit, "rgba(0,0,10,.8)");
        canvas.Stroke(cracks, .6f * unit, Css.White(.45f));
    }
}

/// <summary>A shining orb, in a box as large as its light.</summary>
public sealed record LitOrbPainter : Painter
{
    /// <summary>The width of the light around an orb, as a multiple of the orb's width.</summary>
    public const float Reach = 1.7f;

    public int Kind { get; init; } = 1;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        new OrbLightPainter { Kind = Kind }.Paint(canvas, SKRect.Create(size));
        var orb = size.Width / Reach;
        var inset = (size.Width - orb) / 2;
        new OrbPainter { Kind = Kind }.Paint(canvas, SKRect.Create(inset, inset, orb, orb));
    }
}

/// <summary>The light that an orb throws around itself.</summary>
public sealed record OrbLightPainter : Painter
{
    public int Kind { get; init; } = 1;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var (color, radius) = (OrbPainter.ColorOf(Kind), size.Width / 2);
        var light = new Shades((0, color.WithAlpha(204)), (.4f, color.WithAlpha(85)), (1, color.WithAlpha(0)));
        canvas.Fill(Shape.Circle(radius, radius, radius), light.Around(radius, radius, radius * .47f, radius));
    }
}

/// <summary>An orb of all colours. Found codes bring such orbs, and the formula's store is paid with them.</summary>
public sealed record SpectrumPainter : Painter
{
    /// <summary>How strong the colours are, from 0 to 1.</summary>
    public float Color { get; init; } = 1;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        canvas.Translate(size.Width / 2, size.Height / 2);
        canvas.Scale(size.Width / 2);
        var ball = Shape.Circle(0, 0, 1);
        canvas.Fill(ball, "#1a1f45");
        var colors = Enumerable
            .Range(0, OrbPainter.Colors + 1)
            .Select(i => OrbPainter.ColorOf(i % OrbPainter.Colors + 1));
        using var wheel = SKShader.CreateSweepGradient(
            new SKPoint(0, 0),
            [.. colors.Select(color => color.Faded(Color))],
            null,
            SKMatrix.CreateRotation(-1.2f)
        );
        canvas.Fill(ball, wheel);
        Shades depth = "rgba(255,255,255,.75), rgba(255,255,255,.16) 45%, rgba(10,0,40,.05) 75%, rgba(10,0,40,.6)";
        canvas.Fill(ball, depth.Around(-.1f, -.1f, .05f, 1));
        OrbPainter.PaintShine(canvas, .36f, .16f, .85f);
    }
}
