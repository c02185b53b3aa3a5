namespace Kestrune.Client.Common;

/// <summary>Writes amounts, percentages and durations.</summary>
public static class FormatUtilsExtension
{
    public static string FormatBalance(long price) => price.ToString("#,##0");

    /// <summary>Writes an amount with the picture of a coin before or after it, for rich text.</summary>
    public static string FormatBalanceWithCoinSprite(long price, int spriteIndex, bool addSpace, bool toTheLeft)
    {
        var space = addSpace ? " " : "";
        return toTheLeft
            ? $"<sprite={spriteIndex}>{space}{FormatBalance(price)}"
            : $"{FormatBalance(price)}{space}<sprite={spriteIndex}>";
    }

    public static string FormatAmount(long price) =>
        price switch
        {
            > 999_999 => price.ToString("#,#,,.##M"),
            > 9_999 => price.ToString("#,#,K"),
            _ => FormatBalance(price),
        };

    /// <summary>Converts a fraction to a percentage, such as 0.5 to 50.</summary>
    public static double FormatPercentage(double floatingNumber, int decimalDigits) =>
        Math.Round(floatingNumber * 100, decimalDigits);

    public static int FormatRoundedPercentage(double floatingNumber) =>
        (int)Math.Round(FormatPercentage(floatingNumber, 2));

    /// <summary>Writes a time of up to the given number of days as a clock, and a longer one in rounded days.</summary>
    public static string TimespanToDays(TimeSpan ts, int d) =>
        ts.TotalDays <= d ? DateUtils.Clock(ts) : $"{ts.Days + (ts.Hours >= 12 ? 1 : 0)}{DateUtils.Unit("d", " Days")}";
}
