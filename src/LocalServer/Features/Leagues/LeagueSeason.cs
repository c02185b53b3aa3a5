namespace Kestrune.LocalServer.Features;

/// <summary>A season: cycles with a pause between them, and some time in which it can still be looked at. Then the next one begins.</summary>
/// <param name="Id">Counts them.</param>
/// <param name="Day">How long a day takes; those of developers are short.</param>
public sealed record LeagueSeason(int Id, LeaguesPlan Plan, TimeSpan Day)
{
    public DateTimeOffset Start => DateTimeOffset.UnixEpoch + Id * Length(Plan, Day);

    /// <summary>It ends with its last cycle.</summary>
    public DateTimeOffset End => EndOf(Plan.Cycles - 1);

    public DateTimeOffset GraceEnd => Start + Length(Plan, Day);

    private TimeSpan Cycle => Day * Plan.CycleDays;

    public static LeagueSeason At(DateTimeOffset moment, LeaguesPlan plan, TimeSpan day) =>
        new((int)((moment - DateTimeOffset.UnixEpoch) / Length(plan, day)), plan, day);

    public DateTimeOffset StartOf(int cycle) => Start + cycle * Cycle;

    public DateTimeOffset EndOf(int cycle) => StartOf(cycle + 1) - Day * (Plan.PauseHours / 24);

    /// <summary>The cycle that runs, or that the pause leads to; the last one once the season has ended.</summary>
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
