using System.Collections;

namespace Kestrune.Client.Economy;

/// <summary>A turn of the prize wheel for money. The server draws the prize when it is paid.</summary>
public sealed class WheelForMoneyPopup : OwingPopup, IPurchasePopup, IPurchaseCancelled
{
    private const string NC_BACKGROUND = "nc_background";
    private const string NC_FOREGROUND = "nc_foreground";
    private const float ModalAlpha = 0.9f;

    [FromView("prizeWheel")]
    private readonly MegaBonusWheel _wheel = null!;

    [FromView]
    private readonly Node _wheelFadeMask = null!,
        _message = null!,
        _dashboard = null!,
        _goodsContainer = null!,
        _coinContainer = null!,
        _otherGoods = null!,
        _backgroundContainer = null!,
        _foregroundContainer = null!;

    [FromView]
    private readonly TextField _titleTextLeft = null!,
        _titleTextRight = null!,
        _spinPriceTxt = null!,
        _allWedgesAnimTxt = null!,
        _multiplierAnimTxt = null!,
        _bonusAmountDesc = null!;

    [FromView]
    private readonly Button _spinBtn = null!,
        _collectButton = null!;

    private IMSInteractionZone _iZone = new();
    private CashierItem _offer = new();
    private QuillmarGoodsList? _won;
    private string _mostCoins = "";

    public WheelForMoneyPopup() => transitionOut = SLIDE_OUT_DOWN;

    /// <summary>Rejected when the message doesn't fill the wheel.</summary>
    public static IPromise<BgPopupBase> CreateAsync(IMSInteractionZone iZone) =>
        BgIMSFactory.ValidateRafflePOPopup(iZone).Then(() => CreateFilled(iZone));

    private static IPromise<BgPopupBase> CreateFilled(IMSInteractionZone iZone) =>
        BgViewFactory
            .CreateAsync<WheelForMoneyPopup>(
                Bg.assets.templates.wheelForMoney,
                popup =>
                {
                    (popup._iZone, popup._offer) = (iZone, IMSModelParser.ParseCashierItem(iZone, 0));
                    return popup.LoadWheelSkin(iZone.Source);
                },
                showPreloader: true
            )
            .Then(BgPopupBase (popup) => popup);

    /// <summary>It is paid: the wheel turns to what was won.</summary>
    public bool TryPurchase(QuillmarGoodsList goods, int raffleWinnigIndex)
    {
        if (_won != null)
            return false;
        _won = goods;
        owed.Add(goods);
        _message.Active = false;
        _wheel.SetStopSegemnt(raffleWinnigIndex);
        _wheel.Spin(ShowDashboard);
        return true;
    }

    public void OnPurchaseCancelled() => SetButtons(true);

    /// <summary>Whoever is about to leave without a turn is asked once more.</summary>
    public override void OnCloseClick()
    {
        Bg.C.sound.PlaySfx("NEW_BUTTON_CLICK");
        if (_message.Active && Node.Find<AreYouSureView>() == null)
            ShowAreYouSurePopup();
        else
            base.OnCloseClick();
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        Bg.C.popups.SetModalAlpha(ModalAlpha);
        if (isFirstTimeAdded)
            FillWheel();
        _titleTextLeft.SetTextMapping("respin left title txt po");
        _titleTextRight.SetTextMapping("respin right title txt", _mostCoins);
        _allWedgesAnimTxt.SetTextMapping("respin all wedges anim text");
        _multiplierAnimTxt.SetTextMapping("respin bigger prizes anim text");
        _spinBtn.SetTextMapping("mega bonus spin button");
        _spinPriceTxt.text = _offer.GetPriceText();
        _bonusAmountDesc.SetTextMapping("respin amount win txt");
        _collectButton.SetTextMapping("mega bonus collect button");
        listeners.Add(_spinBtn.OnClick, OnSpinClick);
        listeners.Add(_collectButton.OnClick, () => Run(Collect()));
    }

    /// <summary>With the prizes of its own message: others may have been looked at since.</summary>
    private void FillWheel()
    {
        BgIMSController.UpdateSpinPoModel(_iZone);
        _wheel.Initialize(MegaBonusWheel.WheelType.PO_WHEEL_TYPE);
        _mostCoins = Currency.Format(Bg.M.wheel.wheelForMoneyMaxWinAmountPo, "", CurrencyFormat.LONG);
    }

    /// <summary>A message may bring what lies behind the wheel and before it. It opens without as well.</summary>
    private IPromise LoadWheelSkin(string path) =>
        path == "" || BgAssetsCollection.shipped.Pictures.Has(path)
            ? Promise.Resolved()
            : Bg
                .C.assetBundles.remoteAssetManager.LoadShippedOrRemoteSkin(path)
                .Then(skin => ApplySkin(skin ?? throw new FileNotFoundException("Wheel skin bundle is null")))
                .Catch(error => Bg.ReportError($"Failed to load Wheel skin of url:{path} error:{error.Message}"));

    private void ApplySkin(FeatureSkin skin)
    {
        ImageUtils.PopulateDynamicImages(Node, skin.sprites);
        skin.viewTemplates.GetValueOrDefault(NC_BACKGROUND)?.Create(_backgroundContainer);
        skin.viewTemplates.GetValueOrDefault(NC_FOREGROUND)?.Create(_foregroundContainer);
    }

    private void ShowAreYouSurePopup() =>
        AreYouSureView.Ask(
            Node,
            "respin are you sure txt",
            _mostCoins,
            _offer.GetPriceText(),
            OnCloseClick,
            OnSpinClick
        );

    private void OnSpinClick()
    {
        SetButtons(false);
        Bg.ReportEvent(BgTrackedEvent.PressedSpin);
        Bg.C.store.BuyPackage(
            _iZone.OpeningEventId,
            _offer.ImsActionValue?.Value ?? "",
            new PurchaseTrackingData(
                _iZone.Metadata,
                imsActionValue: _offer.ImsActionValue,
                popupIndex: _iZone.PopupIndex
            ),
            PurchaseMethod.UserChoice
        );
    }

    private void ShowDashboard()
    {
        Bg.C.sound.PlaySfx("WHEEL_FOR_MONEY_SPIN_2");
        if (_won == null)
            return;
        _wheelFadeMask.Active = true;
        _dashboard.Active = true;
        _otherGoods.Active = _won.HasGoodsOtherThanCoins();
        Bg.C.goods.PopulateGoodsCoinText(_goodsContainer, _coinContainer, _otherGoods, _won, isCashier: true);
        closeButton?.button.Interactable = true;
    }

    private IEnumerator Collect()
    {
        Bg.C.sound.PlaySfx("WHEEL_FOR_MONEY_COLLECT");
        _collectButton.Interactable = false;
        if (_won != null)
            yield return owed.Deliver(_goodsContainer, _won);
        Close();
    }

    private void SetButtons(bool areUsable)
    {
        _spinBtn.Interactable = areUsable;
        closeButton?.button.Interactable = areUsable;
    }
}
