using SkiaSharp;

namespace Kestrune.Client.Features.DiceBoard;

/// <summary>
/// Base of the landscapes behind a boss. It paints what they have in common, such as skies, hills and clouds.
/// </summary>
public abstract record ScenePainter : Painter
{
    protected const float Width = 612;
    protected const float Height = 396;

    public float Radius { get; init; } = 104;

    public sealed override void Paint(SKCanvas canvas, SKSize size)
    {
        canvas.Scale(size.Width / Width);
        var window = Shape.Box(0, 0, Width, Height, Radius);
        canvas.Save();
        canvas.ClipRoundRect(window, antialias: true);
        PaintScene(canvas, new Chance(5));
        canvas.Restore();
        canvas.InnerShadow(window, 6, 16, Css.Black(.6f));
    }

    protected abstract void PaintScene(SKCanvas canvas, Chance chance);

    protected static void Sky(SKCanvas canvas, Shades tones) =>
        canvas.Fill(0, 0, Width, Height, tones.Down(0, Height * .8f));

    /// <summary>Paints the sun, the moon or a glow without a disc, with soft light around it.</summary>
    protected static void Light(SKCanvas canvas, float x, float y, float radius, SKColor disc, SKColor shine, int rays)
    {
        var halo = new Shades((0, shine.Faded(.95f)), (.14f, shine.Faded(.5f)), (1, shine.Faded(0)));
        canvas.Fill(0, 0, Width, Height, halo.Around(x, y, 20, 210));
        var beam = new Shades((0, shine.Faded(.16f)), (1, shine.Faded(0)));
        using var ink = ((Ink)beam.Around(x, y, 40, 300)).Fill();
        for (var i = 0; i < rays; i++)
        {
            using var wedge = new SKPathBuilder();
            wedge.MoveTo(x, y);
            wedge.ArcTo(new SKRect(x - 300, y - 300, x + 300, y + 300), 11 + i * 360f / rays, 11, false);
            wedge.Close();
            using var path = wedge.Detach();
            canvas.DrawPath(path, ink);
        }
        canvas.Fill(Shape.Circle(x, y, radius), disc);
    }

    protected static void Stars(SKCanvas canvas, Chance chance, int count)
    {
        for (var i = 0; i < count; i++)
        {
            var light = chance.Next() * .7f;
            var (x, y) = (chance.Next() * Width, chance.Next() * Height * .3f);
            canvas.Fill(Shape.Circle(x, y, .6f + chance.Next()), Css.Rgba(255, 240, 225, light));
        }
    }

    /// <summary>Paints a row of hills or waves in one colour.</summary>
    /// <param name="level">How far down the hills lie, as a share of the picture's height.</param>
    /// <param name="height">How much the hills rise and fall.</param>
    /// <param name="pace">How close the waves follow each other.</param>
    /// <param name="phase">Where the waves begin; another number gives other hills.</param>
    protected static void Ridge(SKCanvas canvas, float level, float height, float pace, float phase, Ink ink)
    {
        using var builder = new SKPathBuilder();
        builder.MoveTo(0, Height);
        for (var x = 0f; x <= Width + 8; x += 8)
        {
            var wave =
                MathF.Sin(x * pace + phase)
                + .6f * MathF.Sin(x * pace * 2.3f + phase * 2)
                + .25f * MathF.Sin(x * pace * 6 + phase);
            builder.LineTo(x, Height * level - height * wave);
        }
        builder.LineTo(Width, Height);
        using var path = builder.Detach();
        canvas.Fill(path, ink);
    }

    protected static void Cloud(SKCanvas canvas, float x, float y, float size, SKColor color)
    {
        using var builder = new SKPathBuilder();
        builder.AddOval(Oval(x, y, 46 * size, 8 * size));
        builder.AddOval(Oval(x - 12 * size, y - 7 * size, 18 * size, 11 * size));
        builder.AddOval(Oval(x + 13 * size, y - 9 * size, 22 * size, 14 * size));
        using var path = builder.Detach();
        canvas.Fill(path, color);
    }

    protected static void Pine(SKCanvas canvas, float x, float y, float height, Ink ink)
    {
        for (var i = 0; i < 4; i++)
        {
            var (top, foot) = (y - height * (1 - i * .17f), y - height * (.66f - i * .2f));
            var half = height * (.13f + i * .065f);
            using var bough = Shape.Polygon(new(x, top), new(x + half, foot), new(x - half, foot));
            canvas.Fill(bough, ink);
        }
    }

    /// <summary>Paints the ground on which the boss stands.</summary>
    protected static void Ground(SKCanvas canvas, Chance chance, Shades tones, SKColor light, SKColor dark)
    {
        using var path = SKPath.ParseSvgPathData("M0 332.6C183.6 293 367.2 301 612 340.6V396H0Z");
        canvas.Fill(path, tones.Down(Height * .76f, Height));
        for (var i = 0; i < 60; i++)
        {
            var (x, y) = (chance.Next() * Width, Height * (.84f + chance.Next() * .14f));
            Fleck(
                canvas,
                x,
                y,
                4 + chance.Next() * 14,
                1.2f + chance.Next() * 1.6f,
                chance.Next() < .5f ? light : dark
            );
        }
    }

    protected static void Fleck(SKCanvas canvas, float x, float y, float width, float height, Ink ink) =>
        canvas.Fill(new SKRoundRect(Oval(x, y, width, height), width, height), ink);

    private static SKRect Oval(float x, float y, float width, float height) =>
        new(x - width, y - height, x + width, y + height);
}
