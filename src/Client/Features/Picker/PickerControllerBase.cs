namespace Kestrune.Client.Features.Picker;

/// <summary>
/// The controller of the picker: with pickers the player opens boxes, which can hold goods or gems for small jackpots. One box in
/// each tier holds the cup, which wins the tier.
/// </summary>
public abstract partial class PickerControllerBase : FeatureController<PickerPlanModel, PickerProgressModel>
{
    private const string FtueShown = "pickerFtueShown";

    private int _factor = 1;

    protected PickerControllerBase()
        : base("picker", ServiceTypeHelper.PLAN_TYPE_PICKER_ID) => _owed = new(this);

    public IPickerCommunications comms { get; protected init; } = null!;

    public Signal onPicksAmountChanged { get; } = new();

    public Signal<int> onFactorChanged { get; } = new();

    /// <summary>Raised when a player who has opened boxes, and could open more, presses the Escape key.</summary>
    public Signal onClosePrompt { get; } = new();

    /// <summary>How many pickers the player sees. Ones that were just won may still be missing.</summary>
    public virtual int currentPicksAmount => progress?.pickersAmount ?? activePlan?.pickersAmount ?? 0;

    /// <summary>How many pickers the player can use for boxes now.</summary>
    public virtual int usablePicksAmount => currentPicksAmount;

    public override int indicatorCount => currentPicksAmount;

    public override int rewardAmount => progress?.pickerAmountToBeAwarded ?? activePlan?.pickerAmountToBeAwarded ?? 0;

    public override int gameEventId => GameController.IN_GAME_EVENT_ROLL_DOUBLE;

    public bool canOpenBoxes => usablePicksAmount > 0;

    public int maxFactor => progress?.maxPickerMultiplier ?? 0;

    /// <summary>How many items are in the bar that games fill.</summary>
    public int itemsCollected => progress?.pickerItemCollected ?? 0;

    public int itemsThreshold => progress?.pickerItemThreshold ?? 0;

    public override BarState? bar => BarState.Create(itemsCollected, itemsThreshold) ?? base.bar;

    public bool barIsEmpty => progress?.sessionId == PickerProgressModel.EmptyBar;

    /// <summary>
    /// Whether the introduction is due: once, for a player with pickers, before any box of the first tier is broken.
    /// </summary>
    public bool needToShowFtue =>
        canOpenBoxes
        && progress is { currentTier: < 2 } state
        && !state.boxesState.Contains(0)
        && !baseFeature.LoadKeyValue(FtueShown);

    /// <summary>
    /// How many pickers the next box takes, at least 1. When set, it is limited to what the player has and the plan allows.
    /// </summary>
    public int currentFactor
    {
        get => progress == null ? 1 : _factor;
        set
        {
            var most = Math.Min(Math.Max(1, usablePicksAmount), Math.Max(1, maxFactor));
            value = Math.Clamp(value, 1, most);
            if (_factor == value)
                return;
            _factor = value;
            onFactorChanged.Raise(value);
        }
    }

    public void SetFtueValue(bool isShown) => baseFeature.SaveKeyValue(FtueShown, isShown);

    /// <summary>The picture of a box by its look; 0 is the broken one. A skin with fewer looks repeats its last one.</summary>
    public Sprite? GetBoxSprite(int look) =>
        skin!
            .sprites.Where(sprite => sprite.Key.StartsWith("box_", StringComparison.Ordinal))
            .OrderBy(sprite => sprite.Key, StringComparer.Ordinal)
            .Take(look + 1)
            .LastOrDefault()
            .Value;

    public override void OnPlanMessageReceived(PickerPlanModel plan)
    {
        UpdatePicksAmount(plan.pickersAmount);
        if (activePlan?.id == plan.id)
            plan.boxWasBrokenInThisSession = activePlan.boxWasBrokenInThisSession;
        base.OnPlanMessageReceived(plan);
    }

    public override void OnPlanProgressMessageReceived(PickerProgressModel received)
    {
        UpdatePicksAmount(received.pickersAmount);
        base.OnPlanProgressMessageReceived(received);
        currentFactor = _factor;
    }

    /// <summary>Called when a full bar has brought pickers.</summary>
    public void OnNotifyAwardedPickersCommand(int amount)
    {
        if (activePlan == null)
        {
            QuillmarLogger.Error("PickerController: OnNotifyAwardedPickersCommand: activePlan is null");
            return;
        }
        activePlan.boxWasBrokenInThisSession = false;
        UpdateSession("");
        if (amount > 0)
            AddPicks(amount);
    }

    public void OnLoungeClosedMessageReceived(string sessionId)
    {
        UpdateSession(sessionId);
        onLoungeClosed.Raise();
    }

    /// <summary>
    /// Called for the Escape key, which is easily pressed by mistake: ends the introduction, collects the plan's prize, or else
    /// closes the lounge. A player who has opened boxes since games last brought pickers, and could open more, is asked first.
    /// </summary>
    public override void OnBackClick()
    {
        if (!isInteractable || popup?.TryCloseTop() == true)
            return;
        if (GetSubView<PickerFtueView>() is { isActive: true } guide)
        {
            guide.GiveWay();
            return;
        }
        if (GetSubView<PickerPlanCollectionView>() is { isOn: true } prize)
        {
            prize.TryCollect();
            return;
        }
        var mustLeave = GetSubView<PickerDisqualifiedView>()?.isOn == true;
        if (
            !mustLeave
            && canOpenBoxes
            && activePlan is { boxWasBrokenInThisSession: true, progress.hasPrizeWaiting: false }
        )
            onClosePrompt.Raise();
        else
            ExitFeature();
    }

    /// <summary>Registers the messages of the game's server.</summary>
    protected void AnswerServer()
    {
        HasPlan("P1", PickerParser.ParsePlanCommand);
        HasAwards("P2", BaseFeatureParser.ParseAward);
        HasTables("P3");
        HasProgress("P4", PickerParser.ParseProgressCommand);
        On("P5", PickerParser.ParseNotifyAwardedPickersCommand, OnNotifyAwardedPickersCommand, hasStatus: false);
        On("P6", PickerParser.ParseOpenBoxCommand, OnActionDataReceived, command: new PickerOpenBoxCommand());
        On("P7", PickerParser.ParseCollectCommand, OnActionDataReceived);
        On("P8", PickerParser.ParseCloseLoungeCommand, OnLoungeClosedMessageReceived);
    }

    /// <summary>Takes over the number of pickers that the server has told.</summary>
    /// <param name="total">All pickers of the player.</param>
    /// <param name="coming">Goods whose pickers are part of the total, but are still to be shown.</param>
    protected virtual void UpdatePicksAmount(int total, params QuillmarGoodsList[] coming)
    {
        var amount = total - GoodsModel.OnShow(GoodPicker.CODE, coming).Sum(good => good.Quantity);
        if (progress != null)
            progress.pickersAmount = (int)amount;
        if (activePlan != null)
            activePlan.pickersAmount = (int)amount;
        onPicksAmountChanged.Raise();
    }

    protected virtual void AddPicks(int amount) => UpdatePicksAmount(currentPicksAmount + amount);

    protected override void ResetUserData()
    {
        _factor = 1;
        base.ResetUserData();
    }

    protected override void SendGetPlanCommand() => comms.SendGetPickerPlanCommand();

    public override void SendGetTableConfigCommand() => comms.SendGetTableConfigCommand();

    protected override void SendGetProgressCommand() => comms.SendGetPlanProgressCommand();

    private void UpdateSession(string sessionId)
    {
        if (progress != null)
            progress.sessionId = sessionId;
    }
}
