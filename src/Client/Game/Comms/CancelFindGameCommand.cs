namespace Kestrune.Client.Game;

/// <summary>The answer to the player's wish to cancel the search for an opponent: whether it came in time.</summary>
public class CancelFindGameCommand : CommandBase
{
    public const int STATUS_IDX = 0;

    public override string Code => "L5";

    public override void Execute(MMessage message)
    {
        // The answer may be for an earlier search, which was given up.
        if (Bg.C.popups.Find<FindGamePopup>() is not { hasAskedToEnd: true })
            return;
        var isCancelled = message.GetInt(STATUS_IDX) == 0;
        Bg.M.lobby.isCancelFindSeatAllowed = isCancelled;
        if (!isCancelled)
            return;
        Bg.C.popups.ClosePopUp<FindGamePopup>();
        Bg.M.lobby.gameInProcces = false;
    }
}
