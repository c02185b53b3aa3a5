using SkiaSharp;

namespace Kestrune.Client.Tournaments;

/// <summary>
/// Base of the popups for the end of a tournament or one of its rounds, with what the player has won and a button to
/// play on. Their views are made with the part <c>cup-end</c>.
/// </summary>
public abstract class TournamentSummaryPopupBase : BgPopupBase, ISharesWin, ICoinTarget
{
    private Action? _onCancel;

    protected TournamentSummaryPopupBase()
    {
        popupGroup = BgPopupGroup.Game;
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SLIDE_OUT_TO_RIGHT;
        // The picture on the upper rail needs room.
        scaleFromCenterOffset = new(0, 47);
    }

    protected TournamentSummaryViewModel _view => field ??= Node.Find<TournamentSummaryViewModel>()!;

    protected static TournamentModel tournament => Bg.M.tournament;

    protected static TournamentRoundModel activeRound => tournament.activeRound!;

    protected static string ringKey => $"ring_{Bg.M.lobby.GetTableById(tournament.room, tournament.id)?.trophyId}";

    protected CupEndView Cup => field ??= Node.Get<CupEndView>()!;

    public SKPoint? coinTarget => Cup.coinTarget;

    public SharedWin sharedWin => new(ShareEvent, Caption, coinsWon);

    /// <summary>
    /// Whether the opponent is shown. Without the board of the last game it isn't known who that was, or there was none, since
    /// the player has left between two games.
    /// </summary>
    public bool HasOpponent { get; set; } = Bg.V.HasGame();

    protected virtual FaceookShareEventId ShareEvent => FaceookShareEventId.TOURAMENT_WIN_EVENT;

    protected int xpWon { get; private set; }

    protected int coinsWon { get; private set; }

    protected bool HasXp => xpWon >= 1;

    protected bool HasCoins => coinsWon > 0;

    /// <summary>
    /// The caption of a shared picture, such as "Athens Duel, 3 : 1 against Hugo". A knock-out tournament has no score.
    /// </summary>
    private static string Caption
    {
        get
        {
            var name = TournamentName.Local(tournament.name);
            var what = tournament.IsSeries
                ? $"{name}, {activeRound.playerWinsCount} : {activeRound.opponentWinsCount}"
                : name;
            return Bg.M.text.GetText("share picture score", what, RichText.Escape(Bg.M.opponent.nickname ?? ""));
        }
    }

    public void SetModel(int coins, int xp) => (coinsWon, xpWon) = (coins, xp);

    /// <summary>
    /// True, since the result still holds after a lost connection: the player closes the popup after reading it.
    /// </summary>
    protected internal override bool LeaveWhenSeen() => true;

    /// <summary>
    /// Sets what is called when the popup has closed, unless the player goes on to another round, tournament or game.
    /// </summary>
    public TournamentSummaryPopupBase OnCancel(Action callback)
    {
        _onCancel = GameController.InThisGame(callback);
        return this;
    }

    public override void OnCloseClick()
    {
        base.OnCloseClick();
        Bg.C.sound.PlaySfx("NEW_BUTTON_CLICK");
    }

    protected virtual void ExecuteBuyIn() => Bg.C.tournament.BuyIn(tournament.rounds![0], true);

    protected virtual void SetTitleText() => _view.mainTitle.text = TournamentName.Local(tournament.name);

    /// <summary>Does nothing, since the popup comes with a sound of its own.</summary>
    protected override void PlaySound() { }

    protected override void OnAdded()
    {
        base.OnAdded();
        SetTitleText();
        (_view.xpContainer.Active, _view.coinsContainer.Active) = (HasXp, HasCoins);
        _view.xpTxt.text = Currency.Short(xpWon);
        _view.coinsTxt.text = Currency.Short(coinsWon);
        foreach (var button in _view.buttonsContainer.Children)
            button.Active = button == _view.actionButton.Node;
        listeners.Add(_view.actionButton.OnClick, OnActionClick);
        Cup.ShowPlayers(GetScore());
        if (!HasOpponent)
            Cup.HideOpponent();
        Cup.ShowMatch(tournament.IsSeries ? activeRound.matchTo : 0, HasCoins);
        Cup.ShowPrice(tournament.rounds![0].buyInAmount);
    }

    protected override void OnEnterAnimationComplete()
    {
        base.OnEnterAnimationComplete();
        if (isFirstTimeAdded)
            Cup.Begin(coinsWon, xpWon);
    }

    /// <summary>The score between the two players; in a knock-out tournament, how far the player has come.</summary>
    protected virtual string GetScore() =>
        LangTools.ToScore(activeRound.playerWinsCount, activeRound.opponentWinsCount);

    protected override void OnLeft()
    {
        base.OnLeft();
        Bg.M.lobby.endGameEvent = true;
        var callback = _onCancel;
        _onCancel = null;
        callback?.Invoke();
    }

    /// <summary>Shows the button that shares a picture of the win.</summary>
    protected void ShowShare() => _view.shareBtn?.Active = true;

    /// <summary>
    /// Closes the popup, and then calls an action instead of the one that was set with <see cref="OnCancel"/>.
    /// </summary>
    protected void LeaveFor(Action next)
    {
        _onCancel = next;
        OnCloseClick();
    }

    private void OnActionClick()
    {
        var callback = _onCancel;
        _onCancel = null;
        try
        {
            ExecuteBuyIn();
        }
        catch (Exception error)
        {
            _onCancel = callback;
            Bg.ReportError(
                $"TournamentSummaryViewModel OnActionClick. type:{GetType().Name}"
                    + $" roundCount:{tournament.rounds?.Count} {error}"
            );
        }
        OnCloseClick();
    }
}
