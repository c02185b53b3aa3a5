/*
 * Draws the house wall, the doorways, the door leaves and the gold stickers in code, as painters
 * that styles find by the names given in Register. Doorway and leaf are separate painters which
 * fit together only at the same size, since both take the opening from DoorShape. The doorway
 * holds the lit room that the leaf uncovers as Swing goes from 0 to 1. In each Paint the order of
 * calls is the order of layers: a later call covers an earlier one.
 */
using SkiaSharp;

namespace Kestrune.Client.Features.Stickers;

/// <summary>Registers the special stickers' painters under the names that styles use.</summary>
internal static class DoorPainters
{
    public static void Register()
    {
        Painters.Register("house-wall", new HouseWallPainter());
        Painters.Register("doorway", new DoorwayPainter());
        Painters.Register("door-leaf", new DoorLeafPainter());
        Painters.Register("gold-sticker", new GoldStickerPainter());
        Painters.Register("sticker", new StickerPainter());
    }
}

/// <summary>The shape of a door's opening in its box, which the door and the stones around it share.</summary>
internal static class DoorShape
{
    /// <summary>
    /// The margins hold the frame and the step of DoorwayPainter. A frame of 11 and a step 5 wider
    /// leave 3 free at each side, the frame leaves 4 at the top, and the step ends 4 above the
    /// lower edge.
    /// </summary>
    private const float Side = 19;
    private const float Top = 15;
    private const float Foot = 12;

    /// <summary>
    /// A size of 120 by 180 gives an opening from 19 to 101 across and from 15 to 168 down, so 82
    /// wide and 153 high.
    /// </summary>
    public static SKRect Opening(SKSize size) => new(Side, Top, size.Width - Side, size.Height - Foot);

    /// <summary>An upright box with a half circle on top.</summary>
    public static SKPath Arch(SKRect box)
    {
        using var builder = new SKPathBuilder();
        builder.MoveTo(box.Left, box.Bottom);
        builder.LineTo(box.Left, box.Top + box.Width / 2);
        // The arc starts at the left (180 degrees) and sweeps clockwise over the top to the right.
        // Its radius is half the width, so the box must be at least half as high as it is wide.
        builder.ArcTo(SKRect.Create(box.Left, box.Top, box.Width, box.Width), 180, 180, false);
        builder.LineTo(box.Right, box.Bottom);
        builder.Close();
        // The caller owns the path and has to dispose of it.
        return builder.Detach();
    }
}

/// <summary>A house wall of sandstone in evening light, with a cornice at the top and the pavement at its foot.</summary>
public sealed record HouseWallPainter : Painter
{
    private const float Course = 34;
    private const float Pavement = 16;
    private const float Cornice = 12;

    /// <summary>
    /// PaintStones makes a new Chance from this seed on each paint, so the sequence starts over and
    /// the stones keep their places.
    /// </summary>
    public int Seed { get; init; } = 7;

    /// <summary>
    /// The distance from the top to the floor of the gallery, on which the upper doors stand; 0 for a wall without a gallery.
    /// </summary>
    public float Gallery { get; init; }

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var (width, height) = (size.Width, size.Height);
        canvas.Save();
        // The stones start left of the wall and run past its right edge, so they need this clip.
        canvas.ClipRect(SKRect.Create(size));
        Shades stone = "#a98a55, #8d6f40 45%, #69502b";
        canvas.Fill(0, 0, width, height, stone.Down(0, height));
        PaintStones(canvas, size);
        Shades lamp = "rgba(255,226,160,.34), rgba(255,226,160,0)";
        canvas.Fill(0, 0, width, height, lamp.Oval(width / 2, height * .2f, width * .56f, height * .8f));
        Shades dusk = "rgba(24,14,4,0), rgba(24,14,4,.42)";
        // Both strips darken outwards. The left gradient therefore runs from its inner edge back
        // to 0, the right one forwards to the full width.
        canvas.Fill(0, 0, width * .2f, height, dusk.Across(width * .2f, 0));
        canvas.Fill(width * .8f, 0, width * .2f, height, dusk.Across(width * .8f, width));
        // Cornice and pavement come after lamp and dusk, and so keep their own tones.
        PaintCornice(canvas, width);
        PaintPavement(canvas, size);
        if (Gallery > 0)
            PaintGallery(canvas, width);
        canvas.Restore();
    }

    private void PaintGallery(SKCanvas canvas, float width)
    {
        // Gallery is the upper edge of the ledge. At 200 the ledge covers 200 to 209 and its
        // shadow fades out at 225.
        const float thick = 9;
        Shades shade = "rgba(24,12,2,.5), rgba(24,12,2,0)";
        Shades stone = "#cdb183, #86683a";
        canvas.Fill(0, Gallery + thick, width, 16, shade.Down(Gallery + thick, Gallery + thick + 16));
        canvas.Fill(0, Gallery, width, thick, stone.Down(Gallery, Gallery + thick));
        canvas.Fill(0, Gallery, width, 1.4f, "rgba(255,240,206,.6)");
    }

    /// <summary>Paints the rows of stones, each a little lighter or darker than the wall.</summary>
    private void PaintStones(SKCanvas canvas, SKSize size)
    {
        var chance = new Chance(Seed);
        // Rows begin by turns at -20 and -60, which sets their joints apart. The last row may run
        // below the wall's foot: at a height of 310 it starts at 284 and ends at 318, and the
        // pavement, painted later, covers it from 294 on.
        for (var (y, row) = (Cornice, 0); y < size.Height - Pavement; y += Course, row++)
        for (var x = row % 2 == 0 ? -20f : -60f; x < size.Width; )
        {
            // Length and tone are drawn in turn from one sequence, so an extra draw here would
            // change the stones that follow.
            var length = chance.Next(62, 104);
            var tone = chance.Next();
            // The inset of 1.5 on each side leaves a joint of 3 between neighbours, where the
            // wall's own colour shows.
            var stone = Shape.Box(x + 1.5f, y + 1.5f, length - 3, Course - 3, 5);
            // A tone of .5 leaves the wall as it is. From there .9 lightens with an opacity of
            // .088, and .1 darkens with .104.
            canvas.Fill(
                stone,
                tone > .5f ? Css.Rgba(255, 232, 180, (tone - .5f) * .22f) : Css.Rgba(50, 28, 6, (.5f - tone) * .26f)
            );
            canvas.Stroke(stone, 1.4f, "rgba(60,36,10,.2)");
            canvas.Line(new(x + 5, y + 2.6f), new(x + length - 5, y + 2.6f), 1.2f, "rgba(255,236,190,.16)");
            x += length;
        }
    }

    private static void PaintCornice(SKCanvas canvas, float width)
    {
        Shades wood = "#c98a55, #8f4f27 70%, #54290f";
        Shades shade = "rgba(24,12,2,.55), rgba(24,12,2,0)";
        // The shadow lies below the cornice, from 12 to 32, over the stones already painted.
        canvas.Fill(0, Cornice, width, 20, shade.Down(Cornice, Cornice + 20));
        canvas.Fill(0, 0, width, Cornice, wood.Down(0, Cornice));
        canvas.Fill(0, 0, width, 1.6f, "rgba(255,226,180,.6)");
    }

    private static void PaintPavement(SKCanvas canvas, SKSize size)
    {
        var top = size.Height - Pavement;
        Shades stone = "#b9a684, #75633f";
        canvas.Fill(0, top - 8, size.Width, 8, ((Shades)"rgba(24,12,2,0), rgba(24,12,2,.4)").Down(top - 8, top));
        canvas.Fill(0, top, size.Width, Pavement, stone.Down(top, size.Height));
        canvas.Fill(0, top, size.Width, 1.6f, "rgba(255,240,206,.6)");
        // The joints stand at 36, 124, 212 and so on, and each leans 6 to the left on its way
        // down.
        for (var x = 36f; x < size.Width; x += 88)
            canvas.Line(new(x, top + 2), new(x - 6, size.Height), 1.4f, "rgba(50,34,12,.4)");
    }
}

/// <summary>The stones round a door, its step, and the lit room behind it.</summary>
public sealed record DoorwayPainter : Painter
{
    private const float Frame = 11;

    public override float Bleed => 14;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var opening = DoorShape.Opening(size);
        // The frame is added at the sides and the top, but not at the foot, where the step lies.
        // Both arches thus share a centre and the ring is even: for an opening 82 wide with its
        // top at 15, both turn round y = 56, with radii of 41 and 52.
        var around = new SKRect(opening.Left - Frame, opening.Top - Frame, opening.Right + Frame, opening.Bottom);
        using var stones = DoorShape.Arch(around);
        using var inside = DoorShape.Arch(opening);
        canvas.Shadow(stones, 5, 10, Css.Black(.42f));
        Shades ivory = "#fdf1d8, #e6d0a4 55%, #b89764";
        canvas.Fill(stones, ivory.Down(around.Top, around.Bottom));
        canvas.Stroke(stones, 1.4f, "rgba(74,44,12,.55)");
        PaintJoints(canvas, opening);
        PaintStep(canvas, around);
        // The stones were filled as a whole arch without a hole, so the room has to come after
        // them to cover their middle.
        PaintRoom(canvas, inside, opening);
    }

    private static void PaintJoints(SKCanvas canvas, SKRect opening)
    {
        var (x, y, radius) = (opening.MidX, opening.Top + opening.Width / 2, opening.Width / 2);
        // Nine joints go from the left (180 degrees) over the top to the right (360) in steps of
        // 22.5. As y grows downwards, these angles lie in the upper half.
        for (var i = 0; i <= 8; i++)
        {
            var angle = MathF.PI * (1 + i / 8f);
            var way = new SKPoint(MathF.Cos(angle), MathF.Sin(angle));
            canvas.Line(
                new(x + way.X * (radius + 1), y + way.Y * (radius + 1)),
                new(x + way.X * (radius + Frame - 1), y + way.Y * (radius + Frame - 1)),
                1.2f,
                "rgba(90,58,20,.45)"
            );
        }
        // Below the arch the joints follow every 26 on both sides. With y = 56 and a foot at 168
        // they lie at 82, 108, 134 and 160.
        for (var height = y + 26; height < opening.Bottom; height += 26)
            foreach (var left in (float[])[opening.Left - Frame + 1, opening.Right + 1])
                canvas.Line(new(left, height), new(left + Frame - 2, height), 1.2f, "rgba(90,58,20,.4)");
    }

    private static void PaintStep(SKCanvas canvas, SKRect around)
    {
        // The step overlaps the foot of the frame by 2, so no gap shows between them.
        var step = Shape.Box(around.Left - 5, around.Bottom - 2, around.Width + 10, 10, 3);
        canvas.Shadow(step, 3, 6, Css.Black(.45f));
        Shades stone = "#f3e3c0, #b39460";
        canvas.Fill(step, stone.Down(step.Rect.Top, step.Rect.Bottom));
        canvas.Fill(step.Rect.Left + 3, step.Rect.Top + .8f, step.Rect.Width - 6, 1.4f, Css.White(.55f));
    }

    /// <summary>Paints the lit room behind the door.</summary>
    private static void PaintRoom(SKCanvas canvas, SKPath inside, SKRect opening)
    {
        canvas.Save();
        // Floor and side shades are plain rectangles; the clip keeps them within the arch.
        canvas.ClipPath(inside, antialias: true);
        canvas.Fill(inside, "#2a1608");
        Shades light = "#ffdf94, #d9893a 40%, #6b3414 78%, #35190a";
        canvas.Fill(
            inside,
            light.Oval(opening.MidX, opening.Top + opening.Height * .42f, opening.Width * .78f, opening.Height * .66f)
        );
        var floor = opening.Bottom - 24;
        Shades boards = "#7c4420, #b06c38";
        canvas.Fill(opening.Left, floor, opening.Width, 24, boards.Down(floor, opening.Bottom));
        canvas.Fill(opening.Left, floor, opening.Width, 1.4f, "rgba(30,10,0,.5)");
        Shades shade = "rgba(20,8,0,.75), rgba(20,8,0,0)";
        canvas.Fill(opening.Left, opening.Top, 12, opening.Height, shade.Across(opening.Left, opening.Left + 12));
        canvas.Fill(
            opening.Right - 10,
            opening.Top,
            10,
            opening.Height,
            shade.Across(opening.Right, opening.Right - 10)
        );
        canvas.Restore();
        // The outline follows the Restore, as the clip would cut off the outer half of its stroke.
        canvas.Stroke(inside, 2, "rgba(48,22,4,.75)");
    }
}

/// <summary>A door of painted wood, which turns on the hinges on its left.</summary>
public sealed record DoorLeafPainter : Painter
{
    /// <summary>The part of the door's width that is still seen when the door is wide open.</summary>
    private const float Ajar = .2f;

    /// <summary>How much the door's free edge grows as it turns towards the viewer, as a part of its height.</summary>
    private const float Reach = .11f;

    /// <summary>
    /// The last tone also colours the bars and the outline of the fanlight, so the list must not be
    /// empty.
    /// </summary>
    public Shades Tones { get; init; } = "#4fb3a6, #24877e 55%, #17625d";

    /// <summary>How far the door is open, from 0 to 1.</summary>
    public float Swing { get; init; }

    public ControlState State { get; init; }

    /// <summary>
    /// At 0 and at 1 the door is at rest; only the values between count as motion.
    /// </summary>
    public override bool IsLive => Swing is > 0 and < 1;

    public override float Bleed => 30;

    /// <summary>
    /// Disabled is taken out of the flags, so a disabled door keeps the look of an enabled one. The
    /// result is a copy; this painter stays as it is.
    /// </summary>
    public override Painter In(ControlState state) => this with { State = state & ~ControlState.Disabled };

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var opening = DoorShape.Opening(size);
        canvas.Save();
        // The turn is set before anything is drawn, so panels, knob, outline and focus ring all
        // follow it. The outer Save ends it, the inner one only the clip.
        if (Swing > 0)
            canvas.Concat(Turned(opening));
        using var leaf = DoorShape.Arch(opening);
        canvas.Fill(leaf, Tones.Along(new(opening.Left, opening.Top), new(opening.Right, opening.Bottom)));
        canvas.Save();
        canvas.ClipPath(leaf, antialias: true);
        PaintPanels(canvas, opening);
        if (State.HasFlag(ControlState.Over))
            canvas.Fill(leaf, Css.White(.13f));
        // A pressed, shut door is darkened by .16, a half open one by .24 and a wide open one by
        // .32.
        if (State.HasFlag(ControlState.Pressed) || Swing > 0)
            canvas.Fill(leaf, Css.Black(.16f + Swing * .16f));
        Shades shade = "rgba(16,6,0,.5), rgba(16,6,0,0)";
        // The shadow that the arch casts on the leaf is only right while the leaf stands in the
        // opening, so it goes once the door moves.
        if (Swing == 0)
            canvas.Fill(opening.Left, opening.Top, opening.Width, 16, shade.Down(opening.Top, opening.Top + 16));
        canvas.Restore();
        canvas.Stroke(leaf, 1.6f, "rgba(20,14,8,.6)");
        if (State.HasFlag(ControlState.Focused))
            canvas.Stroke(leaf, 4, Tone.Mint);
        canvas.Restore();
    }

    /// <summary>Paints two panels, a fanlight above them, and a knob of ivory.</summary>
    private void PaintPanels(SKCanvas canvas, SKRect opening)
    {
        var (width, middle) = (opening.Width, opening.MidX);
        // The fanlight's half circle springs from the same height as the leaf's, and 6 of upright
        // side follow below. In an opening from 19 to 101 with its top at 15, the pane goes from
        // 25 to 62 and the arc springs at 56.
        var pane = new SKRect(opening.Left + 10, opening.Top + 10, opening.Right - 10, opening.Top + width / 2 + 6);
        using var fan = DoorShape.Arch(pane);
        Shades glass = "#fff0b8, #f4b95c 60%, #b4682a";
        canvas.Fill(fan, glass.Around(middle, pane.Bottom, 0, width * .62f));
        // The leans are angles in radians from the vertical. The bars are as long as the leaf is
        // wide and run past the glass; the clip set in Paint ends them at the leaf's edge.
        foreach (var lean in (float[])[-.75f, 0, .75f])
            canvas.Line(
                new(middle, pane.Bottom),
                new(middle + MathF.Sin(lean) * width, pane.Bottom - MathF.Cos(lean) * width),
                2.6f,
                Tones[^1]
            );
        canvas.Stroke(fan, 2.4f, Tones[^1]);
        var top = pane.Bottom + 10;
        // Two equal panels share what is left after a margin of 10 at the foot and a gap of 8.
        // With top at 72 and the foot at 168, each is 39 high. The opening must be higher than
        // half its width plus 34, or nothing is left for them.
        var half = (opening.Bottom - 10 - top - 8) / 2;
        for (var i = 0; i < 2; i++)
        {
            var panel = Shape.Box(opening.Left + 10, top + i * (half + 8), width - 20, half, 5);
            canvas.Fill(panel, Css.Black(.13f));
            canvas.InnerShadow(panel, 2, 4, Css.Black(.4f));
            canvas.Stroke(panel.Moved(0, 1), 1.1f, Css.White(.24f));
            canvas.Fill(panel.Grown(-5), Css.White(.07f));
        }
        // The knob sits at the height of the middle of the gap between the panels, on the line of
        // their right edge.
        var knob = Shape.Circle(opening.Right - 10, top + half + 4, 5.4f);
        canvas.Shadow(knob, 2, 4, Css.Black(.55f));
        Shades ivory = "#fffaf0, #dcc59c 60%, #8f744c";
        canvas.Fill(knob, ivory.Around(knob.Rect.MidX - 1.6f, knob.Rect.MidY - 1.8f, 0, 8));
    }

    /// <summary>The perspective of the turning leaf, whose free edge comes nearer while the leaf becomes narrow.</summary>
    private SKMatrix Turned(SKRect opening)
    {
        // Swing becomes an angle of 0 to 90 degrees. Its cosine narrows the leaf from its full
        // width to Ajar: at .5 about .77 of the width is left.
        var angle = Swing * MathF.PI / 2;
        var share = MathF.Cos(angle) * (1 - Ajar) + Ajar;
        // The cosine of a float near 90 degrees isn't exactly 0, so the end position is set
        // outright.
        share = Swing >= 1 ? Ajar : share;
        // Points at the free edge are divided by less than 1, which makes them larger.
        var depth = MathF.Sin(angle) * Reach;
        var nearer = -depth / opening.Width;
        var matrix = SKMatrix.Identity;
        // The perspective division would widen the leaf again, and the factor 1 - depth cancels
        // that at the free edge. Wide open, a leaf of 82 by 153 ends 16.4 wide, and its free edge
        // is 153 / .89, about 172, high.
        matrix.ScaleX = share * (1 - depth);
        matrix.Persp0 = nearer;
        var (x, y) = (opening.Left, opening.MidY);
        // The inner translation applies first and brings the middle of the hinge side to the
        // origin. The hinges thus stay in place, and the free edge grows evenly up and down.
        return SKMatrix.Concat(
            SKMatrix.CreateTranslation(x, y),
            SKMatrix.Concat(matrix, SKMatrix.CreateTranslation(-x, -y))
        );
    }
}

/// <summary>A gold sticker: a scalloped seal with a dark field for the picture of its set.</summary>
public sealed record GoldStickerPainter : Painter
{
    private const int Teeth = 18;

    /// <summary>Whether the seal shows a star; otherwise there is room for a picture.</summary>
    public bool IsHidden { get; init; }

    public override float Bleed => 10;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        // The shorter side sets the radius, so the seal stays round in any box. Nearly all other
        // measures are parts of the radius and scale with it.
        var (x, y, radius) = (size.Width / 2, size.Height / 2, MathF.Min(size.Width, size.Height) / 2);
        using var edge = Seal(x, y, radius);
        canvas.Shadow(edge, radius * .07f, radius * .16f, Css.Black(.5f));
        Shades gold = "#fff3c4, #ffcf57 45%, #d98f22";
        canvas.Fill(edge, gold.Along(new(x - radius * .5f, y - radius), new(x + radius * .5f, y + radius)));
        // Thin lines are held at 1 or more: a radius of 20 would give only .6.
        canvas.Stroke(edge, MathF.Max(1, radius * .03f), "rgba(109,61,8,.7)");
        var field = Shape.Circle(x, y, radius * .76f);
        Shades night = "#8a5fae, #5a3390 55%, #2f1a52";
        canvas.Fill(field, night.Around(x, y - radius * .25f, 0, radius));
        // The rays come before the inner shadow, which then darkens their outer ends too.
        PaintRays(canvas, field, x, y, radius);
        canvas.InnerShadow(field, radius * .05f, radius * .12f, Css.Black(.55f));
        canvas.Stroke(field, MathF.Max(1, radius * .035f), "rgba(109,61,8,.75)");
        if (IsHidden)
            PaintStar(canvas, x, y, radius * .46f);
    }

    private static void PaintRays(SKCanvas canvas, SKRoundRect field, float x, float y, float radius)
    {
        canvas.Save();
        canvas.ClipRoundRect(field, antialias: true);
        for (var i = 0; i < 12; i++)
        {
            var angle = i * MathF.Tau / 12;
            // Twelve rays stand 30 degrees apart and are about 15 wide, so light and dark take
            // equal shares. They reach beyond the field, whose clip gives them a round end.
            using var ray = Shape.Polygon(new(x, y), At(angle - .13f), At(angle + .13f));
            canvas.Fill(ray, Css.White(.13f));
        }
        canvas.Restore();

        SKPoint At(float angle) => new(x + MathF.Cos(angle) * radius, y + MathF.Sin(angle) * radius);
    }

    private static void PaintStar(SKCanvas canvas, float x, float y, float radius)
    {
        var corners = new SKPoint[10];
        for (var i = 0; i < corners.Length; i++)
        {
            // Ten corners, 36 degrees apart, alternate between tip and notch; the quarter turn
            // taken off puts the first tip at the top.
            var angle = i * MathF.PI / 5 - MathF.PI / 2;
            var reach = i % 2 == 0 ? radius : radius * .52f;
            corners[i] = new(x + MathF.Cos(angle) * reach, y + MathF.Sin(angle) * reach);
        }
        using var star = Shape.Polygon(corners);
        Shades gold = "#fff3c4, #ffcf57 52%, #eda02b";
        // A stroke with round joins under the fill rounds the tips and adds .11 of the radius all
        // round. It has the fill's gradient, so the two look like one shape.
        using var pen = ((Ink)gold.Down(y - radius, y + radius)).Stroke(radius * .22f);
        pen.StrokeJoin = SKStrokeJoin.Round;
        canvas.DrawPath(star, pen);
        canvas.Fill(star, gold.Down(y - radius, y + radius));
    }

    private static SKPath Seal(float x, float y, float radius)
    {
        using var builder = new SKPathBuilder();
        // Eight points for each tooth make 144 in all, enough for the straight lines between them
        // to pass as waves.
        const int steps = Teeth * 8;
        for (var i = 0; i < steps; i++)
        {
            var angle = i * MathF.Tau / steps;
            // The reach swings between .91 and 1 times the radius, once for each tooth, so the
            // seal doesn't go beyond its radius.
            var reach = radius * (.955f + .045f * MathF.Cos(angle * Teeth));
            var point = new SKPoint(x + MathF.Cos(angle) * reach, y + MathF.Sin(angle) * reach);
            if (i == 0)
                builder.MoveTo(point);
            else
                builder.LineTo(point);
        }
        builder.Close();
        return builder.Detach();
    }
}
