using Kestrune.Content;
using SkiaSharp;

namespace Kestrune.Client.Game.Art;

/// <summary>Draws the numbers that belong to a painted thing, such as the cube or a checker.</summary>
internal static class Numerals
{
    private static readonly Lazy<SKTypeface> Face = new(() =>
        SKTypeface.FromFile(Path.Combine(ContentFolder.Path, "fonts", "Baloo2_800ExtraBold.ttf"))
    );

    /// <summary>Draws a text that is centred on x, with its baseline at y.</summary>
    public static void Draw(SKCanvas canvas, string text, float x, float y, float size, SKColor color)
    {
        using var font = new SKFont(Face.Value, size) { Subpixel = true, Edging = SKFontEdging.Antialias };
        using var paint = new SKPaint { IsAntialias = true, Color = color };
        canvas.DrawText(text, x, y, SKTextAlign.Center, font, paint);
    }
}
