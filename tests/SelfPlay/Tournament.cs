using System.Diagnostics;
using Kestrune.LocalServer;

namespace Kestrune.SelfPlay;

/// <summary>The server's opponents against its best one, with the cube, to see how strong and how quick they are.</summary>
internal static class Tournament
{
    private static readonly GameRules Rules = new() { MaxCube = 8, MaxLoss = 24 };

    public static IEnumerable<string> Play(int games)
    {
        var best = Persona.All.MinBy(persona => persona.Carelessness)!;
        foreach (var persona in Persona.All)
        {
            var (points, cubes, slowest, spent, decisions) = (0.0, 0.0, 0.0, 0.0, 0);
            for (var seed = 0; seed < games; seed++)
            {
                var side = (Side)(seed % 2);
                var game = new Game(Rules, Dice.Seeded(seed / 2), TimeProvider.System);
                Computer[] players =
                [
                    new(game, side, persona, Pace.Instant),
                    new(game, side.Other(), best, Pace.Instant),
                ];
                game.Begin(TimeSpan.Zero);
                while (game.Phase != Phase.Over)
                {
                    var watch = Stopwatch.StartNew();
                    var next = players[game.Awaited == side ? 0 : 1].Next()!.Value;
                    spent += watch.Elapsed.TotalMilliseconds;
                    slowest = Math.Max(slowest, watch.Elapsed.TotalMilliseconds);
                    decisions++;
                    next.Act();
                }
                points += (game.Result!.Winner == side ? 1 : -1) * Rules.Coins(game.Result);
                cubes += game.Cube.Value;
            }
            yield return $"{persona.Name, -8} {points / games:+0.00;-0.00} points a game, cube {cubes / games:0.0}, "
                + $"{spent / decisions:0.00} ms a decision, slowest {slowest:0} ms";
        }
    }
}
