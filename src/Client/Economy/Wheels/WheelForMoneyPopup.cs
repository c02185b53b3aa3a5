/*
 * Sells one turn of the prize wheel, shows the prize and hands it over. The popup is made either
 * from a message, whose zone it keeps, or from a wheel type alone. OnAdded fills the wheel and
 * starts the countdown of the offer; a click on the spin button then locks the buttons and starts
 * the purchase. The purchase ends in TryPurchase, which turns the wheel and leads through
 * ShowDashboard to Collect, or in OnPurchaseCancelled, which makes the offer usable again. Two
 * things mark the stage: _won is null until the prize is known, and a disabled spin button means
 * that payment is under way or done.
 */
using System.Collections;

namespace Kestrune.Client.Economy;

/// <summary>Sells a turn of the prize wheel. The server draws the prize when the player has paid.</summary>
public sealed class WheelForMoneyPopup : OwingPopup, IPurchasePopup, IPurchaseCancelled
{
    /// <summary>
    /// ApplySkin looks up both names among the view templates of a skin, so they must match the
    /// names used there.
    /// </summary>
    private const string NC_BACKGROUND = "nc_background";
    private const string NC_FOREGROUND = "nc_foreground";

    /// <summary>The seconds between the stop of the wheel and its result, in which the player sees the wedge.</summary>
    private const double DashboardDelay = 1;

    [FromView("prizeWheel")]
    private readonly MegaBonusWheel _wheel = null!;

    [FromView]
    private readonly Node _premium = null!,
        _wheelFadeMask = null!,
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

    private MegaBonusWheel.WheelType _wheelType = MegaBonusWheel.WheelType.PO_WHEEL_TYPE;
    /// <summary>
    /// Stays an empty zone for a popup made from a wheel type; only CreateFilled puts a message's
    /// zone here.
    /// </summary>
    private IMSInteractionZone _iZone = new();
    private string _package = "",
        _price = "";
    /// <summary>
    /// Null until the player has paid. TryPurchase sets it once and takes a set value as the sign
    /// that the wheel has turned.
    /// </summary>
    private QuillmarGoodsList? _won;
    private long _mostCoins;
    /// <summary>
    /// The running countdown, if any. CloseInTime drops the old one before it starts another, so
    /// there is at most one.
    /// </summary>
    private Timer? _end;

    public WheelForMoneyPopup() => transitionOut = SLIDE_OUT_DOWN;

    private string MostCoins => Currency.Long(_mostCoins);

    /// <summary>
    /// Makes the popup for a message that sells a turn. Rejected unless the message has exactly one prize for each wedge.
    /// </summary>
    public static IPromise<BgPopupBase> CreateAsync(IMSInteractionZone iZone) =>
        BgIMSFactory.ValidateRafflePOPopup(iZone).Then(() => CreateFilled(iZone));

    /// <summary>Makes the popup that offers another turn of the wheel, with larger prizes.</summary>
    public static IPromise<BgPopupBase> CreateAsync(MegaBonusWheel.WheelType wheelType) =>
        BgViewFactory
            .CreateAsync<WheelForMoneyPopup>(
                Bg.assets.templates.wheelForMoney,
                popup => popup._wheelType = wheelType,
                showPreloader: true
            )
            .Then(BgPopupBase (popup) => popup);

    /// <summary>Turns the wheel to the prize that the server has drawn; false if the wheel has turned already.</summary>
    public bool TryPurchase(QuillmarGoodsList goods, int raffleWinnigIndex)
    {
        // A second call must stop here, or the same purchase would add its goods to owed twice.
        if (_won != null)
            return false;
        _won = goods;
        Bg.M.wheel.Win(goods, Bg.M.player.balance);
        owed.Add(goods);
        // OnCloseClick asks its question only while the message is visible, so hiding it also ends
        // the question for a player who has paid.
        _message.Active = false;
        // The stop has to be set before the spin starts. The dashboard waits for the callback of
        // Spin.
        _wheel.SetStopSegemnt(raffleWinnigIndex);
        _wheel.Spin(() => Run(ShowDashboard()));
        return true;
    }

    public void OnPurchaseCancelled()
    {
        // The buttons come first, because CloseInTime returns at once while the spin button is
        // disabled. If the countdown ran out during the payment, it was not started again, so this
        // call closes an expired offer or starts a new countdown.
        SetButtons(true);
        CloseInTime();
    }

    /// <summary>Asks a player who leaves without buying the second turn whether they are sure.</summary>
    public override void OnCloseClick()
    {
        Bg.C.sound.PlaySfx("NEW_BUTTON_CLICK");
        // Only the premium wheel asks. While the question is on the popup, another call goes on to
        // the base and closes, which matters because the question itself gets this method as a
        // callback.
        var isOnlyNow = _wheelType == MegaBonusWheel.WheelType.PREMIUM_WHEEL_TYPE;
        if (isOnlyNow && _message.Active && Node.Find<AreYouSureView>() == null)
            ShowAreYouSurePopup();
        else
            base.OnCloseClick();
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        Bg.C.popups.SetModalAlpha(BgPopupManager.MODAL_BG_ALPHA_DARKER);
        // Filling has to come before the texts below, as it sets the price and the highest prize
        // that they show. The texts and listeners are set each time the popup is added, but the
        // wheel is filled and the impression reported only the first time.
        if (isFirstTimeAdded)
        {
            FillWheel();
            CloseInTime();
            TrackingImpressionsController.instance.FireImpressionTracking(_iZone);
        }
        _premium.Active = _wheelType == MegaBonusWheel.WheelType.PREMIUM_WHEEL_TYPE;
        if (_premium.Active)
        {
            // A decimal is written without an exponent, whatever its size.
            _titleTextLeft.SetTextMapping("respin left title txt", $"{(decimal)Bg.M.wheel.wheelForMoneyMultiplier}");
            _multiplierAnimTxt.SetTextMapping("respin multiplier anim text");
        }
        else
        {
            _titleTextLeft.SetTextMapping("respin left title txt po");
            _multiplierAnimTxt.SetTextMapping("respin bigger prizes anim text");
        }
        _titleTextRight.SetTextMapping("respin right title txt", MostCoins);
        _allWedgesAnimTxt.SetTextMapping("respin all wedges anim text");
        _spinBtn.SetTextMapping("mega bonus spin button");
        _spinPriceTxt.text = _price;
        _bonusAmountDesc.SetTextMapping("respin amount win txt");
        _collectButton.SetTextMapping("mega bonus collect button");
        listeners.Add(_spinBtn.OnClick, OnSpinClick);
        listeners.Add(_collectButton.OnClick, () => Run(Collect()));
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        // Without this the countdown could still call CloseInTime on a destroyed popup.
        Timer.Dispose(ref _end);
    }

    private static IPromise<BgPopupBase> CreateFilled(IMSInteractionZone iZone) =>
        BgViewFactory
            .CreateAsync<WheelForMoneyPopup>(
                Bg.assets.templates.wheelForMoney,
                popup =>
                {
                    // The zone must be in place before OnAdded, which reads the prizes, the price
                    // and the end of the offer from it.
                    popup._iZone = iZone;
                    return popup.LoadWheelSkin(iZone.Source);
                },
                showPreloader: true
            )
            .Then(BgPopupBase (popup) => popup);

    /// <summary>
    /// Shows the prizes and the price. A message is read again for this, as the model may hold the prizes of another one.
    /// </summary>
    private void FillWheel()
    {
        var wheel = Bg.M.wheel;
        if (_wheelType == MegaBonusWheel.WheelType.PREMIUM_WHEEL_TYPE)
        {
            _mostCoins = wheel.wheelForMoneyMaxWinAmount;
            SetPrice(nameof(wheel.wheelForMoneyPrice), wheel.wheelForMoneyPrice, wheel.wheelForMoneyInternalPackgeId);
        }
        else
        {
            // This has to run before the values for the message's wheel are read below, and before
            // the wheel is initialised.
            BgIMSController.UpdateSpinPoModel(_iZone);
            _mostCoins = wheel.wheelForMoneyMaxWinAmountPo;
            SetPrice(
                nameof(wheel.wheelForMoneyPricePo),
                wheel.wheelForMoneyPricePo,
                wheel.wheelForMoneyInternalPackgeIdPo
            );
        }
        _wheel.Initialize(_wheelType);
    }

    /// <summary>
    /// Keeps the package for the purchase and the price as text. A missing package becomes an empty
    /// string here, while GetPriceText still gets the null. The name serves only the log.
    /// </summary>
    private void SetPrice(string name, float price, string? package)
    {
        (_package, _price) = (package ?? "", CashierExtensions.GetPriceText(price, package));
        QuillmarLogger.Info(
            FormattableString.Invariant($"{GetType().Name} - {name} = {price}, localPriceStr = {_price}")
        );
    }

    /// <summary>Loads the message's pictures for the wheel, if it has any. The popup also opens without them.</summary>
    private IPromise LoadWheelSkin(string path) =>
        path == "" || BgAssetsCollection.shipped.Pictures.Has(path)
            ? Promise.Resolved()
            : Bg
                .C.assetBundles.remoteAssetManager.LoadAwaitedSkin(path)
                .Then(skin => ApplySkin(skin ?? throw new FileNotFoundException("Wheel skin bundle is null")))
                .Catch(error => Bg.ReportError($"Failed to load Wheel skin of url:{path} error:{error.Message}"));

    /// <summary>
    /// A skin may lack either template; its container then stays as it is. An exception in here
    /// ends in the Catch of LoadWheelSkin, so it is reported and the popup still opens.
    /// </summary>
    private void ApplySkin(FeatureSkin skin)
    {
        ImageUtils.PopulateDynamicImages(Node, skin.sprites);
        skin.viewTemplates.GetValueOrDefault(NC_BACKGROUND)?.Create(_backgroundContainer);
        skin.viewTemplates.GetValueOrDefault(NC_FOREGROUND)?.Create(_foregroundContainer);
    }

    private void ShowAreYouSurePopup() =>
        AreYouSureView.Ask(Node, "respin are you sure txt", MostCoins, _price, OnCloseClick, OnSpinClick);

    private void OnSpinClick()
    {
        // Locked before the purchase starts, so that a second click cannot start another and the
        // countdown cannot close the popup meanwhile. Only OnPurchaseCancelled makes both buttons
        // usable again.
        SetButtons(false);
        Bg.ReportEvent(BgTrackedEvent.PressedSpin);
        // The outcome comes back through TryPurchase or OnPurchaseCancelled, not from this call. A
        // zone without actions gives null as the action value.
        Bg.C.store.BuyPackage(
            _iZone.OpeningEventId,
            _package,
            new PurchaseTrackingData(
                _iZone.Metadata,
                imsActionValue: _iZone.ActionsList.FirstOrDefault()?.Value,
                popupIndex: _iZone.PopupIndex
            ),
            PurchaseMethod.UserChoice
        );
    }

    private IEnumerator ShowDashboard()
    {
        Bg.C.sound.PlaySfx("WHEEL_FOR_MONEY_SPIN_2");
        if (_won == null)
            yield break;
        yield return Wait.Seconds(DashboardDelay);
        _wheelFadeMask.Active = true;
        _dashboard.Active = true;
        _otherGoods.Active = _won.HasGoodsOtherThanCoins();
        Bg.C.goods.PopulateGoodsCoinText(_goodsContainer, _coinContainer, _otherGoods, _won, isCashier: true);
        // Only the close button is unlocked. The spin button stays disabled, which keeps
        // CloseInTime from closing the popup before the prize is collected.
        closeButton?.button.Interactable = true;
    }

    private IEnumerator Collect()
    {
        Bg.C.sound.PlaySfx("WHEEL_FOR_MONEY_COLLECT");
        // Disabled first, so that a second click cannot start another delivery while this one
        // runs.
        _collectButton.Interactable = false;
        if (_won != null)
            yield return owed.Deliver(_goodsContainer, _won);
        Close();
    }

    /// <summary>Closes the wheel when its offer is over, unless the player is about to pay or has paid.</summary>
    private void CloseInTime()
    {
        // This method is also the callback of the countdown, so each run drops the old timer,
        // checks the zone again and either closes or starts counting anew.
        Timer.Dispose(ref _end);
        if (!_spinBtn.Interactable)
            return;
        if (IMSController.IsIZoneExpired(_iZone))
            Close();
        else
            _end = Countdown.Start(_iZone, _ => { }, CloseInTime);
    }

    /// <summary>
    /// CloseInTime reads the spin button's state, so this decides whether the offer may run out as
    /// well as what can be clicked.
    /// </summary>
    private void SetButtons(bool areUsable)
    {
        _spinBtn.Interactable = areUsable;
        closeButton?.button.Interactable = areUsable;
    }
}
