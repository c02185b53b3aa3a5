namespace Kestrune.LocalServer.Features;

/// <summary>The battle passes: their stages, their prices, and how games bring keys.</summary>
/// <param name="Rewards">Keys for the main pass for each hit in a game.</param>
/// <param name="Win">Keys for a won game, in every pass.</param>
/// <param name="Loss">Keys for a lost game, in every pass.</param>
public sealed record PassPlan(TableRewards Rewards, int Win, int Loss, PassPlan.Pass[] Passes)
{
    public static PassPlan Load() => EmbeddedFile.Read<PassPlan>("battlepass/plan.json");

    /// <param name="Type">The number by which clients know the pass.</param>
    /// <param name="Feature">The feature to which the pass belongs; null for the main one.</param>
    /// <param name="Days">
    /// The length of its plans. With another one they are numbered anew, which ends the passes that players have bought.
    /// </param>
    /// <param name="Shift">By how many days its plans begin later than those of other passes.</param>
    /// <param name="Price">The price of the premium side in dollars.</param>
    /// <param name="Usual">The higher price that is struck through beside it.</param>
    /// <param name="Bonus">The goods that come with the premium side at once.</param>
    /// <param name="Vault">The vault after the last stage; null where there is none.</param>
    /// <param name="Earlier">The free rewards for players who began before prizes went by their measure.</param>
    /// <param name="Stages">The stages in their order.</param>
    public sealed record Pass(
        int Type,
        string? Feature,
        int Days,
        int Shift,
        decimal Price,
        decimal Usual,
        Good[] Bonus,
        Vault? Vault,
        string Earlier,
        Stage[] Stages
    )
    {
        private readonly Good[] _earlier = [.. Earlier.Split(' ').Select(Good.Parse)];

        public string Package => $"pass-{Type}";

        public Good FreeAt(int stage, PassProgress progress) =>
            progress.IsEarlier ? _earlier[stage] : Stages[stage].Free.For(progress.Measure);

        /// <summary>The keys that complete a stage; after the last one, those that put something into the vault.</summary>
        public int KeysAt(int stage) => stage < Stages.Length ? Stages[stage].Keys : Vault?.Keys ?? Stages[^1].Keys;
    }

    /// <param name="Keys">The keys that put something into the vault.</param>
    /// <param name="Coins">How much they put into it, in hundredths of the player's measure.</param>
    /// <param name="Full">The amount at which the vault opens, also in hundredths of the measure.</param>
    public sealed record Vault(int Keys, long Coins, long Full);

    /// <param name="Keys">The keys that complete the stage.</param>
    /// <param name="Free">The reward for everybody.</param>
    /// <param name="Premium">The reward for players who have bought the pass.</param>
    public sealed record Stage(int Keys, Good Free, Good Premium);
}
