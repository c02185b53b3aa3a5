namespace Kestrune.Client.Game;

/// <summary>The clocks of both players: first that of the turn, then the reserve for the whole game.</summary>
public partial class GameView
{
    private const int NotGiven = -1;
    private const float Dimmed = 0.5f;

    /// <summary>Starts the clock for a player's reserve of time, since the time of their turn is used up.</summary>
    public void StartGlobalTimer(bool isPlayer)
    {
        (isPlayer ? headerBar.playerPic : headerBar.opponentPic).SetAlpha(Dimmed);
        (isPlayer ? headerBar.playerTimer : headerBar.opponentTimer).StartGlobalTimer();
        if (isPlayer)
            Bg.C.sound.PlaySfx("TIMER_GLOBAL");
    }

    public void PauseTimers()
    {
        headerBar.playerTimer.Pause();
        headerBar.opponentTimer.Pause();
    }

    /// <summary>Stops the clocks and shows the offered double, until there is an answer.</summary>
    /// <param name="isPlayerAsked">Whether the player is asked; otherwise the opponent is.</param>
    public void ShowOffer(bool isPlayerAsked)
    {
        PauseTimers();
        // They are there when the player has come back into the game while the opponent still thinks about the double.
        buttons.HideStartTurnButtonsContainer();
        headerBar.ShowWhoAnswers(isPlayerAsked);
        // The answer depends on the position.
        ClearBoard();
        board.ShowOffer(true);
    }

    /// <summary>Hides the offered double and lets the clocks run on, after the double was accepted.</summary>
    public void EndOffer()
    {
        board.ShowOffer(false);
        headerBar.ShowTurnIndicator();
        ResumeTimers();
    }

    public void ResumeTimers()
    {
        var (running, resting) = game.isPlayersTurn
            ? (headerBar.playerTimer, headerBar.opponentTimer)
            : (headerBar.opponentTimer, headerBar.playerTimer);
        running.Resume();
        resting.StopTimers();
    }

    public void ResetTurnTimers()
    {
        headerBar.playerTimer.StopTimers();
        headerBar.opponentTimer.StopTimers();
        headerBar.playerPic.SetAlpha(1);
        headerBar.opponentPic.SetAlpha(1);
    }

    /// <summary>Locks the game when the connection is lost. Its clocks go on, as they do at the server.</summary>
    public void OnTimeStateChange(bool isRunning)
    {
        headerBar.playerTimer.isOffline = headerBar.opponentTimer.isOffline = !isRunning;
        if (!isRunning)
            LeaveToServer();
    }

    /// <summary>Locks the game for the player until the server has sent its state again.</summary>
    public void LeaveToServer()
    {
        Bg.C.game.confirmedTurn.Leave();
        board.SetInteractable(false);
        buttons.Node.GetOrAdd<ControlGroup>().Interactable = false;
    }

    private void StartClock()
    {
        ResetTurnTimers();
        var isPlayer = game.isPlayersTurn;
        if (game.turnTimeLeft >= 1 || game.turnTimeLeft == NotGiven)
        {
            (isPlayer ? headerBar.playerTimer : headerBar.opponentTimer).StartTurnTimer();
            if (isPlayer)
                Bg.C.sound.PlaySfx("TIMER_ACTION");
            if (game.isOwnTurn)
                AppTools.CallPlayer();
        }
        else if (game.globalTimeLeft >= 1)
        {
            StartGlobalTimer(isPlayer);
        }
    }
}
