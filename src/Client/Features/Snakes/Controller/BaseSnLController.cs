using System.Collections;

namespace Kestrune.Client.Features.Snakes;

/// <summary>
/// Snakes and ladders: rolls, won in games, lead a token up a long board, where some tiles send it further up or back. Each
/// tier has such a board. It can have a tile that opens the exclusive stage, where rolls can cost gems. The server decides
/// everything; this class shows its answers step by step.
/// </summary>
public abstract partial class BaseSnLController : FeatureController<SnLPlanModel, SnLPlanProgressModel>
{
    private readonly FeatureTimer _doublePrizeTimer = new();

    /// <summary>The goods that the present turn on the exclusive stage has won.</summary>
    private readonly OwedGoods _owed;

    private bool _requireTierTransition;

    protected BaseSnLController()
        : base("snakes", ServiceTypeHelper.PLAN_TYPE_SNL_ID)
    {
        _owed = new(this);
        onDoublePrizeTimerEnd.Add(() => isDoublePrizeIsActive = false);
    }

    public ISnLCommunications comms { get; set; } = null!;

    /// <summary>Raised when the server has sent a plan, even one that was already known.</summary>
    public Signal onPlanInit { get; } = new();

    public Signal onGemBalanceChange { get; } = new();

    /// <summary>Raised when the number of rolls may have changed.</summary>
    public Signal onRegularDiceChangeAmount { get; } = new();

    /// <summary>
    /// Raised when a turn in the exclusive stage has begun or ended, since the next roll may have another price.
    /// </summary>
    public Signal onExclusiveGemCostChangeAmount { get; } = new();

    /// <summary>Raised when prizes begin to count twice, with the index of the tile that has caused it.</summary>
    public Signal<int> onDoublePrizeStart { get; } = new();

    /// <summary>Raised when the lounge has opened, and its views know the controller.</summary>
    public Signal onLoungeLoadingFinish { get; } = new();

    /// <summary>Raised when the lounge lays out the exclusive stage, or shows the regular board again.</summary>
    public Signal onExclusiveStageStateChange { get; } = new();

    /// <summary>Raised when the player wants to roll on the regular board, even without having a roll.</summary>
    public Signal onRollClick { get; } = new();

    public Signal onTurnStart { get; } = new();

    /// <summary>Raised when a turn on either board has ended, and when new progress has broken a turn off.</summary>
    public Signal onTurnEnd { get; } = new();

    public Signal onRegularTurnEnd { get; } = new();

    public Signal onExclusiveTurnEnd { get; } = new();

    /// <summary>Raised at the end of a dice mania, which has emptied its meter.</summary>
    public Signal onDiceManiaBalanceChange { get; } = new();

    /// <summary>Raised when the token has reached the last tile, and the tier's prize can be collected.</summary>
    public Signal onTierComplete { get; } = new();

    /// <summary>Raised when the player has collected the last tier's prize, and can now collect the plan's prize.</summary>
    public Signal onPlanCompleted { get; } = new();

    public Signal onExclusiveTierComplete { get; } = new();

    /// <summary>Raised when <see cref="ExitFeature"/> is about to close the lounge.</summary>
    public Signal onClosePrompt { get; } = new();

    /// <summary>Raised at the end of the introduction, with the number of rolls that it has given.</summary>
    public Signal<int> onMainFtueClose { get; } = new();

    public Signal<int> onDoublePrizeTimerUpdate => _doublePrizeTimer.onPlanTimerUpdate;

    public Signal onDoublePrizeTimerEnd => _doublePrizeTimer.onPlanTimerEnd;

    public int doublePrizeRemainingSeconds => _doublePrizeTimer.remainingSeconds;

    public bool isDoublePrizeIsActive { get; set; }

    /// <summary>Loads the player's picture for a view. False when <see cref="SetUserAvatar"/> shows it instead.</summary>
    public abstract bool GetUserImage(Action<Sprite?> callback);

    public abstract void SetUserAvatar(Node container);

    public override void OnPlanMessageReceived(SnLPlanModel plan)
    {
        if (plan.id == activePlan?.id)
            plan.exclusive ??= activePlan.exclusive;
        else
            // A turn ends with its plan.
            AbandonTurn();
        base.OnPlanMessageReceived(plan);
        onPlanInit.Raise();
    }

    /// <summary>
    /// Stores the player's progress. An open lounge lays out the board anew, and a turn that is still being shown is broken
    /// off.
    /// </summary>
    public override void OnPlanProgressMessageReceived(SnLPlanProgressModel received)
    {
        if (activePlan == null || isTimeUp)
        {
            Free();
            return;
        }
        var isInterrupted = AbandonTurn();
        var hasLeftStage = isExclusiveStageActive && !received.isExclusiveStageActive;
        activePlan.progress = received;
        UpdateGemsFromModel(received.gemBalance);
        TryStartDoubleTimer(received.doublePrizeDuration);
        if (received.doublePrizeDuration < 1 && isDoublePrizeIsActive)
        {
            _doublePrizeTimer.RemoveTimer();
            onDoublePrizeTimerEnd.Raise();
        }
        if (received.isExclusiveStageActive)
        {
            HoldUntilAnswered("the exclusive stage", comms.SendGetExclusiveStageDataCommand);
            onPlanChanged.Raise();
        }
        else
            OnProgress();
        if (hasLeftStage)
            onExclusiveStageStateChange.Raise();
        if (isLoungeOpen)
            baseFeature.StartRoutine(_requireTierTransition ? OpenNextTier() : InitializeOnPlanProgress(false));
        _requireTierTransition = false;
        if (isInterrupted)
            onTurnEnd.Raise();
    }

    /// <summary>Sets the player's number of gems.</summary>
    public virtual void UpdateGemsFromModel(int gems)
    {
        if (progress != null)
            progress.gemBalance = gems;
        onGemBalanceChange.Raise();
    }

    /// <summary>Lays out the player's board when the lounge has opened.</summary>
    public void OnLoungeFinish()
    {
        ClearTransitions();
        ReportEventGeneral(MIX_PANEL_ENTER_LOUNGE);
        onLoungeLoadingFinish.Raise();
        baseFeature.StartRoutine(InitializeOnPlanProgress(true));
        if (isExclusiveStageActive)
            baseFeature.StartRoutine(InitializeOnExclusivePlanProgress(true));
    }

    public override void ExitFeature()
    {
        onClosePrompt.Raise();
        base.ExitFeature();
    }

    /// <summary>
    /// Called for the Escape key, and on the exclusive stage for the close button, too. There they don't close the lounge, but open or
    /// close the question whether to return to the regular board.
    /// </summary>
    public override void OnBackClick()
    {
        if (
            !isExclusiveStageActive
            || exclusiveTierState == SnLPlanProgressModel.STATE_COMPLETE
            || GetSubView<ISnlExclusiveExitView>() is not { } exit
        )
            base.OnBackClick();
        else if (exit.isWindowActive)
            exit.CloseConfirmationWindow();
        else if (isInteractable && popup?.TryCloseTop() == false)
            exit.OpenConfirmationWindow();
    }

    /// <summary>Ends the introduction. Also called when the skin has none.</summary>
    public void EndFtue()
    {
        if (activePlan is not { } plan)
            return;
        var dice = plan.ftueAwardedDice;
        plan.isFtueFinished = true;
        plan.ftueAwardedDice = 0;
        comms.SendFinishFtueCommand();
        onMainFtueClose.Raise(dice);
    }

    protected override void SendGetPlanCommand() => comms.SendGetPlanCommand();

    public override void SendGetTableConfigCommand() => comms.SendGetTableConfigCommand();

    protected override void SendGetProgressCommand() => comms.SendGetPlanProgressCommand();

    protected override void ResetUserData()
    {
        _doublePrizeTimer.RemoveTimer();
        isDoublePrizeIsActive = false;
        base.ResetUserData();
    }

    internal override void OnLoungeLeft()
    {
        _rollRoutine = null;
        ClearTransitions();
        base.OnLoungeLeft();
    }

    private void TryStartDoubleTimer(long duration)
    {
        if (duration < 1)
            return;
        isDoublePrizeIsActive = true;
        progress!.doublePrizeDuration = duration;
        _doublePrizeTimer.StartTimerByDuration(duration);
    }

    private void ClearTransitions() =>
        _needToSendExclusiveProgress =
            _requireTierTransition =
            _requireExclusiveTransition =
            _isOpeningPurchaseWindow =
                false;

    /// <summary>Lays out the next tier. The player can't roll before it is in sight.</summary>
    private IEnumerator OpenNextTier()
    {
        using var way = Hold("the next tier");
        yield return InitializeOnPlanProgress(true);
    }

    /// <summary>
    /// Lays out the tier's board. With a transition, a curtain covers it at first and then opens, unless the exclusive stage is
    /// shown.
    /// </summary>
    private IEnumerator InitializeOnPlanProgress(bool requireTransition)
    {
        yield return WaitForCameraInitializeRoutine();
        GetRegularBoardview()?.InitializeBoard();
        StartAmbientSound();
        if (isExclusiveStageActive)
            yield break;
        var curtain = GetSubView<ITransitionHandler>();
        if (requireTransition)
            curtain?.SetTierInsideIdle();
        yield return AdjustCharacterAndCameraRoutine();
        if (requireTransition && curtain != null)
            yield return curtain.FinishTierTransition();
    }

    private IEnumerator WaitForCameraInitializeRoutine()
    {
        yield return Wait.While(() => GetCameraView() is { cameraSizeInitalized: false });
    }

    private IEnumerator AdjustCharacterAndCameraRoutine()
    {
        GetSubView<ISnLCharacterView>()?.UpdatePosition();
        if (GetCameraView() is { } camera)
            yield return camera.UpdateView();
    }
}
