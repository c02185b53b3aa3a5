using Kestrune.LocalServer;

namespace Kestrune.SelfPlay;

/// <summary>Lets two judgements play against each other. Every series of dice is played twice, with the sides swapped.</summary>
internal static class Contest
{
    public static string Play(Judgement one, Judgement other, Board start, int games)
    {
        var points = new List<double>();
        Parallel.For(
            0,
            games / 2,
            new ParallelOptions { MaxDegreeOfParallelism = 2 },
            seed =>
            {
                var result = (Game(one, other, start, seed) - Game(other, one, start, seed)) / 2.0;
                lock (points)
                    points.Add(result);
            }
        );
        var mean = points.Average();
        var error = Math.Sqrt(points.Sum(p => (p - mean) * (p - mean)) / points.Count / points.Count);
        return $"{mean:+0.000;-0.000} ± {error:0.000} points a game";
    }

    private static int Game(Judgement first, Judgement second, Board start, int seed)
    {
        var dice = Dice.Seeded(seed);
        var moves = new LegalMoves();
        var board = start;
        var roll = dice.ThrowForStart()[^1];
        for (var turn = 0; ; turn++)
        {
            var player = turn % 2 == 0 ? first : second;
            var found = moves.Find(board, roll);
            var after = found.Count == 0 ? board : found.MaxBy(move => player.Judge(move.After).Worth).After;
            if (after.IsWon)
                return (turn % 2 == 0 ? 1 : -1) * (int)GameResult.HeightOf(after);
            board = after.Turned();
            roll = dice.Throw();
        }
    }
}
