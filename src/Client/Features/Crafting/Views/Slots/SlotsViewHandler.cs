using System.Collections;

namespace Kestrune.Client.Features.Crafting;

/// <summary>
/// The slot machine on which the village's spins are spent. The village has more room while the machine is put aside.
/// </summary>
public sealed partial class SlotsViewHandler : LoungeModule<BaseCraftingController>, ISlotsView
{
    private const string LOCAL_KEY_LAST_MULTIPLIER = "slots_multiplier";

    private const double SlideTime = 0.35;

    /// <summary>The width of the village beside the slot machine.</summary>
    private const float Narrow = 800;

    /// <summary>The width of the village while the slot machine is put aside.</summary>
    private const float Wide = 1240;

    [FromView]
    private readonly Node _slotsContainer = null!,
        _village = null!,
        _playButton = null!,
        _tokens = null!,
        _shields = null!,
        _shieldBits = null!,
        _spins = null!;

    [FromView]
    private readonly SlotReel _reelOne = null!,
        _reelTwo = null!,
        _reelThree = null!;

    [FromView]
    private readonly SlotsSpinButton _spinButton = null!;

    [FromView]
    private readonly SlotsMultiplierButton _multiplierButton = null!;

    [FromView]
    private readonly SlotsPrizeText _prizeText = null!;

    [FromView]
    private readonly Button _closeBtn = null!;

    private bool _recievedRole;
    private QuillmarGoodsList _displayGoods = new();
    private QuillmarGood? _awardedGood;

    /// <summary>Whether the slot machine was enabled again since its last turn began.</summary>
    private bool _wasFreed;

    public bool isAuto => _spinButton.IsAutoMode;

    public bool slotsInteractable { get; private set; }

    public bool IsSlotsSpinning { get; private set; }

    public Signal<int> SpinPressed { get; } = new();

    public Signal<QuillmarGood> onSpinEnd { get; } = new();

    public void TurnOnOffContainer(bool isOn)
    {
        if (!isOn && _slotsContainer.Active)
        {
            SetAutoFalse();
            controller.ReportCloseSlotsEvent();
            controller.OpenTierPrizeIndicator.Raise();
        }
        if (_playButton.Active == isOn)
            services.StartRoutine(Slide(isOn));
    }

    public int GetCurrentMultiplier() => _multiplierButton.CurrentMultiplier;

    /// <summary>Sets the stake to what the player has chosen last, as far as their spins allow it.</summary>
    public void UpdateCurrentMultiplierToMax()
    {
        var chosen = services.LoadIntValue(LOCAL_KEY_LAST_MULTIPLIER);
        _multiplierButton.SetMaxMultiplier(controller.spinBalance);
        _multiplierButton.SetMultiplierToCurrentMax(Math.Min(controller.spinBalance, chosen));
    }

    public void SetInteractable(bool isInteractable)
    {
        slotsInteractable = isInteractable;
        if (isInteractable)
            (_isWaiting, _wasFreed) = (false, true);
    }

    public void SetAutoFalse()
    {
        _resume?.Stop();
        forceAutoOnPlanChange = false;
        _spinButton.SetAutoFalse();
    }

    /// <summary>Turns the slot machine with the chosen stake. A player with too few spins is offered some instead.</summary>
    public void InvokeSpinPressed()
    {
        if (IsSlotsSpinning || _recievedRole || !slotsInteractable || !controller.isInteractable)
            return;
        var stake = GetCurrentMultiplier();
        if (controller.spinBalance < stake)
        {
            controller.OpenCraftingSpinsPurchasePopup();
            SetAutoFalse();
            return;
        }
        slotsInteractable = false;
        _prizeText.Clear();
        SpinPressed.Raise(stake);
    }

    public void OnRoleRecieved(QuillmarGoodsList displayGoods, QuillmarGoodsList awardedGoods)
    {
        if (_recievedRole)
        {
            QuillmarLogger.Error("Role data sent to slots but it already received a role/j5");
            return;
        }
        // A tester can turn the slot machine while it is put aside.
        TurnOnOffContainer(isOn: true);
        (_recievedRole, slotsInteractable, _wasFreed) = (true, false, false);
        var shown = displayGoods.Goods.ToArray();
        Random.Shared.Shuffle(shown);
        _displayGoods = new(shown);
        _awardedGood = awardedGoods.Goods.FirstOrDefault();
        _slowDown = DrawSuspense(shown);
        services.StartRoutine(SpinReels());
    }

    protected override void OnModel()
    {
        SpinPressed.Add(controller.CollectSlotRole);
        _prizeText.Clear();
        _multiplierButton.SetMultipliers(controller.slotsMultipliers, services);
        UpdateCurrentMultiplierToMax();
        _multiplierButton.Node.Get<Button>()!.OnClick.Add(OnMultiplierClick);
        _multiplierButton.OnMultiplierPressed.Add(() =>
            services.SaveIntValue(LOCAL_KEY_LAST_MULTIPLIER, GetCurrentMultiplier())
        );
        _spinButton.OnPressed.Add(InvokeSpinPressed);
        _closeBtn.OnClick.Add(OnCloseClick);
        Listen(controller.onInsufficientSpinsEventTriggered, SetAutoFalse);
        Listen(controller.onInsufficientSpinsEventTriggered, UpdateCurrentMultiplierToMax);
        Listen(controller.onSpinBalanceCountChanged, OnSpinsChanged);
        Listen(controller.onFtueScreenEnabled, SetAutoFalse);
        Listen(controller.onNewsFeedOpen, SetAutoFalse);
        Listen(controller.onMapOpen, SetAutoFalse);
        // Otherwise the plan's end would wait for one turn after the other.
        Listen(controller.onPlanTimerEnd, SetAutoFalse);
        Listen(controller.onTierLoaded, OnTierChanged);
        FillReels();
        slotsInteractable = true;
        _playButton.Active = false;
    }

    /// <summary>Adapts the stake to the player's spins, unless a turn has begun, which does so at its end.</summary>
    private void OnSpinsChanged()
    {
        if (slotsInteractable && !IsSlotsSpinning)
            _multiplierButton.Follow(controller.spinBalance);
    }

    /// <summary>Called for a click on the stake: changes the stake, or ends the automatic turns if there are some.</summary>
    private void OnMultiplierClick()
    {
        if (isAuto)
            SetAutoFalse();
        else if (!IsSlotsSpinning)
            _multiplierButton.IncreaseCurrentMultiplier();
    }

    private void OnCloseClick()
    {
        SetAutoFalse();
        if (!IsSlotsSpinning && slotsInteractable)
            controller.CloseSlots();
    }

    private void OnTierChanged()
    {
        _closeBtn.Node.Active = !controller.outOfVillage;
        if (controller.outOfVillage)
            return;
        // The machine would otherwise stay locked after an attack or a raid, even one that was given up before it began.
        SetInteractable(true);
        var goesOn = forceAutoOnPlanChange && !controller.isPrizeWaiting;
        SetAutoFalse();
        if (goesOn)
            _resume = services.StartRoutine(ResumeAuto());
    }

    private IEnumerator Slide(bool isOn)
    {
        const float away = 460;
        _playButton.Active = !isOn;
        if (isOn)
            _slotsContainer.Active = true;
        else
            _village.At(20, 112, Wide, _village.Height);
        services.PlaySound("Crafting_Slots_Enter_Exit");
        yield return _slotsContainer
            .Tween()
            .MoveX(isOn ? 0 : away, SlideTime, isOn ? Ease.OutCubic : Ease.InCubic, from: isOn ? away : 0);
        // The player may have changed their mind meanwhile.
        if (_playButton.Active)
            _slotsContainer.Active = false;
        else
            _village.At(20, 112, Narrow, _village.Height);
    }
}
