namespace Kestrune.Client.Util;

/// <summary>The ways to write an amount.</summary>
public enum CurrencyFormat
{
    /// <summary>An abbreviated amount without a thousands separator: 9999, 12K, 1.5M.</summary>
    SHORT = 0,

    /// <summary>An abbreviated amount: 9,999, 12K, 1.5M.</summary>
    SHORT_GROUP = 1,

    /// <summary>All digits, with two decimals, or without decimals for a whole amount.</summary>
    LONG = 2,
    LONG_1_DIGIT = 3,
    LONG_2_DIGIT = 4,
    LONG_NO_DECIMAL = 5,

    /// <summary>The amount rounded down to a whole number, without a minus or a "%".</summary>
    PERCENTAGE = 6,
    Native = 7,
}

/// <summary>
/// Writes amounts: <see cref="Long(long)"/> with all digits, <see cref="Short(long)"/> where there is little room, and prices
/// with <see cref="Format(double, string, CurrencyFormat)"/>.
/// </summary>
public static class Currency
{
    /// <param name="iso">
    /// A currency such as "USD", whose symbol is written before the amount, or a unit such as "XP-", which is written after the
    /// amount without the "-". Null or empty adds nothing.
    /// </param>
    public static string Format(double value, string? iso, CurrencyFormat format) =>
        Format((decimal)value, iso, format);

    /// <inheritdoc cref="Format(double, string, CurrencyFormat)"/>
    public static string Format(long value, string? iso, CurrencyFormat format) => Format((decimal)value, iso, format);

    /// <summary>Writes a number where there is little room: 9,999, 12K, 1.5M.</summary>
    public static string Short(double value) => Format(value, "", CurrencyFormat.SHORT_GROUP);

    /// <inheritdoc cref="Short(double)"/>
    public static string Short(long value) => Format(value, "", CurrencyFormat.SHORT_GROUP);

    /// <summary>Writes a short amount of coins with the picture of a coin before it, for rich text.</summary>
    public static string WithCoin(double value) => $"<sprite=0> {Short(value)}";

    /// <summary>Writes a number without abbreviating it, with up to two decimals.</summary>
    public static string Long(double value) => Format(value, "", CurrencyFormat.LONG);

    /// <inheritdoc cref="Long(double)"/>
    public static string Long(long value) => Format(value, "", CurrencyFormat.LONG);

    private static string Format(decimal value, string? iso, CurrencyFormat format)
    {
        var amount = Math.Abs(value);
        return format switch
        {
            CurrencyFormat.SHORT => Decorate(ShortNumber.Write(amount, group: false)),
            CurrencyFormat.SHORT_GROUP => Decorate(
                ShortNumber.Write(amount, group: decimal.IsInteger(amount) || amount > 9_999)
            ),
            CurrencyFormat.LONG => Decorate(FormatNumber(amount, 2).Replace(".00", "")),
            CurrencyFormat.LONG_1_DIGIT => Decorate(FormatNumber(amount, 1)),
            CurrencyFormat.LONG_2_DIGIT => Decorate(FormatNumber(amount, 2)),
            CurrencyFormat.LONG_NO_DECIMAL => Decorate(FormatNumber(amount, 0)),
            CurrencyFormat.PERCENTAGE => $"{Math.Floor(amount)}",
            CurrencyFormat.Native => $"{amount}",
            _ => Decorate(""),
        };

        string Decorate(string text) => NumberFormat.Decorate(value, iso, text);
    }

    public static string FormatNumber(decimal value, int decimals = 0) => NumberFormat.FormatLong(value, decimals);

    public static string FormatNumber_Max(int value, int max) => NumberFormat.FormatNumber_Max(value, max);

    public static string GetCurrencySymbol(string currencyIsoCode) => NumberFormat.GetCurrencySymbol(currencyIsoCode);

    public static float Unformat(string text) => NumberFormat.Unformat(text);

    public static long UnformatToLong(string text) => NumberFormat.UnformatToLong(text);
}
