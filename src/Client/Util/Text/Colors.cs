using SkiaSharp;

namespace Kestrune.Client.Util;

/// <summary>Makes colours from numbers, and changes their opacity.</summary>
public static class Colors
{
    /// <param name="value">The opacity, from 0 to 1.</param>
    public static SKColor SetAlpha(this SKColor color, float value) =>
        color.WithAlpha((byte)MathF.Round(Math.Clamp(value, 0, 1) * 255));

    public static SKColor FromChannels(int r, int g, int b, int a = 255) =>
        new(Channel(r), Channel(g), Channel(b), Channel(a));

    /// <summary>Makes an opaque colour from a number such as 0xRRGGBB.</summary>
    public static SKColor FromRGB(uint color) => FromRGBA(color | 0xff000000);

    public static SKColor FromRGB(int color) => FromRGB((uint)color);

    /// <summary>Makes a colour from a number such as 0xAARRGGBB, which begins with the opacity.</summary>
    public static SKColor FromRGBA(uint color) => new(color);

    public static SKColor FromRGBA(int color) => FromRGBA((uint)color);

    private static byte Channel(int value) => (byte)Math.Clamp(value, 0, 255);
}
