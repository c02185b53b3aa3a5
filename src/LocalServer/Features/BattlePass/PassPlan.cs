namespace Kestrune.LocalServer.Features;

/// <summary>What the battle passes are made of.</summary>
/// <param name="Rewards">Keys for the main pass, for something in a game.</param>
/// <param name="Win">Keys for a won game, for every pass.</param>
/// <param name="Loss">Keys for a lost one.</param>
public sealed record PassPlan(TableRewards Rewards, int Win, int Loss, PassPlan.Pass[] Passes)
{
    public static PassPlan Load() => EmbeddedFile.Read<PassPlan>("battlepass/plan.json");

    /// <param name="Type">The number by which clients know it.</param>
    /// <param name="Feature">The feature in which players have it; none for the main one.</param>
    /// <param name="Days">How long it runs.</param>
    /// <param name="Shift">Days by which it begins later than others.</param>
    /// <param name="Price">Of the premium side, in dollars.</param>
    /// <param name="Usual">The price that is struck through beside it.</param>
    /// <param name="Bonus">What comes with the premium side at once.</param>
    /// <param name="Vault">What follows the last stage; none where nothing does.</param>
    /// <param name="Earlier">What their free row held before prizes were measured.</param>
    /// <param name="Stages">In their order.</param>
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

        /// <summary>Keys that lead on from a stage; beyond the last one they fill the vault.</summary>
        public int KeysAt(int stage) => stage < Stages.Length ? Stages[stage].Keys : Vault?.Keys ?? Stages[^1].Keys;
    }

    /// <param name="Keys">That bring something into it.</param>
    /// <param name="Coins">How much, in hundredths of the player's measure.</param>
    /// <param name="Full">When it opens.</param>
    public sealed record Vault(int Keys, long Coins, long Full);

    /// <param name="Keys">That complete it.</param>
    /// <param name="Free">For everybody.</param>
    /// <param name="Premium">For those who have the pass.</param>
    public sealed record Stage(int Keys, Good Free, Good Premium);
}
