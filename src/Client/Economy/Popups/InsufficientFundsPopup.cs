namespace Kestrune.Client.Economy;

/// <summary>The coins don't reach for a table: says how many are missing, how more come by themselves, and what is on offer.</summary>
public class InsufficientFundsPopup : BgPopupBase
{
    private const int PurchaseEvent = 3;
    private const string ClientMetaData = "102";

    [FromView]
    private readonly Button _buyNowButton = null!;

    [FromView]
    private readonly TextField _yourBalanceTxt = null!;

    [FromView]
    private readonly TextField _yourBalanceVal = null!;

    [FromView]
    private readonly TextField _titleTxt = null!;

    [FromView]
    private readonly TextField _subtitleTxt1 = null!;

    [FromView]
    private readonly TextField _subtitleTxt2 = null!;

    [FromView]
    private readonly TextField _amountToBuyVal = null!;

    [FromView]
    private readonly Node _bonus = null!;

    [FromView]
    private readonly TextField _bonusTxt = null!;

    [FromView]
    private readonly TextField _bonusTimeTxt = null!;

    [FromView]
    private readonly Button _bonusButton = null!;

    [FromView]
    private readonly TextField _refillTxt = null!;

    [FromView]
    private readonly Node _offer = null!;

    [FromView]
    private readonly TextField _getTxt = null!;

    [FromView]
    private readonly TextField _offerAmountTxt = null!;

    [FromView]
    private readonly TextField _offerPriceTxt = null!;

    private CashierItem? _cashierItem;
    private long _tableBuyIn;

    private static BonusModel Bonus => Bg.M.bonus;

    private static long LowestBet =>
        Bg
            .M.lobby.rooms.SelectMany(room => room.tables)
            .Where(table => table.gameType.IsCash())
            .Select(table => table.bet)
            .DefaultIfEmpty()
            .Min();

    private static bool HasStore => Bg.M.cashier.Cashier_packages.Count > 0;

    public InsufficientFundsPopup() => transitionOut = SLIDE_OUT_TO_RIGHT;

    /// <param name="cashierItem">The package on offer; without one the popup only tells what is missing.</param>
    /// <param name="tableBuyIn">What the table costs.</param>
    public static InsufficientFundsPopup Create(CashierItem? cashierItem, long tableBuyIn)
    {
        var popup = Bg.assets.templates.insufficientFunds.Instantiate<InsufficientFundsPopup>();
        (popup._cashierItem, popup._tableBuyIn) = (cashierItem, tableBuyIn);
        return popup;
    }

    public override void OnCloseClick()
    {
        base.OnCloseClick();
        Bg.C.sound.PlaySfx("NEW_BUTTON_CLICK");
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        var balance = Bg.M.player.balance;
        _yourBalanceTxt.SetTextMapping("insufficient funds balance txt");
        _yourBalanceVal.text = Long(balance);
        _titleTxt.SetTextMapping("insufficient funds title txt");
        _subtitleTxt1.SetTextMapping("insufficient funds subtitle txt1");
        _subtitleTxt2.SetTextMapping("insufficient funds subtitle txt2");
        _amountToBuyVal.text = Long(_tableBuyIn - balance);
        listeners.Add(Bonus, nameof(BonusModel.onTimeToNextBonusUpdate), ShowBonus);
        listeners.Add(_bonusButton.OnClick, CollectBonus);
        _bonusTxt.SetTextMapping("hourly bonus label");
        ShowBonus();
        _refillTxt.Node.Active = balance < LowestBet;
        _refillTxt.SetTextMapping("insufficient funds refill txt");
        ShowOffer();
    }

    private void ShowOffer()
    {
        _offer.Active = _cashierItem != null;
        listeners.Add(_buyNowButton.OnClick, TakeOffer);
        if (_offer.Active)
        {
            _getTxt.SetTextMapping("insufficient funds get txt");
            _offerAmountTxt.text = Long(_cashierItem!.GoodsList.GetGoodsCoinsValue());
            _offerPriceTxt.SetTextMapping("insufficient funds offer price txt", _cashierItem.Price);
        }
        _buyNowButton.SetTextMapping(
            _offer.Active ? "insufficient funds buy now button"
            : HasStore ? "insufficient funds offers button"
            : "insufficient funds other table button"
        );
    }

    private void ShowBonus()
    {
        var isReady = Bonus.hourlyBonusTimeForNextStage <= 0;
        _bonus.Active = Bonus.hourlyBonusMatrix != null;
        _bonusButton.Node.Active = isReady;
        _bonusTimeTxt.Node.Active = !isReady;
        _bonusTimeTxt.text = Dates.ConvertToHHMMSS(Bonus.hourlyBonusTimeForNextStage);
    }

    /// <summary>The coins fly where the lobby has the bonus.</summary>
    private void CollectBonus()
    {
        this.OnClosed(() => Bg.V.lobby?.hourlyBonus.Collect());
        Close();
    }

    private void TakeOffer()
    {
        if (_cashierItem != null)
            BuyNow();
        else if (HasStore)
            Bg.C.ims.ShowCashier(false, true);
        else
            Close();
    }

    private void BuyNow()
    {
        SetButtons(false);
        Bg.C.store.OnPurchaseCancelled += OnPurchaseCancelled;
        Bg.C.store.BuyPackage(
            PurchaseEvent,
            _cashierItem!.Id,
            new PurchaseTrackingData(
                Bg.M.cashier.ImsMetadata,
                imsActionValue: _cashierItem.ImsActionValue,
                clientMetaData: ClientMetaData
            ),
            PurchaseMethod.UserChoice
        );
    }

    protected override void OnLeft()
    {
        base.OnLeft();
        Bg.C.store.OnPurchaseCancelled -= OnPurchaseCancelled;
    }

    private void OnPurchaseCancelled()
    {
        Bg.C.store.OnPurchaseCancelled -= OnPurchaseCancelled;
        SetButtons(true);
    }

    private void SetButtons(bool areUsable)
    {
        _buyNowButton.Interactable = areUsable;
        if (closeButton != null)
            closeButton.button.Interactable = areUsable;
    }

    private static string Long(long amount) => Currency.Format(amount, "", CurrencyFormat.LONG);
}
