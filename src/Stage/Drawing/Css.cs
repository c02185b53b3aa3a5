using System.Globalization;
using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>
/// Reads colours as style sheets write them: "#fff4df", "#0b222be6", "rgba(4,16,21,.55)". Also derives colours from others.
/// </summary>
public static class Css
{
    public static SKColor Color(string text)
    {
        text = text.Trim();
        if (text.StartsWith('#') && SKColor.TryParse(Ordered(text), out var color))
            return color;
        var open = text.IndexOf('(');
        if (open > 0 && text.EndsWith(')') && text.StartsWith("rgb", StringComparison.Ordinal))
        {
            var parts = text[(open + 1)..^1].Split(',');
            if (parts.Length is 3 or 4)
                return Rgba(Byte(parts[0]), Byte(parts[1]), Byte(parts[2]), parts.Length == 4 ? Number(parts[3]) : 1);
        }
        throw new FormatException($"'{text}' is not a colour.");
    }

    public static SKColor Rgba(byte red, byte green, byte blue, float opacity) =>
        new(red, green, blue, (byte)Math.Clamp(opacity * 255 + 0.5f, 0, 255));

    public static SKColor Black(float opacity) => Rgba(0, 0, 0, opacity);

    public static SKColor White(float opacity) => Rgba(255, 255, 255, opacity);

    /// <summary>The colour with its opacity multiplied by a factor.</summary>
    public static SKColor Faded(this SKColor color, float by) =>
        color.WithAlpha((byte)Math.Clamp(color.Alpha * by + 0.5f, 0, 255));

    /// <summary>The colour with its brightness multiplied by a factor: above 1 it becomes lighter, below 1 darker.</summary>
    public static SKColor Lit(this SKColor color, float by) =>
        new(Times(color.Red, by), Times(color.Green, by), Times(color.Blue, by), color.Alpha);

    /// <summary>The colour as it looks under a coloured light.</summary>
    public static SKColor Under(this SKColor color, SKColor light) =>
        new(
            (byte)(color.Red * light.Red / 255),
            (byte)(color.Green * light.Green / 255),
            (byte)(color.Blue * light.Blue / 255),
            color.Alpha
        );

    /// <summary>A mixture of two colours: 0 gives the first, 1 the second.</summary>
    public static SKColor Towards(this SKColor from, SKColor to, float way) =>
        new(
            Between(from.Red, to.Red, way),
            Between(from.Green, to.Green, way),
            Between(from.Blue, to.Blue, way),
            Between(from.Alpha, to.Alpha, way)
        );

    internal static float Number(string text) => float.Parse(text, NumberStyles.Float, CultureInfo.InvariantCulture);

    private static byte Byte(string text) => byte.Parse(text, NumberStyles.Integer, CultureInfo.InvariantCulture);

    private static byte Times(byte value, float by) => (byte)Math.Clamp(value * by + 0.5f, 0, 255);

    private static byte Between(byte from, byte to, float way) =>
        (byte)Math.Clamp(from + (to - from) * way + 0.5f, 0, 255);

    /// <summary>
    /// Moves the opacity to the front of a hex colour: style sheets write it last, the parser expects it first.
    /// </summary>
    private static string Ordered(string hex) =>
        hex.Length switch
        {
            9 => $"#{hex[7..]}{hex[1..7]}",
            5 => $"#{hex[4]}{hex[1..4]}",
            _ => hex,
        };
}
