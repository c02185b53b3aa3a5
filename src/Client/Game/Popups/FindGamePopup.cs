namespace Kestrune.Client.Game;

/// <summary>Shown while an opponent is searched for. The player can end the search until somebody is found.</summary>
public class FindGamePopup : BgPopupBase
{
    private const string SearchSound = "FIND_GAME";

    /// <summary>The seconds before the server is asked for an opponent, in which the player can change their mind at once.</summary>
    private const float TimeToCancel = 2;

    [FromView]
    private readonly FindGamePlayerBox _playerBox = null!;

    [FromView]
    private readonly FindGamePlayerBox _opponentBox = null!;

    [FromView]
    private readonly TextField _title = null!;

    [FromView]
    private readonly TextField _delayCountdown = null!;

    /// <summary>Says what is different at the table, and later with which checkers the player will play.</summary>
    [FromView(Optional = true)]
    private readonly TextField? _colour = null;

    /// <summary>The stake, if the player pays it.</summary>
    [FromView(Optional = true)]
    private readonly TextField? _stakeTxt = null;

    /// <summary>Shown when a voucher pays the player's stake.</summary>
    [FromView(Optional = true)]
    private readonly Node? _freeGame = null;

    /// <summary>Says how much the game can cost although a voucher pays the stake.</summary>
    [FromView(Optional = true)]
    private readonly TextField? _riskTxt = null;

    [FromView(Optional = true)]
    private readonly Node? _motivationalTooltipContainer = null;

    [FromView(Optional = true)]
    private readonly TextField? _motivationalText = null;

    private int _tableId;
    private bool _showCloseBtn;
    private bool _isSchooling;
    private Timer? _countdownTimer;
    private Timer? _closeButtonTimer;
    private bool _gameFound;
    private bool _closeBtnClicked;
    private bool _isGivenUp;
    private bool _isServerAsked;

    public FindGamePopup()
    {
        popupGroup = BgPopupGroup.Game;
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SLIDE_OUT_TO_RIGHT;
    }

    /// <summary>Whether the server was asked to end this search, so that its answer, however late, is meant for it.</summary>
    public bool hasAskedToEnd { get; private set; }

    protected internal override bool staysForGame => true;

    public static FindGamePopup Create(int tableId, bool showCloseBtn, Node? parent = null, bool isSchooling = false)
    {
        var templates = Bg.assets.templates;
        var template = isSchooling ? templates.schoolingFindGamePopup : templates.findGame;
        var popup = template.Instantiate<FindGamePopup>(parent);
        (popup._tableId, popup._showCloseBtn, popup._isSchooling) = (tableId, showCloseBtn, isSchooling);
        return popup;
    }

    /// <summary>Called when an opponent has been found.</summary>
    public void OnGameFound()
    {
        Bg.Report("onGameFound");
        // The player may just have tried to end the search, which comes too late now.
        (_gameFound, _closeBtnClicked, _isGivenUp) = (true, false, false);
        // A rematch may begin before the server was asked for another opponent.
        StopCloseButtonTimer();
        ShowCloseButton(false);
        Bg.C.sound.StopFXSound(SearchSound);
        Bg.C.sound.PlaySfx("OPPONENT_FOUND");
        _opponentBox.SetModel(Bg.M.opponent);
        // A lesson begins without a countdown.
        if (_isSchooling)
            return;
        _title.SetTextMapping("opponent found");
        ShowMotivation();
        ShowColours();
        ShowFreeStake(Bg.M.game.usedVoucher, GameBetAmountView.DescribeRisk());
        StopCountdownTimer();
        _countdownTimer = new Timer(1, (int)Bg.C.game.DelayOfNewPair);
        _countdownTimer.onRepeat += ShowCountdown;
        _countdownTimer.onComplete += StopCountdownTimer;
        _countdownTimer.Start();
        ShowCountdown();
    }

    /// <summary>Ends the search. The server is asked to end its own, since it may just have found an opponent.</summary>
    public override void OnCloseClick()
    {
        if (_closeBtnClicked || _gameFound)
            return;
        _closeBtnClicked = true;
        ShowCloseButton(false);
        if (_isServerAsked)
        {
            hasAskedToEnd = true;
            Bg.C.comms.SendAsync(BgMessages.Create<CancelFindGameCommand>()).Catch(GoOn);
            return;
        }
        StopCloseButtonTimer();
        _opponentBox.RemoveOpponentSpinTween();
        Bg.C.sound.StopFXSound(SearchSound);
        Close();
        Bg.M.lobby.gameInProcces = false;
    }

    public void StopCountdownTimer() => Timer.Dispose(ref _countdownTimer);

    public void StopCloseButtonTimer() => Timer.Dispose(ref _closeButtonTimer);

    /// <summary>Does nothing, since the popup comes with a sound of its own.</summary>
    protected override void PlaySound() { }

    protected override void OnAdded()
    {
        base.OnAdded();
        if (!isFirstTimeAdded)
            return;
        _delayCountdown.text = "";
        ShowTable();
        if (_motivationalTooltipContainer != null)
            _motivationalTooltipContainer.Active = false;
        _title.SetTextMapping(
            _isSchooling ? SchoolingLounge.TEXT_KEY_FIND_GAME_POPUP_NOT_SEARCHING_TITLE : "searching for opponent"
        );
        _playerBox.SetModel(Bg.M.player);
        _opponentBox.SetModel(null);
        Bg.M.lobby.isCancelFindSeatAllowed = true;
        Bg.C.sound.StopBackgroundSound();
        if (Bg.C.schooling.isTutorialActive)
            Bg.C.schooling.ReportLookingForOpponent();
        else
            Bg.ReportEvent(BgTrackedEvent.ShowFindOpponentPopup);
        ShowCloseButton(_showCloseBtn);
        if (!_showCloseBtn)
        {
            Search();
            return;
        }
        Bg.C.sound.PlaySfx(SearchSound, int.MaxValue);
        _closeButtonTimer = new Timer(TimeToCancel, 1, Search).Start();
    }

    protected override void OnLeft()
    {
        base.OnLeft();
        Bg.ReportEvent(BgTrackedEvent.HideFindOpponentPopup);
        Bg.C.sound.StopFXSound(SearchSound);
        Bg.C.sound.PlayBackgroundSound();
        StopCountdownTimer();
        StopCloseButtonTimer();
        if (!_gameFound)
        {
            Bg.M.lobby.gameInProcces = false;
            Bg.C.playWithFriends.ShowInvitationAfterSearch();
        }
        // The player would otherwise be left in the game before, which is over.
        if ((_isGivenUp || _closeBtnClicked && Bg.M.lobby.isCancelFindSeatAllowed) && Bg.V.HasGame())
            Bg.V.ShowLobby();
    }

    /// <summary>Shows for what the player is about to play, as long as they can still change their mind.</summary>
    private void ShowTable()
    {
        if (_isSchooling || Bg.M.lobby.GetTableById(_tableId) is not { } table || !table.gameType.IsCash())
            return;
        if (_colour != null)
            _colour.text = table.DescribeRules();
        if (_stakeTxt != null)
            _stakeTxt.text = Currency.WithCoin(table.bet);
        var risk = Risk.Describe(table);
        var isFree = table.GetVoucherCount() > 0;
        ShowFreeStake(isFree, risk);
        if (!isFree)
            _delayCountdown.text = risk;
    }

    private void ShowFreeStake(bool isFree, string risk)
    {
        if (_freeGame != null)
            _freeGame.Active = isFree;
        if (_stakeTxt != null)
            _stakeTxt.Node.Active = !isFree;
        if (_riskTxt != null)
            _riskTxt.text = risk;
    }

    private void ShowColours()
    {
        var game = Bg.M.game;
        _playerBox.ShowChecker(game.playerColor, isAtLeft: false);
        _opponentBox.ShowChecker(game.opponentColor, isAtLeft: true);
        _colour?.SetTextMapping(
            game.playerColor == BgColor.Black ? "find game you play dark" : "find game you play light"
        );
    }

    /// <summary>Asks new players before their second game whether they can beat the opponent.</summary>
    private void ShowMotivation()
    {
        if (_motivationalTooltipContainer == null || _motivationalText == null || !Bg.C.schooling.isInSecondGame)
            return;
        _motivationalTooltipContainer.Active = true;
        _motivationalText.SetTextMapping(
            SchoolingLounge.TEXT_KEY_NEW_ALT_OPPONENT_WIN_STREAK,
            RichText.Escape(Bg.M.opponent.nickname ?? "")
        );
    }

    private void Search()
    {
        StopCloseButtonTimer();
        // After a lost connection the login may still be on its way.
        FrameHooks.WaitWhile(() => !IsDestroyed && !Bg.M.player.userLogedIn && Bg.C.comms.isConnected, AskServer);
    }

    private void AskServer()
    {
        if (IsDestroyed || _closeBtnClicked || _isGivenUp)
            return;
        if (!Bg.M.player.CheckUserIsLoggedIn(nameof(AskServer)))
        {
            GiveUp(new RejectedException("the player isn't logged in"));
            return;
        }
        if (Bg.V.tourneyLobby is { isDisplayed: true } || Bg.V.seriesLobby is { isDisplayed: true })
        {
            Close();
            return;
        }
        _isServerAsked = true;
        Bg.C.comms.SendAsync(BgMessages.Create<FindGameCommand>(_tableId)).Catch(GiveUp);
    }

    /// <summary>Ends a search in which no opponent can be found any more, so that the player may choose another table.</summary>
    public void GiveUp(Exception error)
    {
        if (_gameFound || _isGivenUp)
            return;
        Bg.ReportError($"No game can be searched for: {error.Message}");
        _isGivenUp = true;
        // The server may go on searching, and would begin a game for which the player no longer waits.
        if (_isServerAsked && Bg.M.player.userLogedIn)
            Bg.C.comms.Send(BgMessages.Create<CancelFindGameCommand>());
        if (!IsDestroyed)
            Close();
    }

    /// <summary>Lets the player try again to end the search, since the server hasn't answered.</summary>
    private void GoOn(Exception error)
    {
        Bg.ReportError($"The search can't be ended: {error.Message}");
        _closeBtnClicked = false;
        if (!IsDestroyed && !_gameFound)
            ShowCloseButton(true);
    }

    private void ShowCountdown() =>
        _delayCountdown.text = $"{Bg.M.text.GetText("find game countdown")} {_countdownTimer?.remainingCount}";

    private void ShowCloseButton(bool isShown)
    {
        if (closeButton != null)
            closeButton.Node.Active = isShown;
    }
}
