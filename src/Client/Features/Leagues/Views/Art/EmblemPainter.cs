/*
 * Paints a league's badge in the middle of the given area, with its parts sized as fractions of
 * the shorter side. Paint moves the origin to the centre and then draws from back to front:
 * laurel, checker, crown. The rank picks the checker's stone and the crown's colour from one
 * table. The helpers for laurel and crown draw around the origin, so they rely on the translation
 * that Paint has set up.
 */
using Kestrune.Client.Game.Art;
using SkiaSharp;

namespace Kestrune.Client.Features.Leagues;

/// <summary>The badge of a league: a crowned checker of the material after which the league is named, in golden laurel.</summary>
public sealed record EmblemPainter : Painter
{
    /// <summary>
    /// Pairs of leaves on each branch. The last pair starts .22 + 7 * .33 = 2.53 radians from the
    /// bottom, short of the π at the top, so the laurel stays open there. A tenth pair, at 3.19,
    /// would cross to the other side.
    /// </summary>
    private const int Leaves = 8;

    private static readonly Shades Gold = "#fff0b8, #f3bb45, #b0701a";

    /// <summary>The checker and its crown for each league, from the lowest to the highest.</summary>
    private static readonly (Stone Stone, SKColor Crown)[] Leagues =
    [
        (Wood("pine", "#f9e2b4", "#e6bf83", "#bd8a4c"), Css.Color("#8a4f1c")),
        (Wood("olive", "#d8c67a", "#a99648", "#73621f"), Css.Color("#4a3d10")),
        (Wood("maple", "#f2b98c", "#cf8450", "#965226"), Css.Color("#5e2a0e")),
        (Stone.Walnut, Css.Color("#f3d7a2")),
        (Stone.Ivory, Css.Color("#6a45ab")),
        (Wood("silver", "#fdfeff", "#ccd5e3", "#8f9cb2") with { Figure = Figure.None }, Css.Color("#3d5a8c")),
        (Wood("gold", "#fff3c4", "#ffcf57", "#d98f22") with { Figure = Figure.None }, Css.Color("#9c4a10")),
    ];

    /// <summary>The number of the league, from 1 for the lowest.</summary>
    public int Rank { get; init; } = 1;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var side = Math.Min(size.Width, size.Height);
        canvas.Save();
        canvas.Translate(size.Width / 2, size.Height / 2);
        PaintLaurel(canvas, side);
        // Ranks out of range fall back to the nearest league: 0 gives pine, 9 gives gold.
        var (stone, crown) = Leagues[Math.Clamp(Rank, 1, Leagues.Length) - 1];
        var checker = side * .64f;
        new CheckerPainter(stone) { Grain = 9 }.Paint(
            canvas,
            SKRect.Create(-checker / 2, -checker / 2 - side * .01f, checker, checker)
        );
        PaintCrown(canvas, side * .19f, side * .03f, crown, stone);
        canvas.Restore();
    }

    /// <summary>
    /// Whatever isn't set here, such as Figure, is taken over from walnut. Face needs its three
    /// tones, since the crown's bar uses the middle one, and IsDark = false makes the crown take
    /// the light edge.
    /// </summary>
    private static Stone Wood(string name, string light, string middle, string dark) =>
        Stone.Walnut with
        {
            Name = name,
            Side = $"{dark}, #3a2410",
            Face = $"{light}, {middle}, {dark}",
            Rim = $"{light}, {dark}",
            Dish = $"{dark}, {light}",
            Lines = "rgba(50,26,8,.5), rgba(255,255,255,.3)",
            Edge = Css.Color("#2a1608"),
            Sheen = Css.White(.5f),
            IsDark = false,
        };

    private static void PaintLaurel(SKCanvas canvas, float side)
    {
        foreach (var branch in new[] { 1, -1 })
            for (var i = 0; i < Leaves; i++)
            {
                // The canvas's y axis points down, so π/2 is the bottom. Branch 1 climbs the right
                // side from there, and branch -1 mirrors it on the left.
                var angle = MathF.PI / 2 - branch * (.22f + i * .33f);
                var length = side * (.2f - i * .007f);
                // The branch runs along angle - branch * π/2. The outer leaf turns .5 further,
                // towards the centre, and the inner one stops .35 short, away from it, so the two
                // lean towards each other.
                PaintLeaf(canvas, angle, side * .43f, length, angle - branch * (MathF.PI / 2 + .5f));
                PaintLeaf(
                    canvas,
                    angle - branch * .1f,
                    side * .36f,
                    length * .9f,
                    angle - branch * (MathF.PI / 2 - .35f)
                );
            }
    }

    private static void PaintLeaf(SKCanvas canvas, float angle, float distance, float length, float turn)
    {
        using var outline = new SKPathBuilder();
        outline.MoveTo(-length * .5f, 0);
        outline.QuadTo(0, -length * .46f, length * .55f, 0);
        outline.QuadTo(0, length * .4f, -length * .5f, 0);
        using var leaf = outline.Detach();
        canvas.Save();
        // Moving comes before turning, so that the leaf turns about its own middle and not about
        // the badge's. The gold gradient turns with it.
        canvas.Translate(MathF.Cos(angle) * distance, MathF.Sin(angle) * distance);
        canvas.RotateRadians(turn);
        canvas.Shadow(leaf, length * .08f, length * .1f, "rgba(60,16,4,.55)");
        canvas.Fill(leaf, Gold.Down(-length * .3f, length * .3f));
        canvas.Restore();
    }

    private static void PaintCrown(SKCanvas canvas, float unit, float line, SKColor color, Stone stone)
    {
        using var crown = Shape.Polygon(
            new(-unit, .62f * unit),
            new(-1.12f * unit, -.42f * unit),
            new(-.5f * unit, .06f * unit),
            new(0, -.78f * unit),
            new(.5f * unit, .06f * unit),
            new(1.12f * unit, -.42f * unit),
            new(unit, .62f * unit)
        );
        // The crown looks cut into the checker: a light edge below it does this for a dark crown, a dark edge above it for a
        // light one.
        var (depth, edge) = stone.IsDark ? (-line * .35f, Css.Black(.6f)) : (line * .35f, Css.White(.85f));
        // Only the edge is shifted. The crown is then drawn over it in its true place, which
        // leaves just a thin sliver of the edge in sight.
        canvas.Save();
        canvas.Translate(0, depth);
        Draw(edge);
        canvas.Restore();
        Draw(color);
        canvas.Fill(Shape.Box(-unit * .8f, unit * .32f, unit * 1.6f, unit * .14f, 2), stone.Face[1]);

        void Draw(SKColor ink)
        {
            // The stroke has the fill's colour, so its round joins soften the crown's points and
            // widen the shape by half a line all around.
            using var pen = ((Ink)ink).Stroke(line);
            pen.StrokeJoin = SKStrokeJoin.Round;
            canvas.DrawPath(crown, pen);
            canvas.Fill(crown, ink);
        }
    }
}
