namespace Kestrune.LocalServer.Features;

/// <summary>
/// A season of the leagues: cycles with a pause after each, then some time in which the season can still be looked at. The next
/// season follows at once.
/// </summary>
/// <param name="Id">The season's number.</param>
/// <param name="Day">The length of a day, which developers may shorten.</param>
public sealed record LeagueSeason(int Id, LeaguesPlan Plan, TimeSpan Day)
{
    public DateTimeOffset Start => DateTimeOffset.UnixEpoch + Id * Length(Plan, Day);

    /// <summary>The end of the season's last cycle.</summary>
    public DateTimeOffset End => EndOf(Plan.Cycles - 1);

    public DateTimeOffset GraceEnd => Start + Length(Plan, Day);

    private TimeSpan Cycle => Day * Plan.CycleDays;

    public static LeagueSeason At(DateTimeOffset moment, LeaguesPlan plan, TimeSpan day) =>
        new((int)((moment - DateTimeOffset.UnixEpoch) / Length(plan, day)), plan, day);

    public DateTimeOffset StartOf(int cycle) => Start + cycle * Cycle;

    public DateTimeOffset EndOf(int cycle) => StartOf(cycle + 1) - Day * (Plan.PauseHours / 24);

    /// <summary>The cycle that runs at this moment, or follows the present pause; after the season's end the last one.</summary>
    public int CycleAt(DateTimeOffset moment)
    {
        var cycle = Math.Min((int)((moment - Start) / Cycle), Plan.Cycles - 1);
        return moment < EndOf(cycle) ? cycle : Math.Min(cycle + 1, Plan.Cycles - 1);
    }

    public bool IsPauseAt(DateTimeOffset moment) => moment < StartOf(CycleAt(moment));

    public bool IsOverAt(DateTimeOffset moment) => moment >= End;

    private static TimeSpan Length(LeaguesPlan plan, TimeSpan day) =>
        day * (plan.Cycles * plan.CycleDays + plan.GraceDays);
}
