namespace Kestrune.LocalServer;

/// <summary>
/// The levels of players, with their usual stakes. Each level takes a little more experience than the one before.
/// </summary>
public static class Levels
{
    private const int StakesInPurse = 20;

    /// <summary>The usual stake from each level on, for players whose purse holds <see cref="StakesInPurse"/> of them.</summary>
    private static readonly (int Level, long Stake)[] Stakes =
    [
        (1, 100),
        (3, 250),
        (5, 500),
        (8, 1_000),
        (10, 2_000),
        (13, 4_000),
        (16, 7_500),
        (19, 15_000),
        (22, 25_000),
        (25, 50_000),
        (28, 75_000),
        (31, 100_000),
        (34, 200_000),
        (38, 350_000),
        (42, 500_000),
        (46, 1_000_000),
        (52, 2_500_000),
        (58, 5_000_000),
        (65, 10_000_000),
        (72, 25_000_000),
        (80, 50_000_000),
        (90, 100_000_000),
    ];

    public static int At(double experience)
    {
        var level = 1;
        while (experience >= Start(level + 1))
            level++;
        return level;
    }

    public static double Start(int level) => 40.0 * (level - 1) + level * (level - 1.0) * (level - 2) / 3;

    /// <summary>
    /// The coins for reaching a level: the player's measure, but at least 150 times the level, or 750 from level 5 on.
    /// </summary>
    public static int Bonus(int level, long measure) => (int)Math.Max(150 * Math.Min(level, 5), measure);

    /// <summary>The coins that a player of this level is expected to have: twenty of the level's usual stakes.</summary>
    public static long Purse(int level) => StakesInPurse * Stake(level);

    public static long Stake(int level) => Stakes.Last(step => step.Level <= level).Stake;

    /// <summary>The highest usual stake that isn't above a sum; 0 for a sum below all of them.</summary>
    public static long StakeWithin(long sum) => Stakes.LastOrDefault(step => step.Stake <= sum).Stake;
}
