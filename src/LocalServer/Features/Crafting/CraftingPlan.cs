namespace Kestrune.LocalServer.Features;

/// <summary>The prices and prizes of villages, the slot machine, and what neighbours do. Chances are in a thousand.</summary>
/// <param name="Days">How many days a plan lasts.</param>
/// <param name="Welcome">The goods that everybody gets at the beginning of a plan.</param>
/// <param name="Bets">How many spins can be staked on one turn of the slot machine.</param>
/// <param name="Prizes">What the slot machine can bring.</param>
/// <param name="Raid">The small, the medium and the large prize of a raid.</param>
/// <param name="Others">What the neighbours do to the player's village.</param>
/// <param name="Levels">The goods for each new level of a building.</param>
/// <param name="Prize">The prize for completing all villages.</param>
/// <param name="Again">The prize for completing all villages once more.</param>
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

    public static CraftingPlan Load() => EmbeddedFile.Read<CraftingPlan>("crafting/plan.json");

    /// <summary>How many tokens a level of a building costs.</summary>
    /// <param name="level">The level, counted from 1.</param>
    public int PriceOf(int village, int building, int level) => Villages[village].Prices[building] * level;

    /// <summary>How many tokens the repair of a damaged level costs.</summary>
    public int RepairOf(int village, int building, int level) => PriceOf(village, building, level) / 2;

    /// <summary>How games bring spins.</summary>
    /// <param name="Turns">After how many of the player's turns a game brings spins.</param>
    /// <param name="Tables">The spins at each of the <see cref="Feed.Steps"/>.</param>
    public sealed record GameSpins(int Turns, TableSpins[] Tables);

    /// <summary>The fewest and the most spins that a game brings.</summary>
    public sealed record TableSpins(int Least, int Most);

    /// <summary>A prize of the slot machine, with its chance.</summary>
    public sealed record Slot(int Chance, Good Good);

    /// <summary>What attacks on neighbours bring for each spin that was staked.</summary>
    /// <param name="Hit">The tokens for an attack that damages a building.</param>
    /// <param name="Shielded">The tokens for an attack that a shield has held off.</param>
    /// <param name="Shields">The chance in a thousand that a neighbour's shield holds off an attack.</param>
    public sealed record Strike(int Hit, int Shielded, int Shields);

    /// <summary>What a raid can bring for each spin that was staked, with its chance.</summary>
    public sealed record Loot(int Chance, int Tokens);

    /// <summary>How often neighbours come to the player's village, and what they do there.</summary>
    /// <param name="Count">How many neighbours there are.</param>
    /// <param name="LeastHours">The shortest time between two visits, in hours.</param>
    /// <param name="Most">How many neighbours come at most while the player is away.</param>
    /// <param name="Attacks">How many in a thousand visits are attacks; the others are raids.</param>
    /// <param name="Share">How many in a thousand of the player's tokens a raid takes.</param>
    /// <param name="MostTokens">The most tokens that a raid takes.</param>
    public sealed record Visitors(
        int Count,
        int LeastHours,
        int MostHours,
        int Most,
        int Attacks,
        int Share,
        int MostTokens
    );

    /// <summary>A village to build, with its prices and its prize.</summary>
    /// <param name="Skin">The name of the skin that shows the village, such as "crafting?village=1".</param>
    /// <param name="Prices">The tokens for the first level of each building.</param>
    public sealed record Village(string Skin, int[] Prices, Good[] Prize);
}
