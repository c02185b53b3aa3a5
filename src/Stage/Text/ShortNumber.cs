using System.Globalization;
using System.Text.RegularExpressions;

namespace Kestrune.Stage;

/// <summary>Abbreviates numbers where there is little room: 12K, 1.5M.</summary>
public static partial class ShortNumber
{
    private static readonly (decimal Divisor, string Letter)[] Scales =
    [
        (1_000_000_000_000, "T"),
        (1_000_000_000, "B"),
        (1_000_000, "M"),
        (1_000, "K"),
    ];

    /// <summary>
    /// Writes an amount, abbreviated above 9,999, with at most one decimal. Amounts with a K have none, except 999,999. The
    /// amount is rounded down, so that the player never reads more than there is.
    /// </summary>
    public static string Write(decimal amount, bool group)
    {
        var (divisor, letter) = amount > 9_999 ? Scales.First(s => amount >= s.Divisor) : (1, "");
        var digits = amount is > 9_999 and < 999_999 ? 0 : 1;
        var shown = decimal.Round(amount / divisor, digits, MidpointRounding.ToZero);
        return shown.ToString(group ? "#,##0.#" : "0.#") + letter;
    }

    /// <summary>
    /// Abbreviates all numbers from 1,000,000 on that are written with commas in a text; null when there are none.
    /// </summary>
    internal static string? In(string text) =>
        Millions().IsMatch(text) ? Millions().Replace(text, found => Write(Read(found.Value), group: true)) : null;

    private static decimal Read(string digits) =>
        decimal.Parse(digits, NumberStyles.AllowThousands, CultureInfo.InvariantCulture);

    [GeneratedRegex(@"\d{1,3}(,\d{3}){2,}")]
    private static partial Regex Millions();
}
