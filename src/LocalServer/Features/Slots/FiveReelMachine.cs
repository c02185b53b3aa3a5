namespace Kestrune.LocalServer.Features;

/// <summary>A slot machine with five reels, which show three symbols each. Stars win free games.</summary>
/// <param name="Bets">
/// The bets in coins, from the lowest; players with a high measure can also bet a multiple. A bet is spread evenly over all lines.
/// </param>
/// <param name="Joker">The symbol that stands for any other except the star.</param>
/// <param name="Star">The symbol that counts wherever it lies.</param>
/// <param name="FreeGames">The free games for three stars, for four and so on.</param>
/// <param name="Pays">What three, four or more of a symbol in a row from the left pay for each coin on the line.</param>
/// <param name="Reels">
/// The symbols of each reel from top to bottom; the last one is followed by the first. Each shows at most one star at a time.
/// </param>
/// <param name="Lines">The height at which each line crosses the reels, counted from the top.</param>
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

    /// <summary>The fewest equal symbols that win.</summary>
    private const int Fewest = 3;

    /// <summary>The share of the stake that a spin pays back on average, including the free games that it may win.</summary>
    public double Payout => LinePayout / (1 - FreeGamesInSpin);

    /// <summary>What a line pays on average for each coin on it. Each reel can stop anywhere, so all lines are alike.</summary>
    public double LinePayout => AllRows().Sum(row => row.Chance * PayOf(row.Symbols));

    /// <summary>How many free games a spin wins on average.</summary>
    public double FreeGamesInSpin
    {
        get
        {
            // The probability of each number of stars, added up reel by reel.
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

    /// <summary>
    /// What the symbols on a line pay for each coin on it. Jokers count as themselves or as the next symbol, whichever pays more.
    /// </summary>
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

    /// <summary>All rows of symbols that can lie on a line, with their probabilities.</summary>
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
