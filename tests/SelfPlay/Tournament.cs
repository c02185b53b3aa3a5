using System.Diagnostics;
using Kestrune.LocalServer;

namespace Kestrune.SelfPlay;

/// <summary>Lets the server's opponents play against each other and against plain players, from table to table.</summary>
/// <param name="start">The position in which games begin.</param>
internal sealed class Tournament(Board start)
{
    private const int Threads = 3;
    private const int FirstGames = 10;
    private const int MostTimed = 50;

    /// <summary>The first table of each city.</summary>
    private static readonly Table[] Tables = [.. LocalServer.Tables.Load().Rooms.Select(room => room.Tables[0])];

    private static readonly Persona Best = Persona.All.MinBy(persona => persona.Carelessness)!;

    private readonly GameRules _rules = new()
    {
        MaxCube = 8,
        MaxLoss = 24,
        Start = start,
    };

    /// <summary>Creates the player at one side of a game.</summary>
    private delegate IPlayer Seat(Game game, Side side, Random random);

    public IEnumerable<string> Play(int games)
    {
        var best = Sit([Best]);
        var last = Sit(At(Tables[0]));
        yield return $"level  {"against those before", -26}{"a novice", -26}{"a plain player", -26}the best";
        foreach (var table in Tables)
        {
            var seat = Sit(At(table));
            Seat[] others = [last, Novice, Plain, best];
            var scores = others.Select(other => $"{Score.Of(Play(_rules, seat, other, games)), -26}");
            yield return $"{table.Level, 5}  {string.Concat(scores)}".TrimEnd();
            last = seat;
        }
        yield return Time(Math.Min(games, MostTimed));
    }

    /// <summary>Tells how many of their first games novices win. Nobody doubles in them.</summary>
    public string PlayFirst(int novices)
    {
        var hosts = Sit([.. At(Tables[0]).Select(persona => persona with { OffersDoubles = false })]);
        var wins = Play(_rules, Novice, hosts, novices * FirstGames)
            .Chunk(FirstGames)
            .Select(games => games.Count(points => points > 0))
            .ToList();
        var spread = Enumerable.Range(0, FirstGames + 1).Select(count => wins.Count(won => won == count));
        return $"A novice wins {wins.Average():0.0} of his first {FirstGames} games; of {novices} novices, "
            + $"from none to all of them: {string.Join(' ', spread)}";
    }

    /// <summary>
    /// Tells how many stakes the best opponent wins in a game for points from one who is as good, but doesn't count them.
    /// </summary>
    public static string PlayForPoints(int games)
    {
        var table = LocalServer.Tables.Load().Special.First(table => table.CoinsForPoint > 0);
        var rules = new GameRules
        {
            Bet = table.Bet,
            CoinsForPoint = table.CoinsForPoint,
            MaxCube = table.MaxDouble,
            MaxLoss = table.MaxLoss,
        };
        var blind = Stakes.Coins(rules with { CoinsForPoint = 0 });
        var won = Play(
            rules,
            Sit([Best]),
            (game, side, random) => new Opponent(game, side, Best, random, blind),
            games
        );
        return $"{Score.Of(won)}";
    }

    private string Time(int games)
    {
        var (slowest, spent, decisions) = (0.0, 0.0, 0);
        for (var seed = 0; seed < games; seed++)
        {
            var game = new Game(_rules, Dice.Seeded(seed), TimeProvider.System);
            var players = Enum.GetValues<Side>().Select(side => new Opponent(game, side, Best, new(seed))).ToArray();
            game.Begin(TimeSpan.Zero);
            while (game.Phase != Phase.Over)
            {
                var watch = Stopwatch.StartNew();
                players[(int)game.Awaited].Act();
                spent += watch.Elapsed.TotalMilliseconds;
                slowest = Math.Max(slowest, watch.Elapsed.TotalMilliseconds);
                decisions++;
            }
        }
        return $"The best needs {spent / decisions:0.00} ms for a decision, and {slowest:0} ms for the slowest.";
    }

    /// <summary>The opponents at a table: those whose level is high enough for it, or all of them if there is none.</summary>
    private static Persona[] At(Table table)
    {
        var all = Persona.All.Where(persona => persona.IsAt(table)).ToArray();
        var experienced = all.Where(persona => Opponents.StartLevel(persona) >= table.StakeLevel).ToArray();
        return experienced.Length > 0 ? experienced : all;
    }

    /// <summary>A seat that one of these opponents takes in each game, drawn at random.</summary>
    private static Seat Sit(Persona[] personas) =>
        (game, side, random) => new Opponent(game, side, personas[random.Next(personas.Length)], random);

    private static IPlayer Novice(Game game, Side side, Random random) =>
        new PlainPlayer(game, side, PlainPlayer.Novice, random);

    private static IPlayer Plain(Game game, Side side, Random random) => new PlainPlayer(game, side, slips: 0, random);

    /// <summary>
    /// The stakes that the first of two players wins in each game; negative for a lost one. Every series of dice is
    /// played twice, with the sides swapped.
    /// </summary>
    private static double[] Play(GameRules rules, Seat one, Seat other, int games)
    {
        var points = new double[games];
        Parallel.For(
            0,
            games,
            new ParallelOptions { MaxDegreeOfParallelism = Threads },
            seed =>
            {
                var (side, random) = ((Side)(seed % 2), new Random(seed));
                var game = new Game(rules, Dice.Seeded(seed / 2), TimeProvider.System) { IsUntimed = true };
                var (first, second) = (one(game, side, random), other(game, side.Other(), random));
                game.Begin(TimeSpan.Zero);
                while (game.Phase != Phase.Over)
                    (game.Awaited == side ? first : second).Act();
                points[seed] = (game.Result!.Winner == side ? 1.0 : -1) * rules.Coins(game.Result) / rules.Bet;
            }
        );
        return points;
    }
}
