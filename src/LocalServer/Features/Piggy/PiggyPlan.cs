namespace Kestrune.LocalServer.Features;

/// <summary>How piggy banks fill, and what they cost.</summary>
/// <param name="Days">How long one lasts that nobody breaks.</param>
/// <param name="Start">Shares of a full one: what it begins with, and what games add.</param>
/// <param name="Rush">Games add more.</param>
/// <param name="Boost">What is in it counts more.</param>
public sealed record PiggyPlan(
    int Days,
    double Start,
    double Win,
    double Loss,
    PiggyPlan.Special Rush,
    PiggyPlan.Special Boost,
    PiggyPlan.Tier[] Tiers
)
{
    public static PiggyPlan Load() => EmbeddedFile.Read<PiggyPlan>("piggy/plan.json");

    /// <param name="Earlier">The cap of those that are older than the measure.</param>
    public sealed record Tier(long Cap, decimal Price, Interval[] Goods, long Earlier = 0);

    /// <summary>Goods that are in it from a share on, in percent.</summary>
    public sealed record Interval(int From, int To, Good[] Goods);

    /// <summary>Days of the week on which something counts more.</summary>
    public sealed record Special(DayOfWeek[] On, double By)
    {
        public double At(DateTimeOffset moment) => On.Contains(moment.UtcDateTime.DayOfWeek) ? By : 1;

        /// <summary>From the first of these days to the last, around a moment; nothing on other days.</summary>
        public (long Start, long End) Around(DateTimeOffset moment)
        {
            if (At(moment) == 1)
                return default;
            var (start, end) = (Day(moment), Day(moment).AddDays(1));
            while (At(start.AddDays(-1)) != 1)
                start = start.AddDays(-1);
            while (At(end) != 1)
                end = end.AddDays(1);
            return (start.ToUnixTimeSeconds(), end.ToUnixTimeSeconds());
        }

        private static DateTimeOffset Day(DateTimeOffset moment) => new(moment.UtcDateTime.Date, TimeSpan.Zero);
    }
}
