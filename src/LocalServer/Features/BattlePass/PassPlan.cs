namespace Kestrune.LocalServer.Features;

/// <summary>The battle passes: their stages, their prices, and how games bring keys.</summary>
/// <param name="Rewards">Keys for the main pass for each hit in a game.</param>
/// <param name="Win">Keys for a won game, in every pass.</param>
/// <param name="Loss">Keys for a lost game, in every pass.</param>
public sealed record PassPlan(TableRewards Rewards, int Win, int Loss, PassPlan.Pass[] Passes)
{
    public static PassPlan Load() => EmbeddedFile.Read<PassPlan>("battlepass/plan.json");

    /// <summary>A battle pass: the main one, or that of a feature.</summary>
    /// <param name="Type">The number by which clients know the pass.</param>
    /// <param name="Feature">The feature to which the pass belongs; null for the main one.</param>
    /// <param name="Days">
    /// The length of the pass's plans in days. Changing it gives all plans new numbers, which ends the passes that players
    /// have bought.
    /// </param>
    /// <param name="Shift">By how many days the pass's plans are shifted, so that not all passes change at once.</param>
    /// <param name="Price">The price of the premium side in dollars.</param>
    /// <param name="Bonus">The goods that come with the premium side at once.</param>
    /// <param name="Vault">The vault after the last stage; null where there is none.</param>
    public sealed record Pass(
        int Type,
        string? Feature,
        int Days,
        int Shift,
        decimal Price,
        Good[] Bonus,
        Vault? Vault,
        Stage[] Stages
    )
    {
        public string Package => $"pass-{Type}";

        /// <summary>
        /// How many keys complete a stage. After the last stage, how many keys put coins into the vault; without a vault, as
        /// many as the last stage took.
        /// </summary>
        public int KeysAt(int stage) => stage < Stages.Length ? Stages[stage].Keys : Vault?.Keys ?? Stages[^1].Keys;
    }

    /// <summary>The vault that keys fill after the last stage. It pays players who have bought the pass.</summary>
    /// <param name="Keys">The number of keys that it takes to put coins into the vault each time.</param>
    /// <param name="Coins">The coins that are put into the vault each time, in hundredths of the player's measure.</param>
    /// <param name="Full">The coins at which the vault is full, in hundredths of the player's measure.</param>
    public sealed record Vault(int Keys, long Coins, long Full);

    /// <summary>A stage of a pass with its two rewards.</summary>
    /// <param name="Keys">The keys that complete the stage.</param>
    /// <param name="Free">The reward for everybody.</param>
    /// <param name="Premium">The reward for players who have bought the pass.</param>
    public sealed record Stage(int Keys, Good Free, Good Premium);
}
