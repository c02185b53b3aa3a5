using SkiaSharp;

namespace Kestrune.Client.Features.Milestone;

/// <summary>The curve of the road, which leads from left to right with slight bends up and down.</summary>
internal static class RoadCurve
{
    private const float Wave = 390;
    private const float Height = 11;
    private const float Step = 12;

    /// <summary>How far the road bends down at a distance from the landscape's edge; negative where it bends up.</summary>
    public static float At(float x) => Height * MathF.Sin(x * 2 * MathF.PI / Wave) - Height * .4f * MathF.Sin(x / 97);

    /// <summary>
    /// Creates a band that follows the road, with its edges at the given distances above and below the road's middle.
    /// </summary>
    public static SKPath Band(float from, float to, float middle, float above, float below)
    {
        using var band = new SKPathBuilder();
        band.MoveTo(from, middle + At(from) - above);
        for (var x = from + Step; x < to; x += Step)
            band.LineTo(x, middle + At(x) - above);
        band.LineTo(to, middle + At(to) - above);
        band.LineTo(to, middle + At(to) + below);
        for (var x = to - Step; x > from; x -= Step)
            band.LineTo(x, middle + At(x) + below);
        band.LineTo(from, middle + At(from) + below);
        band.Close();
        return band.Detach();
    }
}
