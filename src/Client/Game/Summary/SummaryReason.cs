namespace Kestrune.Client.Game;

/// <summary>Says why a game is over where the board doesn't show it, for instance because a player has resigned.</summary>
public sealed class SummaryReason : Component
{
    private const string Gammon = "G";
    private const string GammonExplained = "gammon explained";

    /// <summary>
    /// The names of the reasons in the keys of texts and pictures, by the server's letters for these reasons.
    /// </summary>
    private static readonly Dictionary<string, string> Names = new()
    {
        [EndGameCommand.LOSS_TYPE_TIMER] = "time",
        [EndGameCommand.LOSS_TYPE_QUIT] = "resigned",
        [EndGameCommand.LOSS_TYPE_DECLINE] = "declined",
        [EndGameCommand.LOSS_TYPE_CONNECTION] = "connection",
    };

    [FromView]
    private readonly MultiImage _reasonIcon = null!;

    [FromView]
    private readonly TextField _reason = null!;

    /// <param name="type">The server's letter for how the game was lost.</param>
    /// <param name="hasWon">Whether the player has won the game.</param>
    /// <returns>The reason as a text; empty where the board shows it.</returns>
    public static string Explain(string? type, bool hasWon) =>
        !Names.TryGetValue(type ?? "", out var name) ? ""
        : hasWon ? Bg.M.text.GetText($"summary won {name}", RichText.Escape(Bg.M.opponent.nickname ?? ""))
        : Bg.M.text.GetText($"summary lost {name}");

    /// <returns>False if there is nothing to explain.</returns>
    public bool Show(bool hasWon)
    {
        var type = hasWon ? Bg.M.opponent.lossType : Bg.M.game.looseType;
        var name = Names.GetValueOrDefault(type ?? "");
        _reasonIcon.Node.Active = name != null;
        if (name != null)
        {
            _reasonIcon.SetSprite(name);
            _reason.text = Explain(type, hasWon);
            return true;
        }
        var isFirstGammon = !hasWon && Bg.M.game.winType == Gammon && !Bg.M.localData.LoadBool(GammonExplained, false);
        _reason.SetTextMapping(isFirstGammon ? "summary lost first gammon" : "");
        if (isFirstGammon)
            Bg.M.localData.SaveBool(GammonExplained, true);
        return isFirstGammon;
    }
}
