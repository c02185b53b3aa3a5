namespace Kestrune.LocalServer.Features;

/// <summary>The leagues, their seasons and their prizes. The plan's file has notes on them.</summary>
public sealed record LeaguesPlan(
    int Cycles,
    double CycleDays,
    double PauseHours,
    double GraceDays,
    int Won,
    int Played,
    TableRewards Tables,
    int Rivals,
    int PromotionLine,
    int DemotionLine,
    int Drop,
    LeaguesPlan.League[] Leagues,
    LeaguesPlan.Prize[] Prizes,
    LeaguesPlan.Milestone[] Milestones,
    Good[] Jackpot,
    int[] Dice,
    Dictionary<string, double> Clocks
)
{
    public int Top => Leagues.Length;

    public static LeaguesPlan Load() => EmbeddedFile.Read<LeaguesPlan>("leagues/plan.json");

    /// <param name="league">The league's number; the lowest is 1.</param>
    public League Of(int league) => Leagues[league - 1];

    /// <summary>
    /// The jackpot at the end of a season, with the first of the <see cref="Dice"/> that the player doesn't have yet.
    /// </summary>
    public Good[] JackpotOf(LeaguesProgress progress) =>
        [new(Good.Dice, 1, Dice.FirstOrDefault(dice => !progress.OwnDice.Contains(dice), Dice[0])), .. Jackpot];

    /// <summary>The prize for a place at the end of a cycle; empty for the last places.</summary>
    public Good[] PrizeOf(int place) =>
        Prizes.FirstOrDefault(prize => place <= prize.Place) is { } found ? found.Goods : [];

    /// <summary>
    /// The last place from which a player rises at the end of a cycle. It is 0 in the highest league, and in the season's last cycle,
    /// since the next season begins lower for all.
    /// </summary>
    public int PromotionLineOf(int league, int cycle) => league < Top && cycle < Cycles - 1 ? PromotionLine : 0;

    /// <summary>
    /// Whether a player at the given place rises, falls or stays. Nobody rises from the highest league or falls from the lowest,
    /// nor from the highest in the season's last cycle.
    /// </summary>
    public LeagueOutcome OutcomeOf(int place, int league, int cycle) =>
        place <= PromotionLine && league < Top ? LeagueOutcome.Promote
        : place > DemotionLine && league > 1 && (league < Top || cycle < Cycles - 1) ? LeagueOutcome.Demote
        : LeagueOutcome.Stay;

    public int After(int league, LeagueOutcome outcome) =>
        outcome switch
        {
            LeagueOutcome.Promote => Math.Min(league + 1, Top),
            LeagueOutcome.Demote => Math.Max(league - 1, 1),
            _ => league,
        };

    /// <summary>How rivals play in a league.</summary>
    /// <param name="Games">The range from which each rival's usual number of games a day is drawn.</param>
    /// <param name="Factor">The factor by which the points of a rival's games are multiplied.</param>
    public sealed record League(int[] Games, int Factor);

    /// <summary>A prize at the end of a cycle.</summary>
    /// <param name="Place">The last place that wins the prize.</param>
    public sealed record Prize(int Place, Good[] Goods);

    /// <summary>A prize for league points, once a season.</summary>
    public sealed record Milestone(int Points, Good[] Goods);
}

/// <summary>What the end of a cycle means for a player, numbered as clients know it.</summary>
public enum LeagueOutcome
{
    Promote = 1,
    Demote = 2,
    Stay = 3,
}
