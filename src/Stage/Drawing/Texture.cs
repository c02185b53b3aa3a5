using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>
/// A square tile of fibres or specks that is kept as an image and repeated, since they are too fine and too many to be drawn for
/// every piece of felt or leather.
/// </summary>
internal abstract record Texture : Painter
{
    private const float Side = 256;

    public override void Paint(SKCanvas canvas, SKSize size) => Paint(canvas, size, new Chance(7));

    protected abstract void Paint(SKCanvas canvas, SKSize size, Chance chance);

    /// <summary>Covers an area of the canvas with the texture.</summary>
    /// <param name="number">A number that shifts the texture, so that two areas look different.</param>
    public void Lay(SKCanvas canvas, SKRect area, int number)
    {
        var matrix = canvas.TotalMatrix;
        var scale = MathF.Sqrt(matrix.ScaleX * matrix.ScaleX + matrix.SkewY * matrix.SkewY);
        var tile = PaintCache.Shared.Get(this, new SKSize(Side, Side), scale);
        var place = SKMatrix
            .CreateTranslation(area.Left + number * 97 % Side, area.Top + number * 61 % Side)
            .PreConcat(SKMatrix.CreateScale(1 / scale, 1 / scale));
        var tiles = SKShader.CreateImage(
            tile,
            SKShaderTileMode.Repeat,
            SKShaderTileMode.Repeat,
            SKSamplingOptions.Default,
            place
        );
        canvas.Fill(area.Left, area.Top, area.Width, area.Height, tiles);
    }
}

/// <summary>The texture of wool: short soft fibres, lighter and darker than their ground.</summary>
internal sealed record WoolTexture : Texture
{
    protected override void Paint(SKCanvas canvas, SKSize size, Chance chance)
    {
        var (light, dark) = (new List<SKPoint>(), new List<SKPoint>());
        for (var i = 0; i < size.Width * size.Height / 26; i++)
        {
            var (angle, length) = (chance.Next() * 6.3f, 1.5f + chance.Next() * 2.6f);
            var start = new SKPoint(chance.Next() * size.Width, chance.Next() * size.Height);
            var end = new SKPoint(start.X + MathF.Cos(angle) * length, start.Y + MathF.Sin(angle) * length);
            (chance.Next() < .5f ? light : dark).AddRange([start, end]);
        }
        using var pen = ((Ink)Css.White(.05f)).Stroke(.6f);
        canvas.DrawPoints(SKPointMode.Lines, [.. light], pen);
        pen.Color = Css.Black(.085f);
        canvas.DrawPoints(SKPointMode.Lines, [.. dark], pen);
    }
}

/// <summary>The grain of leather: fine specks of several sizes.</summary>
internal sealed record GrainTexture : Texture
{
    protected override void Paint(SKCanvas canvas, SKSize size, Chance chance)
    {
        var specks = new List<SKPoint>[6];
        for (var i = 0; i < specks.Length; i++)
            specks[i] = [];
        for (var i = 0; i < size.Width * size.Height * .088f; i++)
            specks[chance.Below(specks.Length)]
                .Add(new SKPoint(chance.Next() * size.Width, chance.Next() * size.Height));
        using var pen = new SKPaint { IsAntialias = true, StrokeCap = SKStrokeCap.Round };
        for (var i = 0; i < specks.Length; i++)
        {
            pen.Color = i % 2 == 0 ? Css.Rgba(255, 244, 224, .1f) : Css.Rgba(40, 14, 2, .1f);
            pen.StrokeWidth = .9f + i / 2 * .35f;
            canvas.DrawPoints(SKPointMode.Points, [.. specks[i]], pen);
        }
    }
}
