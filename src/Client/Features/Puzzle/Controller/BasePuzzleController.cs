namespace Kestrune.Client.Features.Puzzle;

/// <summary>The picture puzzle: games bring pieces, with which the player uncovers one picture after the other.</summary>
public abstract partial class BasePuzzleController : FeatureController<PuzzlePlanModel, PuzzlePlanProgressModel>
{
    private readonly OwedGoods _owed;
    private readonly AnswerShow _show;

    private int _shownBalance;

    protected BasePuzzleController()
        : base("puzzle")
    {
        _owed = new(this);
        _show = new(this);
        Bg.M.goods.onChange.Add(OnGoodsChange);
    }

    /// <summary>The two screens of the puzzle's lounge.</summary>
    public enum eViewState
    {
        PuzzleMain = 0,
        Gallery = 1,
    }

    public IPuzzleCommunications comms { get; set; } = null!;

    /// <summary>The puzzle pieces that the latest rewarded game has brought; null before the first.</summary>
    public AwardedEndGameModel? awardedPuzzlePiecesModel { get; private set; }

    public Signal onPuzzlePieceBalanceChanged { get; } = new();

    public Signal onMainViewOpen { get; } = new();

    public Signal onGalleryOpen { get; } = new();

    /// <summary>
    /// Raised when a piece has opened and its price was taken, before the prize for a finished picture is shown.
    /// </summary>
    public Signal onPuzzlePieceUnlocked { get; } = new();

    /// <summary>Raised when the player has taken the prize for finishing all pictures.</summary>
    public Signal onPlanCollectRoutineStart { get; } = new();

    public override string ambientSound => PuzzleLounge.SOUND_AMBIENT;

    protected override double openPopupCooldown => 60;

    public override void OnPlanMessageReceived(PuzzlePlanModel plan)
    {
        TryUpdatePuzzlePieceBalance(plan.puzzlePieceBalance);
        // Otherwise the lobby's badge would go on using the prices of the old plan.
        if (activePlan != null && !isLoungeOpen)
            activePlan.progress = null;
        base.OnPlanMessageReceived(plan);
    }

    public override void OnPlanProgressMessageReceived(PuzzlePlanProgressModel received)
    {
        AbandonShow();
        TryUpdatePuzzlePieceBalance(received.puzzlePieceBalance);
        base.OnPlanProgressMessageReceived(received);
    }

    /// <summary>Called when the player gets the puzzle pieces that a game has brought.</summary>
    public void OnAwardedPuzzlePiecesMessageReceived(AwardedEndGameModel awarded)
    {
        awardedPuzzlePiecesModel = awarded;
        Bg.M.goods.Add(new(new GoodPuzzle(awarded.awardedFeatureCurrency)));
    }

    /// <summary>
    /// Called when a request got no answer. The server may have opened a piece all the same, so an open lounge asks for the
    /// progress.
    /// </summary>
    public override void OnRequestFailed(string code, string error)
    {
        base.OnRequestFailed(code, error);
        if (isLoungeOpen && code == "BE")
            comms.SendGetPlanProgressCommand();
    }

    /// <summary>
    /// Called for the Escape key: ends the introduction, or closes what lies on the lounge, or the lounge itself.
    /// </summary>
    public override void OnBackClick()
    {
        if (GetSubView<PuzzleFtueInitializer>() is { isActive: true } guide)
            guide.CompleteFtue();
        else
            base.OnBackClick();
    }

    protected override void SendGetPlanCommand() => comms.SendGetPlanCommand();

    public override void SendGetTableConfigCommand() => comms.SendGetTableConfigCommand();

    protected override void SendGetProgressCommand() => comms.SendGetPlanProgressCommand();

    protected override void ResetUserData()
    {
        _show.Cut();
        base.ResetUserData();
    }

    internal override void OnLoungeLeft()
    {
        base.OnLoungeLeft();
        ShowUnseenBalance();
        if (isPlanComplete)
            TriggerIMSPlanCompletedEvent();
        else
            TriggerIMSCloseLoungeEvent();
        // The server has gone on to the next picture, or to the first one again.
        if (isPlanComplete || _isCompleting)
            comms.SendGetPlanCommand();
        isPlanComplete = _isInFtue = _isCompleting = false;
        // The views of the next lounge begin with the present picture.
        currentViewTierIndex = 0;
    }

    protected abstract void TriggerIMSEvent(int trigger);

    protected abstract void TriggerIMSCloseLoungeEvent();

    protected abstract void TriggerIMSPlanCompletedEvent();

    /// <summary>Stores how many puzzle pieces the player has, as the server counts them.</summary>
    private void TryUpdatePuzzlePieceBalance(int told)
    {
        _unseenBalance = null;
        Bg.M.goods.Set(GoodPuzzle.CODE, told);
    }

    private void OnGoodsChange()
    {
        if (_shownBalance == puzzlePieceBalance)
            return;
        _shownBalance = puzzlePieceBalance;
        onPuzzlePieceBalanceChanged.Raise();
    }

    /// <summary>Breaks off what the lounge is showing, since the new progress replaces it.</summary>
    private void AbandonShow()
    {
        _show.Cut();
        if (!_isCompleting)
            return;
        _isCompleting = false;
        GetSubView<ITierCompletedView>()?.Hide();
        GetSubView<IPlanCompletedView>()?.Hide();
        GetSubView<IPuzzleAnimationManagerView>()?.ResetToMainView();
        (_currentViewState, currentViewTierIndex) = (eViewState.PuzzleMain, 0);
    }
}
