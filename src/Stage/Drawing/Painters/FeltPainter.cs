using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>Felt, lit in the middle, with the short soft fibres of wool.</summary>
public sealed record FeltPainter : Painter
{
    public Shades Tones { get; init; } = Hue.Sea.Felt;

    public float Radius { get; init; } = 4;

    public int Seed { get; init; } = 1;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var (width, height) = (size.Width, size.Height);
        canvas.Save();
        canvas.ClipRoundRect(Shape.Box(size, Radius), antialias: true);
        canvas.Fill(0, 0, width, height, Tones.Around(width / 2, height * .42f, 0, height * .72f));
        var chance = new Chance(Seed);
        var (light, dark) = (new List<SKPoint>(), new List<SKPoint>());
        for (var i = 0; i < width * height / 26; i++)
        {
            var (angle, length) = (chance.Next() * 6.3f, 1.5f + chance.Next() * 2.6f);
            var start = new SKPoint(chance.Next() * width, chance.Next() * height);
            var end = new SKPoint(start.X + MathF.Cos(angle) * length, start.Y + MathF.Sin(angle) * length);
            (chance.Next() < .5f ? light : dark).AddRange([start, end]);
        }
        using var lightPen = ((Ink)Css.White(.05f)).Stroke(.6f);
        using var darkPen = ((Ink)Css.Black(.085f)).Stroke(.6f);
        canvas.DrawPoints(SKPointMode.Lines, [.. light], lightPen);
        canvas.DrawPoints(SKPointMode.Lines, [.. dark], darkPen);
        canvas.Restore();
    }
}
