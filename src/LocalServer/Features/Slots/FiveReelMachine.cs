namespace Kestrune.LocalServer.Features;

/// <summary>A slot machine with five reels, which show three symbols each. Stars win free games.</summary>
/// <param name="Bets">What a spin may cost, from the lowest. A stake lies on all lines alike.</param>
/// <param name="Joker">The symbol that stands for any other but the star.</param>
/// <param name="Star">Counts wherever it lies.</param>
/// <param name="FreeGames">For three stars and more.</param>
/// <param name="Pays">For three and more of a symbol in a row from the left, for each coin on the line.</param>
/// <param name="Reels">The symbols of each from top to bottom; the first follows on the last. Each has at most one star in sight.</param>
/// <param name="Lines">At which height each crosses the reels, counted from the top.</param>
public sealed record FiveReelMachine(
    int[] Bets,
    string Joker,
    string Star,
    int[] FreeGames,
    Dictionary<string, int[]> Pays,
    string[][] Reels,
    int[][] Lines
) : ISlotMachine
{
    private const int InSight = 3;

    /// <summary>The fewest that win.</summary>
    private const int Fewest = 3;

    /// <summary>Every spin may bring free games, and these more of them.</summary>
    public double Payout => LinePayout / (1 - FreeGamesInSpin);

    /// <summary>What a line pays on average for a coin on it: each reel may stop anywhere, so all lines are alike.</summary>
    public double LinePayout => AllRows().Sum(row => row.Chance * PayOf(row.Symbols));

    /// <summary>How many free games a spin wins on average.</summary>
    public double FreeGamesInSpin
    {
        get
        {
            // How likely each number of stars is, reel by reel.
            double[] chances = [1, .. new double[Reels.Length]];
            foreach (var reel in Reels)
            {
                var star = (double)InSight * reel.Count(symbol => symbol == Star) / reel.Length;
                for (var stars = chances.Length - 1; stars >= 0; stars--)
                    chances[stars] = chances[stars] * (1 - star) + (stars == 0 ? 0 : chances[stars - 1] * star);
            }
            return chances.Select((chance, stars) => chance * FreeGamesFor(stars)).Sum();
        }
    }

    public SlotResult Play(Random chance, int bet)
    {
        var sight = Reels
            .Select(reel =>
            {
                var top = chance.Next(reel.Length);
                return Enumerable.Range(top, InSight).Select(place => reel[place % reel.Length]).ToArray();
            })
            .ToArray();
        return new(
            [.. sight.SelectMany(symbols => symbols)],
            [
                .. Lines.Select(line =>
                    (int)((long)PayOf([.. line.Select((height, reel) => sight[reel][height])]) * bet / Lines.Length)
                ),
            ],
            FreeGamesFor(sight.Sum(symbols => symbols.Count(symbol => symbol == Star)))
        );
    }

    /// <summary>What the symbols on a line pay for a coin on it; of two ways to read them, the better one.</summary>
    public int PayOf(IReadOnlyList<string> symbols)
    {
        var jokers = symbols.TakeWhile(symbol => symbol == Joker).Count();
        var first = jokers < symbols.Count ? symbols[jokers] : Joker;
        var row = symbols.TakeWhile(symbol => symbol == first || symbol == Joker).Count();
        return Math.Max(PayOf(Joker, jokers), PayOf(first, row));
    }

    private int PayOf(string symbol, int row) =>
        row >= Fewest && Pays.TryGetValue(symbol, out var pays) ? pays[row - Fewest] : 0;

    private int FreeGamesFor(int stars) => stars < Fewest ? 0 : FreeGames[stars - Fewest];

    /// <summary>Whatever can lie on a line.</summary>
    private IEnumerable<(string[] Symbols, double Chance)> AllRows() =>
        Reels.Aggregate(
            (IEnumerable<(string[] Symbols, double Chance)>)[([], 1.0)],
            (rows, reel) =>
            {
                var symbols = reel.CountBy(symbol => symbol).ToArray();
                return rows.SelectMany(row =>
                    symbols.Select(symbol =>
                        ((string[])[.. row.Symbols, symbol.Key], row.Chance * symbol.Value / reel.Length)
                    )
                );
            }
        );
}
