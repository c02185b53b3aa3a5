using System.Collections;

namespace Kestrune.Client.Features.Snakes;

/// <summary>
/// Snakes and ladders: rolls, won in games, lead a token up a long board, which sends it further up or back. A tier is such a
/// board; one of its tiles leads to the exclusive stage, whose rolls cost gems. The server decides everything; here its answers
/// are shown step by step.
/// </summary>
public abstract partial class BaseSnLController : FeatureController<SnLPlanModel, SnLPlanProgressModel>
{
    private readonly FeatureTimer _doublePrizeTimer = new();

    private bool _requireTierTransition;

    /// <summary>The plan ended in the middle of a turn.</summary>
    private bool _needToCloseFeature;

    protected BaseSnLController()
        : base("snakes", ServiceTypeHelper.PLAN_TYPE_SNL_ID)
    {
        onDoublePrizeTimerEnd.Add(() => isDoublePrizeIsActive = false);
        onPlanTimerEnd.Add(OnPlanTimerEnd);
    }

    public ISnLCommunications comms { get; set; } = null!;

    /// <summary>A plan has come, perhaps the same one again.</summary>
    public Signal onPlanInit { get; } = new();

    public Signal onGemBalanceChange { get; } = new();

    /// <summary>There is another number of rolls, or a turn has ended.</summary>
    public Signal onRegularDiceChangeAmount { get; } = new();

    /// <summary>The next roll of the exclusive stage costs something else, or a turn there has ended.</summary>
    public Signal onExclusiveGemCostChangeAmount { get; } = new();

    /// <summary>Prizes count twice from now on; it begins on this tile.</summary>
    public Signal<int> onDoublePrizeStart { get; } = new();

    /// <summary>The lounge has opened, and its views know the controller.</summary>
    public Signal onLoungeLoadingFinish { get; } = new();

    /// <summary>The player has entered the exclusive stage, or left it: another board counts.</summary>
    public Signal onExclusiveStageStateChange { get; } = new();

    /// <summary>Somebody wants to roll, perhaps without having one.</summary>
    public Signal onRollClick { get; } = new();

    public Signal onTurnStart { get; } = new();

    /// <summary>Comes after the one for the stage.</summary>
    public Signal onTurnEnd { get; } = new();

    public Signal onRegularTurnEnd { get; } = new();

    public Signal onExclusiveTurnEnd { get; } = new();

    /// <summary>A dice mania has emptied the meter.</summary>
    public Signal onDiceManiaBalanceChange { get; } = new();

    /// <summary>The token has reached the last tile, and the tier's prize waits.</summary>
    public Signal onTierComplete { get; } = new();

    /// <summary>The tier that wins the plan's prize was collected, and that prize waits.</summary>
    public Signal onPlanCompleted { get; } = new();

    public Signal onExclusiveTierComplete { get; } = new();

    /// <summary>The plan has ended; whoever says so then calls <see cref="CloseFeatureOnTimerEnded"/>.</summary>
    public Signal onTimerEndTimeToCloseFeature { get; } = new();

    /// <summary>The lounge is about to close.</summary>
    public Signal onClosePrompt { get; } = new();

    /// <summary>The guide has ended, with this many rolls.</summary>
    public Signal<int> onMainFtueClose { get; } = new();

    public Signal<int> onDoublePrizeTimerUpdate => _doublePrizeTimer.onPlanTimerUpdate;

    public Signal onDoublePrizeTimerEnd => _doublePrizeTimer.onPlanTimerEnd;

    public int doublePrizeRemainingSeconds => _doublePrizeTimer.remainingSeconds;

    public bool isDoublePrizeIsActive { get; set; }

    /// <summary>Gives the player's picture to a view, or answers that <see cref="SetUserAvatar"/> shows it.</summary>
    public abstract bool GetUserImage(Action<Sprite?> callback);

    public abstract void SetUserAvatar(Node container);

    public override void OnPlanMessageReceived(SnLPlanModel plan)
    {
        if (plan.id == activePlan?.id)
            plan.exclusive ??= activePlan.exclusive;
        else
        {
            // A turn ends with its plan.
            AbandonTurn();
            _needToCloseFeature = false;
        }
        base.OnPlanMessageReceived(plan);
        onPlanInit.Raise();
    }

    /// <summary>Whatever was shown ends: the answer says how everything stands.</summary>
    public override void OnPlanProgressMessageReceived(SnLPlanProgressModel received)
    {
        if (activePlan == null)
            return;
        var isInterrupted = AbandonTurn();
        activePlan.progress = received;
        UpdateGemsFromModel(received.gemBalance);
        TryStartDoubleTimer(received.doublePrizeDuration);
        if (received.isExclusiveStageActive)
        {
            Hold("the exclusive stage", comms.SendGetExclusiveStageDataCommand());
            onPlanChanged.Raise();
        }
        else
            OnProgress();
        if (isLoungeOpen)
            baseFeature.StartRoutine(_requireTierTransition ? OpenNextTier() : InitializeOnPlanProgress(false));
        _requireTierTransition = false;
        if (isInterrupted)
            onTurnEnd.Raise();
    }

    /// <summary>Gems as the server counts them.</summary>
    public virtual void UpdateGemsFromModel(int gems)
    {
        if (progress != null)
            progress.gemBalance = gems;
        onGemBalanceChange.Raise();
    }

    /// <summary>The lounge has opened.</summary>
    public void OnLoungeFinish()
    {
        ClearTransitions();
        ReportEventGeneral(MIX_PANEL_ENTER_LOUNGE);
        onLoungeLoadingFinish.Raise();
        baseFeature.StartRoutine(InitializeOnPlanProgress(true));
        if (isExclusiveStageActive)
            baseFeature.StartRoutine(InitializeOnExclusivePlanProgress(true));
    }

    /// <summary>The player has been told that time is up.</summary>
    public void CloseFeatureOnTimerEnded()
    {
        ExitFeature();
        // The next plan may be there already.
        if (!isPlanActive)
            ResetUserData();
    }

    public override void ExitFeature()
    {
        onClosePrompt.Raise();
        base.ExitFeature();
    }

    /// <summary>
    /// In the exclusive stage the way back leads to the regular board first, unless a prize waits there: it will when the player
    /// comes back, too.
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

    public override void OnErrorReceived(string code, string error)
    {
        base.OnErrorReceived(code, error);
        OnFailure();
    }

    public override void OnRequestFailed(string code, string error)
    {
        base.OnRequestFailed(code, error);
        OnFailure();
    }

    /// <summary>The player has seen how it goes.</summary>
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

    /// <summary>The next plan waits until this one was left.</summary>
    protected override void SendGetPlanCommand()
    {
        if (!isLoungeOpen)
            comms.SendGetPlanCommand();
    }

    public override void SendGetTableConfigCommand() => comms.SendGetTableConfigCommand();

    protected override void SendGetProgressCommand() => comms.SendGetPlanProgressCommand();

    protected override void ResetUserData()
    {
        _doublePrizeTimer.RemoveTimer();
        isDoublePrizeIsActive = _needToCloseFeature = false;
        base.ResetUserData();
    }

    internal override void OnLoungeLeft()
    {
        _rollRoutine = null;
        _needToCloseFeature = false;
        ClearTransitions();
        base.OnLoungeLeft();
        if (!isPlanActive)
            SendGetPlanCommand();
    }

    private void OnFailure()
    {
        if (_needToCloseFeature)
            TryContinue();
    }

    /// <summary>Nobody is interrupted in the middle of a turn.</summary>
    private void OnPlanTimerEnd()
    {
        if (!isLoungeOpen)
            ResetUserData();
        else
        {
            _needToCloseFeature = true;
            if (isInteractable)
                TryContinue();
        }
    }

    /// <summary>Whatever was shown has ended. The player may go on, unless the plan has ended meanwhile.</summary>
    private bool TryContinue(LoungeHold? show = null)
    {
        if (_needToCloseFeature)
            Hold("the end of the plan");
        show?.Dispose();
        if (_needToCloseFeature)
        {
            NoteThatTimeUpIsTold();
            onTimerEndTimeToCloseFeature.Raise();
        }
        return !_needToCloseFeature;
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
        _needToReportExcluisveEnter =
            _needToSendExclusiveProgress =
            _requireTierTransition =
            _requireExclusiveTransition =
            _isOpeningPurchaseWindow =
                false;

    /// <summary>Nobody rolls before he sees the board.</summary>
    private IEnumerator OpenNextTier()
    {
        using var way = Hold("the next tier");
        yield return InitializeOnPlanProgress(true);
        TryContinue(way);
    }

    /// <summary>Lays out the board of the tier, behind a curtain that opens then.</summary>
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
