/*
 * Draws the layers of a bingo tile: the ivory base, the round mark, the ice and the ring. Each
 * record takes its measures from the size given to Paint and keeps nothing between calls. Base,
 * ice and ring round their corners by .19 of the width, so their outlines match on boxes of equal
 * size; change all three together. Later calls in a Paint cover earlier ones, so their order
 * matters.
 */
using SkiaSharp;

namespace Kestrune.Client.Features.Bingo;

/// <summary>An ivory tile of a card.</summary>
public sealed record TilePainter : Painter
{
    public override float Bleed => 8;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var square = Shape.Box(size, size.Width * .19f);
        canvas.Shadow(square.Moved(0, 3), 2.5f, 3, Css.Black(.45f));
        // The side lies 3 lower and must be filled before the face, which then leaves only a strip
        // of it showing at the bottom.
        canvas.Fill(square.Moved(0, 3), "#b79a6d");
        Shades ivory = "#fffaf0, #f6e8cd 70%, #ead5ae";
        canvas.Fill(square, ivory.Down(0, size.Height));
    }
}

/// <summary>The mark on a number: a checker of walnut, or of gold when its line is full.</summary>
public sealed record MarkPainter(bool IsGold) : Painter
{
    private static readonly Look Walnut = new(
        Face: "#8a5836, #5c3520, #3a1f11",
        Side: "#1c0d06",
        Rim: "#d39a70, #1c0d06",
        Groove: "rgba(14,5,1,.7), rgba(224,168,124,.5)"
    );

    private static readonly Look Gold = new(
        Face: "#fff0b4, #ffcf57, #d9922a",
        Side: "#8f5510",
        Rim: "#ffffff, #8f5510",
        Groove: "rgba(120,64,6,.5), rgba(255,255,255,.8)"
    );

    public override float Bleed => 10;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var look = IsGold ? Gold : Walnut;
        var (x, y, radius) = (size.Width / 2, size.Height / 2, size.Width / 2);
        var disc = Shape.Circle(x, y, radius);
        canvas.Shadow(disc.Moved(0, 2.4f), 3, 4, Css.Black(.5f));
        canvas.Fill(disc.Moved(0, 2.4f), look.Side);
        canvas.Fill(disc, look.Face.Down(0, size.Height));
        canvas.Stroke(disc.Grown(-1), 1.6f, look.Rim.Down(0, size.Height));
        var groove = radius * .78f;
        // The shades span the groove, not the box: in a box of 50 by 50 the groove's radius is
        // 19.5, so they run from 5.5 to 44.5.
        canvas.Stroke(Shape.Circle(x, y, groove), 1, look.Groove.Down(y - groove, y + groove));
    }

    private sealed record Look(Shades Face, string Side, Shades Rim, Shades Groove);
}

/// <summary>Ice over a tile, with some cracks.</summary>
public sealed record IcePainter : Painter
{
    /// <summary>
    /// One unbroken line, as shares of the side from the middle. Two points occur twice, since the
    /// line returns to the fork after drawing a branch.
    /// </summary>
    private static readonly (float X, float Y)[] Cracks =
    [
        (-.46f, -.1f),
        (-.22f, -.2f),
        (-.12f, -.46f),
        (-.22f, -.2f),
        (0, .1f),
        (.3f, .06f),
        (.46f, .2f),
        (.3f, .06f),
        (.14f, .46f),
    ];

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var side = size.Width;
        var pane = Shape.Box(size, side * .19f);
        Shades ice = "rgba(226,247,255,.88), rgba(126,200,244,.72), rgba(70,140,214,.82)";
        canvas.Fill(pane, ice.Along(new(0, 0), new(side, side)));
        canvas.Stroke(pane.Grown(-1), 2, Css.White(.85f));
        using var line = new SKPathBuilder();
        // At a side of 100, (-.46, -.1) becomes (4, 40). The line stays open, or its end would be
        // joined to its start.
        line.AddPoly([.. Cracks.Select(at => new SKPoint(side * (.5f + at.X), side * (.5f + at.Y)))], false);
        using var cracks = line.Detach();
        canvas.Stroke(cracks, 1.4f, Css.White(.8f));
    }
}

/// <summary>A ring round a tile that is linked to another one, or that can be chosen.</summary>
public sealed record TileRingPainter(SKColor Color) : Painter
{
    public float Width { get; init; } = 4;

    /// <summary>How far the ring's glow reaches; 0 for none.</summary>
    public float Glow { get; init; }

    public override float Bleed => Glow;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var edge = Shape.Box(size, size.Width * .19f);
        if (Glow > 0)
            canvas.OuterShadow(edge, 0, Glow, Color.WithAlpha(150));
        // A stroke spreads to both sides of its path, so the path moves in by half the width to
        // keep the ring inside the box.
        canvas.Stroke(edge.Grown(-Width / 2), Width, Color);
    }
}
