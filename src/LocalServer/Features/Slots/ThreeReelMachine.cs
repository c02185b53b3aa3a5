namespace Kestrune.LocalServer.Features;

/// <summary>A slot machine with three reels, which stop on a symbol or between two.</summary>
/// <param name="Bets">The bets in coins, from the lowest; players with a high measure can also bet a multiple.</param>
/// <param name="Joker">The symbol that stands for any other.</param>
/// <param name="Pays">What three equal symbols pay, as a multiple of the stake.</param>
/// <param name="Reels">The symbols of each reel from top to bottom; the last one is followed by the first.</param>
/// <param name="Lines">Where each line crosses the reels: 0 on a middle symbol, -1 on the upper of two, 1 on the lower.</param>
public sealed record ThreeReelMachine(
    int[] Bets,
    string Joker,
    Dictionary<string, int> Pays,
    string[][] Reels,
    SlotStop[] Stops,
    int[][] Lines
) : ISlotMachine
{
    /// <summary>Takes the place of the middle symbol when a reel has stopped between two symbols.</summary>
    private const string Between = "Z";

    /// <summary>The share of all stakes that players get back, added up over every possible spin.</summary>
    public double Payout =>
        AllSpins().Sum(spin => spin.Chance * Enumerable.Range(0, Lines.Length).Sum(line => PayOf(spin.Spin, line)));

    /// <summary>The share of spins that win anything.</summary>
    public double WinningShare =>
        AllSpins()
            .Where(spin => Enumerable.Range(0, Lines.Length).Any(line => PayOf(spin.Spin, line) > 0))
            .Sum(spin => spin.Chance);

    public SlotResult Play(Random chance, int bet)
    {
        var spin = Draw(chance);
        return new([.. Show(spin)], [.. Enumerable.Range(0, Lines.Length).Select(line => PayOf(spin, line) * bet)]);
    }

    /// <summary>What a line pays for each coin of the stake.</summary>
    public int PayOf(SlotSpin spin, int line)
    {
        string? symbol = null;
        for (var reel = 0; reel < Reels.Length; reel++)
        {
            var height = Lines[line][reel];
            if (spin.Centred[reel] != (height == 0))
                return 0;
            var met = SymbolAt(reel, spin.Places[reel] + Math.Max(0, height));
            if (met != Joker && symbol != null && met != symbol)
                return 0;
            if (met != Joker)
                symbol = met;
        }
        return Pays[symbol ?? Joker];
    }

    private SlotSpin Draw(Random chance)
    {
        var stop = Stops[chance.Draw(Stops.Select(stop => stop.Weight))];
        return new(stop.Centred, [.. Reels.Select(reel => chance.Next(reel.Length))]);
    }

    private IEnumerable<string> Show(SlotSpin spin) =>
        Enumerable
            .Range(0, Reels.Length)
            .SelectMany(reel =>
            {
                var place = spin.Places[reel];
                return spin.Centred[reel]
                    ? new[] { SymbolAt(reel, place - 1), SymbolAt(reel, place), SymbolAt(reel, place + 1) }
                    : [SymbolAt(reel, place), Between, SymbolAt(reel, place + 1)];
            });

    private string SymbolAt(int reel, int place)
    {
        var symbols = Reels[reel];
        return symbols[(place + symbols.Length) % symbols.Length];
    }

    private IEnumerable<(SlotSpin Spin, double Chance)> AllSpins()
    {
        var places = Reels
            .Aggregate(
                (IEnumerable<int[]>)
                    [
                        [],
                    ],
                (all, reel) =>
                    all.SelectMany(found => Enumerable.Range(0, reel.Length).Select(place => (int[])[.. found, place]))
            )
            .ToArray();
        double weights = Stops.Sum(stop => stop.Weight);
        return Stops.SelectMany(stop =>
            places.Select(place => (new SlotSpin(stop.Centred, place), stop.Weight / weights / places.Length))
        );
    }
}

/// <summary>A way in which the three reels can stop.</summary>
/// <param name="Weight">How likely the reels stop in this way, compared with the others.</param>
/// <param name="Centred">Whether each reel stops on a symbol, and not between two.</param>
public sealed record SlotStop(int Weight, bool[] Centred);

/// <summary>How and where the three reels have stopped.</summary>
/// <param name="Places">The place of each reel's middle symbol, or of the upper one of two.</param>
public sealed record SlotSpin(bool[] Centred, int[] Places);
