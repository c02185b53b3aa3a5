using SkiaSharp;

namespace Kestrune.Client.Features.Tiles;

/// <summary>Registers the painters of tile matching under the names that styles use.</summary>
public static class TilePainters
{
    public static void Register()
    {
        Painters.Register("tile-face", new TileFacePainter());
        Painters.Register("tile-back", new TileBackPainter());
        Painters.Register("tile-tower", new TileTowerPainter());
        Painters.Register("tile-rack", new TileRackPainter());
        Painters.Register("tile-lamp", new TileLampPainter());
        Painters.Register("tile-slot", new TileSlotPainter());
    }
}

/// <summary>
/// A tile that lies face up: ivory on a green back, with a coloured hollow. The face fills the node, and the back reaches out
/// below it.
/// </summary>
public sealed record TileFacePainter : Painter
{
    /// <summary>The colours of the hollow, from its middle outwards.</summary>
    public Shades Tones { get; init; } = "#fffaf0, #e2cba1";

    public override float Bleed => 26;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var (width, height) = (size.Width, size.Height);
        // The green back reaches 12 below the face of a tile that is 86 wide.
        var thickness = width * .14f;
        var face = Shape.Box(size, width * .17f);
        var back = face.Moved(0, thickness);
        canvas.Shadow(back, 5, 9, Css.Black(.5f));
        canvas.Fill(back, "#0b5a41");
        canvas.Fill(face.Moved(0, thickness * .67f), "#c9a873");
        Shades ivory = "#fffaf0, #f6e8cd 70%, #ead5ae";
        canvas.Fill(face, ivory.Down(0, height));
        canvas.InnerShadow(face, 2, 0, "#ffffff");
        var margin = width * .085f;
        var dish = Shape.Box(margin, margin, width - 2 * margin, height - 2 * margin, width * .12f);
        canvas.Fill(dish, Tones.Around(width / 2, height * .38f, 2, width * .62f));
        canvas.InnerShadow(dish, 2, 5, Css.Black(.28f));
    }
}

/// <summary>A tile that lies face down. Its green back fills the node, and the ivory reaches out below it.</summary>
public sealed record TileBackPainter : Painter
{
    private static readonly Shades Ivory = "#b99a68, #e2cba1, #e9d5b1, #d7bd8f, #a98653";
    private static readonly Shades Jade = "#45d39c, #1fa576 55%, #128259";

    /// <summary>Whether no other tile lies on this one, so that its gloss and star can be seen.</summary>
    public bool IsTop { get; init; } = true;

    public ControlState State { get; init; }

    public override float Bleed => 12;

    public override Painter In(ControlState state) => this with { State = state & ControlState.Over };

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var (width, height) = (size.Width, size.Height);
        var radius = width * .15f;
        var face = Shape.Box(size, radius);
        canvas.Fill(face.Moved(0, width * .076f), Ivory.Across(0, width));
        canvas.Fill(face.Moved(0, width * .03f), "#0b5a41");
        canvas.Fill(face, (State == ControlState.Over ? Jade.Each(c => c.Lit(1.12f)) : Jade).Down(0, height));
        if (!IsTop)
            return;
        canvas.InnerShadow(face, 2, 0, Css.White(.4f));
        var gloss = new Shades((0, Css.White(.24f)), (1, Css.White(0)));
        canvas.Fill(Shape.Box(4, 4, width - 8, height * .56f, radius - 3), gloss.Down(4, height * .6f));
        var seam = width * .085f;
        canvas.Stroke(Shape.Box(size, radius).Grown(-seam), width * .017f, "rgba(214,255,238,.45)");
        var star = width * .28f;
        new OrnamentPainter { Ink = Css.Color("rgba(224,255,242,.75)"), Under = Css.Color("rgba(4,60,42,.5)") }.Paint(
            canvas,
            SKRect.Create(width / 2 - star, height / 2 - star, 2 * star, 2 * star)
        );
    }
}

/// <summary>A tower of tiles that lie face down. The uppermost one fills the node, and the others reach out below it.</summary>
public sealed record TileTowerPainter : Painter
{
    public int High { get; init; } = 7;

    /// <summary>The height of the visible edge of each tile below the uppermost one.</summary>
    public float Step { get; init; } = 11;

    /// <summary>The seed of the tower's small irregularities: each number stacks the tiles a little differently.</summary>
    public int Seed { get; init; } = 1;

    public override float Bleed => High * Step + 30;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var chance = new Chance(Seed);
        var foot = Shape.Box(5, High * Step - 8, size.Width - 10, size.Height, 18);
        canvas.Shadow(foot, 12, 18, Css.Black(.6f));
        for (var i = High - 1; i >= 0; i--)
        {
            var askew = i == 0 ? 0 : (chance.Next() - .5f) * size.Width * .02f;
            new TileBackPainter { IsTop = i == 0 }.Paint(
                canvas,
                SKRect.Create(askew, i * Step, size.Width, size.Height)
            );
        }
    }
}

/// <summary>The shelf for the drawn tiles: a plank that lies across the frame.</summary>
public sealed record TileRackPainter : Painter
{
    private const float Radius = 24;

    public override float Bleed => 40;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var plank = Shape.Box(size, Radius);
        canvas.Shadow(plank, 12, 22, Css.Black(.6f));
        canvas.Save();
        canvas.ClipRoundRect(plank, antialias: true);
        new WoodPainter
        {
            Tones = "#c98a55, #95552a, #6b3517",
            Seed = 631,
            Figures = 3,
        }.Paint(canvas, size);
        canvas.Restore();
        canvas.InnerShadow(plank, 2, 0, "rgba(255,232,190,.75)");
        canvas.InnerShadow(plank, -3, 0, "rgba(30,8,0,.5)");
        canvas.Stroke(plank.Grown(-8), 1.4f, "rgba(243,210,158,.5)");
    }
}

/// <summary>A hollow in the wooden shelf, in which a tile can lie.</summary>
public sealed record TileSlotPainter : Painter
{
    /// <summary>Whether a tile is flying to this place.</summary>
    public bool IsAwaiting { get; init; }

    public override float Bleed => IsAwaiting ? 4 : 2;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var hole = Shape.Box(size, 15);
        canvas.Fill(hole, IsAwaiting ? "rgba(60,190,150,.5)" : "rgba(24,9,3,.55)");
        canvas.InnerShadow(hole, 5, 8, Css.Black(.65f));
        Shades lip = "rgba(30,8,0,.7), rgba(255,222,176,.55)";
        canvas.Stroke(hole, 1.6f, lip.Down(0, size.Height));
        if (IsAwaiting)
            canvas.Stroke(hole.Grown(-1), 3, Tone.Mint);
    }
}

/// <summary>The light in which the towers stand.</summary>
public sealed record TileLampPainter : Painter
{
    public override void Paint(SKCanvas canvas, SKSize size)
    {
        Shades light = "rgba(255,232,186,.2), rgba(255,232,186,.07) 45%, rgba(4,12,14,.06) 72%, rgba(4,12,14,.34)";
        canvas.Fill(Shape.Box(size, 12), light.Around(size.Width / 2, size.Height * .18f, 30, size.Width * .62f));
    }
}
