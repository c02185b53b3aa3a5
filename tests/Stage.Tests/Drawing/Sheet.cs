using SkiaSharp;

namespace Kestrune.Stage.Tests;

/// <summary>Checks what painters paint, and writes pictures beside the tests' output for a person to look at.</summary>
internal static class Sheet
{
    public static void Save(SKSurface surface, string name)
    {
        using var image = surface.Snapshot();
        var file = Path.Combine(AppContext.BaseDirectory, "sheets", name + ".png");
        // Another run of the tests may be writing the same sheet.
        var own = $"{file}.{Environment.ProcessId}";
        Headless.Write(image, own);
        File.Move(own, file, overwrite: true);
    }

    /// <summary>Asserts that a painter paints something, and nothing outside its bleed.</summary>
    public static void Check(Painter painter, SKSize size)
    {
        const int margin = 90;
        var box = SKRect.Create(margin, margin, size.Width, size.Height);
        using var bitmap = new SKBitmap((int)size.Width + 2 * margin, (int)size.Height + 2 * margin);
        using (var canvas = new SKCanvas(bitmap))
            painter.Paint(canvas, box);
        box.Inflate(painter.Bleed, painter.Bleed);
        var (inside, outside) = (0, 0);
        for (var y = 0; y < bitmap.Height; y++)
        for (var x = 0; x < bitmap.Width; x++)
            if (box.Contains(x + .5f, y + .5f))
                inside = Math.Max(inside, bitmap.GetPixel(x, y).Alpha);
            else
                outside = Math.Max(outside, bitmap.GetPixel(x, y).Alpha);
        Assert.True(inside > 20, $"{painter} is not to be seen");
        Assert.True(outside <= 4, $"{painter} reaches out of its bleed with an opacity of {outside}");
    }
}
