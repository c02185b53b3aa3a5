namespace Kestrune.Client.Game;

/// <summary>Sends the player's doubles and answers to doubles, and shows those of both sides.</summary>
public class DoubleController
{
    private const float AcceptedTime = 0.5f;

    /// <summary>Sent in the place of a message's number, since answers to a double aren't numbered.</summary>
    private const int NoNumber = 1;

    private double _answerUntil;
    private int _answerReserve;

    /// <summary>The time that is left for answering the offered double.</summary>
    public AnswerTime answerTimeLeft => new((int)Math.Ceiling(Math.Max(1, _answerUntil - Now)), _answerReserve);

    private static double Now => Scene.Current.Clock.RealTime;

    private static GameModel game => Bg.M.game;

    /// <summary>Resets the doubling cube for a new game.</summary>
    public void Init()
    {
        game.doubleCubeOwner = BgColor.NoOwner;
        game.doubleOffersCount = 0;
        game.doubleValue = 1;
    }

    public void SendDoubleRequest()
    {
        game.playCommandCount++;
        if (SendDoubleCommand(PlayType.DOUBLE, DoubleType.REQUEST, game.playCommandCount))
            Bg.V.game?.buttons.HideDoubleButton();
    }

    /// <returns>Whether the message was sent.</returns>
    public bool SendDoubleCommand(PlayType playType, DoubleType doubleType, int playCommandIndex) =>
        !game.isWatchGame
        && Bg.M.player.CheckUserIsLoggedIn(nameof(SendDoubleCommand))
        && Bg.C.comms.Send(BgMessages.Create<PlayCommand>((int)playType, (int)doubleType, playCommandIndex));

    public void SendAcceptRequest() => SendDoubleCommand(PlayType.DOUBLE, DoubleType.ACCEPT, NoNumber);

    public void SendAcceptAndDoubleRequest() =>
        SendDoubleCommand(PlayType.DOUBLE, DoubleType.ACCEPT_AND_REDOUBLE, NoNumber);

    public void SendDeclineRequest() => SendDoubleCommand(PlayType.DOUBLE, DoubleType.DECLINE, NoNumber);

    /// <param name="playerDoubled">Whether the player has offered the double; otherwise the opponent has.</param>
    /// <param name="time">The time for the answer; null when there is the usual time.</param>
    public void OnDoubleRequestRecieved(bool playerDoubled, AnswerTime? time = null) =>
        ShowOffer(playerDoubled, time, DoubleRequestPopup.Create);

    /// <summary>Called when a double was accepted and raised at once.</summary>
    /// <param name="playerDoubled">Whether the player has raised the double; otherwise the opponent has.</param>
    /// <param name="time">The time for the answer; null when there is the usual time.</param>
    public void OnAcceptAndDoubleRequestRecieved(bool playerDoubled, AnswerTime? time = null) =>
        ShowOffer(playerDoubled, time, RedoubleRequestPopup.Create);

    public void OnDoubleAccepted(bool playerDoubled)
    {
        Bg.V.game?.betAmount.SetBetValue(GameBetAmountView.CurrentStake);
        Bg.C.popups.ClosePopUp<WaitForDoubleRequestPopup>();
        if (Bg.C.popups.IsPopupInQueue<DoubleAcceptedPopup>())
            Bg.ReportError(
                $"{Scene.Current.Clock.Frame} Bg.C.popups.IsPopupInQueue<DoubleAcceptedPopup>. activePop:{Bg.C.popups.activePopup}"
            );
        var popup = DoubleAcceptedPopup.Create();
        popup.SetDuration(AcceptedTime);
        Show(popup);
        Bg.V.game?.EndOffer();
    }

    /// <summary>Called when the opponent has declined the player's double.</summary>
    public void OnDoubleRejected() => Bg.C.popups.ClosePopUp<WaitForDoubleRequestPopup>();

    public void UpdateDoubleCubeView() => Bg.V.game?.board.UpdateDoubleCube();

    /// <summary>Shows an offered double and the time for its answer, and asks the player if the offer is the opponent's.</summary>
    /// <param name="ask">Creates the popup that asks the player for an answer to the opponent's offer.</param>
    private void ShowOffer(bool playerDoubled, AnswerTime? time, Func<Node?, BgPopupBase> ask)
    {
        var (seconds, reserve) = time ?? new(game.doubeOfferTime, 0);
        (_answerUntil, _answerReserve) = (Now + seconds, reserve);
        // A redouble accepts the double before it, which raises the stake.
        Bg.V.game?.betAmount.SetBetValue(GameBetAmountView.StakeAt(game.UndoubledValue()));
        Bg.V.game?.ShowOffer(!playerDoubled);
        // Somebody who only watches isn't asked, but sees the cube and whose turn it is to answer.
        if (game.isWatchGame)
            return;
        if (!playerDoubled)
            Bg.C.popups.ClosePopUp<WaitForDoubleRequestPopup>();
        Show(playerDoubled ? WaitForDoubleRequestPopup.Create() : ask(null));
    }

    /// <summary>Shows a popup at once, even if others are waiting.</summary>
    private static void Show(BgPopupBase popup) => Bg.C.popups.ShowPopup(popup, true, fifo: false);
}
