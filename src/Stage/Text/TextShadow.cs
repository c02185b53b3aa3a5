using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>
/// The letters once more behind themselves: sharp, or with a blur (twice the Gaussian's sigma). Without an offset it is
/// a halo.
/// </summary>
public readonly record struct TextShadow(float X, float Y, float Blur, SKColor Color)
{
    internal float Reach => Math.Max(Math.Abs(X), Math.Abs(Y)) + 1.5f * Blur;

    internal TextShadow Scaled(float by) => new(X * by, Y * by, Blur * by, Color);

    /// <summary>Shadows as style sheets write them: "0 2 #6d3d08, 0 3 4 rgba(0,0,0,.45)".</summary>
    /// <exception cref="FormatException">One of them is neither two nor three numbers and a colour.</exception>
    public static IReadOnlyList<TextShadow> ParseAll(string text) => [.. Shades.Split(text).Select(Parse)];

    private static TextShadow Parse(string text)
    {
        var words = text.Trim().Split(' ', 4, StringSplitOptions.RemoveEmptyEntries);
        var hasBlur =
            words.Length == 4 && float.TryParse(words[2], System.Globalization.CultureInfo.InvariantCulture, out _);
        if (words.Length < 3)
            throw new FormatException($"'{text}' is no shadow.");
        return new TextShadow(
            Css.Number(words[0]),
            Css.Number(words[1]),
            hasBlur ? Css.Number(words[2]) : 0,
            Css.Color(string.Join(' ', words[(hasBlur ? 3 : 2)..]))
        );
    }
}
