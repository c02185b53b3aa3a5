/*
 * Blends numbers, points, sizes and colours one component at a time, all through the same linear
 * formula.
 */
using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>Interpolates between two values. Shares below 0 and above 1 extrapolate.</summary>
internal static class Mix
{
    public static float Number(float a, float b, float share) => a + (b - a) * share;

    public static SKPoint Point(SKPoint a, SKPoint b, float share) =>
        new(Number(a.X, b.X, share), Number(a.Y, b.Y, share));

    public static SKSize Size(SKSize a, SKSize b, float share) =>
        new(Number(a.Width, b.Width, share), Number(a.Height, b.Height, share));

    /// <summary>
    /// Alpha doesn't weight the other channels, so a blend towards transparent black also darkens.
    /// </summary>
    public static SKColor Color(SKColor a, SKColor b, float share) =>
        new(
            Channel(a.Red, b.Red, share),
            Channel(a.Green, b.Green, share),
            Channel(a.Blue, b.Blue, share),
            Channel(a.Alpha, b.Alpha, share)
        );

    /// <summary>
    /// Clamping keeps extrapolated shares within a byte: 200 to 250 at 1.2 gives 260, stored as
    /// 255.
    /// </summary>
    private static byte Channel(byte a, byte b, float share) =>
        (byte)Math.Clamp(MathF.Round(Number(a, b, share)), 0, 255);
}
