using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.Tiles;

/// <summary>Shows the player's stars in the current tier, and the tier's prize.</summary>
public sealed class TileMatchingTierView : TileMatchingMomentumImpactedBaseView, ITileMatchingTierView
{
    private const double _delayAfterUpdateAnimationStartAndFillProgressBegins = 0.1;
    private const float BarWidth = 240;
    private const float ShortBarWidth = 168;

    [FromView("progress")]
    private readonly ProgressBar _bar = null!;

    [FromView("label")]
    private readonly Label _amountText = null!;

    [FromView]
    private readonly Label _tierLevelText = null!;

    [FromView]
    private readonly Node _star = null!,
        _goodsContainer = null!,
        _coins = null!,
        _otherGoods = null!;

    private readonly BaseProgressUpdater _progress = new() { fillDuration = 0.5f };

    public SKPoint starsDeliveryPosition => _star.WorldCenter;

    public IEnumerator StartStarsDeliveryRoutine()
    {
        Anim.Play("tier_update_start");
        yield return Wait.Seconds(_delayAfterUpdateAnimationStartAndFillProgressBegins);
        UpdateBarProgress(animate: true);
        yield return Wait.Seconds(_progress.fillDuration);
    }

    protected override void OnModel()
    {
        (_progress.progressBar, _progress.amountText) = (_bar, _amountText);
        Listen(controller.onPlanChanged, UpdateView);
        UpdateView();
    }

    private void UpdateView()
    {
        UpdateBarProgress(animate: false);
        if (controller.tierGoods is { } goods)
        {
            services.PopulateGoodsCoinText(_goodsContainer, _coins, _otherGoods, goods, $"{eGoodsPrize.tier}");
            // Other goods than coins stand beside the bar, which has to make room for them.
            _bar.Node.At(
                38,
                78,
                goods.Goods.All(good => good is GoodCoins) ? BarWidth : ShortBarWidth,
                _bar.Node.Height
            );
        }
        services.LocaliseText(
            _tierLevelText,
            "TileMatching tier view tier progress",
            controller.isPlanPaid ? $"{controller.currentTier}" : $"{controller.currentTier}/{controller.maxTier}"
        );
        UpdateMomentumIdle();
    }

    private void UpdateBarProgress(bool animate) =>
        _progress.UpdateProgress(
            animate,
            controller.tierProgression,
            controller.tierBalance,
            controller.tierCap,
            services,
            FormatType.LONG_NO_DECIMAL
        );
}

/// <summary>Shows the prize that the player gets for completing all tiers.</summary>
public sealed class TileMatchingPlanView : LoungeModule<BaseTileMatchingController>, ITileMatchingPlanView
{
    [FromView]
    private readonly Label _headerText = null!;

    [FromView]
    private readonly Node _goodsContainer = null!,
        _coins = null!,
        _otherGoods = null!,
        _cup = null!,
        _done = null!;

    protected override void OnModel()
    {
        services.LocaliseText(_headerText, "TileMatching plan view header");
        Listen(controller.onPlanChanged, UpdateView);
        UpdateView();
    }

    private void UpdateView()
    {
        if (controller.planGoods is not { } goods)
            return;
        services.PopulateGoodsCoinText(_goodsContainer, _coins, _otherGoods, goods, $"{eGoodsPrize.plan}");
        // Other goods than coins stand beside the cup, which has to make room for them.
        var isAlone = goods.Goods.All(good => good is GoodCoins);
        _cup.Position = new(isAlone ? Node.Width / 2 : Node.Width * .3f, _cup.Position.Y);
        // The tiers go on after the plan's prize has been paid, so the prize is shown as done.
        _done.Active = controller.isPlanPaid;
        _cup.Alpha = _goodsContainer.Alpha = _done.Active ? 0.5f : 1;
    }
}

/// <summary>Shows how many tiles the player can still draw.</summary>
public sealed class TileMatchingMainCurrencyView : LoungeModule<BaseTileMatchingController>
{
    private const float _countDuration = 0.6f;

    [FromView]
    private readonly Label _currencyBalanceText = null!;

    [FromView]
    private readonly Button _buyMoreBtn = null!;

    private long _lastBalance;

    protected override void OnModel()
    {
        _buyMoreBtn.OnClick.Add(controller.OpenBuyCurrencyPopup);
        Listen(controller.onPlanChanged, () => UpdateBalance(animate: false));
        Listen(controller.onMainCurrencyBalanceChanged, () => UpdateBalance(animate: true));
        UpdateBalance(animate: false);
    }

    /// <summary>
    /// Shows how many tiles the player can still draw. The number can count up or down, but changes at once after a draw.
    /// </summary>
    private void UpdateBalance(bool animate)
    {
        var balance = controller.mainCurrencyBalance;
        if (animate && balance != _lastBalance - 1)
            _currencyBalanceText.CountNumbers(_lastBalance, balance, _countDuration);
        else
            _currencyBalanceText.Text = Currency.Long(balance);
        _lastBalance = balance;
    }
}

/// <summary>Base of the notices that show a won prize until the player collects it.</summary>
public abstract class TileMatchingCollectionBaseView
    : PrizeNotice<BaseTileMatchingController>,
        ITileMatchingSecondryView
{
    public eSecondryViewState viewState => eSecondryViewState.collection;

    public bool isActive => isOn;

    protected sealed override QuillmarGoodsList goods => won ?? new();

    protected abstract QuillmarGoodsList? won { get; }

    /// <summary>Does nothing, since a prize has to be collected.</summary>
    public void HandleBackClick() { }
}

/// <summary>Shows the prize of a complete tier.</summary>
public sealed class TileMatchingCollectionTierView : TileMatchingCollectionBaseView, ITierCollector
{
    protected override bool isWaiting => controller.tierState == TileMatchingProgressModel.STATE_COMPLETE;

    protected override QuillmarGoodsList? won => controller.tierGoods;

    protected override string nearer => controller.isPlanPaid ? "" : Steps(controller.currentTier, controller.maxTier);

    protected override string sound => TileMatchingLounge.SOUND_TIER_COMPLETE_SCREEN_ENTER;

    protected override void OnModel()
    {
        base.OnModel();
        Listen(controller.onTierComplete, Show);
    }

    protected override void Collect() => controller.CollectTier();
}

/// <summary>Shows the prize for completing all tiers, after the player has collected the last tier's own prize.</summary>
public sealed class TileMatchingCollectionPlanView : TileMatchingCollectionBaseView, IPlanCollector
{
    protected override bool isWaiting =>
        controller.planState == TileMatchingProgressModel.STATE_COMPLETE
        && controller.tierState != TileMatchingProgressModel.STATE_COMPLETE;

    protected override QuillmarGoodsList? won => controller.planGoods;

    protected override string sound => TileMatchingLounge.SOUND_PLAN_COMPLETE_SCREEN_ENTER;

    protected override eGoodsPrize place => eGoodsPrize.planCollection;

    protected override void OnModel()
    {
        base.OnModel();
        Listen(controller.onPlanComplete, Show);
    }

    protected override void Collect() => controller.CollectPlan();
}
