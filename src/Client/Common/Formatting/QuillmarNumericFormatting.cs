namespace Kestrune.Client.Common;

/// <summary>How large numbers are abbreviated, and from which value on.</summary>
public sealed record QuillmarNumericFormatting(
    bool UseCommaSeparation = true,
    int MinimumAbbreviatedDecimalValue = 0,
    int MaximumAbbreviatedDecimalValue = 999,
    int MinimumAbbreviationValue = 10_000,
    int DigitsAfterDecimalPoint = 1
)
{
    public static readonly QuillmarNumericFormatting Default = new();
}

/// <summary>Writes numbers, and abbreviates large ones with "K", "M", "B" and "T".</summary>
public static class QuillmarNumericFormattingExtensions
{
    private static readonly (double Value, string Letter)[] Scales = [(1e12, "T"), (1e9, "B"), (1e6, "M"), (1e3, "K")];

    public static string FormatCommaSeparated(this double number) =>
        Math.Round(number, MidpointRounding.AwayFromZero).ToString("#,##0");

    public static string FormatCommaSeparated(this long number) => number.ToString("#,##0");

    /// <summary>Writes a number in full, or abbreviated if it is large.</summary>
    public static string FormatAbbreviation(this double number, QuillmarNumericFormatting? formatting = null)
    {
        formatting ??= QuillmarNumericFormatting.Default;
        if (number >= formatting.MinimumAbbreviationValue)
            return number.FormatAbbreviationRaw(formatting);
        return formatting.UseCommaSeparation ? number.FormatCommaSeparated() : $"{number}";
    }

    public static string FormatAbbreviation(this long number, QuillmarNumericFormatting? formatting = null) =>
        ((double)number).FormatAbbreviation(formatting);

    public static string FormatAbbreviationRaw(this double number, QuillmarNumericFormatting? formatting = null)
    {
        var (value, letter) = Scales.FirstOrDefault(s => number >= s.Value, (1, ""));
        return Abbreviate(number / value, formatting ?? QuillmarNumericFormatting.Default) + letter;
    }

    public static string FormatAbbreviationRaw(this long number, QuillmarNumericFormatting? formatting = null) =>
        ((double)number).FormatAbbreviationRaw(formatting);

    /// <summary>Rounds a number down to the given number of decimals, so that the text never shows more than there is.</summary>
    public static double FormatDecimal(this double shortenedValue, int digitsAfterDecimalPoint)
    {
        var factor = Math.Pow(10, digitsAfterDecimalPoint);
        return Math.Floor(shortenedValue * factor) / factor;
    }

    private static string Abbreviate(double value, QuillmarNumericFormatting formatting)
    {
        var whole = Math.Floor(value);
        var hasDecimals =
            whole >= formatting.MinimumAbbreviatedDecimalValue && whole <= formatting.MaximumAbbreviatedDecimalValue;
        return $"{(hasDecimals ? value.FormatDecimal(formatting.DigitsAfterDecimalPoint) : whole)}";
    }
}
