namespace Kestrune.LocalServer.Features;

/// <summary>
/// A rival in a player's league, who plays in the evening, sometimes at noon, and not every day. All games follow from one
/// number, so they needn't be stored, and nothing has to run in the background.
/// </summary>
/// <param name="Person">The rival; the points are those added by cheats.</param>
/// <param name="Life">The seed from which all games follow; 0 for a rival who never plays.</param>
public sealed record LeagueRival(Rival Person, int Life)
{
    private const double DaysOff = 0.15;
    private const double Evening = 20;
    private const double Noon = 12.5;

    /// <summary>The games of the rival in one cycle that have ended by this moment, the latest last.</summary>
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
            // The hour is in the rival's own time zone, but the season's days are in UTC.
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

/// <summary>A game that has brought a rival league points.</summary>
public readonly record struct LeagueGame(DateTimeOffset End, int Points);
