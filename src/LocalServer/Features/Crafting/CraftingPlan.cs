namespace Kestrune.LocalServer.Features;

/// <summary>What plans of the village are made of. Chances are in a thousand.</summary>
/// <param name="Days">Length of a plan.</param>
/// <param name="Welcome">What everybody begins a plan with.</param>
/// <param name="Bets">Spins that may be staked on one turn of the machine.</param>
/// <param name="Games">Where spins come from.</param>
/// <param name="Prizes">What the machine brings.</param>
/// <param name="Raid">The small, the medium and the large prize.</param>
/// <param name="Others">What they do in turn.</param>
/// <param name="Levels">What each level of a building wins.</param>
/// <param name="Prize">For all villages.</param>
/// <param name="Again">For whoever builds them all once more.</param>
public sealed record CraftingPlan(
    int Days,
    Good[] Welcome,
    int MaxShields,
    int[] Bets,
    CraftingPlan.GameSpins Games,
    CraftingPlan.Slot[] Prizes,
    CraftingPlan.Strike Attack,
    CraftingPlan.Loot[] Raid,
    CraftingPlan.Visitors Others,
    CraftingPlan.Village[] Villages,
    Good[][] Levels,
    Good[] Prize,
    Good[] Again
)
{
    public int Top => Levels.Length;

    public static CraftingPlan Load(Edition edition = Edition.Present) => edition.Read<CraftingPlan>("crafting");

    /// <summary>Tokens for a level of a building.</summary>
    /// <param name="level">Counted from 1.</param>
    public int PriceOf(int village, int building, int level) => Villages[village].Prices[building] * level;

    /// <summary>Tokens to put up again what stood already.</summary>
    public int RepairOf(int village, int building, int level) => PriceOf(village, building, level) / 2;

    /// <param name="Turns">After which a game brings spins.</param>
    /// <param name="Tables">Those for a quarter of the player's measure, half of it, and all of it.</param>
    public sealed record GameSpins(int Turns, TableSpins[] Tables);

    public sealed record TableSpins(int Least, int Most);

    public sealed record Slot(int Chance, Good Good);

    /// <param name="Hit">Tokens.</param>
    /// <param name="Shielded">Tokens when a shield has held it off.</param>
    /// <param name="Shields">The chance of that.</param>
    public sealed record Strike(int Hit, int Shielded, int Shields);

    public sealed record Loot(int Chance, int Tokens);

    /// <param name="Count">Of them there are.</param>
    /// <param name="LeastHours">Between two that come.</param>
    /// <param name="Most">So many come at most while the player is away.</param>
    /// <param name="Attacks">How many of them attack; the others raid.</param>
    /// <param name="Share">Of the tokens, which a raid takes.</param>
    public sealed record Visitors(
        int Count,
        int LeastHours,
        int MostHours,
        int Most,
        int Attacks,
        int Share,
        int MostTokens
    );

    /// <param name="Skin">What it looks like: a skin, and which of its villages.</param>
    /// <param name="Prices">Of the first levels of its buildings.</param>
    public sealed record Village(string Skin, int[] Prices, Good[] Prize);
}
