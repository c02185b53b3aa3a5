namespace Kestrune.Client.Economy;

/// <summary>Writes how long a good lasts, as its item shows it.</summary>
public static class GoodsDuration
{
    private const int DaysOfMonth = 30;
    private const int MostDays = 60;
    private const int MinutesOfHour = 60;
    private const int MinutesOfDay = 1440;

    /// <summary>Writes minutes for less than a day, days for less than two months, and otherwise months.</summary>
    public static string Format(TimeSpan duration) =>
        duration.Days switch
        {
            0 => $"{Math.Round(duration.TotalMinutes)}{DateUtils.Unit("min", " min")}",
            >= MostDays => $"{duration.Days / DaysOfMonth}{DateUtils.Unit("m", " Months")}",
            _ when duration == TimeSpan.FromDays(1) => $"1{DateUtils.Unit("d", " day")}",
            _ => $"{Math.Round(duration.TotalDays)}{DateUtils.Unit("d", " days")}",
        };

    /// <summary>Writes a number of minutes as whole days, hours or minutes, for example 3d, 24h or 119m.</summary>
    public static string FormatShort(long minutes) =>
        minutes switch
        {
            > MinutesOfDay => $"{minutes / MinutesOfDay}{DateUtils.Unit("d")}",
            >= 2 * MinutesOfHour => $"{minutes / MinutesOfHour}{DateUtils.Unit("h")}",
            _ => $"{minutes}{DateUtils.Unit("min", "m")}",
        };
}
