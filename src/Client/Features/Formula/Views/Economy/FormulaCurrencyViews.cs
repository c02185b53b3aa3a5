using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.Formula;

/// <summary>Base of the views for the player's guesses and for the currency of the formula's store.</summary>
public abstract class FormulaCurrencyView : FeatureBalanceView<BaseFormulaController>
{
    [FromView]
    private readonly Label _currencyBalanceText = null!;

    protected override Label text => _currencyBalanceText;

    protected abstract Signal onBalanceChanged { get; }

    /// <summary>Lets the shown balance count up by an amount. The routine ends with the animation.</summary>
    public IEnumerator PlayBalanceUpdateAnimation(long amount)
    {
        CountOn(amount);
        return Node.Get<Animator>().PlaySingleState("balance_update");
    }

    protected override void OnModel()
    {
        Listen(controller.onPlanChanged, () => UpdateBalance(animate: false));
        Listen(onBalanceChanged, () => UpdateBalance(animate: true));
        UpdateBalance(animate: false);
    }
}

/// <summary>Shows the player's guesses, with a button that offers more.</summary>
public sealed class FormulaMainCurrencyView : FormulaCurrencyView
{
    [FromView]
    private readonly Button _buyMoreBtn = null!;

    protected override long balance => controller.mainCurrencyBalance;

    protected override Signal onBalanceChanged => controller.onMainCurrencyBalanceChanged;

    protected override void OnModel()
    {
        base.OnModel();
        _buyMoreBtn.OnClick.Add(OnBuyMoreButtonClick);
    }

    private void OnBuyMoreButtonClick()
    {
        QuillmarLogger.Info($"{GetType().Name} OnBuyMoreButtonClick");
        controller.OpenBuyCurrencyPopup();
    }
}

/// <summary>Shows the player's balance of the currency for the store.</summary>
public sealed class FormulaStoreCurrencyView : FormulaCurrencyView
{
    [FromView]
    private readonly Node _currencyImage = null!;

    /// <summary>The place in the scene to which the prize for a code flies.</summary>
    public SKPoint storeCurrencyPosition => _currencyImage.WorldCenter;

    protected override long balance => controller.shopCurrencyBalance;

    protected override Signal onBalanceChanged => controller.onShopCurrencyBalanceChanged;
}

/// <summary>Shows the prize for the present code.</summary>
public sealed class FormulaTierPrizeView : FormulaBaseModelReceiverView
{
    private const string PRICE_PREFIX = "x";

    [FromView]
    private readonly Label _guessToGetText = null!,
        _goodAmountText = null!;

    protected override void OnModel()
    {
        Listen(controller.onPlanChanged, UpdateView);
        UpdateView();
    }

    private void UpdateView()
    {
        services.LocaliseText(_guessToGetText, FormulaLounge.TEXT_KEY_TIER_VIEW_CTA);
        _goodAmountText.Text = $"{PRICE_PREFIX}{controller.tierJackpotGoodAmount}";
    }
}
