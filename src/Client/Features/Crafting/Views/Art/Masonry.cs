/*
 * Draws the parts of a house as flat shapes that look solid, with y growing downwards. Block and
 * Gable show depth by moving the back edges right by the depth and up by the depth times Slant, so
 * a roof fits a block when both get the same depth. They shade their sides with Up, Dim and Mix
 * and paint them through Face, while Window and Door are built on the round-topped Arch.
 */
using SkiaSharp;

namespace Kestrune.Client.Features.Crafting;

/// <summary>Paints the parts of the villages' houses, such as blocks, roofs, windows and doors.</summary>
internal static class Masonry
{
    /// <summary>
    /// Lit colours lean to a warm cream and shaded ones to a dark violet, rather than to white and
    /// black.
    /// </summary>
    private static readonly SKColor Sun = Css.Color("#fff6dc");
    private static readonly SKColor Shade = Css.Color("#3a1e4a");
    private static readonly SKColor Timber = Css.Color("#6b3f24");

    /// <summary>How far the edges of a block rise on the picture for each unit of its depth.</summary>
    private const float Slant = .42f;

    public static SKColor Up(this SKColor color, float by = .25f) => color.Towards(Sun, by);

    public static SKColor Dim(this SKColor color, float by = .28f) => color.Towards(Shade, by);

    public static Shades Mix(params ReadOnlySpan<SKColor> colors)
    {
        var all = new (float, SKColor)[colors.Length];
        // Spreads the colours evenly: three get the stops 0, .5 and 1. The Max keeps a single
        // colour from dividing by zero, so it gets stop 0.
        for (var i = 0; i < all.Length; i++)
            all[i] = (i / Math.Max(1f, all.Length - 1), colors[i]);
        return new Shades(all);
    }

    /// <summary>Paints a polygon with slightly rounded corners.</summary>
    public static void Face(this SKCanvas canvas, Ink ink, float rounding, params ReadOnlySpan<SKPoint> corners)
    {
        using var face = Shape.Polygon(corners);
        using var fill = ink.Fill();
        canvas.DrawPath(face, fill);
        // The stroke in the same ink is centred on the outline, so a rounding of 3 widens the face
        // by 1.5 all around. That also closes the seams between faces that share an edge.
        using var edge = ink.Stroke(rounding);
        edge.StrokeJoin = SKStrokeJoin.Round;
        canvas.DrawPath(face, edge);
    }

    /// <summary>Paints a block of a house, with its front, its right side and its top.</summary>
    public static void Block(
        this SKCanvas canvas,
        float x,
        float ground,
        float width,
        float height,
        float depth,
        SKColor color,
        SKColor? top = null
    )
    {
        // For x -56, ground 0, width 92, height 12 and depth 44, the front runs from -56 to 36
        // with its top at -12, and the back edge lies 44 further right and 18.48 higher. The front
        // is painted last, over the joins.
        var (back, end, roof) = (depth * Slant, x + width, ground - height);
        canvas.Face(
            top ?? color.Up(.3f),
            3,
            new(x, roof),
            new(end, roof),
            new(end + depth, roof - back),
            new(x + depth, roof - back)
        );
        // The Max keeps the gradient at least 1 long when a block has no depth.
        canvas.Face(
            Mix(color.Dim(.3f), color.Dim(.2f)).Across(end, end + Math.Max(1, depth)),
            3,
            new(end, ground),
            new(end + depth, ground - back),
            new(end + depth, roof - back),
            new(end, roof)
        );
        canvas.Face(
            Mix(color.Up(.35f), color, color.Dim(.1f)).Down(roof, ground),
            3,
            new(x, ground),
            new(x, roof),
            new(end, roof),
            new(end, ground)
        );
    }

    /// <summary>Paints a roof with a gable in front, for a block of the same width and depth.</summary>
    public static void Gable(
        this SKCanvas canvas,
        float x,
        float eaves,
        float width,
        float depth,
        float height,
        SKColor color,
        SKColor wall
    )
    {
        const float over = 8;
        var (middle, back, end, top) = (x + width / 2, depth * Slant, x + width, eaves - height);
        canvas.Face(Mix(wall.Up(.3f), wall).Down(top, eaves), 3, new(x, eaves), new(middle, top), new(end, eaves));
        canvas.Face(
            Mix(color, color.Dim(.3f)).Along(new(middle, top), new(end + depth, eaves)),
            3,
            new(middle, top - 5),
            new(middle + depth + 3, top - 5 - back),
            new(end + depth + over, eaves - back + over * .7f),
            new(end + over, eaves + over * .7f)
        );
        for (var i = 1; i < 6; i++)
        {
            var way = i / 6f;
            // Rows of tiles start on the slope's front edge, at sixths of the way from ridge to
            // eaves. The slope drops by the height, plus 5 above the top, plus 5.6 below the
            // eaves.
            var row = new SKPoint(middle + (end + over - middle) * way, top - 5 + (height + 5 + over * .7f) * way);
            var far = new SKPoint(row.X + depth + (over - 3) * way + 1, row.Y - back);
            canvas.Line(row, far, 1.6f, "rgba(60,14,30,.22)");
        }
        // A band along both front edges, painted last to cover the front ends of the rows and the
        // join of wall and roof.
        canvas.Face(
            Mix(color.Up(.4f), color.Up(.12f)).Down(top, eaves + over),
            2,
            new(x - over, eaves + over * .7f),
            new(middle, top - 5),
            new(end + over, eaves + over * .7f),
            new(end + over - 7, eaves + over * .7f + 2),
            new(middle, top + 6),
            new(x - over + 7, eaves + over * .7f + 2)
        );
    }

    /// <summary>Paints a window. The middle of its lower edge is at (x, y).</summary>
    public static void Window(this SKCanvas canvas, float x, float y, float width, float height, bool isLit = true)
    {
        using var frame = Arch(x, y + 2.5f, width + 5, height + 5);
        canvas.Fill(frame, Timber);
        using var pane = Arch(x, y, width, height);
        Shades light = isLit ? "#fff2b8, #ffc861" : "#7fb9d6, #3f7ea6";
        canvas.Fill(pane, light.Down(y - height, y));
        canvas.Fill(x - .9f, y - height, 1.8f, height, Timber);
        canvas.Fill(x - width / 2, y - height * .45f, width, 1.8f, Timber);
    }

    public static void Door(this SKCanvas canvas, float x, float y, float width, float height)
    {
        // The frame adds 3 on both sides and at the top but nothing at the foot, so the door
        // stands on its ground line.
        using var frame = Arch(x, y, width + 6, height + 3);
        canvas.Fill(frame, "#5f2f14");
        using var leaf = Arch(x, y, width, height);
        Shades wood = "#c98a55, #8f4f27";
        canvas.Fill(leaf, wood.Across(x - width / 2, x + width / 2));
        canvas.Fill(Shape.Circle(x + width * .25f, y - height * .42f, 1.8f), "#fff0b4");
    }

    /// <summary>The outline of a window or a door, which is round at the top.</summary>
    private static SKRoundRect Arch(float x, float y, float width, float height)
    {
        var arch = new SKRoundRect();
        // The two upper corners meet in the middle: a door 17 wide gets radii of 8.5. The Min
        // flattens the curve when an opening is lower than half its width. The radii go clockwise
        // from the upper left, and the caller disposes the result.
        var corner = new SKPoint(width / 2, Math.Min(height, width / 2));
        var foot = new SKPoint(1, 1);
        arch.SetRectRadii(SKRect.Create(x - width / 2, y - height, width, height), [corner, corner, foot, foot]);
        return arch;
    }
}
