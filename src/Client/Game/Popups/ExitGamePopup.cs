namespace Kestrune.Client.Game;

/// <summary>Asks the player whether to leave a game or a tournament, and says what this costs.</summary>
public class ExitGamePopup : BgPopupBase
{
    [FromView]
    private readonly TextField _titleTxt = null!;

    [FromView]
    private readonly TextField _popupText0 = null!;

    [FromView]
    private readonly TextField _popupText1 = null!;

    [FromView]
    private readonly TextField _reason = null!;

    [FromView]
    private readonly TextField _disclaimerTxt = null!;

    [FromView]
    private readonly Button _resignBtn = null!;

    [FromView]
    private readonly Button _stayBtn = null!;

    [FromView]
    private readonly Node _c4pContainer = null!;

    [FromView]
    private readonly TextField _c4pText1 = null!;

    [FromView]
    private readonly TextField _c4pText2 = null!;

    private Action<ExitState>? _onExitState;
    private long _loseBalance;
    private long _c4pLoseAmount;
    private long _gameLoseAmount;
    private string _height = "";

    public ExitGamePopup()
    {
        popupGroup = BgPopupGroup.Game;
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SLIDE_OUT_TO_RIGHT;
    }

    /// <summary>The player's answer to the question whether to leave.</summary>
    public enum ExitState
    {
        Cancel = 0,
        Resign = 1,
    }

    /// <param name="loseBalance">Coins that the player loses.</param>
    /// <param name="c4pLoseAmount">The part of these coins that is paid for points.</param>
    /// <param name="gameLoseAmount">The part of these coins that is paid for the stake.</param>
    /// <param name="height">The kind of loss: "R" single, "G" gammon or "B" backgammon; empty when it isn't known.</param>
    public static ExitGamePopup Create(long loseBalance, long c4pLoseAmount, long gameLoseAmount, string height = "")
    {
        var popup = Bg.assets.templates.exitGame.Instantiate<ExitGamePopup>();
        popup.Keep(loseBalance, c4pLoseAmount, gameLoseAmount, height);
        return popup;
    }

    /// <summary>Updates what leaving costs, since the game has gone on.</summary>
    public void Show(long loseBalance, long c4pLoseAmount, long gameLoseAmount, string height)
    {
        Keep(loseBalance, c4pLoseAmount, gameLoseAmount, height);
        ShowCost();
    }

    public void OnExitState(Action<ExitState> callback) => _onExitState += callback;

    /// <summary>Tells the listeners what the player has chosen, once.</summary>
    public void InvokeExitState(ExitState state)
    {
        var callbacks = _onExitState;
        _onExitState = null;
        callbacks.SafeInvoke(state);
    }

    public override void OnCloseClick()
    {
        InvokeExitState(ExitState.Cancel);
        base.OnCloseClick();
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        _titleTxt.SetTextMapping(IsBetweenGames ? "exit tournament title" : "exit game title");
        if (IsBetweenGames && Bg.V.tourneytPyramid!.SurePrize is > 0 and var prize)
            _popupText0.SetTextMapping("exit game second place", Currency.Long(prize));
        else
            _popupText0.SetTextMapping(
                IsBetweenGames ? "exit game between games"
                : IsLesson ? "exit game lesson"
                : "exit game text 0"
            );
        _disclaimerTxt.SetTextMapping(IsBetweenGames || IsLesson ? "" : "exit game disclaimer");
        ShowCost();
        listeners.AddOnce(_resignBtn.OnClick, Resign);
        listeners.Add(_stayBtn.OnClick, OnCloseClick);
        if (_height != "")
            QuitGameAmountCommand.Follow(listeners);
    }

    /// <summary>Whether the player would leave a tournament between two games.</summary>
    private static bool IsBetweenGames =>
        Bg.M.gameCollection.tableType.IsTournament() && Bg.V.tourneytPyramid is { isDisplayed: true };

    private static bool IsLesson => Bg.C.game is GameControllerSchoolingBase;

    private void Keep(long loseBalance, long c4pLoseAmount, long gameLoseAmount, string height) =>
        (_loseBalance, _c4pLoseAmount, _gameLoseAmount, _height) = (loseBalance, c4pLoseAmount, gameLoseAmount, height);

    private void ShowCost()
    {
        var isCash = Bg.M.gameCollection.tableType.IsCash();
        if (isCash && _loseBalance > 0)
            _popupText1.SetTextMapping("exit game text 1 cash", Currency.Long(_loseBalance));
        else if (isCash && (Bg.M.game.usedVoucher || Bg.M.game.IsForFun()))
            _popupText1.SetTextMapping("exit game text 1 free");
        else if (!isCash && Bg.M.tournament.activeRound != null && !IsBetweenGames)
            _popupText1.SetTextMapping("exit game text 1 tourney");
        else
            _popupText1.text = "";
        ExplainHeight(isCash);
        // There isn't room for both.
        _c4pContainer.Active = isCash && Bg.M.game.coinsForPointsRate >= 1;
        _disclaimerTxt.Node.Active = !_c4pContainer.Active;
        _c4pText1.SetTextMapping("coins for points resign bets txt", Currency.Long(_gameLoseAmount));
        _c4pText2.SetTextMapping("coins for points resign points txt", Currency.Long(_c4pLoseAmount));
    }

    /// <summary>
    /// Explains why leaving costs twice or three times the stake. Where the limit of what a player can lose makes it cheaper, the
    /// explanation would be wrong.
    /// </summary>
    private void ExplainHeight(bool isCash)
    {
        var (game, factor) = (Bg.M.game, _height == "G" ? 2 : 3);
        _reason.Node.Active =
            isCash
            && !IsLesson
            && _height is ("G" or "B")
            && game.actualMaxLoose >= game.gameBet * game.doubleValue * factor;
        if (_reason.Node.Active)
            _reason.SetTextMapping(_height == "G" ? "exit game gammon" : "exit game backgammon");
    }

    /// <summary>Counts a popup that was closed without an answer as cancelled, so that its listeners hear of it.</summary>
    protected override void OnLeft()
    {
        base.OnLeft();
        InvokeExitState(ExitState.Cancel);
    }

    private void Resign()
    {
        if (IsBetweenGames)
            Bg.C.tournament.QuitGame();
        else
            Bg.C.game.QuitGame(0, Bg.M.gameCollection.tableType, _height);
        InvokeExitState(ExitState.Resign);
        Close();
    }
}
