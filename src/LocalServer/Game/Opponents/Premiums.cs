namespace Kestrune.LocalServer;

/// <summary>What a gammon, and a backgammon again, adds to a win or to a loss; a plain game counts 1.</summary>
public readonly record struct Premiums(float Gammon, float Backgammon, float LostGammon, float LostBackgammon)
{
    public static readonly Premiums Full = new(1, 1, 1, 1);

    /// <summary>The same as the other side sees it.</summary>
    public Premiums Turned() => new(LostGammon, LostBackgammon, Gammon, Backgammon);
}
