using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>A piece of leather with its grain and a seam along the edge.</summary>
public sealed record LeatherPainter : Painter
{
    public Shades Tones { get; init; } = "#41939b, #2c6f7b";

    public float Radius { get; init; } = 16;

    public float Stitch { get; init; } = 8;

    public SKColor Thread { get; init; } = Css.Color("rgba(196,240,238,.34)");

    public int Seed { get; init; } = 1;

    public override float Bleed => 8;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var shape = Shape.Box(size, Radius);
        canvas.Shadow(shape, 1.8f, 4, "rgba(3,14,14,.55)");
        canvas.Fill(shape, Tones.Down(0, size.Height));
        canvas.Save();
        canvas.ClipRoundRect(shape, antialias: true);
        Grain(canvas, SKRect.Create(size), Seed, .06f);
        canvas.Stroke(shape, 2.2f, "rgba(255,240,215,.24)");
        canvas.Restore();
        if (Stitch > 0)
            canvas.Dash(shape.Grown(-Stitch), 1.4f, 6, 4, Thread);
    }

    /// <summary>The fine light and dark grain of leather, for any piece of it; the density is in specks a square unit.</summary>
    public static void Grain(SKCanvas canvas, SKRect area, int seed, float density)
    {
        var chance = new Chance(seed);
        var specks = new List<SKPoint>[6];
        for (var i = 0; i < specks.Length; i++)
            specks[i] = [];
        for (var i = 0; i < area.Width * area.Height * density; i++)
            specks[chance.Below(specks.Length)]
                .Add(new(chance.Next(area.Left, area.Right), chance.Next(area.Top, area.Bottom)));
        using var pen = new SKPaint { IsAntialias = true, StrokeCap = SKStrokeCap.Round };
        for (var i = 0; i < specks.Length; i++)
        {
            pen.Color = i % 2 == 0 ? Css.Rgba(255, 244, 224, .1f) : Css.Rgba(40, 14, 2, .1f);
            pen.StrokeWidth = .8f + i / 2 * .3f;
            canvas.DrawPoints(SKPointMode.Points, [.. specks[i]], pen);
        }
    }
}
