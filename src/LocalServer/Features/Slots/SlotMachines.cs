namespace Kestrune.LocalServer.Features;

/// <summary>The odds of all slot machines.</summary>
public sealed record SlotMachines(ThreeReelMachine Three, FiveReelMachine Five)
{
    public static SlotMachines Load() => EmbeddedFile.Read<SlotMachines>("slots/plan.json");
}

/// <summary>The odds of a slot machine.</summary>
public interface ISlotMachine
{
    /// <summary>What a spin may cost, from the lowest.</summary>
    int[] Bets { get; }

    /// <summary>The share of all stakes that players get back in the long run.</summary>
    double Payout { get; }

    /// <summary>Draws a spin.</summary>
    SlotResult Play(Random chance, int bet);
}

/// <param name="Symbols">Three for each reel, as they are sent.</param>
/// <param name="Wins">What each line pays, in coins.</param>
/// <param name="FreeGames">How many more spins it has won.</param>
public sealed record SlotResult(string[] Symbols, int[] Wins, int FreeGames = 0);
