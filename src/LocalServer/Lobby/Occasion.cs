using System.Globalization;

namespace Kestrune.LocalServer;

/// <summary>Days on which games at a table bring more experience, or on which players of all levels can sit down there.</summary>
/// <param name="On">The days: weekdays such as "Saturday", or dates with month and day such as "12-24".</param>
/// <param name="Experience">The factor on the experience that a game brings. Badges exist for 1.25, 1.5, 1.75, 2 and 3.</param>
/// <param name="Badge">The number of a festive badge that the table has beside the others; 0 for none.</param>
public sealed record Occasion(string[] On, double Experience = 1, bool IsOpenToAll = false, int Badge = 0)
{
    private const int OpenToAll = 3;

    private static readonly Dictionary<double, int> ExperienceBadges = new()
    {
        [1.25] = 10,
        [1.5] = 11,
        [1.75] = 12,
        [2] = 5,
        [3] = 6,
    };

    /// <summary>The numbers of the badges that the table has on these days.</summary>
    public IEnumerable<int> Badges =>
        new[] { Badge, ExperienceBadges.GetValueOrDefault(Experience), IsOpenToAll ? OpenToAll : 0 }.Where(badge =>
            badge != 0
        );

    public bool IsOn(DateTimeOffset moment) =>
        On.Contains($"{moment.DayOfWeek}") || On.Contains(moment.ToString("MM-dd", CultureInfo.InvariantCulture));

    /// <summary>The midnight at which the occasion ends, if it is on at the given moment.</summary>
    public DateTimeOffset EndFrom(DateTimeOffset now)
    {
        var days = Enumerable.Range(0, 7).TakeWhile(later => IsOn(now.AddDays(later))).Count();
        return now.AddDays(days) - now.TimeOfDay;
    }
}
