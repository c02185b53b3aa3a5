/*
 * Turns a time span into text by preparing one candidate per unit and letting GetFormatString pick
 * one by the length of the time. The overloads on long get the remaining time from DateUtils.Until
 * and hand it to the TimeSpan overload of the same name. FormatWithoutDays makes no such choice
 * and formats the clock directly.
 */
namespace Kestrune.Client.Common;

/// <summary>Writes a remaining time as a clock, in full ("2 Days"), or abbreviated ("2d 05h").</summary>
public static class QuillmarTimeSpanFormattingExtensions
{
    /// <summary>
    /// The custom format has no place for days or a sign, so 1 day 02:03:04 gives "02:03:04".
    /// </summary>
    public static string FormatWithoutDays(this TimeSpan timeSpan) => timeSpan.ToString(@"hh\:mm\:ss");

    public static string FormatFull(this TimeSpan timeSpan) =>
        GetFormatString(
            timeSpan,
            $"{(long)timeSpan.TotalDays} Days",
            $"{(long)timeSpan.TotalHours} Hours",
            $"{(long)timeSpan.TotalMinutes} Minutes",
            " 1 Minute",
            "< 1 Minute"
        );

    public static string FormatAbbreviated(this TimeSpan timeSpan)
    {
        // Serves as both the minutes and the one-minute text, since "01m" needs no separate
        // singular.
        var minutes = $"{(long)timeSpan.TotalMinutes:00}m";
        // Only the days text has a second unit: 36 hours give "1d 12h", while 5 hours 40 minutes
        // give "05h".
        return GetFormatString(
            timeSpan,
            $"{(long)timeSpan.TotalDays}d {timeSpan.Hours:00}h",
            $"{(long)timeSpan.TotalHours:00}h",
            minutes,
            minutes,
            "< 1m"
        );
    }

    /// <summary>
    /// Writes the time until a moment in Unix seconds as hours, minutes and seconds, and leaves out whole days.
    /// </summary>
    public static string FormatWithoutDays(this long timestamp) => DateUtils.Until(timestamp).FormatWithoutDays();

    public static string FormatFull(this long timestamp) => DateUtils.Until(timestamp).FormatFull();

    public static string FormatAbbreviated(this long timestamp) => DateUtils.Until(timestamp).FormatAbbreviated();

    /// <summary>
    /// The order of the cases matters, as a time of two days also passes the tests for hours and
    /// minutes. The comparisons are strict, so exactly 24 hours count as hours, and exactly 60
    /// seconds reach the one-minute text. Zero and negative times fall through to the last case.
    /// </summary>
    private static string GetFormatString(
        TimeSpan timeSpan,
        string daysFormat,
        string hoursFormat,
        string minutesFormat,
        string oneMinuteFormat,
        string underMinuteFormat
    ) =>
        timeSpan switch
        {
            { TotalDays: > 1 } => daysFormat,
            { TotalHours: > 1 } => hoursFormat,
            { TotalMinutes: > 1 } => minutesFormat,
            { Minutes: 1 } => oneMinuteFormat,
            _ => underMinuteFormat,
        };
}
