namespace Kestrune.Client.Tournaments;

/// <summary>A match is over, and with it a round or the player's way. Who wins the last one sees a <see cref="TournamentWinPopup"/>.</summary>
public class SeriesEndRoundPopup : TournamentSummaryPopupBase
{
    [FromView]
    private readonly MultiImage _ticketImg = null!;

    [FromView]
    private readonly Button _saveButton = null!;

    [FromView]
    private readonly Node _youWonTitle = null!,
        _gameOverTitle = null!;

    [FromView]
    private readonly AvatarView _playerAvatar = null!,
        _opponentAvatar = null!;

    [FromView]
    private readonly TextField _matchToTxt = null!,
        _matchToValTxt = null!,
        _playerWinsTxt = null!,
        _opponentWinsTxt = null!,
        _opponentResignTxt = null!;

    [FromView]
    private readonly Emitter _sparksImg = null!;

    private bool _isWinner;
    private bool _isFinal;

    private static int TicketLevel => tournament.levelsArr.Length + activeRound.roundIndex - tournament.rounds!.Count;

    public static SeriesEndRoundPopup Create(bool isWinner, bool isFinal, int xp, int coins, Node? parent = null)
    {
        var popup = Bg.assets.templates.seriesEndRound.Instantiate<SeriesEndRoundPopup>(parent);
        (popup._isWinner, popup._isFinal) = (isWinner, isFinal);
        popup.SetModel(coins, xp);
        return popup;
    }

    protected override void ExecuteBuyIn()
    {
        var rounds = tournament.rounds!;
        Bg.C.tournament.BuyIn(_isWinner ? rounds[(activeRound.roundIndex + 1) % rounds.Count] : rounds[0], true);
    }

    protected override FaceookShareEventId ShareEvent => FaceookShareEventId.TOURAMENT_ROUND_WIN_EVENT;

    protected override void SetTitleText()
    {
        if (_isWinner && !_isFinal)
            _view.mainTitle.SetTextMapping("series end round round", activeRound.roundIndex + 1);
        else
            base.SetTitleText();
    }

    protected override void Init()
    {
        base.Init();
        Bg.C.sound.PlaySfx(_isWinner ? "WIN" : "LOSE");
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        _youWonTitle.Active = _isWinner;
        _gameOverTitle.Active = !_isWinner;
        ShowScore();
        ShowRewards();
        if (_isWinner && !_isFinal)
            _view.actionButton.SetTextMapping("series end round play");
        else
            ShowBuyIn();
        var hasTicket = _isWinner && activeRound.winnerGetTicket;
        _saveButton.Node.Active = hasTicket;
        if (hasTicket)
        {
            _saveButton.SetText(Bg.M.text.GetText("series end round save") + " ");
            _saveButton.GetRichText()?.InsertSpriteAsset($"ticket_{tournament.levelsArr[TicketLevel]}");
            listeners.Add(_saveButton.OnClick, OnCloseClick);
        }
        if (_isWinner)
            ShowShare();
    }

    protected override void OnEnterAnimationComplete()
    {
        base.OnEnterAnimationComplete();
        if (_isWinner)
            _sparksImg.Play();
    }

    private void ShowScore()
    {
        _opponentResignTxt.Node.Active = _isWinner && !_isFinal && activeRound.playerWinsCount < activeRound.matchTo;
        _opponentResignTxt.SetTextMapping("series end round resigned");
        _matchToTxt.SetTextMapping("series end round matchto");
        _matchToValTxt.text = $"{activeRound.matchTo}";
        _playerWinsTxt.text = $"{activeRound.playerWinsCount}";
        _opponentWinsTxt.text = $"{activeRound.opponentWinsCount}";
        _playerAvatar.SetModel(Bg.M.player);
        _opponentAvatar.SetModel(Bg.M.opponent);
    }

    private void ShowRewards()
    {
        if (HasXp)
            ShowXp();
        ShowCoins();
        if (!_isWinner || !activeRound.winnerGetTicket)
            return;
        _ticketImg.SetTicketSprite(TicketLevel, small: false);
        _ticketImg.Node.Active = true;
        _ticketImg.Node.MoveToBack();
    }
}
