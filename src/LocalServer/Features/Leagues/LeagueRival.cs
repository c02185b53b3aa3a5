namespace Kestrune.LocalServer.Features;

/// <summary>
/// Somebody in a player's league, who lives his own life: he plays in the evenings, now and then at noon, and not every day. All
/// of it follows from one number, so it needn't be kept, and nothing has to run while nobody looks.
/// </summary>
/// <param name="Person">His points are those that cheats have given him.</param>
/// <param name="Life">What it follows from; 0 for one who never plays.</param>
public sealed record LeagueRival(Rival Person, int Life)
{
    private const double DaysOff = 0.15;
    private const double Evening = 20;
    private const double Noon = 12.5;

    /// <summary>Those games of a cycle that have ended at a moment, the latest last.</summary>
    public List<LeagueGame> GamesUntil(DateTimeOffset moment, LeagueSeason season, int cycle, int league)
    {
        if (Life == 0)
            return [];
        var (plan, chance) = (season.Plan, new Random(Life));
        var level = plan.Of(league);
        var eagerness = level.Games[0] + (level.Games[1] - level.Games[0]) * chance.NextDouble();
        var skill = 0.36 + 0.28 * chance.NextDouble();
        var clock = plan.Clocks.GetValueOrDefault(Person.Country);
        List<LeagueGame> games = [];
        for (var day = 0; day < plan.CycleDays; day++)
        {
            var isOff = chance.NextDouble() < DaysOff;
            var wanted = isOff ? 0 : (int)Math.Round(eagerness * (0.5 + chance.NextDouble()));
            var atNoon = wanted > 2 && chance.Next(3) == 0 ? wanted / 3 : 0;
            Sit(day, Noon, atNoon);
            Sit(day, Evening, wanted - atNoon);
        }
        return [.. games.Where(game => game.End <= moment && game.End < season.EndOf(cycle)).OrderBy(game => game.End)];

        void Sit(int day, double hour, int count)
        {
            // His evening may be our morning.
            var time = (hour - clock + 3 * (chance.NextDouble() - 0.5) + 24) % 24;
            for (var game = 0; game < count; game++)
            {
                time += (5 + 7 * chance.NextDouble()) / 60;
                var points = chance.NextDouble() < skill ? plan.Won : plan.Played;
                games.Add(new(season.StartOf(cycle) + season.Day * (day + time / 24), points * level.Factor));
            }
        }
    }
}

/// <summary>A game that has brought somebody league points.</summary>
public readonly record struct LeagueGame(DateTimeOffset End, int Points);
