namespace Kestrune.LocalServer.Features;

/// <summary>How piggy banks are filled, and what they cost.</summary>
/// <param name="Days">The days after which a piggy bank that costs money is replaced if nobody breaks it.</param>
/// <param name="Start">The part of the cap with which a piggy bank begins.</param>
/// <param name="Win">The part of the cap that a won game adds.</param>
/// <param name="Loss">The part of the cap that a lost game adds.</param>
/// <param name="Rush">The days on which games add more.</param>
/// <param name="Boost">The days on which a piggy bank pays more than is in it.</param>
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

    /// <summary>A size of piggy banks, with its price.</summary>
    /// <param name="Cap">The most coins in the piggy bank, in hundredths of the measure.</param>
    public sealed record Tier(long Cap, decimal Price, Interval[] Goods);

    /// <summary>Goods that come with a piggy bank that is filled to at least a certain percentage.</summary>
    /// <param name="From">The percentage from which on the goods are added.</param>
    public sealed record Interval(int From, int To, Good[] Goods);

    /// <summary>A bonus for piggy banks on certain days of the week.</summary>
    /// <param name="By">The factor by which the bonus multiplies coins.</param>
    /// <param name="Goods">What the bonus adds beside coins.</param>
    public sealed record Special(DayOfWeek[] On, double By, Good[] Goods)
    {
        public double At(DateTimeOffset moment) => IsOn(moment) ? By : 1;

        public Good[] GoodsAt(DateTimeOffset moment) => IsOn(moment) ? Goods : [];

        private bool IsOn(DateTimeOffset moment) => On.Contains(moment.UtcDateTime.DayOfWeek);

        /// <summary>
        /// The beginning and end of the bonus that holds at a moment, or else of the next one, in Unix seconds.
        /// </summary>
        public (long Start, long End) Around(DateTimeOffset moment)
        {
            var start = new DateTimeOffset(moment.UtcDateTime.Date, TimeSpan.Zero);
            while (!IsOn(start))
                start = start.AddDays(1);
            var end = start.AddDays(1);
            while (IsOn(start.AddDays(-1)))
                start = start.AddDays(-1);
            while (IsOn(end))
                end = end.AddDays(1);
            return (start.ToUnixTimeSeconds(), end.ToUnixTimeSeconds());
        }
    }
}
