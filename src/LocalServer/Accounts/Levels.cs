namespace Kestrune.LocalServer;

/// <summary>
/// How much experience each level takes: every level takes a little more than the one before. Who plays an hour a day is at
/// level 8 on the second day, and at 20 within three weeks.
/// </summary>
public static class Levels
{
    /// <summary>As stakes grow, so that the cheapest package always pays about ten games of whoever buys it.</summary>
    private static readonly (int Level, int Times)[] PackageSteps =
    [
        (1, 1),
        (8, 2),
        (11, 3),
        (13, 5),
        (15, 8),
        (18, 15),
        (20, 20),
        (23, 40),
        (28, 50),
        (32, 75),
        (35, 100),
        (39, 200),
        (43, 400),
        (47, 700),
        (50, 1000),
        (56, 1500),
        (62, 2500),
        (70, 5000),
    ];

    public static int At(double experience)
    {
        var level = 1;
        while (experience >= Start(level + 1))
            level++;
        return level;
    }

    public static double Start(int level) => 40.0 * (level - 1) + level * (level - 1.0) * (level - 2) / 3;

    /// <summary>The coins that come with reaching a level.</summary>
    public static int Bonus(int level) => 150 * level;

    /// <summary>How many times as many coins money buys there as on the first level.</summary>
    public static int PackageGrowth(int level) => PackageSteps.Last(step => step.Level <= level).Times;
}
