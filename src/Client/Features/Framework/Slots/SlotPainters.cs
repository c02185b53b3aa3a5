using SkiaSharp;

namespace Kestrune.Client.Features.Framework;

/// <summary>Registers the painters of slot machines and of a chest under the names that styles use.</summary>
public static class SlotPainters
{
    public static void Register()
    {
        Painters.Register("reel-drum", new ReelDrumPainter());
        Painters.Register("reel-light", new ReelLightPainter());
        Painters.Register("reel-shade", new ReelShadePainter());
        Painters.Register("bulbs", new BulbsPainter());
        Painters.Register("chest", new ChestPainter());
    }
}

/// <summary>The ivory drum of a reel, behind its symbols.</summary>
public sealed record ReelDrumPainter : Painter
{
    private static readonly Shades Ivory = "#d8c096, #f3e4c6 20%, #fffaf0, #f3e4c6 80%, #c7ab7c";

    public override void Paint(SKCanvas canvas, SKSize size) =>
        canvas.Fill(0, 0, size.Width, size.Height, Ivory.Down(0, size.Height));
}

/// <summary>The light behind a symbol that has won on a reel.</summary>
public sealed record ReelLightPainter : Painter
{
    private const int Rays = 12;

    public SKColor Color { get; init; } = Css.Rgba(255, 196, 62, 1);

    /// <summary>The width and height of the symbol that the light surrounds.</summary>
    public float Size { get; init; } = 104;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var (x, y, half, reach) = (size.Width / 2, size.Height / 2, Size * .6f, Size * .9f);
        var band = new Shades(
            (0, Color.WithAlpha(0)),
            (.14f, Color.Faded(.75f)),
            (.5f, Color.Faded(.5f)),
            (.86f, Color.Faded(.75f)),
            (1, Color.WithAlpha(0))
        );
        canvas.Fill(0, y - half, size.Width, 2 * half, band.Down(y - half, y + half));
        Shades light = "rgba(255,255,255,.95), rgba(255,255,255,0)";
        for (var i = 0; i < Rays; i++)
        {
            var angle = i * 2 * MathF.PI / Rays;
            using var ray = Shape.Polygon(new SKPoint(x, y), End(angle - .1f), End(angle + .1f));
            canvas.Fill(ray, light.Around(x, y, Size * .2f, reach));
        }

        SKPoint End(float angle) => new(x + reach * MathF.Cos(angle), y + reach * MathF.Sin(angle));
    }
}

/// <summary>The shade over a reel's symbols, which makes it look bent away above and below.</summary>
public sealed record ReelShadePainter : Painter
{
    private static readonly Shades Dusk =
        "rgba(48,12,12,.72), rgba(48,12,12,.26) 12%, rgba(48,12,12,0) 28%, rgba(48,12,12,0) 72%, rgba(48,12,12,.26) 88%, rgba(48,12,12,.76)";

    public override void Paint(SKCanvas canvas, SKSize size) =>
        canvas.Fill(0, 0, size.Width, size.Height, Dusk.Down(0, size.Height));
}

/// <summary>Bulbs at equal distances around a rectangle with round corners.</summary>
public sealed record BulbsPainter : Painter
{
    private static readonly Shades Glow = "rgba(255,226,150,.7), rgba(255,200,110,0)";
    private static readonly Shades Lit = "#ffffff, #fff0c0, #ffc861";
    private static readonly Shades Unlit = "#b98a70, #8a5740, #55301f";

    public int Count { get; init; } = 38;

    /// <summary>The radius of the rectangle's corners.</summary>
    public float Radius { get; init; } = 27;

    public float BulbSize { get; init; } = 8;

    /// <summary>Whether the odd bulbs are lit instead of the even ones; ignored with <see cref="AllLit"/>.</summary>
    public bool IsOdd { get; init; }

    /// <summary>Whether all bulbs are lit.</summary>
    public bool AllLit { get; init; }

    public override float Bleed => BulbSize * 3.4f;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        using var builder = new SKPathBuilder();
        builder.AddRoundRect(Shape.Box(size, Radius));
        using var way = builder.Detach();
        using var measure = new SKPathMeasure(way, forceClosed: true);
        for (var i = 0; i < Count; i++)
            if (measure.GetPosition(measure.Length * i / Count, out var place))
                PaintBulb(canvas, place.X, place.Y, AllLit || i % 2 == (IsOdd ? 1 : 0));
    }

    private void PaintBulb(SKCanvas canvas, float x, float y, bool isLit)
    {
        if (isLit)
            canvas.Fill(Shape.Circle(x, y, BulbSize * 3.4f), Glow.Around(x, y, 0, BulbSize * 3.4f));
        canvas.Fill(Shape.Circle(x, y + 1, BulbSize + 2.5f), "rgba(30,8,0,.55)");
        canvas.Fill(Shape.Circle(x, y, BulbSize), (isLit ? Lit : Unlit).Around(x - 2, y - 3, 0, BulbSize * 1.3f));
    }
}
