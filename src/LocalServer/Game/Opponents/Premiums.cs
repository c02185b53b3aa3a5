namespace Kestrune.LocalServer;

/// <summary>What a gammon adds to a win or to a loss, and what a backgammon adds to a gammon. A plain game counts 1.</summary>
public readonly record struct Premiums(float Gammon, float Backgammon, float LostGammon, float LostBackgammon)
{
    public static readonly Premiums Full = new(1, 1, 1, 1);

    /// <summary>The premiums as the other side sees them.</summary>
    public Premiums Turned() => new(LostGammon, LostBackgammon, Gammon, Backgammon);
}
