namespace Kestrune.Client.Common;

/// <summary>The ways to write an amount in features.</summary>
public enum FormatType
{
    /// <summary>The amount in full up to 9,999, and abbreviated above it: 12K, 1.5M</summary>
    SHORT = 0,
    SHORT_GROUP = 1,
    LONG_1_DIGIT = 2,
    LONG_2_DIGIT = 3,
    LONG_NO_DECIMAL = 4,

    /// <summary>The whole part of the amount, without a minus or "%".</summary>
    PERCENTAGE = 5,
    Native = 6,
}

/// <summary>Writes amounts, and reads them back.</summary>
public static class NumberFormat
{
    /// <param name="iso">
    /// A currency such as "USD", whose symbol is written before the amount, or a unit such as "XP-", which is written after the
    /// amount without the "-". Null or empty adds nothing.
    /// </param>
    public static string Format(double value, string? iso, FormatType format) => Format((decimal)value, iso, format);

    /// <inheritdoc cref="Format(double, string, FormatType)"/>
    public static string Format(long value, string? iso, FormatType format) => Format((decimal)value, iso, format);

    private static string Format(decimal value, string? iso, FormatType format)
    {
        var amount = Math.Abs(value);
        return format switch
        {
            FormatType.SHORT or FormatType.SHORT_GROUP => Decorate(
                value,
                iso,
                ShortNumber.Write(amount, group: amount <= 9_999 || format == FormatType.SHORT_GROUP)
            ),
            FormatType.LONG_1_DIGIT => Decorate(value, iso, FormatLong(amount, 1)),
            FormatType.LONG_2_DIGIT => Decorate(value, iso, FormatLong(amount, 2)),
            FormatType.LONG_NO_DECIMAL => Decorate(value, iso, FormatLong(amount, 0)),
            FormatType.PERCENTAGE => $"{Math.Floor(amount)}",
            FormatType.Native => $"{amount}",
            _ => "",
        };
    }

    public static string FormatLong(decimal amount, int decimals) => amount.ToString($"N{Math.Max(decimals, 0)}");

    public static string FormatNumber_Max(int value, int max) => value <= max ? $"{value}" : $"{max}+";

    public static string GetCurrencySymbol(string currencyIsoCode) =>
        currencyIsoCode switch
        {
            "USD" or "CAD" or "AUD" or "MXP" => "$",
            "EUR" => "€",
            "GBP" => "£",
            "JPY" or "CNY" => "¥",
            "ILS" => "₪",
            "SEK" => "Kr",
            _ => currencyIsoCode,
        };

    /// <summary>
    /// Reads a whole number from the digits in a text, and ignores all other characters. Throws when there are no digits.
    /// </summary>
    public static float Unformat(string text) => float.Parse(Digits(text));

    public static long UnformatToLong(string text) => long.Parse(Digits(text));

    internal static string Decorate(decimal value, string? iso, string text)
    {
        var sign = value < 0 ? "-" : "";
        if (string.IsNullOrEmpty(iso))
            return sign + text;
        return iso.Split('-') is [var unit, _, ..] ? $"{sign}{text} {unit}" : sign + GetCurrencySymbol(iso) + text;
    }

    private static string Digits(string text) => string.Concat(text.Where(char.IsAsciiDigit));
}
