namespace Kestrune.LocalServer.Features;

/// <summary>How seasons go, what counts in them and what they win. The file says what each value means.</summary>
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

    /// <param name="league">The lowest is 1.</param>
    public League Of(int league) => Leagues[league - 1];

    public Good[] JackpotOf(int season) => [new(Good.Dice, 1, Dice[season % Dice.Length]), .. Jackpot];

    /// <summary>What a place wins at the end of a cycle; nothing for the last ones.</summary>
    public Good[] PrizeOf(int place) =>
        Prizes.FirstOrDefault(prize => place <= prize.Place) is { } found ? found.Goods : [];

    /// <summary>The last place that rises; 0 when nobody can.</summary>
    public int PromotionLineOf(int league) => league < Top ? PromotionLine : 0;

    /// <summary>Who rises, falls or stays. From the lowest league nobody falls, and from the highest nobody can rise.</summary>
    public LeagueOutcome OutcomeOf(int place, int league) =>
        place <= PromotionLineOf(league) ? LeagueOutcome.Promote
        : place > DemotionLine && league > 1 ? LeagueOutcome.Demote
        : LeagueOutcome.Stay;

    public int After(int league, LeagueOutcome outcome) =>
        outcome switch
        {
            LeagueOutcome.Promote => Math.Min(league + 1, Top),
            LeagueOutcome.Demote => Math.Max(league - 1, 1),
            _ => league,
        };

    public sealed record League(int[] Games, int Factor);

    public sealed record Prize(int Place, Good[] Goods);

    public sealed record Milestone(int Points, Good[] Goods);
}

/// <summary>What the end of a cycle does to a player, numbered as on the wire.</summary>
public enum LeagueOutcome
{
    Promote = 1,
    Demote = 2,
    Stay = 3,
}
