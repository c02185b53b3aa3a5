namespace Kestrune.LocalServer;

/// <summary>How likely each end of a game is for one side. Gammons include backgammons, and wins include both.</summary>
/// <param name="Lead">
/// By how many pips the loser is behind at the end, on average; lost games count as negative. Only known where these pips are paid.
/// </param>
public readonly record struct Chances(
    float Win,
    float WinGammon,
    float WinBackgammon,
    float LoseGammon,
    float LoseBackgammon,
    float Lead = 0
)
{
    /// <summary>The number of probabilities.</summary>
    public const int Count = 5;

    /// <summary>What the game is worth on average, in stakes, if nobody doubles any more.</summary>
    public float Worth => WorthAt(Premiums.Full);

    /// <summary>What the game is worth on average if gammons and backgammons count as given.</summary>
    public float WorthAt(in Premiums premiums) =>
        2 * Win
        - 1
        + WinGammon * premiums.Gammon
        + WinBackgammon * premiums.Backgammon
        - LoseGammon * premiums.LostGammon
        - LoseBackgammon * premiums.LostBackgammon
        + Lead * premiums.Pip;

    /// <summary>The chances of the other side.</summary>
    public Chances Turned() => new(1 - Win, LoseGammon, LoseBackgammon, WinGammon, WinBackgammon, -Lead);

    public static Chances Of(LocalServer.Win win) =>
        new(1, win >= LocalServer.Win.Gammon ? 1 : 0, win == LocalServer.Win.Backgammon ? 1 : 0, 0, 0);

    public static Chances operator +(Chances a, Chances b) =>
        new(
            a.Win + b.Win,
            a.WinGammon + b.WinGammon,
            a.WinBackgammon + b.WinBackgammon,
            a.LoseGammon + b.LoseGammon,
            a.LoseBackgammon + b.LoseBackgammon,
            a.Lead + b.Lead
        );

    public static Chances operator *(Chances a, float factor) =>
        new(
            a.Win * factor,
            a.WinGammon * factor,
            a.WinBackgammon * factor,
            a.LoseGammon * factor,
            a.LoseBackgammon * factor,
            a.Lead * factor
        );
}
