using SkiaSharp;

namespace Kestrune.Client.Util;

/// <summary>Colours from numbers.</summary>
public static class Colors
{
    /// <param name="color">Any colour.</param>
    /// <param name="value">From 0, invisible, to 1.</param>
    public static SKColor SetAlpha(this SKColor color, float value) =>
        color.WithAlpha((byte)MathF.Round(Math.Clamp(value, 0, 1) * 255));

    public static SKColor FromChannels(int r, int g, int b, int a = 255) =>
        new(Channel(r), Channel(g), Channel(b), Channel(a));

    /// <summary>0xRRGGBB</summary>
    public static SKColor FromRGB(uint color) => FromRGBA(color | 0xff000000);

    public static SKColor FromRGB(int color) => FromRGB((uint)color);

    /// <summary>0xAARRGGBB</summary>
    public static SKColor FromRGBA(uint color) => new(color);

    public static SKColor FromRGBA(int color) => FromRGBA((uint)color);

    private static byte Channel(int value) => (byte)Math.Clamp(value, 0, 255);
}
