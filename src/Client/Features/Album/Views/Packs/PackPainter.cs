using SkiaSharp;

namespace Kestrune.Client.Features.Album;

/// <summary>What can be painted of a pack: all of it, the open pack, the strip that was torn off, or only the outline.</summary>
public enum PackPiece
{
    Whole,
    Open,
    Strip,

    /// <summary>Only the outline, which marks the place of a missing pack.</summary>
    Shape,
}

/// <summary>A pack of stickers in foil, whose colour depends on the pack's rarity.</summary>
public sealed record PackPainter(int Rarity, PackPiece Piece = PackPiece.Whole) : Painter
{
    private const float Width = 208;
    private const float Height = 264;
    private const int Teeth = 16;

    /// <summary>The light, middle and dark tone of each foil, by rarity.</summary>
    private static readonly Shades[] Foils =
    [
        "#a9d6de, #4f8d9c, #255361",
        "#b7ecc0, #3f9d6b, #1c5a44",
        "#a9c8ff, #4669c4, #26336f",
        "#ff9fc4, #c8508f, #7c2f75",
        "#ffe594, #e39a2c, #8f4a12",
        "#ffe594, #e39a2c, #8f4a12",
    ];

    /// <summary>The line along which the foil tears, from left to right.</summary>
    private static readonly SKPoint[] Tear =
    [
        new(-96, -92),
        new(-80, -98),
        new(-62, -86),
        new(-44, -97),
        new(-25, -84),
        new(-4, -96),
        new(16, -86),
        new(36, -99),
        new(56, -88),
        new(76, -97),
        new(96, -90),
    ];

    /// <summary>The far side of an open pack, seen over the near one.</summary>
    private static readonly SKPoint[] Inside =
    [
        new(-95, -90),
        new(-88, -112),
        new(-66, -106),
        new(-40, -118),
        new(-14, -108),
        new(14, -117),
        new(44, -107),
        new(72, -116),
        new(92, -108),
        new(95, -88),
        new(0, -70),
    ];

    public override float Bleed => 30;

    private Shades Foil => Foils[Math.Clamp(Rarity, 1, Foils.Length) - 1];

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        canvas.Scale(size.Width / Width, size.Height / Height);
        canvas.Translate(Width / 2, Height / 2);
        using var shape = Outline();
        if (Piece == PackPiece.Shape)
        {
            canvas.Fill(shape, "rgba(46,22,56,.92)");
            canvas.Dash(shape, 2, 7, 5, "rgba(255,216,244,.34)");
            return;
        }
        if (Piece == PackPiece.Open)
        {
            using var inside = Shape.Polygon(Inside);
            canvas.Fill(inside, new Shades((0, Foil[2]), (1, Css.Color("#fff6c8"))).Down(-118, -84));
        }
        canvas.Shadow(shape, Piece == PackPiece.Strip ? 5 : 14, 18, "rgba(20,4,22,.5)");
        canvas.Save();
        canvas.ClipPath(shape, antialias: true);
        PaintFoil(canvas);
        canvas.Restore();
        if (Piece != PackPiece.Strip)
            PaintGround(canvas);
    }

    private SKPath Outline()
    {
        using var outline = new SKPathBuilder();
        if (Piece == PackPiece.Open)
            outline.AddPoly(Tear, false);
        else
            outline.AddPoly(Edge(-96, -132, 12, 9), false);
        if (Piece == PackPiece.Strip)
        {
            foreach (var corner in Tear.Reverse())
                outline.LineTo(corner);
        }
        else
        {
            outline.QuadTo(102, 0, 96, 132);
            foreach (var corner in Edge(96, 132, -12, -9))
                outline.LineTo(corner);
            outline.QuadTo(-102, 0, -96, -92);
        }
        outline.Close();
        return outline.Detach();
    }

    /// <summary>The zigzag line along one of the pack's sealed ends.</summary>
    private static SKPoint[] Edge(float x, float y, float step, float depth) =>
        [.. Enumerable.Range(0, Teeth + 1).Select(i => new SKPoint(x + i * step, y + (i % 2) * depth))];

    private void PaintFoil(SKCanvas canvas)
    {
        canvas.Fill(-104, -134, Width, 268, Foil.Along(new(-100, -132), new(100, 132)));
        // The sun that is printed on the foil, and the light that runs over it.
        for (var i = 0; i < 14; i++)
        {
            using var beam = Shape.Polygon(new SKPoint(0, 2), Ray(i, -.11f), Ray(i, .11f));
            canvas.Fill(beam, Css.White(.09f));
        }
        Shades shine =
            "rgba(20,0,30,.42), rgba(255,255,255,.1) 10%, rgba(255,255,255,.42) 24%, rgba(255,255,255,.04) 36%,"
            + "rgba(255,255,255,0) 80%, rgba(255,255,255,.2) 92%, rgba(20,0,30,.46)";
        canvas.Fill(-104, -134, Width, 268, shine.Across(-100, 100));
        PaintSeal(canvas, 104, 103);
        if (Piece != PackPiece.Open)
            PaintSeal(canvas, -132, -105);
        else
            canvas.Fill(-104, -104, Width, 64, ((Shades)"rgba(255,250,214,.85), rgba(255,236,170,0)").Down(-100, -40));
    }

    private static SKPoint Ray(int number, float aside)
    {
        var (sin, cos) = MathF.SinCos(number * MathF.PI / 7 + aside);
        return new(cos * 210, 2 + sin * 210);
    }

    /// <summary>Paints the ribs of one of the pack's sealed ends.</summary>
    private static void PaintSeal(SKCanvas canvas, float top, float line)
    {
        canvas.Fill(-104, top, Width, 28, "rgba(20,0,30,.16)");
        for (var x = -100; x < 104; x += 6)
        {
            canvas.Fill(x, top, 2, 28, Css.White(.2f));
            canvas.Fill(x + 3, top, 2, 28, "rgba(20,0,30,.16)");
        }
        canvas.Fill(-104, line, Width, 1.6f, Css.White(.5f));
    }

    /// <summary>Paints what lies behind the star on the foil: a glow, or a medal for the two highest rarities.</summary>
    private void PaintGround(SKCanvas canvas)
    {
        if (Rarity < 5)
        {
            canvas.Fill(
                Shape.Circle(0, 2, 92),
                ((Shades)"rgba(255,240,190,.55), rgba(255,240,190,0)").Around(0, 2, 20, 92)
            );
            return;
        }
        var ring = Shape.Circle(0, 2, 73);
        canvas.Shadow(ring, 3, 5, Css.Black(.4f));
        canvas.Fill(ring, "#fff0b4");
        canvas.Fill(Shape.Circle(0, 2, 67), ((Shades)"#8a5fae, #2f1a52").Around(0, -20, 0, 90));
    }
}
