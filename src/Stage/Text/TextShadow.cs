using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>
/// The shadow of a text: a copy of the letters behind them, sharp or blurred. The blur is twice the sigma of the Gaussian.
/// Without an offset, a blurred shadow is a halo.
/// </summary>
public readonly record struct TextShadow(float X, float Y, float Blur, SKColor Color)
{
    internal float Reach => Math.Max(Math.Abs(X), Math.Abs(Y)) + 1.5f * Blur;

    internal TextShadow Scaled(float by) => new(X * by, Y * by, Blur * by, Color);

    /// <summary>Reads shadows in the notation of style sheets: "0 2 #6d3d08, 0 3 4 rgba(0,0,0,.45)".</summary>
    /// <exception cref="FormatException">A shadow isn't written as two or three numbers and a colour.</exception>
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
