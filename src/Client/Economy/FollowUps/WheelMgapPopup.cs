/*
 * Offers a paid spin of a multiplier wheel as a popup, from the thanks for a purchase to the
 * collection of the goods. OnAdded fills in the texts and keeps the offer hidden behind the thanks
 * until a timer calls ShowOffer. Reveal makes sure that the offer is visible, then spins the wheel
 * to the given wedge, and the spin's callback, ShowResult, swaps the panels and fills the goods
 * container from which the collect button later delivers.
 */
namespace Kestrune.Client.Economy;

/// <summary>A wheel that the player can buy after a purchase. Each of its wedges multiplies the bought coins.</summary>
public sealed class WheelMgapPopup : FollowUpPopup, IFeatureSkinReceiver
{
    private const string BACKGROUND = "background";
    private const string FOREGROUND = "foreground";

    /// <summary>The seconds for which the thanks for a purchase are shown before the wheel.</summary>
    private const double MessageTime = 3;

    [FromView("multiplierWheel")]
    private readonly MegaBonusWheel _wheel = null!;

    [FromView]
    private readonly Node _popupContainer = null!,
        _messageContainer = null!,
        _wheelFadeMask = null!,
        _panelA = null!,
        _panelB = null!,
        _goodsContainer = null!,
        _coinsContainer = null!,
        _backgroundContainer = null!,
        _foregroundContainer = null!,
        _otherGoods = null!;

    [FromView]
    private readonly Button _actionBtn = null!,
        _collectBtn = null!;

    [FromView]
    private readonly TextField _price = null!,
        _leftHeader = null!,
        _leftTitle1 = null!,
        _leftTitle_maxAmountHeader = null!,
        _leftTitle_maxAmount = null!,
        _spinResult = null!,
        _rightTitle2 = null!;

    protected override Button buyButton => _actionBtn;

    public static IPromise<BgPopupBase> CreateAsync(IMSInteractionZone iZone, QuillmarGoodsList goods) =>
        CreateAsync<WheelMgapPopup>(Bg.assets.templates.wheelMgap, iZone, goods);

    /// <summary>Shows the skin's pictures behind the wheel and in front of it.</summary>
    public void SetSkin(FeatureSkin skin)
    {
        // A skin may bring only one of the two pictures; a missing one is skipped.
        skin.viewTemplates.GetValueOrDefault(BACKGROUND)?.Create(_backgroundContainer);
        skin.viewTemplates.GetValueOrDefault(FOREGROUND)?.Create(_foregroundContainer);
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        // Added each time the popup is added, whereas the setup below the check runs only the
        // first time.
        listeners.Add(_collectBtn.OnClick, () => Run(Collect(_collectBtn, _goodsContainer)));
        if (!isFirstTimeAdded)
            return;
        (_wheel.currFormat, _wheel.rightAddition) = (CurrencyFormat.Native, "x");
        _wheel.Initialize(MegaBonusWheel.WheelType.MGAP);
        _price.text = price;
        _leftHeader.SetTextMapping("multiplier spin right title txt");
        // Names the highest factor on the wheel: wedges of 2, 5 and 10 give "10". Without any
        // wedges it falls back to 1, as Max would throw on an empty sequence.
        _leftTitle1.SetTextMapping(
            "multiplier spin right subtitle txt",
            $"{(decimal)(model.multiplyersWheelSegmentsMatrix ?? []).Select(wedge => wedge.factor).DefaultIfEmpty(1).Max()}"
        );
        _leftTitle_maxAmountHeader.SetTextMapping("multiplier spin left title txt");
        _leftTitle_maxAmount.text = Currency.Long(model.multiplyersWheelMaxWinAmount);
        _popupContainer.Alpha = 0;
        _popupContainer.Hittable = false;
        this.Tween().Wait(MessageTime).OnDone(ShowOffer);
    }

    protected override void Reveal(int index)
    {
        // The result can come before the timer has ended the thanks, so the offer is brought
        // forward here.
        ShowOffer();
        _wheel.SetStopSegemnt(index);
        _wheel.Spin(() => ShowResult(index));
    }

    protected override void ShowResult(int index)
    {
        Bg.C.sound.PlaySfx("WHEEL_FOR_MONEY_SPIN_2");
        (_panelA.Active, _panelB.Active, _wheelFadeMask.Active) = (false, true, true);
        // The factor is read from the wheel, not looked up by index, so the wheel must have its
        // result by now.
        var factor = $"{(decimal)_wheel.result}";
        _spinResult.text = $"{factor}x";
        _rightTitle2.text = $"{Currency.Long(purchaseAmount)} x{factor}";
        // Coins become a text and other goods become items, but _goodsContainer is the node that
        // delivers both, hence the one passed to Collect.
        Bg.C.goods.PopulateGoodsCoinText(_goodsContainer, _coinsContainer, _otherGoods, goods, isCashier: true);
        _otherGoods.Active = goods.HasGoodsOtherThanCoins();
    }

    /// <summary>Hides the thanks for the purchase, and shows the wheel.</summary>
    private void ShowOffer()
    {
        // The message's visibility serves as the flag that the offer is still due, so whichever of
        // the timer and Reveal comes second does nothing.
        if (!_messageContainer.Active)
            return;
        _messageContainer.Active = false;
        _popupContainer.Hittable = true;
        _popupContainer.Tween().Fade(1, 0.3);
        Bg.C.sound.PlaySfx("WHEEL_FOR_MONEY_ENTRY");
    }
}
