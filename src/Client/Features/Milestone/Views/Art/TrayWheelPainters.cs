/*
 * Paints the wheel in layers, one painter for each of rim, turning disc, hub and pointer. Each
 * takes its geometry from the size passed to Paint and shares no state with the others. Within a
 * painter, later calls cover earlier ones, so shadows come first and outlines last.
 */
using SkiaSharp;

namespace Kestrune.Client.Features.Milestone;

/// <summary>The wooden rim of the wheel in a game's tray, with its shadow.</summary>
public sealed record TrayWheelRimPainter : Painter
{
    private static readonly Shades Shadow = "rgba(3,8,10,.75), rgba(3,8,10,.5) 50%, rgba(3,8,10,0)";
    private static readonly Shades Wood = "#c07c46, #93522a, #5f2f14";
    private static readonly Shades Edge = "rgba(255,226,180,.85), rgba(30,8,0,.6)";

    /// <summary>
    /// Covers the shadow, whose circle is 6 lower and 13 wider than the rim and so ends 19 below
    /// the box.
    /// </summary>
    public override float Bleed => 20;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var radius = size.Width / 2;
        canvas.Fill(
            Shape.Circle(radius, radius + 6, radius + 13),
            Shadow.Around(radius, radius + 6, radius * .7f, radius + 13)
        );
        var disc = Shape.Circle(radius, radius, radius);
        canvas.Fill(disc.Moved(0, 2.5f), "#3a1c0c");
        canvas.Save();
        // Keeps the wood grain inside the disc. The clip must be restored before the edge is
        // stroked.
        canvas.ClipRoundRect(disc, antialias: true);
        new WoodPainter { Tones = Wood, Seed = 61 }.Paint(canvas, size);
        canvas.Restore();
        canvas.Stroke(disc.Grown(-.8f), 1.4f, Edge.Down(0, size.Height));
    }
}

/// <summary>The turning part of the wheel in a game's tray: eight fields of ivory and leather.</summary>
public sealed record TrayWheelPainter : Painter
{
    /// <summary>
    /// Must stay even: the tones alternate by field % 2, so with an odd number the last and first
    /// fields would look alike.
    /// </summary>
    private const int Fields = 8;

    private static readonly Shades[] Tones = ["#e6d0a8, #fff6e4", "#4a979d, #7fc3c4"];

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        // Expects a square size, since the radius comes from the width alone but the arcs follow
        // the whole box.
        var radius = size.Width / 2;
        var box = SKRect.Create(size);
        const float angle = 360f / Fields;
        for (var field = 0; field < Fields; field++)
        {
            using var outline = new SKPathBuilder();
            outline.MoveTo(radius, radius);
            // Half a field is subtracted so that field 0 is centred at the top: it spans -112.5 to
            // -67.5 degrees.
            outline.ArcTo(box, -90 + (field - .5f) * angle, angle, false);
            outline.Close();
            using var wedge = outline.Detach();
            canvas.Fill(wedge, Tones[field % 2].Around(radius, radius, 6, radius));
            canvas.Stroke(wedge, 1, "rgba(70,34,10,.5)");
        }
        canvas.Stroke(Shape.Circle(radius, radius, radius), 2, "rgba(40,14,2,.45)");
    }
}

/// <summary>The hub of the wheel in a game's tray.</summary>
public sealed record TrayWheelHubPainter : Painter
{
    private static readonly Shades Leather = "#23596a, #133945";

    /// <summary>
    /// Leaves room for the shadow, which reaches 1 + 1.8 = 2.8 below the hub.
    /// </summary>
    public override float Bleed => 4;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var disc = Shape.Box(size, size.Width / 2);
        canvas.Fill(disc.Grown(1).Moved(0, 1.8f), "rgba(30,10,0,.4)");
        canvas.Fill(disc, Leather.Down(0, size.Height));
        canvas.Stroke(disc, 1.8f, "#e9c793");
    }
}

/// <summary>The pointer at the top of the wheel in a game's tray, whose tip reaches onto the wheel.</summary>
public sealed record TrayWheelPinPainter : Painter
{
    private static readonly Shades Red = "#ff8a6c, #c23b28";

    public override float Bleed => 4;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        using var shape = new SKPathBuilder();
        shape.MoveTo(0, 2);
        // The control point at -1 bows the top edge up to y = 0.5 in the middle.
        shape.QuadTo(size.Width / 2, -1, size.Width, 2);
        shape.LineTo(size.Width / 2, size.Height);
        shape.Close();
        using var pin = shape.Detach();
        canvas.Save();
        // Moves only the shadow; Restore undoes the shift before the pin itself is filled.
        canvas.Translate(0, 2.5f);
        canvas.Fill(pin, Css.Black(.4f));
        canvas.Restore();
        canvas.Fill(pin, Red.Down(0, size.Height));
        canvas.Stroke(pin, 1.4f, Tone.Ivory);
    }
}
