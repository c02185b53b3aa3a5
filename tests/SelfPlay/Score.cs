namespace Kestrune.SelfPlay;

/// <summary>The results of some games: the percentage of wins and the stakes won per game, each with its standard error.</summary>
internal sealed record Score(double Wins, double WinsError, double Points, double PointsError)
{
    /// <param name="points">The stakes that each game has brought; negative for a lost one.</param>
    public static Score Of(IReadOnlyList<double> points)
    {
        var (wins, winsError) = Average([.. points.Select(won => won > 0 ? 100.0 : 0)]);
        var (mean, error) = Average(points);
        return new(wins, winsError, mean, error);
    }

    public override string ToString() => $"{Wins:0} ± {WinsError:0.0} %, {Points:+0.00;-0.00} ± {PointsError:0.00}";

    private static (double Mean, double Error) Average(IReadOnlyList<double> values)
    {
        var mean = values.Average();
        return (mean, Math.Sqrt(values.Sum(value => (value - mean) * (value - mean))) / values.Count);
    }
}
