using System.Collections;

namespace Kestrune.Client.Common;

/// <summary>Converts Unix time, writes durations in the player's language, and counts them down.</summary>
public static class DateUtils
{
    private const int Minute = 60;
    private const int Late = 2;

    public static long UnixTimestamp() => Now.Seconds;

    /// <summary>
    /// The end of a countdown in Unix seconds, from the remaining seconds that the server sends. When more than a minute is left,
    /// an end up to two seconds after a full minute is moved back to it, so that all clocks in the lobby change together.
    /// </summary>
    public static long EndIn(long seconds)
    {
        var end = UnixTimestamp() + seconds;
        return seconds > Minute && end % Minute <= Late ? end - end % Minute : end;
    }

    public static long JavaTimestamp() => Now.Miliseconds;

    /// <summary>The seconds until a moment in Unix time; negative once it has passed.</summary>
    public static long TotalSeconds(long unixTimeStamp) => unixTimeStamp - UnixTimestamp();

    public static long TotalSeconds(DateTime timeStamp) => (long)(timeStamp - Now.Local).TotalSeconds;

    public static TimeSpan Until(long unixTimeStamp) => DateTimeOffset.FromUnixTimeSeconds(unixTimeStamp) - Now.Utc;

    /// <summary>Converts a date to Unix seconds as if it were in UTC, whatever its time zone.</summary>
    public static long DateToUnixTimestamp(DateTime date) => (long)(date - DateTime.UnixEpoch).TotalSeconds;

    public static DateTime UnixTimestampToDate(long unixTimestamp) =>
        Now.ToLocal(DateTimeOffset.FromUnixTimeSeconds(unixTimestamp));

    /// <summary>The moment at which a player registered, in Unix seconds, from the number of days since.</summary>
    public static long GetUserTimeStampViaDaysFromReg(int daysFromReg)
    {
        var registered = UnixTimestamp() - daysFromReg * 86_400L;
        QuillmarLogger.Debug($"User Time Stamp = {registered}");
        return registered;
    }

    public static string ShowNowLongDate() => Now.Utc.ToString("yyyy-MM-dd HH:mm:ss.fff");

    public static string ShowNowTime() => Now.Utc.ToString("HH:mm:ss.fff");

    /// <summary>The word after a number of days ("d"), hours ("h"), minutes ("min"), months ("m") or years ("y").</summary>
    /// <param name="english">
    /// The word in English, which depends on the place where the time is shown; null for the unit itself.
    /// </param>
    public static string Unit(string unit, string? english = null) =>
        Scene.CurrentOrNull?.System<Texts>().Find($"time {unit}", english ?? unit) ?? english ?? unit;

    /// <summary>
    /// A remaining time as two texts: days and hours, or hours and minutes. The second text is empty when it would be 0. In the
    /// last hour, the first text is a clock and the second is empty.
    /// </summary>
    public static (string Large, string Small) TwoUnits(int seconds)
    {
        var left = TimeSpan.FromSeconds(seconds);
        return left switch
        {
            { Days: > 0 } => ($"{left.Days}{Unit("d")}", left.Hours > 0 ? $"{left.Hours}{Unit("h")}" : ""),
            { Hours: > 0 } => ($"{left.Hours}{Unit("h")}", left.Minutes > 0 ? $"{left.Minutes}{Unit("min", "m")}" : ""),
            _ => ($"{left.Minutes}:{left.Seconds:00}", ""),
        };
    }

    /// <summary>A remaining time in one text: days and hours, hours and minutes, or a clock in the last hour.</summary>
    public static string TimeLeft(int seconds)
    {
        var (large, small) = TwoUnits(seconds);
        return $"{large} {small}".TrimEnd();
    }

    /// <summary>Writes hours, minutes and seconds. The hours go on past 24.</summary>
    public static string Clock(TimeSpan ts) => $"{Math.Floor(ts.TotalHours):00}:{ts.Minutes:00}:{ts.Seconds:00}";

    public static string TimespanToDate(TimeSpan ts) =>
        ts.Days < 1
            ? ts.FormatWithoutDays()
            : $"{ts.Days}{Unit("d", ts.Days == 1 ? "Day" : "Days")} {ts.FormatWithoutDays()}";

    public static string TimespanToDate_Short(TimeSpan ts) =>
        ts.Days < 1 ? ts.FormatWithoutDays() : $"{ts.Days}{Unit("d", "D")} {ts.FormatWithoutDays()}";

    public static string TimespanToDateMission(TimeSpan ts) => TimespanToDate_Short(ts);

    public static string TimespanTo48HoursDate(TimeSpan ts) =>
        ts.TotalDays <= 2 ? Clock(ts) : $"{ts.Days}{Unit("d", " Days")}";

    public static string TimespanToHoursDate(TimeSpan ts, int daysCutoff) =>
        ts.TotalDays <= daysCutoff ? Clock(ts) : $"{Math.Ceiling(ts.TotalDays)}{Unit("d", " Days")}";

    /// <summary>Writes a clock for less than a day, and up to two units for longer times, with months of 30 days.</summary>
    public static string TimespanToDetailedLetters(TimeSpan ts)
    {
        var days = (int)ts.TotalDays;
        return days switch
        {
            < 1 => Clock(ts),
            < 30 => Letters(days, "d", ts.Hours, "h"),
            < 365 => Letters(days / 30, "m", days % 30, "d"),
            _ => Letters(days / 365, "y", days % 365 / 30, "m"),
        };
    }

    public static string MinutesTimespanToDetailedLetter(TimeSpan ts) =>
        ts.TotalHours >= 1 ? TimespanToDetailedLetters(ts) : $"{ts.Minutes:00}:{ts.Seconds:00}";

    /// <summary>Writes how long ago something was, in one unit. In English, "M" is for minutes and for months.</summary>
    public static string ToElepasedTime(TimeSpan timeDifference)
    {
        var days = (int)timeDifference.TotalDays;
        return timeDifference switch
        {
            { TotalHours: < 1 } => $"{(int)timeDifference.TotalMinutes}{Unit("min", "M")}",
            { TotalDays: < 1 } => $"{(int)timeDifference.TotalHours}{Unit("h", "H")}",
            { TotalDays: < 30 } => $"{days}{Unit("d", "D")}",
            { TotalDays: < 365 } => $"{days / 30}{Unit("m", "M")}",
            _ => $"{days / 365}{Unit("y", "Y")}",
        };
    }

    /// <summary>Writes a duration in days, hours or minutes, rounded.</summary>
    public static string FormatDuration(long durationSeconds)
    {
        var ts = TimeSpan.FromSeconds(durationSeconds + 1);
        return ts switch
        {
            { Days: > 0 } => $"{Math.Round(ts.TotalDays)}{Unit("d")}",
            { Hours: > 0 } => $"{Math.Round(ts.TotalHours)}{Unit("h")}",
            _ => $"{Math.Round(ts.TotalMinutes)}{Unit("min", "m")}",
        };
    }

    public static string ConvertSecondsToDate(long seconds) => Clock(TimeSpan.FromSeconds(seconds));

    public static string ConvertSecondsToDateOrDays(long seconds) =>
        (seconds / 86_400) switch
        {
            0 => ConvertSecondsToDate(seconds),
            var days => $"{days}{Unit("d", days == 1 ? " Day" : " Days")}",
        };

    /// <summary>A routine that shows the remaining time once a second, and calls back when the time is over.</summary>
    public static IEnumerator RunTimer(
        TimeSpan ts,
        Action<string> show,
        string prefix = "",
        Action? timer_done = null
    ) => RunTimer(ts, show, prefix, TimespanToDate, timer_done);

    public static IEnumerator RunTimer48Format(
        TimeSpan ts,
        Action<string> show,
        string prefix = "",
        Action? timer_done = null
    ) => RunTimer(ts, show, prefix, TimespanTo48HoursDate, timer_done);

    public static IEnumerator RunTimerDaysFormat(
        TimeSpan ts,
        int days,
        Action<string> show,
        string prefix = "",
        Action? onTimerEnded = null
    ) => RunTimer(ts, show, prefix, left => FormatUtilsExtension.TimespanToDays(left, days), onTimerEnded);

    public static IEnumerator DelayAction(TimeSpan timeSpan, Action? action)
    {
        yield return Wait.RealSeconds(timeSpan.TotalSeconds);
        action?.Invoke();
    }

    private static IEnumerator RunTimer(
        TimeSpan ts,
        Action<string> show,
        string prefix,
        Func<TimeSpan, string> format,
        Action? done
    )
    {
        var end = Now.Unix + ts;
        for (var left = ts; left >= TimeSpan.Zero; left = end - Now.Unix)
        {
            show(prefix + format(left));
            yield return Wait.RealSeconds(1);
        }
        done?.Invoke();
    }

    private static string Letters(int large, string largeUnit, int small, string smallUnit) =>
        small > 0 ? $"{large}{Unit(largeUnit)} {small:00}{Unit(smallUnit)}" : $"{large}{Unit(largeUnit)}";
}
