using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>The colours that have a meaning throughout the game.</summary>
public static class Tone
{
    /// <summary>The colour of what concerns the player now, such as a target, the selection or the focus.</summary>
    public static readonly SKColor Mint = Css.Color("#86ffd9");

    public static readonly SKColor Ivory = Css.Color("#fff4df");

    /// <summary>The colour of text on ivory.</summary>
    public static readonly SKColor Ink = Css.Color("#43240f");

    /// <summary>The colour of the thin dark line around buttons, ribbons, speech bubbles and signs.</summary>
    public static readonly SKColor Outline = Css.Color("rgba(4,16,21,.55)");

    /// <summary>The colours of progress, such as the filling of a bar, from top to bottom.</summary>
    public static readonly Shades Progress = "#7bf0c4, #2fbf8c 55%, #1c9a6e";

    /// <summary>The colours of gold, from top to bottom.</summary>
    public static readonly Shades Gold = "#ffe594, #f5b93c 55%, #d98f22";

    /// <summary>A filter that multiplies the saturation and the brightness by factors from 0 to 1.</summary>
    public static SKColorFilter Dim(float saturation, float light = 1)
    {
        var (red, green, blue) = (.213f * (1 - saturation), .715f * (1 - saturation), .072f * (1 - saturation));
        // csharpier-ignore
        return SKColorFilter.CreateColorMatrix(
        [
            (red + saturation) * light, green * light, blue * light, 0, 0,
            red * light, (green + saturation) * light, blue * light, 0, 0,
            red * light, green * light, (blue + saturation) * light, 0, 0,
            0, 0, 0, 1, 0,
        ]);
    }
}
