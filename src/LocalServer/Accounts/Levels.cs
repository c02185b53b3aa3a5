namespace Kestrune.LocalServer;

/// <summary>
/// How much experience each level takes: every level takes a little more than the one before. Who plays an hour a day is at
/// level 8 on the second day, and at 20 within three weeks.
/// </summary>
public static class Levels
{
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
}
