using System.Collections;

namespace Kestrune.Client.Economy;

/// <summary>
/// Shows goods that the player has bought, and lets them fly unless the player's amounts already include them.
/// </summary>
public sealed class PaymentSuccessfulPopup : OwingPopup
{
    [FromView]
    private readonly TextField _popupText1 = null!;

    [FromView]
    private readonly Button _okButton = null!;

    [FromView]
    private readonly Node _coinsContainer = null!;

    [FromView]
    private readonly Node _plusIcon = null!;

    [FromView]
    private readonly Node _otherGoods = null!;

    [FromView]
    private readonly Node _goodsContainer = null!;

    /// <summary>The signs for goods that were paid in the browser or in the web store.</summary>
    [FromView]
    private readonly Node _d2cIcon = null!,
        _externalStoreIcon = null!;

    private QuillmarGoodsList _goods = new();
    private PurchaseType _purchaseType;
    private bool _isCounted;

    /// <summary>The place where a purchase was paid.</summary>
    public enum PurchaseType
    {
        NativeStore = 0,

        /// <summary>In a checkout in the browser that the game has opened.</summary>
        D2C = 1,

        /// <summary>
        /// In the browser, while the game didn't wait for the payment. The player's amounts already include the goods.
        /// </summary>
        ExternalStore = 2,
    }

    public PaymentSuccessfulPopup()
    {
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SLIDE_OUT_TO_RIGHT;
    }

    /// <param name="goods">The goods that were bought.</param>
    /// <param name="isExternalPurchase">Whether the goods were paid in the browser.</param>
    public static PaymentSuccessfulPopup Create(QuillmarGoodsList goods, bool isExternalPurchase) =>
        Create(goods, isExternalPurchase ? PurchaseType.D2C : PurchaseType.NativeStore);

    /// <param name="goods">The goods that were bought.</param>
    /// <param name="purchaseType">The place where the goods were paid.</param>
    /// <param name="isHandedOver">Whether the player's amounts already include the goods.</param>
    public static PaymentSuccessfulPopup Create(
        QuillmarGoodsList goods,
        PurchaseType purchaseType,
        bool isHandedOver = false
    )
    {
        var popup = Bg.assets.templates.paymentSuccessful.Instantiate<PaymentSuccessfulPopup>();
        (popup._goods, popup._purchaseType) = (goods, purchaseType);
        popup._isCounted = isHandedOver || purchaseType == PurchaseType.ExternalStore;
        if (!popup._isCounted)
            popup.owed.Add(goods);
        return popup;
    }

    public override void OnCloseClick() => OnClick();

    protected override void OnAdded()
    {
        base.OnAdded();
        _d2cIcon.Active = _purchaseType == PurchaseType.D2C;
        _externalStoreIcon.Active = _purchaseType == PurchaseType.ExternalStore;
        _popupText1.SetTextMapping(_isCounted ? "Payment Successful counted txt" : "Payment Successful txt1");
        _okButton.SetTextMapping(_isCounted ? "goods counted button" : "Payment Successful btn");
        var hasOthers = _goods.HasGoodsOtherThanCoins();
        _otherGoods.Active = hasOthers;
        _plusIcon.Active = hasOthers && _goods.GetGoodsCoinsValue() > 0;
        Bg.C.goods.PopulateGoodsCoinText(
            _goodsContainer,
            _coinsContainer,
            _otherGoods,
            _goods,
            new BoughtGoodsTemplates(),
            CurrencyFormat.LONG,
            isCashier: true
        );
        _goodsContainer.Get<StackLayout>()!.ScaleToFit();
        listeners.Add(_okButton.OnClick, OnClick);
    }

    private void OnClick()
    {
        _okButton.Interactable = false;
        closeButton?.button.Interactable = false;
        // The plus sign would stay alone when the goods fly away.
        _plusIcon.Alpha = 0;
        Run(HandOver());
    }

    private IEnumerator HandOver()
    {
        yield return owed.Deliver(_goodsContainer, _goods);
        Close();
    }
}
