namespace Kestrune.Client.Game;

/// <summary>The answer to a search for an opponent: whether the server looks for one now, and if not, why.</summary>
public class FindGameCommand : CommandBase
{
    public const int STATUS_IDX = 0;
    public const int GAME_ID_IDX = 1;
    public const int SIDE_IDX = 2;
    public const int RECONNECT_GAME_IDX = 3;
    public const int RECONNECT_TOURNEY_IDX = 4;

    public const int STATUS_OK = 0;
    public const int STATUS_INSUFFICIENT_BALANCE = 1;
    public const int STATUS_INSUFFICIENT_LEVEL = 2;
    public const int STATUS_GAME_EXIST = 3;

    public override string Code => "L2";

    public override void Execute(MMessage message)
    {
        switch (message.GetInt(STATUS_IDX))
        {
            case STATUS_OK:
                Bg.M.game.gameId = message.GetLong(GAME_ID_IDX);
                Bg.M.game.playerColor = BgColors.FromServerValue(message.GetInt(SIDE_IDX));
                break;
            case STATUS_INSUFFICIENT_BALANCE:
                EndSearch();
                // At a table, neither an offer nor the store can open.
                if (Bg.V.HasGame())
                    Bg.V.ShowLobby(new() { exitActions = { SummaryPopupBase.PostGameAction.BuyCoins } });
                else if (!Bg.C.ims.TryOfferCoins())
                    Bg.C.ims.ShowCashier();
                break;
            case STATUS_INSUFFICIENT_LEVEL:
                EndSearch();
                Bg.C.lobby.UpdateTables();
                // The game on the screen is over, and nothing else leads away from it.
                if (Bg.V.HasGame())
                    Bg.V.ShowLobby();
                break;
            case STATUS_GAME_EXIST:
                var (game, tourney) = (message.GetLong(RECONNECT_GAME_IDX), message.GetLong(RECONNECT_TOURNEY_IDX));
                // When the search popup has left, it notes that no game runs.
                if (Bg.C.popups.Find<FindGamePopup>() is { } search)
                    search.OnClosed(() => ReturnToGame(game, tourney));
                else
                    ReturnToGame(game, tourney);
                Bg.C.popups.ClosePopUp<FindGamePopup>();
                break;
        }
    }

    /// <summary>Ends the search, so that the player may choose another table.</summary>
    private static void EndSearch()
    {
        Bg.C.popups.ClosePopUp<FindGamePopup>();
        Bg.M.lobby.gameInProcces = false;
    }

    private static void ReturnToGame(long gameId, long tourneyId)
    {
        if (tourneyId != 0)
        {
            Bg.M.game.tournamentGameIsRunning |= gameId != 0;
            Bg.C.comms.Send(QuillmarMessages.Create("T9", tourneyId));
        }
        if (gameId == 0)
            return;
        Bg.M.game.gameId = gameId;
        ReconnectGameCommand.Ask(gameId);
    }
}
