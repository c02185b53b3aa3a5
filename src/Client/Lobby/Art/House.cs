using SkiaSharp;

namespace Kestrune.Client.Lobby.Art;

/// <summary>The kinds of roofs that a city's houses can have.</summary>
public enum Roof
{
    /// <summary>Low and tiled, with a ridge.</summary>
    Tiled,

    /// <summary>A terrace with a parapet, now and then a small dome.</summary>
    Flat,

    /// <summary>Steep slate with windows in it and chimneys behind.</summary>
    Mansard,

    /// <summary>A pointed front with a chimney.</summary>
    Gabled,

    /// <summary>Storey upon storey under a flat top.</summary>
    Tower,
}

/// <summary>
/// How the common houses of a city are built, and the colours that their walls and roofs may have by daylight.
/// </summary>
public sealed record HouseStyle(Roof Roof, string Walls, string Roofs)
{
    private readonly SKColor[] _walls = Colors(Walls);
    private readonly SKColor[] _roofs = Colors(Roofs);

    /// <summary>The height of a house as a share of its width: the least, and how much more there may be.</summary>
    public (float Least, float More) Height { get; init; } = (.9f, .6f);

    internal void Paint(SKCanvas canvas, SKRect house, Chance chance, Hour hour)
    {
        var (wall, roof) = (hour.On(chance.Of(_walls)), chance.Of(_roofs).Under(hour.RoofLight));
        var (x, top, width) = (house.Left, house.Top, house.Width);
        canvas.Fill(x, top, width, house.Height + 30, wall);
        var side = new Shades((0, Css.White(.16f)), (1, hour.Shade));
        canvas.Fill(x, top, width, house.Height + 30, side.Across(x, x + width));
        canvas.Fill(x, top, width, 2.2f, hour.Shade);
        PaintRoof(canvas, x, top, width, wall, roof, hour);
        PaintWindows(canvas, house, chance, hour);
    }

    private void PaintRoof(SKCanvas canvas, float x, float top, float width, SKColor wall, SKColor roof, Hour hour)
    {
        var ridge = top - width * .34f;
        switch (Roof)
        {
            case Roof.Tiled:
                Slope(canvas, x, top, width, ridge, .2f, roof);
                break;
            case Roof.Flat:
                canvas.Fill(x - .8f, top - 1.6f, width + 1.6f, 2.6f, wall.Lit(1.08f));
                if (width % 1 < .16f)
                    PaintDome(canvas, x + width / 2, top - 1.6f, width * .28f, roof);
                break;
            case Roof.Mansard:
                canvas.Fill(x + width * .16f, ridge - 4, width * .12f, 7, wall);
                canvas.Fill(x + width * .72f, ridge - 3, width * .12f, 6, wall);
                Slope(canvas, x, top, width, ridge, .1f, roof);
                for (var i = 0; i < 2; i++)
                    canvas.Fill(x + width * (.24f + i * .36f), top - width * .22f, width * .14f, width * .17f, wall);
                break;
            case Roof.Gabled:
                canvas.Fill(x + width * .74f, ridge - 2, width * .14f, width * .3f, roof.Lit(.8f));
                Slope(canvas, x, top, width, ridge - width * .12f, .46f, roof);
                break;
            case Roof.Tower:
                canvas.Fill(x + width * .2f, top - 3, width * .35f, 3.4f, roof);
                canvas.Fill(x - .4f, top - .8f, width + .8f, 1.6f, wall.Lit(1.1f));
                break;
        }
        if (Roof is Roof.Tiled or Roof.Mansard)
            canvas.Fill(x + width * .2f, ridge, width * .6f, .8f, Css.White(hour.HasStars ? .16f : .28f));
    }

    private static void PaintDome(SKCanvas canvas, float x, float foot, float radius, SKColor color)
    {
        using var paint = ((Ink)color).Fill();
        canvas.DrawArc(new SKRect(x - radius, foot - radius, x + radius, foot + radius), 180, 180, true, paint);
    }

    private static void Slope(SKCanvas canvas, float x, float top, float width, float ridge, float inset, SKColor roof)
    {
        using var slope = Shape.Polygon(
            new(x - 1.5f, top + .6f),
            new(x + width * inset, ridge),
            new(x + width * (1 - inset), ridge),
            new(x + width + 1.5f, top + .6f)
        );
        canvas.Fill(slope, roof);
    }

    private void PaintWindows(SKCanvas canvas, SKRect house, Chance chance, Hour hour)
    {
        var isModern = Roof == Roof.Tower;
        var columns = (house.Width > 20 ? 3 : 2) + (isModern ? 2 : 0);
        var width = house.Width / (columns * 2.1f);
        var height = width * 1.45f;
        var arch = isModern ? default : new SKPoint(width / 2, width / 2);
        for (var y = 4f; y < house.Height - 2; y += height * 1.75f)
        for (var i = 0; i < columns; i++)
        {
            var place = SKRect.Create(
                house.Left + house.Width * (i + .5f) / columns - width / 2,
                house.Top + y,
                width,
                height
            );
            using var window = new SKRoundRect();
            window.SetRectRadii(place, [arch, arch, default, default]);
            canvas.Fill(window, chance.Next() < hour.Lit ? Css.Color("#ffe08a") : hour.Window);
        }
    }

    private static SKColor[] Colors(string list) => [.. list.Split(' ').Select(Css.Color)];
}
