namespace Kestrune.Client.Features.DiceBoard;

/// <summary>
/// The dice board: rolls lead a token around a loop of tiles. Some tiles pay, some hit the boss of the tier, others lead to the
/// prison or to another tile. The server decides what happens; its answers are shown step by step here.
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

    /// <summary>Raised each time a plan was received, even if the plan was already known.</summary>
    public Signal onPlanInit { get; } = new();

    public Signal onDicesAmountChanged { get; } = new();

    /// <summary>Raised when a chest was paid with points of the go bar.</summary>
    public Signal onGoBarFillChanged { get; } = new();

    /// <summary>
    /// Raised when points should fly from the "go" tile to the go bar: many if the token has landed there (true), few if it has
    /// passed (false).
    /// </summary>
    public Signal<bool> onGoBarParticleRequest { get; } = new();

    public Signal onGemBalanceChange { get; } = new();

    /// <summary>Raised when the lounge has opened, and its views know the controller.</summary>
    public Signal onLoungeLoadingFinish { get; } = new();

    /// <summary>Raised by <see cref="ExitFeature"/>, before the lounge closes.</summary>
    public Signal onClosePrompt { get; } = new();

    /// <summary>Raised when the player wants to roll but has no roll left: true if the button rolls by itself.</summary>
    public Signal<bool> onInsufficientDice { get; } = new();

    /// <summary>Raised when the prize of the last tier was collected, so that the plan's prize can be collected, too.</summary>
    public Signal onPlanCompleted { get; } = new();

    public Signal onTurnStart { get; } = new();

    public Signal onTurnEnd { get; } = new();

    public Signal onDoublePrizeStart { get; } = new();

    /// <summary>Raised when the boss was hit: true while he is alive, false when he is beaten.</summary>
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

    /// <summary>Whether the player can watch a video to leave the prison.</summary>
    public abstract bool isPrisonAdAvailable { get; }

    public abstract void WatchPrisonAd();

    /// <summary>Loads the player's picture for a view. False when <see cref="SetUserAvatar"/> shows it instead.</summary>
    public abstract bool GetUserImage(Action<Sprite?> callback);

    public abstract void SetUserAvatar(Node parent);

    /// <summary>
    /// Asks the message service ahead of time for an offer of rolls, which is shown when the player wants to roll and has none.
    /// </summary>
    public abstract void CheckImsMonopolyRolls();

    /// <summary>
    /// Asks the message service ahead of time for an offer of gems, if the player has too few to leave the prison.
    /// </summary>
    public abstract void CheckImsMonopolyGems();

    protected abstract void TriggerIms(int trigger);

    public override void OnPlanMessageReceived(MonopolyPlanModel plan)
    {
        // A turn of the last plan would otherwise go on over the new board.
        if (plan.id != activePlan?.id)
            AbandonTurn();
        // If the introduction is due, the server says so after each plan.
        ftue = null;
        base.OnPlanMessageReceived(plan);
        onPlanInit.Raise();
    }

    /// <summary>
    /// Stores the player's progress. A turn that is still being shown is broken off, since this answer is newer.
    /// </summary>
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

    /// <summary>Adds the rolls that the player has won in a game.</summary>
    public virtual void OnAwardedMonopolyRollsMessageReceived(MonopolyAwardedRollModel rolls) =>
        AddRolls(rolls.awardedRolls);

    public void OnFtueMessageReceived(MonopolyFtueModel received) => ftue = received;

    /// <summary>Tries to close the gumball machine if it is open, or else goes one step back in the lounge.</summary>
    public override void OnBackClick()
    {
        if (GetSubView<IGacha>() is { isOpen: true } machine)
            machine.TryClose();
        else
            base.OnBackClick();
    }

    /// <summary>In the open lounge, lets the player simply try again after an error.</summary>
    public override void OnErrorReceived(string code, string error)
    {
        if (isLoungeOpen)
            OnRequestFailed(code, error);
        else
            base.OnErrorReceived(code, error);
        AskAfterError(comms.SendGetPlanProgressCommand);
    }

    /// <summary>Tells the dice board's views that the lounge has opened.</summary>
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

    /// <summary>Ends the introduction, and tells the server that the player has seen it.</summary>
    public void EndFtue()
    {
        // Listeners still need to know how many rolls the introduction gives.
        onMainFtueClose.Raise();
        ftue = null;
        comms.SendFtueEndCommand();
    }

    /// <summary>Adds rolls to the number that the board shows. A negative amount takes some away.</summary>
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
