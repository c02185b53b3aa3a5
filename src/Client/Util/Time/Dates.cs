namespace Kestrune.Client.Util;

/// <summary>Writes the remaining seconds of a timer as a text.</summary>
public static class Dates
{
    /// <summary>The ways to write a remaining time.</summary>
    public enum TimerTextMode
    {
        DDHHMMSS_Short = 0,
        DDHHMMSS = 1,
        HHMMSS = 2,
        MMSS = 3,
        S = 4,
        DDHHMMSS_72Hours = 5,
        DDHHMMSS_DetailedLetters = 6,
    }

    public static string Convert(float seconds, TimerTextMode mode) =>
        mode switch
        {
            TimerTextMode.DDHHMMSS_Short => ConvertToDDHHMMSS_Short(seconds),
            TimerTextMode.DDHHMMSS => ConvertToDDHHMMSS(seconds),
            TimerTextMode.HHMMSS => ConvertToHHMMSS(seconds),
            TimerTextMode.MMSS => ConvertToMMSS(seconds),
            TimerTextMode.S => ConvertToS(seconds),
            TimerTextMode.DDHHMMSS_72Hours => ConvertToDDHHMMSS_72Hours(seconds),
            TimerTextMode.DDHHMMSS_DetailedLetters => ConvertToDDHHMMSS_DetailedLetters(seconds),
            _ => throw new ArgumentOutOfRangeException(nameof(mode), mode, null),
        };

    public static string ConvertToHHMMSS(float seconds) => DateUtils.Clock(Span(seconds));

    public static string ConvertToMMSS(float seconds) => Span(seconds).ToString(@"mm\:ss");

    public static string ConvertToS(float seconds) => $"{seconds}";

    public static string ConvertToDDHHMMSS(float seconds) => DateUtils.TimespanToDate(Span(seconds));

    public static string ConvertToDDHHMMSS_Short(float seconds) => DateUtils.TimespanToDate_Short(Span(seconds));

    /// <summary>Writes hours, minutes and seconds for up to three days, and the number of days for longer times.</summary>
    public static string ConvertToDDHHMMSS_72Hours(float seconds) => DateUtils.TimespanToHoursDate(Span(seconds), 3);

    public static string ConvertToDDHHMMSS_DetailedLetters(float seconds) =>
        DateUtils.TimespanToDetailedLetters(Span(seconds));

    /// <summary>Rounds to milliseconds, so that 59.9999 seconds are a minute.</summary>
    private static TimeSpan Span(float seconds) => TimeSpan.FromMilliseconds(Math.Round(seconds * 1000.0));
}
