namespace Kestrune.Client.Features.Picker;

/// <summary>
/// The picker: pickers, won in games, open boxes, in which there are goods, gems for small jackpots, and once in each tier the
/// cup that leads to the next one.
/// </summary>
public abstract partial class PickerControllerBase : FeatureControllerBase
{
    private int _factor = 1;

    protected PickerControllerBase() => comms = new PickerSocketComms(this);

    public PickerSocketComms comms { get; }

    /// <summary>The lounge has opened, or another tier is laid out: everything may enter.</summary>
    public Signal onLoungeReady { get; } = new();

    /// <summary>The number of pickers, or what is told of it.</summary>
    public Signal onPicksAmountChanged { get; } = new();

    public Signal<int> onFactorChanged { get; } = new();

    public PickerPlanModel? activePlan { get; private set; }

    public PickerProgressModel? progress => activePlan?.progress;

    public override bool isPlanActive => activePlan?.isActive == true;

    public int currentPicksAmount => progress?.pickersAmount ?? activePlan?.pickersAmount ?? 0;

    public int picksAwarded => progress?.pickerAmountToBeAwarded ?? activePlan?.pickerAmountToBeAwarded ?? 0;

    public bool canOpenBoxes => currentPicksAmount > 0;

    public int maxFactor => progress?.maxPickerMultiplier ?? 0;

    /// <summary>Pickers that the next box is opened with: never more than the player has, or than the plan allows.</summary>
    public int currentFactor
    {
        get => progress == null ? 1 : _factor;
        set
        {
            var most = Math.Min(Math.Max(1, currentPicksAmount), Math.Max(1, maxFactor));
            value = Math.Clamp(value, 1, most);
            if (_factor == value)
                return;
            _factor = value;
            onFactorChanged.Raise(value);
        }
    }

    protected override AssetsPaths? assetPaths => activePlan?.assetPaths;

    public void OnPlanMessageReceived(PickerPlanModel plan)
    {
        // The same plan comes after each login, and the player is as far as he was.
        if (activePlan?.id == plan.id)
            plan.progress = progress;
        activePlan = plan;
        OnPlan(plan.dates.endDate);
    }

    public void OnPlanProgressMessageReceived(PickerProgressModel received)
    {
        if (activePlan == null)
            return;
        activePlan.progress = received;
        currentFactor = _factor;
        OnProgress();
    }

    public void OnNotifyAwardedPickersCommand(int amount) => AddPicks(amount);

    protected void AddPicks(int amount)
    {
        if (activePlan == null || amount < 1)
            return;
        activePlan.pickersAmount += amount;
        if (progress != null)
            progress.pickersAmount += amount;
        onPicksAmountChanged.Raise();
    }

    protected override void SendGetPlanCommand() => comms.SendGetPickerPlanCommand();

    protected override void SendGetTableConfigCommand() => comms.SendGetTableConfigCommand();

    protected override void SendGetProgressCommand() => comms.SendGetPlanProgressCommand();

    protected override void ResetUserData()
    {
        activePlan = null;
        base.ResetUserData();
    }
}
