namespace Kestrune.Client.Features.Puzzle;

/// <summary>
/// The picture puzzle: pieces that games bring uncover pictures, one after the other. The server counts and pays; here its answers
/// are shown.
/// </summary>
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
        Bg.M.purse.onChange.Add(OnPurseChange);
    }

    /// <summary>Which of the two screens of the lounge is shown.</summary>
    public enum eViewState
    {
        PuzzleMain = 0,
        Gallery = 1,
    }

    public IPuzzleCommunications comms { get; set; } = null!;

    /// <summary>What the last finished game has brought.</summary>
    public AwardedEndGameModel? awardedPuzzlePiecesModel { get; private set; }

    public Signal onPuzzlePieceBalanceChanged { get; } = new();

    public Signal onMainViewOpen { get; } = new();

    public Signal onGalleryOpen { get; } = new();

    /// <summary>All of an opened piece was seen.</summary>
    public Signal onPuzzlePieceUnlocked { get; } = new();

    /// <summary>The great prize was taken.</summary>
    public Signal onPlanCollectRoutineStart { get; } = new();

    public override string ambientSound => PuzzleLounge.SOUND_AMBIENT;

    protected override double openPopupCooldown => 60;

    public override void OnPlanMessageReceived(PuzzlePlanModel plan)
    {
        TryUpdatePuzzlePieceBalance(plan.puzzlePieceBalance);
        // It tells the present picture, on which the badge in the lobby depends. An open lounge asks for more by itself.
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

    /// <summary>A game is over that has brought pieces.</summary>
    public void OnAwardedPuzzlePiecesMessageReceived(AwardedEndGameModel awarded)
    {
        awardedPuzzlePiecesModel = awarded;
        Bg.M.purse.Add(new(new GoodPuzzle(awarded.awardedFeatureCurrency)));
    }

    /// <summary>Whether the server has done it, only the server knows.</summary>
    public override void OnRequestFailed(string code, string error)
    {
        base.OnRequestFailed(code, error);
        if (isLoungeOpen && code == "BE")
            comms.SendGetPlanProgressCommand();
    }

    /// <summary>First steps go first, and a prize has to be taken.</summary>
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
        _isInFtue = _isCompleting = false;
        if (isPlanComplete)
            TriggerIMSPlanCompletedEvent();
        else
            TriggerIMSCloseLoungeEvent();
        // The pictures begin anew.
        if (isPlanComplete)
            comms.SendGetPlanCommand();
        isPlanComplete = false;
    }

    // What the host does in its own way.

    protected abstract void TriggerIMSEvent(int trigger);

    protected abstract void TriggerIMSCloseLoungeEvent();

    protected abstract void TriggerIMSPlanCompletedEvent();

    /// <summary>The server's number has in it what was won and is still shown.</summary>
    private void TryUpdatePuzzlePieceBalance(int told)
    {
        _unseenBalance = null;
        Bg.M.purse.Set(GoodPuzzle.CODE, told);
    }

    private void OnPurseChange()
    {
        if (_shownBalance == puzzlePieceBalance)
            return;
        _shownBalance = puzzlePieceBalance;
        onPuzzlePieceBalanceChanged.Raise();
    }

    /// <summary>The answer says how everything stands: nothing is shown any more that came before.</summary>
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
