using SkiaSharp;

namespace Kestrune.Client.Game;

/// <summary>
/// Shown at the end of most games that aren't part of a tournament: what the game brought, and what the player can do next.
/// </summary>
public abstract partial class SummaryPopupBase : BgPopupBase, ITimerOwner, ICoinTarget
{
    private const float CoinsForPointsDelay = 1.5f;

    private const int LargeScore = 70;

    private static readonly SKPoint RoomForReason = new(0, -10);

    private PostGameData _postGameData = new();
    private QuestModel? _diceQuest;
    private bool _rematchGame;
    private bool _playNewGame;
    private bool _isXpBoost;
    private double _xp;
    private Routine? runningRoutine;

    protected SummaryPopupBase()
    {
        popupGroup = BgPopupGroup.Game;
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SLIDE_OUT_TO_RIGHT;
        // The popup stands lower than others, since the crown over a win needs room below the player's balance.
        scaleFromCenterOffset = new(0, 47);
    }

    /// <summary>
    /// What the lobby opens after the game: what the player has chosen in the summary, or the challenges of a completed mission.
    /// </summary>
    public enum PostGameAction
    {
        Close = 0,
        ClaimQuest = 1,
        BuyCoins = 2,
        Challenges = 3,
        Piggy = 4,
        PiggyEvolution = 5,
        RaceEvolution = 6,
        GemsInsufficient = 7,
        LavaQuest = 8,
    }

    /// <summary>Whether a rematch is agreed on, or the player has asked for one.</summary>
    public bool rematchGame => _rematchGame;

    /// <summary>The quest for which the game counted; null when there was none.</summary>
    public QuestModel? diceQuest => _diceQuest;

    public SKPoint? coinTarget =>
        _view.gameHeaderView.isDisplayed ? _view.gameHeaderView.balanceItemView.coinIconPosition : null;

    protected abstract string rematchBtnTextMapping { get; }

    protected abstract string newGameBtnTextMapping { get; }

    protected abstract string acceptRematchBtnTextMapping { get; }

    protected SummaryViewModel _view => field ??= Node.Get<SummaryViewModel>()!;

    protected static GameModel game => Bg.M.game;

    protected static PlayerModel player => Bg.M.player;

    /// <summary>Whether the player can pay for another game against the same opponent, or needs no coins for it.</summary>
    protected static bool HasCoinsForRematch => game.IsForFun() || player.totalBalance >= game.gameBet;

    /// <summary>Whether the player can pay for another game at this table, with coins or a voucher.</summary>
    protected static bool CanEnterAgain => player.totalBalance >= game.gameBet || HasVoucher;

    /// <summary>Whether a voucher would pay the stake of a new game at this table.</summary>
    private static bool HasVoucher => Bg.M.lobby.GetTableById(Bg.M.gameCollection.tableId)?.GetVoucherCount() > 0;

    /// <param name="win">Whether the player has won.</param>
    /// <param name="diceQuest">The quest for which the game counted, if any.</param>
    /// <param name="parent">The node that shows the popup at once; null if the popup is shown later.</param>
    public static SummaryPopupBase Create(bool win, QuestModel? diceQuest = null, Node? parent = null)
    {
        var templates = Bg.assets.templates;
        var popup = (win ? templates.summaryWin : templates.summaryLose).Instantiate<SummaryPopupBase>(parent);
        popup._diceQuest = diceQuest;
        return popup;
    }

    /// <summary>Adds something that the lobby opens after the game. If it was added before, an error is reported.</summary>
    public void AddPostGameAction(PostGameAction action)
    {
        if (_postGameData.exitActions.Add(action))
            Bg.Report($"AddPostGameAction:{action} exisiting:{string.Join(',', _postGameData.exitActions)}");
        else
            Bg.ReportError($"Duplicate post game action:{action}");
    }

    public void CloseSummary(PostGameAction action)
    {
        AddPostGameAction(action);
        OnCloseClick();
    }

    public void CloseSummary() => OnCloseClick();

    public virtual void OnTimeStateChange(bool isRunning) =>
        Bg.ReportError($"{GetType().Name} OnTimeStateChange not implemented");

    protected abstract string GetTitleSpriteKey();

    protected abstract string GetSound();

    /// <summary>Counts the win or the loss in the player's model.</summary>
    protected abstract void UpdateModel();

    protected abstract void ShowTitle();

    protected abstract bool IsWinner();

    protected override void Init()
    {
        base.Init();
        UpdateModel();
        this.LeadsTo(GoOn);
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        Bg.C.tooltip.HideTooltips();
        listeners.Add(_view.newGameBtn.OnClick, OnNewGameClick);
        listeners.Add(_view.rematchBtn.OnClick, OnRematchButtonClick);
        listeners.Add(Bg.M.voucherGroup, nameof(VoucherGroupModel.onVouchersChange), UpdateVoucher);
        UpdateVoucher();
        SetPopupAlpha(0);
        // A summary that comes back from behind another popup would otherwise start anew.
        if (!isFirstTimeAdded)
            return;
        _postGameData = new PostGameData();
        _rematchGame = _playNewGame = false;
        ShowPlayers();
        ShowCoins();
        ShowExperience();
        ShowTitle();
        ShowReason();
        ShowButtons();
        _view.factors.Show(FindRemark());
        _view.packs.Show(game.obtainedPacks);
        _view.bubbleContainer.Active = false;
        _view.challengeHeader.Node.Active = false;
        if (Bg.C.game.wasLeft || !Bg.C.lavaQuest.ShouldShowLavaLosePopup())
            Bg.C.commander.Unlock();
        PaintAhead();
    }

    private void UpdateVoucher() => _view.newGameVoucher.Active = HasVoucher;

    /// <summary>The text key of what has to be said about the game; empty for nothing.</summary>
    private string FindRemark() =>
        !game.IsTooShort() ? ""
        : IsWinner() ? "summary won without a game"
        : "summary too short";

    /// <summary>Shows the coins that the player has won or lost. The score takes their place if the game wasn't about coins.</summary>
    private void ShowCoins()
    {
        // A lost game for which a voucher has paid costs 0 coins; one without a stake isn't about coins at all.
        _view.prize.Active = game.gameBalance != 0 || game.usedVoucher;
        _view.sign.Active = game.gameBalance != 0;
        if (!_view.prize.Active)
            EnlargeScore();
        _view.txtWinPrice.text = Currency.Long(Math.Abs(game.gameBalance));
        // A long number has to keep clear of the players' pictures.
        _view.prize.Get<StackLayout>()!.ScaleToFit();
    }

    /// <summary>Puts the score in the place of the coins, since none were won or lost.</summary>
    private void EnlargeScore()
    {
        var (score, sum) = (_view.txtScore.Node, _view.prize);
        (score.SizeDelta, score.Position) = (sum.SizeDelta, sum.Position);
        _view.txtScore.fontSize = LargeScore;
    }

    /// <summary>Shows the experience that the game has brought, and the boost that was on it.</summary>
    private void ShowExperience()
    {
        _isXpBoost = game.xpMultiplayer > 1;
        _xp = _isXpBoost || game.xpMultiplayer <= 0 ? game.gameXP : game.gameXP / game.xpMultiplayer;
        _view.xp.Active = game.gameXP > 0;
        _view.txtXpAmount.text = Currency.Long(_xp);
        _view.xpBoost.Active = _isXpBoost;
        _view.txtXpBoost.text = _isXpBoost ? $"×{game.xpMultiplayer}" : "";
    }

    /// <summary>Explains the result if the board doesn't, such as after a resignation. The titles make room for it.</summary>
    private void ShowReason()
    {
        if (_view.why.Show(IsWinner()))
            _view.titles.Offset = RoomForReason;
    }

    private void ShowButtons()
    {
        _view.newGameBtn.SetTextMapping(newGameBtnTextMapping);
        _view.rematchBtn.SetTextMapping(rematchBtnTextMapping);
        if (Bg.C.game.wasLeft)
            EndRematch();
        if (Bg.C.game.IsTutorial())
            OfferOnlyNewGame();
    }

    protected override void OnEnterAnimationComplete()
    {
        base.OnEnterAnimationComplete();
        SetPopupAlpha(1);
        RematchCommand.ShowNews();
        Bg.C.playWithFriends.ShowInvitationOfResult();
        if (_view.gameHeaderView.HasComeIn)
        {
            _view.gameHeaderView.ShowBar(false);
            return;
        }
        ShowLevelBefore();
        Node.Get<Animator>()?.Play("show");
        _view.factors.Begin(_view.txtWinPrice);
        Bg.C.sound.PlaySfx(GetSound());
        Timer.Delay(
            CoinsForPointsDelay,
            () => _view.coinsForPointsSlider.SetState(true),
            () => !isDisplayed || isLeaving
        );
        runningRoutine = FrameHooks.StartRoutine(ShowBar());
    }

    protected override void OnExitAnimationStart()
    {
        base.OnExitAnimationStart();
        Bg.C.cometEffects.controller.DesroyAllEffects();
        _view.coinsForPointsSlider.SetState(false);
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        _view.gameHeaderView.HideBar(false);
        FrameHooks.StopRoutine(runningRoutine);
    }

    /// <summary>
    /// Paints the panels ahead while the popup is still invisible, since it would otherwise stutter when it appears.
    /// </summary>
    private void PaintAhead()
    {
        foreach (var panel in Node.FindAll<Panel>())
            if (panel.Painter is { IsLive: false } painter)
                PaintCache.Shared.Prepare(painter, panel.Node.Size, Scene.PixelsPerUnit);
    }

    private void ShowPlayers()
    {
        var opponent = Bg.M.opponent;
        _view.playerProfilePicture.SetModel(player);
        _view.opponentProfilePicture.SetModel(opponent);
        _view.txtPlayerName.SetName(player.nickname);
        _view.txtOpponentName.SetName(opponent.nickname);
        _view.playerFlag.SetFlagSprite(player.country);
        _view.opponentFlag.SetFlagSprite(opponent.country);
        _view.txtScore.text = LangTools.ToScore(game.winsCount, opponent.winsCount);
    }

    /// <summary>What the lobby opens after a game.</summary>
    public sealed class PostGameData
    {
        public HashSet<PostGameAction> exitActions { get; } = [];
    }
}
