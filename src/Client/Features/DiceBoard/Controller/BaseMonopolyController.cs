namespace Kestrune.Client.Features.DiceBoard;

/// <summary>
/// The dice board: rolls, won in games, lead a token around a loop of tiles. Some pay, some hit the boss of the tier, others
/// lock the player up or send him elsewhere. The server decides everything; here its answers are shown step by step.
/// </summary>
public abstract partial class BaseMonopolyController : FeatureController<MonopolyPlanModel, MonopolyProgressModel>
{
    protected const int IMS_TRIGGER_INSUFFICIANT_MONOPOLY_ROLLS = 33;
    protected const int IMS_TRIGGER_INSUFFICIANT_MONOPOLY_GEMS = 34;

    private readonly FeatureTimer _prisonTimer = new();
    private readonly FeatureTimer _doublePrizeTimer = new();

    protected BaseMonopolyController()
        : base("diceboard", ServiceTypeHelper.PLAN_TYPE_MONOPOLY_ID) { }

    public IMonopolyCommunications comms { get; set; } = null!;

    /// <summary>A plan has come, perhaps the same one again.</summary>
    public Signal onPlanInit { get; } = new();

    public Signal onDicesAmountChanged { get; } = new();

    /// <summary>A chest was paid with points.</summary>
    public Signal onGoBarFillChanged { get; } = new();

    /// <summary>Points fly to the go bar: many of them (true) from the tile on which the token has landed, or some in passing.</summary>
    public Signal<bool> onGoBarParticleRequest { get; } = new();

    public Signal onGemBalanceChange { get; } = new();

    /// <summary>The lounge has opened, and its views know the controller.</summary>
    public Signal onLoungeLoadingFinish { get; } = new();

    /// <summary>The lounge is about to close.</summary>
    public Signal onClosePrompt { get; } = new();

    /// <summary>Somebody wants to roll without having one; true when the button rolls by itself.</summary>
    public Signal<bool> onInsufficientDice { get; } = new();

    /// <summary>The last tier was collected, and the plan's prize waits.</summary>
    public Signal onPlanCompleted { get; } = new();

    public Signal onTurnStart { get; } = new();

    public Signal onTurnEnd { get; } = new();

    public Signal onDoublePrizeStart { get; } = new();

    /// <summary>The boss was hit; false when that was his end.</summary>
    public Signal<bool> onBossHealthChanged { get; } = new();

    public Signal onMainFtueClose { get; } = new();

    public Signal onRollClick { get; } = new();

    public Signal onLeavingPrison { get; } = new();

    public override string ambientSound => "monopoly_ambient";

    protected override double openPopupCooldown => 10;

    public Signal<int> onPrisonTimerUpdate => _prisonTimer.onPlanTimerUpdate;

    public Signal onPrisonTimerEnd => _prisonTimer.onPlanTimerEnd;

    public int prisonRemainingSeconds => _prisonTimer.remainingSeconds;

    public Signal<int> onDoublePrizeTimerUpdate => _doublePrizeTimer.onPlanTimerUpdate;

    public Signal onDoublePrizeTimerEnd => _doublePrizeTimer.onPlanTimerEnd;

    public int doublePrizeRemainingSeconds => _doublePrizeTimer.remainingSeconds;

    /// <summary>A video lets the player out of prison.</summary>
    public abstract bool isPrisonAdAvailable { get; }

    public abstract void WatchPrisonAd();

    /// <summary>Gives the player's picture to a view, or answers that <see cref="SetUserAvatar"/> shows it.</summary>
    public abstract bool GetUserImage(Action<Sprite?> callback);

    public abstract void SetUserAvatar(Node parent);

    /// <summary>Learns in time what the player can be offered when he has no rolls left.</summary>
    public abstract void CheckImsMonopolyRolls();

    /// <summary>The same when he lacks gems to leave the prison.</summary>
    public abstract void CheckImsMonopolyGems();

    protected abstract void TriggerIms(int trigger);

    public override void OnPlanMessageReceived(MonopolyPlanModel plan)
    {
        // A turn ends with its plan.
        if (plan.id != activePlan?.id)
            AbandonTurn();
        // As long as it is due, the server says so after each plan.
        ftue = null;
        base.OnPlanMessageReceived(plan);
        onPlanInit.Raise();
    }

    /// <summary>Whatever was shown ends: the answer says how everything stands.</summary>
    public override void OnPlanProgressMessageReceived(MonopolyProgressModel received)
    {
        StartPrisonTimer(received.prisonEndDate);
        StartDoublePrizeTimer(received.doublePrizeEndDate);
        var isInterrupted = AbandonTurn();
        base.OnPlanProgressMessageReceived(received);
        if (isInPrison)
            CheckImsMonopolyGems();
        if (isInterrupted)
            onTurnEnd.Raise();
    }

    /// <summary>Rolls have come that nobody has seen coming.</summary>
    public virtual void OnAwardedMonopolyRollsMessageReceived(MonopolyAwardedRollModel rolls) =>
        AddRolls(rolls.awardedRolls);

    public void OnFtueMessageReceived(MonopolyFtueModel received) => ftue = received;

    /// <summary>The gumball machine goes first.</summary>
    public override void OnBackClick()
    {
        if (GetSubView<IGacha>() is { isOpen: true } machine)
            machine.TryClose();
        else
            base.OnBackClick();
    }

    /// <summary>In the open lounge the player may just try again.</summary>
    public override void OnErrorReceived(string code, string error)
    {
        if (isLoungeOpen)
            OnRequestFailed(code, error);
        else
            base.OnErrorReceived(code, error);
    }

    /// <summary>The lounge has opened.</summary>
    public void OnLoungeFinish() => onLoungeLoadingFinish.Raise();

    public override void ExitFeature()
    {
        onClosePrompt.Raise();
        base.ExitFeature();
    }

    public void OpenPurchaseDiceView()
    {
        ReportEvent(QuillmarMonopolyEvents.MonopolyInsufficentDice);
        TriggerIms(IMS_TRIGGER_INSUFFICIANT_MONOPOLY_ROLLS);
    }

    public void OnInsufficentGems() => TriggerIms(IMS_TRIGGER_INSUFFICIANT_MONOPOLY_GEMS);

    /// <summary>The player has seen how it goes.</summary>
    public void EndFtue()
    {
        // Listeners still hold back what the guide gives.
        onMainFtueClose.Raise();
        ftue = null;
        comms.SendFtueEndCommand();
    }

    /// <summary>Shows another number of rolls.</summary>
    public void AddRolls(int amount)
    {
        if (activePlan == null)
            return;
        activePlan.diceBalance += amount;
        if (progress != null)
            progress.diceAmount += amount;
        onDicesAmountChanged.Raise();
    }

    public void StartPrisonTimer(long endDate) => _prisonTimer.StartTimer(endDate);

    public void StartDoublePrizeTimer(long endDate) => _doublePrizeTimer.StartTimer(endDate);

    public void ReportEvent(QuillmarEvent reported) =>
        baseFeature.ReportEvent(reported.Name, BuildEventData(reported), reported.Id);

    protected virtual Dictionary<string, object?> BuildEventData(QuillmarEvent reported) =>
        new()
        {
            ["diceAmount"] = currentDiceAmount,
            ["tier"] = currentTier,
            ["monsterHP"] = bossMaxHealth == 0 ? 0 : bossRemainingHealth * 100 / bossMaxHealth,
        };

    protected override void SendGetPlanCommand() => comms.SendGetMonopolyPlanCommand();

    public override void SendGetTableConfigCommand() => comms.SendGetTableConfigCommand();

    protected override void SendGetProgressCommand() => comms.SendGetPlanProgressCommand();

    protected override void ResetUserData()
    {
        ftue = null;
        _prisonTimer.RemoveTimer();
        _doublePrizeTimer.RemoveTimer();
        base.ResetUserData();
    }

    internal override void OnLoungeLeft()
    {
        _diceRollRoutine = null;
        base.OnLoungeLeft();
    }
}
