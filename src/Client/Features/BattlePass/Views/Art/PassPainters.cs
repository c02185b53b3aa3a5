/*
 * Paints the background of the battle pass's track with three painters, which Register makes known
 * by name and which therefore has to run before a style's name is looked up. PassLanesPainter
 * stacks three bands from top to bottom and leaves their textures to the felt, leather and wood
 * painters, with its own gradients on top. The other two each fill their whole area with one
 * partly transparent gradient, so what lies beneath stays visible.
 */
using SkiaSharp;

namespace Kestrune.Client.Features.BattlePass;

/// <summary>Registers the battle pass's painters under the names that styles use.</summary>
public static class PassPainters
{
    public static void Register()
    {
        Painters.Register("pass-lanes", new PassLanesPainter());
        Painters.Register("pass-dusk", new PassDuskPainter());
        Painters.Register("pass-light", new PassLightPainter());
    }
}

/// <summary>
/// A piece of the battle pass's track: felt for the free rewards, a wooden rail, leather for the premium ones. Pieces lie side by
/// side; the rail has a joint where two of them meet.
/// </summary>
public sealed record PassLanesPainter : Painter
{
    /// <summary>
    /// The rail lies between 200 and 260 at any size, and the leather gets the rest: 140 of a
    /// height of 400.
    /// </summary>
    private const float RailTop = 200;
    private const float RailHeight = 60;

    private static readonly Shades RailLight =
        "rgba(255,222,176,.55), rgba(255,222,176,.16) 5%, rgba(30,8,0,.1) 80%, rgba(30,8,0,.5)";

    public Shades Felt { get; init; } = "#3553a8, #2d4794 55%, #263d82";

    public Shades Leather { get; init; } = "#96385a, #752647, #571a35";

    public SKColor Thread { get; init; } = Css.Color("rgba(255,214,130,.6)");

    public int Seed { get; init; } = 77;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var felt = SKRect.Create(0, 0, size.Width, RailTop);
        new FeltPainter
        {
            // Both stops are the same colour, so the texture gets an even ground, and the gradient
            // comes only from the fill below. Felt needs at least two stops for this.
            Tones = new((0, Felt[1]), (1, Felt[1])),
            Radius = 0,
            Seed = Seed,
        }.Paint(canvas, felt);
        canvas.Fill(0, 0, size.Width, RailTop, Felt.Faded(.55f).Down(0, RailTop));
        PaintLeather(canvas, SKRect.Create(0, RailTop + RailHeight, size.Width, size.Height - RailTop - RailHeight));
        PaintRail(canvas, SKRect.Create(0, RailTop, size.Width, RailHeight));
    }

    private void PaintLeather(SKCanvas canvas, SKRect area)
    {
        canvas.Fill(area.Left, area.Top, area.Width, area.Height, Leather.Down(area.Top, area.Bottom));
        // The clip keeps the grain inside the leather. Restoring lifts it again, so that it
        // doesn't cut off the rail, which is painted later.
        canvas.Save();
        canvas.ClipRect(area);
        LeatherPainter.Grain(canvas, area, Seed);
        canvas.Restore();
        foreach (var y in new[] { area.Top + 9, area.Bottom - 9 })
        {
            using var seam = new SKPathBuilder();
            seam.MoveTo(area.Left + 3, y);
            seam.LineTo(area.Right, y);
            using var line = seam.Detach();
            canvas.Dash(line, 1.6f, 7, 5, Thread);
        }
        // Painted after the seams, so that the rail's shadow, 16 deep, also darkens the upper seam
        // at 9.
        Shades shadow = "rgba(20,4,10,.6), rgba(20,4,10,0)";
        canvas.Fill(area.Left, area.Top, area.Width, 16, shadow.Down(area.Top, area.Top + 16));
    }

    private void PaintRail(SKCanvas canvas, SKRect area)
    {
        new WoodPainter { Seed = Seed + 14, Figures = 2 }.Paint(canvas, area);
        canvas.Fill(area.Left, area.Top, area.Width, area.Height, RailLight.Down(area.Top, area.Bottom));
        // A dark line and a light one beside it form the joint. They are drawn only at the left
        // edge, so neighbouring pieces share one joint.
        canvas.Fill(area.Left, area.Top, 1.4f, area.Height, "rgba(30,8,0,.55)");
        canvas.Fill(area.Left + 1.4f, area.Top, 1, area.Height, "rgba(255,222,176,.2)");
    }
}

/// <summary>Darkens the battle pass's track towards its edges.</summary>
public sealed record PassDuskPainter : Painter
{
    private static readonly Shades Dusk = "rgba(4,8,24,0) 25%, rgba(4,8,24,.34)";

    public override void Paint(SKCanvas canvas, SKSize size) =>
        canvas.Fill(
            0,
            0,
            size.Width,
            size.Height,
            Dusk.Oval(size.Width / 2, size.Height * .45f, size.Width * .58f, size.Height * .9f)
        );
}

/// <summary>Light that falls on a column of the track, and fades to both sides.</summary>
public sealed record PassLightPainter : Painter
{
    public SKColor Color { get; init; } = Css.Color("rgba(134,255,217,.2)");

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        // Keeps the red, green and blue of Color, so the light fades without turning darker on the
        // way.
        var none = Color.WithAlpha(0);
        var light = new Shades((0, none), (.5f, Color), (1, none));
        canvas.Fill(0, 0, size.Width, size.Height, light.Across(0, size.Width));
    }
}
