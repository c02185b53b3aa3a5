namespace Kestrune.Client.Game;

/// <summary>
/// Shows what a game is played for: the stake, the first prize of a tournament, or the wins that a match takes.
/// </summary>
public class GameBetAmountView : BgViewBehaviour
{
    private const float CountTime = 0.9f;

    /// <summary>The seconds for which the player is told that a watcher has left.</summary>
    private const double FarewellTime = 4;

    [FromView]
    private readonly Panel _plate = null!;

    [FromView]
    private readonly Node _cashContainer = null!;

    [FromView]
    private readonly ButtonBehaviour _clickArea = null!;

    [FromView]
    private readonly TextField _cashBetText = null!;

    [FromView]
    private readonly TextField _cashBetTextLeftSide = null!;

    [FromView]
    private readonly Node _playWithFriendsContainer = null!;

    /// <summary>
    /// The stake before the first double, in games against friends. Until that double, a coin is shown instead.
    /// </summary>
    [FromView]
    private readonly TextField _playWithFriendsBetText = null!;

    [FromView]
    private readonly Node _friendCoin = null!;

    /// <summary>The stake with its coin and title, for games in which no score of friends is shown.</summary>
    [FromView]
    private readonly Node _stakeAlone = null!;

    /// <summary>Shown below the stake when a voucher has paid some of it.</summary>
    [FromView]
    private readonly Node _voucher = null!;

    [FromView]
    private readonly Node _stakeTitle = null!;

    [FromView]
    private readonly TextField _paidTxt = null!;

    [FromView]
    private readonly TextField _riskTxt = null!;

    [FromView]
    private readonly TextField _ownWins = null!;

    [FromView]
    private readonly TextField _theirWins = null!;

    [FromView]
    private readonly AvatarView _ownWinsPic = null!,
        _theirWinsPic = null!,
        _playerWinsCountPic = null!,
        _opponentWinsCountPic = null!;

    [FromView]
    private readonly Node _tournamentContainer = null!;

    [FromView]
    private readonly Animator _tournamentAnim = null!;

    [FromView]
    private readonly Node _regularContainer = null!;

    [FromView]
    private readonly TextField _firstPrizeTxt = null!;

    [FromView]
    private readonly Node _seriesContainer = null!;

    [FromView]
    private readonly TextField _playerWinsCount = null!;

    [FromView]
    private readonly TextField _opponentWinsCount = null!;

    [FromView]
    private readonly TextField _matchToHeaderTxt = null!;

    [FromView]
    private readonly TextField _watchersTxt = null!;

    /// <summary>The coins that the game is worth at the cube's present value.</summary>
    public static double CurrentStake => StakeAt(Bg.M.game.doubleValue);

    private long _shown;

    /// <summary>Whether the last message about watchers said that one has left.</summary>
    public bool stoppedWatching { get; private set; }

    /// <summary>The stake at a value of the cube, limited to what a player can lose.</summary>
    public static double StakeAt(int cube) => Math.Min(Bg.M.game.actualMaxLoose, (double)Bg.M.game.gameBet * cube);

    /// <summary>The coins that the player loses by declining the offered double.</summary>
    public static double PriceOfDeclining
    {
        get
        {
            var (stake, rate) = (StakeAt(game.UndoubledValue()), game.coinsForPointsRate);
            var points = Math.Max(0, game.playerPointsToWin - game.opponentPointsToWin);
            // Only as many points are paid as the limit allows.
            var paidPoints = rate == 0 ? 0 : Math.Min(points, (long)(game.actualMaxLoose - stake) / rate);
            return Math.Max(0, stake + rate * paidPoints - Paid);
        }
    }

    /// <summary>What the present game can bring or cost the player.</summary>
    public static string DescribeRisk() => Risk.Describe(game.actualMaxLoose, Paid);

    /// <summary>The coins of the stake that a voucher has paid.</summary>
    private static long Paid => game.usedVoucher ? game.gameBet : 0;

    public TextField betText => game.isPlayWithFriendGame ? _cashBetTextLeftSide : _cashBetText;

    private static GameModel game => Bg.M.game;

    private static bool IsCash => Bg.M.gameCollection.tableType.IsCash();

    /// <summary>Shows the stake of a game for coins, and counts up to it when it has grown.</summary>
    public void SetBetValue(double value)
    {
        if (!IsCash)
            return;
        _cashBetText.text = _cashBetTextLeftSide.text = Currency.Short(value);
        if (isDisplayed && _shown > 0 && value > _shown)
            betText.CountNumbers(_shown, (long)value, CountTime, format: CurrencyFormat.SHORT_GROUP);
        _shown = (long)value;
        _playWithFriendsBetText.text = $"{Currency.Short(StakeAt(1))} ›";
        _playWithFriendsBetText.Node.Active = value > StakeAt(1);
        _friendCoin.Active = !_playWithFriendsBetText.Node.Active;
    }

    /// <param name="isCentered">
    /// Whether the stake stands in the middle; otherwise it makes room for the score of two friends.
    /// </param>
    public void SetCashBetTextPosition(bool isCentered)
    {
        _stakeAlone.Active = _cashBetText.Node.Active = isCentered;
        _playWithFriendsContainer.Active = _cashBetTextLeftSide.Node.Active = !isCentered;
    }

    public void UpdateSeriesMatchScore()
    {
        if (Bg.M.tournament.activeRound is not { } round)
            return;
        _playerWinsCount.text = $"{round.playerWinsCount}";
        _opponentWinsCount.text = $"{round.opponentWinsCount}";
    }

    /// <param name="watchersCount">Sent by the server, but not used.</param>
    /// <param name="action">0 when somebody has stopped watching.</param>
    /// <param name="nickname">The name of the watcher.</param>
    public void ShowWatchersMessage(int watchersCount, int action, string nickname)
    {
        if (game.isWatchGame)
            return;
        stoppedWatching = action == 0;
        if (!stoppedWatching)
        {
            _tournamentAnim.Node.Get<AnimationEventDispatcher>()!.Init(OnAnimationEvent);
            // The light would otherwise end at once if another watcher has left before.
            OnAnimationEvent();
            _tournamentAnim.Play("watcher_active");
        }
        _watchersTxt.Node.Tween().Kill();
        (_watchersTxt.Node.Active, _watchersTxt.Node.Alpha) = (true, 1);
        if (stoppedWatching)
            _watchersTxt.Node.Tween().Fade(0, 0.3).After(FarewellTime);
        _watchersTxt.SetTextMapping(
            stoppedWatching ? "watch msg stop watching" : "watch msg start watching",
            RichText.Escape(nickname)
        );
    }

    public void OnAnimationEvent() => _tournamentAnim.Set(nameof(stoppedWatching), stoppedWatching);

    public void OnBetTouch(ButtonBehaviour.TouchType type)
    {
        if (type == ButtonBehaviour.TouchType.Down && !game.isWatchGame)
            Bg.C.tooltip.ShowTooltip(TooltipId.BET_AMOUNT_TOOLTIP);
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        foreach (
            var part in new[]
            {
                _cashContainer,
                _playWithFriendsContainer,
                _tournamentContainer,
                _regularContainer,
                _seriesContainer,
                _cashBetText.Node,
                _cashBetTextLeftSide.Node,
                _watchersTxt.Node,
            }
        )
            part.Active = false;
        _plate.Painter = HeaderBar.CreatePlate();
        if (!Bg.C.game.CanShowGameBetView())
            return;
        if (IsCash)
            ShowCash();
        else
            ShowTournament();
    }

    private void ShowCash()
    {
        _cashContainer.Active = true;
        _voucher.Active = game.usedVoucher;
        _stakeTitle.Active = !game.usedVoucher;
        _paidTxt.SetTextMapping("game stake free", Currency.Short(Paid));
        _riskTxt.text = $"{Bg.M.text.GetText("double cube most")} −{Currency.Short(game.actualMaxLoose - Paid)}";
        if (game.usedVoucher)
            Node.Get<Animator>()!.Play("free");
        SetBetValue(CurrentStake);
        listeners.Add(_clickArea.onTouch, OnBetTouch);
        SetCashBetTextPosition(!game.isPlayWithFriendGame);
        if (!game.isPlayWithFriendGame)
            return;
        ShowFaces(_ownWinsPic, _theirWinsPic);
        ShowFriendScore();
        listeners.Add(game, nameof(GameModel.onGameEnd), CountWin);
    }

    private void ShowFriendScore() =>
        (_ownWins.text, _theirWins.text) = (
            $"{game.playWithFriendWins}",
            $"{game.playWithFriendWins - game.playWithFriendScore}"
        );

    /// <summary>Shows the score of two friends with the finished game, and lets the winner's number jump.</summary>
    private void CountWin()
    {
        var isOwn = game.winner == game.playerColor;
        game.playWithFriendWins = game.winsCount;
        game.playWithFriendScore = game.winsCount - Bg.M.opponent.winsCount;
        ShowFriendScore();
        Node.Get<Animator>()!.Play(isOwn ? "ownWon" : "theirWon");
    }

    private static void ShowFaces(AvatarView own, AvatarView their)
    {
        own.SetModel(game.isWatchGame ? Bg.M.leftWatch as IUserModel : Bg.M.player);
        their.SetModel(Bg.M.opponent);
    }

    private void ShowTournament()
    {
        _tournamentContainer.Active = true;
        var tournament = Bg.M.tournament;
        if (tournament.IsRegular)
        {
            _regularContainer.Active = true;
            _firstPrizeTxt.SetTextMapping(
                "bet amount first prize",
                Currency.Short(tournament.rounds?.LastOrDefault()?.winnerCoins ?? 0)
            );
            return;
        }
        _seriesContainer.Active = true;
        _matchToHeaderTxt.SetTextMapping("game bet match to", tournament.activeRound?.matchTo ?? 0);
        ShowFaces(_playerWinsCountPic, _opponentWinsCountPic);
        UpdateSeriesMatchScore();
    }
}
