namespace Kestrune.Client.Economy;

/// <summary>How long a good lasts, as its item says it.</summary>
public static class GoodsDuration
{
    private const int DaysOfMonth = 30;
    private const int MostDays = 60;
    private const int MinutesOfHour = 60;
    private const int MinutesOfDay = 1440;

    /// <summary>Whole days up to two months, then months; minutes when it isn't even a day.</summary>
    public static string Format(TimeSpan duration) =>
        LangTools.ToLocalTime(
            duration.Days switch
            {
                0 => $"{Math.Round(duration.TotalMinutes)} min",
                >= MostDays => $"{duration.Days / DaysOfMonth} Months",
                _ when duration == TimeSpan.FromDays(1) => "1 day",
                _ => $"{Math.Round(duration.TotalDays)} days",
            }
        );

    /// <summary>The largest unit alone: 3d, 24h, 119m.</summary>
    public static string FormatShort(long minutes) =>
        minutes switch
        {
            > MinutesOfDay => LangTools.ToLocalTime($"{minutes / MinutesOfDay}d"),
            >= 2 * MinutesOfHour => LangTools.ToLocalTime($"{minutes / MinutesOfHour}h"),
            _ => LangTools.ToLocalMinutes(minutes),
        };
}
