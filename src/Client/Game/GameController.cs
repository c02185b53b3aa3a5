namespace Kestrune.Client.Game;

/// <summary>The flow of a game, turn by turn.</summary>
public class GameController
{
    public GameViewLoader loader { get; } = new();

    /// <summary>Another kind of game begins, with a controller of its own.</summary>
    public virtual void DestroyController() { }

    /// <summary>Checkers have come to a point, or left it.</summary>
    public event Action<BoardTriangle>? onTriangleReached;

    public event Action<BoardTriangle>? onTriangleLeft;

    /// <summary>The player's moves of this turn have been taken back.</summary>
    public event Action? onUndoEnd;

    /// <summary>Whether the rules of this game throw again after a seven.</summary>
    public virtual bool IsLuckySeven => false;

    public void InvokeOnReachedTriangleEvent(BoardTriangle triangle) => onTriangleReached?.Invoke(triangle);

    public void InvokeOnLeftTriangleEvent(BoardTriangle triangle) => onTriangleLeft?.Invoke(triangle);

    public virtual void Undo() => onUndoEnd?.Invoke();

    public virtual void SendMove(int from, int to) { }

    public virtual void SendExitMove(int to) { }

    public virtual void SendBearoffMove(int from) { }

    public virtual void OnDoubleTapComplete() { }

    public virtual void OnDiceShowEnd(bool isPlayerTurn) { }

    public virtual void OnDiceShowEndRollVsRoll(bool isPlayerTurn, int dice1, int dice2) { }

    public virtual bool CanShowStartTurnPopup() => true;

    public virtual bool CanShowDoubleCubeToolTip() => true;

    public virtual bool CanReplaceDiceSkin() => true;

    public virtual bool CanShowHint() => !Bg.M.game.isOpponentsTurn;

    /// <summary>Looks for an opponent at a table.</summary>
    public void ShowFindGamePopup(int tableId, bool showCloseBtn, OpenTableRequestOrigin origin)
    {
        Bg.Report($"ShowFindGamePopup ,origin:{origin}");
        var popup = FindGamePopup.Create(tableId, showCloseBtn, null, origin == OpenTableRequestOrigin.Schooling);
        Bg.C.popups.ShowPopup(popup, true, false);
    }

    /// <param name="quitType">0 gives up this game, 1 the whole match.</param>
    /// <param name="gameType">What is played for.</param>
    public void QuitGame(int quitType, TableGameType? gameType)
    {
        if (Bg.M.player.CheckUserIsLoggedIn($"{GetType().Name} {nameof(QuitGame)}"))
            Bg.C.comms.Send(QuillmarMessages.Create("G6", quitType, gameType?.name ?? ""));
    }
}
