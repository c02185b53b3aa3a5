using System.Collections;

namespace Kestrune.Client.Features.Picker;

/// <summary>Shows the player's pickers, and how many the next box takes.</summary>
public sealed class PickerPicksAmountView : LoungeModule<PickerControllerBase>
{
    private const float EntranceDelay = 0.3f;
    private const float TooltipDuration = 5;

    [FromView]
    private readonly Label _picksText = null!;

    [FromView]
    private readonly Button _purchaseBtn = null!;

    [FromView]
    private readonly Label _awardText = null!;

    [FromView]
    private readonly Button _factorBtn = null!;

    [FromView]
    private readonly Label _factorText = null!;

    [FromView]
    private readonly Label _maxFactorText = null!;

    [FromView]
    private readonly Node _tooltip = null!;

    [FromView]
    private readonly Label _tooltipText = null!;

    private Routine? _entrance;

    /// <summary>Holds the lounge until everything has entered.</summary>
    private LoungeHold? _hold;

    /// <summary>Whether the player's pickers are in sight. They leave when the cup is found.</summary>
    public bool isVisible => Anim.Layer().State?.Name == "transitionIn";

    private Animator Anim => Node.Get<Animator>()!;

    protected override void OnModel()
    {
        Anim.KeepsState = true;
        Anim.Play("idleOut");
        Listen(controller.onPlanChanged, Hold);
        Listen(controller.onPlanChanged, UpdateView);
        Listen(controller.onPicksAmountChanged, UpdateView);
        Listen(controller.onFactorChanged, UpdateFactor);
        Listen(controller.onJackpotItemFound, () => Anim.Play("transitionOut"));
        Listen(controller.onLoungeReady, EnterWithDelay);
        _factorBtn.OnClick.Add(IncreaseFactor);
        _purchaseBtn.OnClick.Add(controller.OnClickWithoutPickers);
        Hold();
        UpdateView();
    }

    /// <summary>Holds the lounge, so that boxes can't be opened until everything has entered.</summary>
    private void Hold()
    {
        if (controller.progress is not { hasPrizeWaiting: false })
            return;
        // The new hold begins before the last one ends, so that the lounge isn't free between them.
        var last = _hold;
        _hold = controller.Hold("the boxes to enter");
        last?.Dispose();
    }

    private void UpdateView()
    {
        _picksText.Text = $"{controller.currentPicksAmount}";
        _purchaseBtn.Node.Active = !controller.canOpenBoxes && controller.ValidatePurchasePickersButton;
        _awardText.Text = $"+{controller.rewardAmount}";
        _factorBtn.Node.Active = controller.maxFactor > 1;
        UpdateFactor(controller.currentFactor);
    }

    private void UpdateFactor(int factor)
    {
        _factorText.Text = $"x{factor}";
        services.LocaliseText(_maxFactorText, "picker max factor", controller.maxFactor);
    }

    /// <summary>
    /// Raises the number of pickers for the next box by one. After the highest possible number, it starts again at one.
    /// </summary>
    private void IncreaseFactor()
    {
        var next = controller.currentFactor + 1;
        controller.currentFactor = next > controller.maxFactor || next > controller.usablePicksAmount ? 1 : next;
    }

    private void EnterWithDelay()
    {
        _entrance?.Stop();
        Hold();
        if (controller.progress is { hasPrizeWaiting: false })
            _entrance = services.StartRoutine(Enter());
    }

    private IEnumerator Enter()
    {
        yield return Wait.Seconds(EntranceDelay);
        yield return Anim.PlaySingleState("transitionIn");
        _hold?.Dispose();
        TryShowFtueTooltip();
    }

    private void TryShowFtueTooltip()
    {
        if (
            !controller.canOpenBoxes
            || controller.needToShowFtue
            || controller.GetSubView<PickerFtueView>() is { isActive: true }
            || controller.maxFactor <= 1
            || services.LoadKeyValue(PickerLounge.SAVE_KEY_SEEN_MULTIPLIER_FTUE)
        )
            return;
        services.SaveKeyValue(PickerLounge.SAVE_KEY_SEEN_MULTIPLIER_FTUE, true);
        services.SaveIntValue(PickerLounge.SAVE_KEY_OPEN_LOUNGE_COUNT_FOR_MULTIPLIER_FTUE, 0);
        services.LocaliseText(_tooltipText, "picker multiplier ftue tooltip");
        _tooltip.Active = true;
        SingleTapChecker.Create(() => _tooltip.Active = false, TooltipDuration);
    }
}

/// <summary>The place to which won pickers fly: their counter, while it is in sight.</summary>
public sealed class PicksAmountGoodsTarget : GoodsTarget
{
    public PicksAmountGoodsTarget() => goodsType = GoodsType.Hammer;

    public override bool isActive => base.isActive && Node.FindAbove<PickerPicksAmountView>() is { isVisible: true };

    public override string goodName => GoodPicker.NAME;
}

/// <summary>Writes in large letters how many pickers the next box takes.</summary>
public sealed class PickerMultiplierBannerView : LoungeModule<PickerControllerBase>
{
    [FromView]
    private readonly Label _bannerText = null!;

    protected override void OnModel() => Listen(controller.onFactorChanged, ShowBanner);

    private void ShowBanner(int factor)
    {
        services.LocaliseText(_bannerText, "picker multiplier banner", factor);
        Node.Get<Animator>()!.Play("showBanner");
    }
}
