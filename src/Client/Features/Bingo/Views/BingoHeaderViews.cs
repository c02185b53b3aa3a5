using System.Collections;
using System.Globalization;

namespace Kestrune.Client.Features.Bingo;

/// <summary>The button that closes the lounge, also while a completed card waits to be collected.</summary>
public sealed class BingoCloseButtonView : Component, IStaysWhileCollecting
{
    public bool isClickable => true;
}

/// <summary>The button that explains the bingo.</summary>
public sealed class BingoInfoButton : BingoLoungeModuleBase
{
    protected override void OnSetModel() => Node.Find<Button>()!.OnClick.Add(controller.OpenInfo);
}

/// <summary>Shows how many gems the player has.</summary>
public sealed class BingoGemBalanceView : BingoLoungeModuleBase
{
    [FromView]
    private readonly Label _gemsAmount = null!;

    protected override void OnSetModel()
    {
        Listen(controller.onGemBalanceChange, UpdateView);
        UpdateView();
    }

    private void UpdateView() => _gemsAmount.Text = Currency.Short(controller.gemBalance);
}

/// <summary>The button that offers gems.</summary>
public sealed class BingoBuyGemsButton : BingoLoungeModuleBase
{
    protected override void OnSetModel() => Node.Find<Button>()!.OnClick.Add(controller.TriggerInsufficientGems);
}

/// <summary>The button that offers balls.</summary>
public sealed class BingoBuyItemsButton : BingoLoungeModuleBase
{
    protected override void OnSetModel() => Node.Find<Button>()!.OnClick.Add(controller.OpenBingoItemPurchasePopup);
}

/// <summary>Shows how many balls the player has. Those from the introduction are added when it has ended.</summary>
public sealed class BingoItemsAmountIndicatorView : BingoLoungeModuleBase
{
    private const float CountTime = 1;

    [FromView]
    private readonly Label _amountText = null!,
        _diffText = null!,
        _ftueAwardedAmount = null!;

    private int _lastBalance;

    /// <summary>The show of the balls that the introduction has brought; null before that.</summary>
    private Routine? _award;

    private int Shown =>
        controller.hasNewPlanFtue
            ? Math.Max(0, controller.bingoItemsCount - controller.ftueAwardedBingoItems)
            : controller.bingoItemsCount;

    private Animator Anim => Node.Get<Animator>()!;

    protected override void OnSetModel()
    {
        Listen(controller.onBingoItemCountChanged, AnimateText);
        Listen(controller.onMainFtueClose, () => _award = services.StartRoutine(OnMainFtueEnd()));
        UpdateItemsAmount(isAnimated: false);
    }

    protected override void OnPlanChanged() => UpdateItemsAmount(isAnimated: false);

    private void UpdateItemsAmount(bool isAnimated)
    {
        var balance = Shown;
        if (isAnimated)
            services.CountNumbers(_amountText, _lastBalance, balance, CountTime, "", "");
        else
            _amountText.Text = Currency.Short(balance);
        _lastBalance = balance;
    }

    private void AnimateText()
    {
        var change = Shown - _lastBalance;
        // The number of balls from the introduction isn't counted yet while it rises, and would seem to be part of the change.
        if (change == 0 || _award is { IsDone: false })
            return;
        _diffText.Text = change.ToString("+0;-0", CultureInfo.InvariantCulture);
        Anim.Play(change < 1 ? "reduced" : "added");
        UpdateItemsAmount(isAnimated: true);
    }

    private IEnumerator OnMainFtueEnd()
    {
        _ftueAwardedAmount.Text = $"+{controller.ftueAwardedBingoItems}";
        yield return Anim.PlaySingleState("award");
        UpdateItemsAmount(isAnimated: true);
    }
}
