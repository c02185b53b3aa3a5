using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.Crafting;

/// <summary>
/// The machine that spins are spent on: three reels that stop where the server has decided, and the prize. It can be put aside, which
/// leaves more room for the village.
/// </summary>
public sealed class SlotsViewHandler : LoungeModule<BaseCraftingController>, ISlotsView
{
    private const string LOCAL_KEY_LAST_MULTIPLIER = "slots_multiplier";
    private const int minSpins = 18;
    private const double minSpinTime = 0.9;
    private const double firstStepTime = 0.15;
    private const double lastStepTime = 0.1;
    private const double lastReelLastStepTime = 0.15;
    private const double AUTO_SPEEDCHANGE_FACTOR = 2;
    private const double SlideTime = 0.35;

    /// <summary>Until the prize was seen.</summary>
    private const double PrizeTime = 0.9;

    /// <summary>The village beside the machine, and without it.</summary>
    private const float Narrow = 800;
    private const float Wide = 1240;

    /// <summary>How the tokens of a symbol lie.</summary>
    private static readonly Dictionary<string, (SKPoint, float)[]> Heaps = new()
    {
        ["crafting_tokens_low"] = [(default, .72f)],
        ["crafting_tokens_mid"] = [(new(-.16f, .1f), .62f), (new(.16f, -.08f), .62f)],
        ["crafting_tokens_high"] = [(new(-.24f, .18f), .56f), (new(.24f, .18f), .56f), (new(0, -.14f), .56f)],
    };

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
    private double _slowDown;

    /// <summary>It spun by itself when it led to an attack or a raid, and goes on afterwards.</summary>
    private bool forceAutoOnPlanChange;

    /// <summary>For the raid to begin; a refusal ends it, too.</summary>
    private bool _isWaiting;

    /// <summary>What the last turn has led to was refused.</summary>
    private bool _wasFreed;

    public bool isAuto => _spinButton.IsAutoMode;

    public bool slotsInteractable { get; private set; }

    public bool IsSlotsSpinning { get; private set; }

    public Signal<int> SpinPressed { get; } = new();

    public Signal<QuillmarGood> onSpinEnd { get; } = new();

    private SlotReel[] Reels => field ??= [_reelOne, _reelTwo, _reelThree];

    public void TurnOnOffContainer(bool isOn)
    {
        if (isOn)
            slotsInteractable = true;
        else if (_slotsContainer.Active)
        {
            SetAutoFalse();
            controller.ReportCloseSlotsEvent();
            controller.OpenTierPrizeIndicator.Raise();
        }
        if (_playButton.Active == isOn)
            services.StartRoutine(Slide(isOn));
    }

    public int GetCurrentMultiplier() => _multiplierButton.CurrentMultiplier;

    public void UpdateCurrentMultiplierToMax()
    {
        _multiplierButton.SetMaxMultiplier(controller.spinBalance);
        _multiplierButton.SetMultiplierToCurrentMax(controller.spinBalance);
    }

    public void SetInteractable(bool isInteractable)
    {
        slotsInteractable = isInteractable;
        if (isInteractable)
            (_isWaiting, _wasFreed) = (false, true);
    }

    public void SetAutoFalse() => _spinButton.SetAutoFalse();

    /// <summary>Stakes spins; without enough of them it leads to where they are.</summary>
    public void InvokeSpinPressed()
    {
        var stake = GetCurrentMultiplier();
        if (controller.spinBalance < stake)
        {
            controller.OpenCraftingSpinsPurchasePopup();
            SetAutoFalse();
            return;
        }
        if (IsSlotsSpinning || _recievedRole || !slotsInteractable || !controller.isInteractable)
            return;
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
        (_recievedRole, slotsInteractable, _wasFreed) = (true, false, false);
        var shown = displayGoods.Goods.ToArray();
        Random.Shared.Shuffle(shown);
        _displayGoods = new(shown);
        _awardedGood = awardedGoods.Goods.FirstOrDefault();
        var isSpecial = shown is [var first, var second, ..] && IsSpecial(first) && first.GoodName == second.GoodName;
        var chance = Random.Shared.NextDouble();
        _slowDown = isSpecial ? (chance > 0.5 ? 0.25 : 0) : (chance > 0.8 ? 0.18 : 0);
        services.StartRoutine(SpinReels());
    }

    protected override void OnModel()
    {
        SpinPressed.Add(controller.CollectSlotRole);
        _prizeText.Clear();
        _multiplierButton.SetMultipliers(controller.slotsMultipliers, services);
        // Nobody stakes several spins before he has chosen that himself.
        if (services.LoadIntValue(LOCAL_KEY_LAST_MULTIPLIER) > 0)
            UpdateCurrentMultiplierToMax();
        else
            _multiplierButton.SetMaxMultiplier(controller.spinBalance);
        _multiplierButton.Node.Get<Button>()!.OnClick.Add(OnMultiplierClick);
        _multiplierButton.OnMultiplierPressed.Add(() =>
            services.SaveIntValue(LOCAL_KEY_LAST_MULTIPLIER, GetCurrentMultiplier())
        );
        _spinButton.OnPressed.Add(InvokeSpinPressed);
        _closeBtn.OnClick.Add(OnCloseClick);
        Listen(controller.onInsufficientSpinsEventTriggered, SetAutoFalse);
        Listen(controller.onInsufficientSpinsEventTriggered, UpdateCurrentMultiplierToMax);
        Listen(controller.onFtueScreenEnabled, SetAutoFalse);
        Listen(controller.onNewsFeedOpen, SetAutoFalse);
        Listen(controller.onMapOpen, SetAutoFalse);
        Listen(controller.onTierLoaded, OnTierChanged);
        FillReels();
        slotsInteractable = true;
        _playButton.Active = false;
    }

    private static bool IsSpecial(QuillmarGood good) => good is GoodFake or GoodCraftingTokens { ID: 2 };

    private void FillReels()
    {
        var symbols = controller
            .GetSpritesForSlot()
            .Select(icon => (Name: icon.Key["icon_".Length..], icon.Value))
            .Select(icon => new SlotSymbol(icon.Name, icon.Value, Heaps.GetValueOrDefault(icon.Name, [])))
            .ToArray();
        foreach (var reel in Reels)
        {
            Random.Shared.Shuffle(symbols);
            reel.Fill(symbols);
        }
    }

    /// <summary>While it spins by itself, a click only ends that.</summary>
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
        // Also when an attack or a raid was given up before it began.
        SetInteractable(true);
        if (!forceAutoOnPlanChange)
        {
            SetAutoFalse();
            return;
        }
        forceAutoOnPlanChange = false;
        services.StartRoutine(ResumeAuto());
    }

    private IEnumerator ResumeAuto()
    {
        yield return Wait.Until(() => controller.isInteractable);
        yield return Wait.Seconds(PrizeTime);
        if (_slotsContainer.Active)
            _spinButton.ForceAuto();
    }

    private IEnumerator SpinReels()
    {
        IsSlotsSpinning = true;
        services.PlaySound("Crafting_Slots_Reel_Spinning");
        var turning = new List<Routine>();
        for (var i = 0; i < Reels.Length; i++)
        {
            Reels[i].IsLit = false;
            turning.Add(services.StartRoutine(SpinReel(i)));
            yield return Wait.Seconds(0.1 * (i + Random.Shared.NextDouble()));
        }
        foreach (var reel in turning)
            yield return reel;
        yield return OnSpinEnd();
    }

    private IEnumerator SpinReel(int index)
    {
        var reel = Reels[index];
        var steps = reel.StepsTo(_displayGoods.Goods.ElementAtOrDefault(index)?.GoodName ?? "", minSpins);
        var isLast = index == Reels.Length - 1;
        yield return reel.Spin(steps, Pace);
        services.PlaySound("Crafting_Slots_Reel_Stop");

        (double, Ease) Pace(int step)
        {
            var isSlow = isLast && step > minSpins && _slowDown > 0;
            if (step == 1)
                reel.IsBlurred = true;
            if (isSlow || step >= steps - 2)
                reel.IsBlurred = false;
            if (step == steps - 1)
                return (isLast && step > minSpins ? lastReelLastStepTime : lastStepTime, Ease.OutBack);
            var time = step == 0 ? firstStepTime : minSpinTime / minSpins / (isAuto ? AUTO_SPEEDCHANGE_FACTOR : 1);
            return (time + (isSlow ? _slowDown : 0), step == 0 ? Ease.InExpo : Ease.Linear);
        }
    }

    private IEnumerator OnSpinEnd()
    {
        var isWin = _displayGoods.Goods.Select(good => good.GoodName).Distinct().Count() == 1;
        foreach (var reel in Reels)
            reel.IsLit = isWin;
        var goesOn = _awardedGood is not GoodFake;
        yield return ShowPrize();
        controller.UpdateBalances();
        (IsSlotsSpinning, _recievedRole) = (false, false);
        slotsInteractable = goesOn || _wasFreed;
        if (_awardedGood != null)
            onSpinEnd.Raise(_awardedGood);
        yield return null;
        if (slotsInteractable && isAuto)
            InvokeSpinPressed();
    }

    private IEnumerator ShowPrize()
    {
        _prizeText.Show(_awardedGood, services);
        switch (_awardedGood)
        {
            case GoodCraftingTokens tokens:
                yield return Fly("Crafting_Slots_Prize_Money", "good-crafting_tokens", 4 + 3 * tokens.ID, _tokens);
                break;
            case GoodCraftingShields:
                yield return Fly("Crafting_Slots_Prize_Shield", "good-shield", 1, _shields);
                // Nobody can hold more: it breaks, and its spins come back.
                if (controller.shieldsAmount == controller.maxShields)
                    _shieldBits.Get<Emitter>()!.Play();
                break;
            case GoodCraftingSpins spins:
                yield return Fly(
                    "Crafting_Slots_Prize_Spin",
                    "good-crafting_spins",
                    (int)Math.Min(6, spins.Quantity),
                    _spins
                );
                break;
            case GoodFake { ID: CraftingSlotGoodsFakeExtension.SLOTS_ATTACK }:
                StopForVisit();
                services.PlaySound("prize attack");
                yield return Wait.Seconds(PrizeTime);
                controller.CollectAttackedUserCommand();
                break;
            case GoodFake { ID: CraftingSlotGoodsFakeExtension.SLOTS_RAID }:
                StopForVisit();
                services.PlaySound("Crafting_Slots_Prize_Raid");
                yield return Wait.Seconds(PrizeTime);
                yield return Raid();
                break;
        }
    }

    private void StopForVisit()
    {
        forceAutoOnPlanChange = isAuto;
        SetAutoFalse();
    }

    private IEnumerator Raid()
    {
        _isWaiting = true;
        var doors = controller.GetRaidViewHandler();
        doors?.OnRaidStart.Add(Go);
        controller.CollectRaidCommand();
        yield return Wait.While(() => _isWaiting && doors != null);
        doors?.OnRaidStart.Remove(Go);

        void Go() => _isWaiting = false;
    }

    /// <summary>The balance counts when they arrive.</summary>
    private IEnumerator Fly(string sound, string picture, int count, Node to)
    {
        services.PlaySound(sound);
        yield return Wait.Seconds(0.25);
        var pieces = new Flight { Picture = Bg.assets.content.Sprite(picture), Count = count };
        new PrizeFlight(_awardedGood).Send(pieces, Bg.V.effectsLayer, _prizeText.Node, to);
        yield return Wait.Seconds(isAuto ? PrizeTime / 2 : PrizeTime);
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
        if (isOn)
            _village.At(20, 112, Narrow, _village.Height);
        else
            _slotsContainer.Active = false;
    }
}
