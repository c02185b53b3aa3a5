namespace Kestrune.LocalServer;

/// <summary>
/// What a gammon adds to a win or to a loss, what a backgammon adds to a gammon, and what each pip adds by which the loser is
/// behind. A plain game counts 1.
/// </summary>
public readonly record struct Premiums(
    float Gammon,
    float Backgammon,
    float LostGammon,
    float LostBackgammon,
    float Pip = 0
)
{
    public static readonly Premiums Full = new(1, 1, 1, 1);

    /// <summary>The premiums as the other side sees them.</summary>
    public Premiums Turned() => new(LostGammon, LostBackgammon, Gammon, Backgammon, Pip);
}
