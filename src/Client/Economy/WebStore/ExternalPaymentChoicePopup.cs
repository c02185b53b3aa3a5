namespace Kestrune.Client.Economy;

/// <summary>The place where the player wants to pay.</summary>
public enum PaymentChoice
{
    /// <summary>The player hasn't chosen.</summary>
    None = 0,

    /// <summary>In the web store.</summary>
    External = 1,

    /// <summary>In the game.</summary>
    Internal = 2,
}

/// <summary>
/// Lets the player choose between paying in the game and in the web store, which gives something on top for the same price.
/// </summary>
public sealed class ExternalPaymentChoicePopup() : QuestionPopup<PaymentChoice>(PaymentChoice.None)
{
    public const string TEXT_KEY_CONTINUE_EXTERNAL = "external payment continue btn";
    public const string TEXT_KEY_CONTINUE_INTERNAL = "internal payment continue btn";
    public const string TEXT_KEY_EXTRA_EXTERNAL = "external info text";

    [FromView]
    private readonly TextField _priceText = null!;

    [FromView]
    private readonly TextField _extraText = null!;

    [FromView]
    private readonly Button _externalButton = null!;

    [FromView]
    private readonly Button _internalButton = null!;

    [FromView]
    private readonly Node _externalSelected = null!;

    [FromView]
    private readonly Node _internalSelected = null!;

    [FromView]
    private readonly Button _continueButton = null!;

    [FromView]
    private readonly Node _goods = null!;

    private string _price = "";
    private QuillmarGoodsList _extraGoods = new();
    private bool _isExternalSelected;

    public static ExternalPaymentChoicePopup Create(QuillmarGoodsList extraGoods, string price)
    {
        var popup = Bg.assets.templates.externalPaymentChoice.Instantiate<ExternalPaymentChoicePopup>();
        (popup._extraGoods, popup._price) = (extraGoods, price);
        return popup;
    }

    /// <summary>Buys in the game, as the player hasn't chosen the web store.</summary>
    public override void OnCloseClick() => Answer(PaymentChoice.Internal);

    protected override void OnAdded()
    {
        base.OnAdded();
        _priceText.text = $"${_price}";
        _extraText.SetTextMapping(TEXT_KEY_EXTRA_EXTERNAL);
        Bg.C.goods.PopulateGoods(_goods, _extraGoods, new PromotionGoodsTemplates_OneSizeWithCoins(), isCashier: true);
        listeners.Add(_externalButton.OnClick, () => SetSelectedOption(true));
        listeners.Add(_internalButton.OnClick, () => SetSelectedOption(false));
        listeners.Add(
            _continueButton.OnClick,
            () => Answer(_isExternalSelected ? PaymentChoice.External : PaymentChoice.Internal)
        );
        SetSelectedOption(true);
    }

    private void SetSelectedOption(bool isExternal)
    {
        _isExternalSelected = isExternal;
        _externalSelected.Active = isExternal;
        _internalSelected.Active = !isExternal;
        _continueButton.SetTextMapping(isExternal ? TEXT_KEY_CONTINUE_EXTERNAL : TEXT_KEY_CONTINUE_INTERNAL);
    }
}
