namespace Kestrune.Client.Game;

/// <summary>
/// The answer to the question what the player would lose by leaving the game. It opens the popup that asks for confirmation, or
/// updates it.
/// </summary>
public class QuitGameAmountCommand : CommandBase
{
    public const int GMAE_ID_IDX = 0;
    public const int LOOSE_AMOUNT_IDX = 1;
    public const int LOOSE_TYPE_IDX = 2;
    public const int C4P_LOSE_AMOUNT_IDX = 3;
    public const int GAME_LOSE_AMOUNT_IDX = 4;
    public const int IS_REFUSAL_IDX = 5;

    public override string Code => "GA";

    public override void Execute(MMessage message)
    {
        if (!Bg.V.HasGame())
            return;
        // An update of the cost may come after the player has answered, and must not ask them again, unless the server has
        // refused the answer because of it.
        var isAsked = Bg.C.commander.IsAwaited(Code) || message.TryGetInt(IS_REFUSAL_IDX) != 0;
        // The question would otherwise wait until this news has left by itself.
        if (isAsked)
            Bg.C.popups.ClosePopUp<OpponentDisconnectPopup>();
        var height = message.GetString(LOOSE_TYPE_IDX);
        if (Bg.M.gameCollection.tableType.IsTournament())
        {
            if (Bg.C.popups.activePopup is SeriesExitGamePopup { isLeaving: false } match)
                match.Show(height);
            else if (isAsked)
                Bg.C.popups.AddPopUp(SeriesExitGamePopup.Create(height), false);
            return;
        }
        var (coins, points, bets) = (
            message.GetLong(LOOSE_AMOUNT_IDX),
            message.GetLong(C4P_LOSE_AMOUNT_IDX),
            message.GetLong(GAME_LOSE_AMOUNT_IDX)
        );
        if (Bg.C.popups.activePopup is ExitGamePopup { isLeaving: false } open)
        {
            open.Show(coins, points, bets, height);
            return;
        }
        if (!isAsked)
            return;
        var popup = ExitGamePopup.Create(coins, points, bets, height);
        popup.OnClosed(() => Bg.V.game?.footer.SetResignInteractable(true));
        Bg.C.popups.AddPopUp(popup, false);
    }

    /// <summary>
    /// Asks for the cost of leaving the game now, and again whenever a checker leaves a point or a turn starts.
    /// </summary>
    internal static void Follow(Listeners listeners)
    {
        Ask();
        listeners.Add<BoardTriangle>(Bg.C.game, nameof(GameController.onTriangleLeft), _ => Ask());
        listeners.Add(Bg.C.game, nameof(GameController.onTurnStart), Ask);
    }

    private static void Ask()
    {
        if (Bg.M.player.userLogedIn && !Bg.C.game.gameEnded)
            Bg.C.comms.Send(BgMessages.Create<QuitGameAmountCommand>());
    }
}
