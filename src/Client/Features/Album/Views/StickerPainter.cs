/*
 * Paints the three looks of a place for a sticker: the card, the empty pocket and the frame round
 * a pocket that can be chosen. Each painter is a record that holds at most one setting and works
 * out its measures from the size it is given, with fixed margins in units. Layers are painted from
 * back to front, so the order of the calls in Paint decides what covers what. The three share a
 * corner radius of 18, which lets their edges coincide.
 */
using SkiaSharp;

namespace Kestrune.Client.Features.Album;

/// <summary>A card for a sticker: ivory with a window and a ribbon, whose colours show the rarity. An ace is golden.</summary>
public sealed record StickerPainter : Painter
{
    private const int Ace = 6;

    /// <summary>The colours of the window, the ribbon and its folds, the most common rarity first.</summary>
    private static readonly (Shades Window, Shades Ribbon, SKColor Fold)[] Rarities =
    [
        ("#d9f1ef, #74b6bf", "#4f8d9c, #2f6272", Css.Color("#1b4250")),
        ("#dcf5cf, #79c08a", "#3f9d6b, #23704c", Css.Color("#154a33")),
        ("#d6e4ff, #7a9fe6", "#4e74cf, #31509f", Css.Color("#1f356f")),
        ("#ffdfea, #ea89b0", "#c8508f, #963168", Css.Color("#661d49")),
        ("#fff0c2, #f0ac4c", "#e08a2c, #b05f16", Css.Color("#75390a")),
        ("#8a5fae, #2f1a52", "#5a3390, #38205f", Css.Color("#20103a")),
    ];

    public int Rarity { get; init; } = 1;

    /// <summary>
    /// The card paints past its size: the ribbon sticks out by 3 on either side, the dark lower
    /// edge by 4, and the shadow further still.
    /// </summary>
    public override float Bleed => 26;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var isAce = Rarity >= Ace;
        var card = Shape.Box(size, 18);
        Shades face = isAce ? "#fff0b4, #f8c64e, #d9922a" : "#fffaf0, #f6e8cd 70%, #ead5ae";
        canvas.Shadow(card, 10, 14, "rgba(20,4,22,.5)");
        // The same shape 4 units lower leaves a dark rim below the face, which makes the card look
        // thick.
        canvas.Fill(card.Moved(0, 4), Css.Color(isAce ? "#8f5510" : "#b79a6d"));
        canvas.Fill(card, face.Down(0, size.Height));
        canvas.InnerShadow(card, 2, 0, SKColors.White);
        // Rarities out of range take the nearest entry: 0 is painted like 1, and 9 like 6, the
        // ace.
        var (window, ribbon, fold) = Rarities[Math.Clamp(Rarity, 1, Ace) - 1];
        // The window ends at height - 75 and the ribbon starts at height - 83, so the ribbon must
        // come second to cover the window's lowest 8 units.
        PaintWindow(canvas, Shape.Box(9, 9, size.Width - 18, size.Height - 84, 11), window, isAce ? .13f : .2f);
        PaintRibbon(canvas, size.Width, size.Height - 83, ribbon, fold);
    }

    /// <summary>Paints the window behind the sticker's picture, with a faint sun.</summary>
    private static void PaintWindow(SKCanvas canvas, SKRoundRect frame, Shades tones, float light)
    {
        const int rays = 12;
        const float reach = 190;
        const float half = .13f;
        var (x, y) = (frame.Rect.MidX, frame.Rect.MidY - 5);
        canvas.Save();
        canvas.ClipRoundRect(frame, antialias: true);
        canvas.Fill(frame, tones.Around(x, y, 0, 112));
        for (var i = 0; i < rays; i++)
        {
            // Rays stand 30 degrees apart and are about 15 wide, so light and gaps are nearly
            // equal. Their far ends may pass the frame, where the clip cuts them off.
            var angle = i * MathF.Tau / rays;
            using var ray = Shape.Polygon(new(x, y), At(angle - half), At(angle + half));
            canvas.Fill(ray, Css.White(light));
        }
        canvas.Restore();
        canvas.InnerShadow(frame, 3, 7, "rgba(40,16,30,.4)");

        SKPoint At(float angle) => new(x + MathF.Cos(angle) * reach, y + MathF.Sin(angle) * reach);
    }

    /// <summary>Paints the ribbon, which is folded round the card's edges.</summary>
    private static void PaintRibbon(SKCanvas canvas, float width, float top, Shades tones, SKColor fold)
    {
        const float height = 34;
        // Each fold is a triangle below one end of the band. On the left it runs from x = 1 out to
        // -3, where the band ends, and narrows down to the card's edge. Its top lies 1 unit under
        // the band, which is painted afterwards and hides the joint.
        foreach (var (edge, outwards) in new[] { (1f, -1f), (width - 1, 1f) })
        {
            using var end = Shape.Polygon(
                new(edge, top + height - 1),
                new(edge + 4 * outwards, top + height - 1),
                new(edge, top + height + 6)
            );
            canvas.Fill(end, fold);
        }
        var band = Shape.Box(-3, top, width + 6, height, 4);
        canvas.Shadow(band, 3, 4, Css.Black(.35f));
        canvas.Fill(band, tones.Down(top, top + height));
        canvas.Fill(-1, top + 1.5f, width + 2, 1.6f, Css.White(.28f));
    }
}

/// <summary>The place of a missing card: a stitched pocket in the felt, with a star pressed into it.</summary>
public sealed record PocketPainter : Painter
{
    public bool IsAce { get; init; }

    public override float Bleed => 2;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        canvas.Fill(Shape.Box(size, 18), "rgba(30,10,38,.34)");
        new RecessPainter { Radius = 18, Depth = .6f }.Paint(canvas, size);
        var seam = Shape.Box(9, 9, size.Width - 18, size.Height - 18, 11);
        canvas.Dash(seam, 1.8f, 7, 5, IsAce ? "rgba(255,207,87,.62)" : "rgba(255,216,244,.3)");
        var (x, y) = (size.Width / 2, size.Height * .356f);
        // The lighter star lies 2 units lower, so only a thin bright rim shows beneath the dark
        // one and the star seems sunk into the felt.
        PaintStar(canvas, x, y + 2, IsAce ? "rgba(255,214,120,.6)" : "rgba(255,220,246,.34)");
        PaintStar(canvas, x, y, Css.Color(IsAce ? "#4a2b4c" : "#45264a"));
    }

    private static void PaintStar(SKCanvas canvas, float x, float y, Ink ink)
    {
        const float radius = 41;
        var corners = new SKPoint[10];
        for (var i = 0; i < corners.Length; i++)
        {
            // Ten corners, 36 degrees apart from the top on, lie in turn 41 and 20.5 from the
            // centre. The stroke of 13 adds 6.5 outside that line, and its round joins blunt the
            // points.
            var angle = i * MathF.PI / 5 - MathF.PI / 2;
            var reach = i % 2 == 0 ? radius : radius / 2;
            corners[i] = new(x + MathF.Cos(angle) * reach, y + MathF.Sin(angle) * reach);
        }
        using var star = Shape.Polygon(corners);
        using var pen = ink.Stroke(13);
        pen.StrokeJoin = SKStrokeJoin.Round;
        canvas.DrawPath(star, pen);
        canvas.Fill(star, ink);
    }
}

/// <summary>A glowing frame round the place of a missing card that the player can choose.</summary>
public sealed record ChoicePainter : Painter
{
    public override float Bleed => 24;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var edge = Shape.Box(size, 18);
        canvas.OuterShadow(edge, 0, 20, "rgba(110,255,210,.5)");
        canvas.Stroke(edge, 5, Tone.Mint);
    }
}
