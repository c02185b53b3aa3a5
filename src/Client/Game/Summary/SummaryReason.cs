namespace Kestrune.Client.Game;

/// <summary>Why a game is over, where the board doesn't tell.</summary>
public sealed class SummaryReason : Component
{
    private const string Gammon = "G";
    private const string GammonExplained = "gammon explained";

    /// <summary>The reasons as texts and pictures call them, by the server's letter.</summary>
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

    /// <param name="type">How the game was lost, by the letter that the server has for it.</param>
    /// <param name="hasWon">Whether the player has won the game.</param>
    /// <returns>The reason as a text; empty where the board tells it.</returns>
    public static string Explain(string? type, bool hasWon) =>
        !Names.TryGetValue(type ?? "", out var name) ? ""
        : hasWon ? Bg.M.text.GetText($"summary won {name}", RichText.Escape(Bg.M.opponent.nickname ?? ""))
        : Bg.M.text.GetText($"summary lost {name}");

    /// <returns>Whether there is anything to say.</returns>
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
