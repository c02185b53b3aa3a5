namespace Kestrune.LocalServer.Features;

/// <summary>The settings of all slot machines.</summary>
public sealed record SlotMachines(ThreeReelMachine Three, FiveReelMachine Five)
{
    public static SlotMachines Load() => EmbeddedFile.Read<SlotMachines>("slots/plan.json");
}

/// <summary>A slot machine, which draws spins and knows its odds.</summary>
public interface ISlotMachine
{
    /// <summary>The bets in coins, from the lowest; players with a high measure can also bet a multiple.</summary>
    int[] Bets { get; }

    /// <summary>The share of all stakes that players get back in the long run.</summary>
    double Payout { get; }

    /// <summary>Draws the result of a spin with this bet.</summary>
    SlotResult Play(Random chance, int bet);
}

/// <summary>What a spin shows and wins.</summary>
/// <param name="Symbols">The symbols that clients show, three for each reel.</param>
/// <param name="Wins">The coins that each line pays.</param>
/// <param name="FreeGames">How many free games the spin has won.</param>
public sealed record SlotResult(string[] Symbols, int[] Wins, int FreeGames = 0);
