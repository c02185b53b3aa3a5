namespace Kestrune.Client.Features.Picker;

/// <summary>
/// The picker: pickers, won in games, open boxes, in which there are goods, gems for small jackpots, and once in each tier the
/// cup that leads to the next one.
/// </summary>
public abstract partial class PickerControllerBase : FeatureController<PickerPlanModel, PickerProgressModel>
{
    private int _factor = 1;

    protected PickerControllerBase()
        : base("picker", ServiceTypeHelper.PLAN_TYPE_PICKER_ID)
    {
        comms = new PickerSocketComms(this);
        HasPlan("P1", PickerParser.ParsePlanCommand);
        HasAwards("P2", PickerParser.ParseAwardCommand);
        HasTables("P3");
        HasProgress("P4", PickerParser.ParseProgressCommand);
        On("P5", PickerParser.ParseNotifyAwardedPickersCommand, OnNotifyAwardedPickersCommand, hasStatus: false);
        On("P6", PickerParser.ParseOpenBoxCommand, OnActionDataReceived, command: new PickerOpenBoxCommand());
        On("P7", PickerParser.ParseCollectCommand, OnActionDataReceived);
    }

    public PickerSocketComms comms { get; }

    public Signal<int> onFactorChanged { get; } = new();

    public int currentPicksAmount => Bg.M.purse[GoodPicker.CODE];

    public override int indicatorCount => currentPicksAmount;

    public override int rewardAmount => progress?.pickerAmountToBeAwarded ?? activePlan?.pickerAmountToBeAwarded ?? 0;

    public override int gameEventId => GameController.IN_GAME_EVENT_ROLL_DOUBLE;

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

    public override void OnPlanMessageReceived(PickerPlanModel plan)
    {
        Bg.M.purse.Set(GoodPicker.CODE, plan.pickersAmount);
        base.OnPlanMessageReceived(plan);
    }

    public override void OnPlanProgressMessageReceived(PickerProgressModel received)
    {
        Bg.M.purse.Set(GoodPicker.CODE, received.pickersAmount);
        base.OnPlanProgressMessageReceived(received);
        currentFactor = _factor;
    }

    public void OnNotifyAwardedPickersCommand(int amount) => Bg.M.purse.Add(new(new GoodPicker(amount)));
}
