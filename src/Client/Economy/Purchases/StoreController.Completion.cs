using System.Globalization;

namespace Kestrune.Client.Economy;

/// <summary>Deals with purchases that have ended.</summary>
public partial class StoreController
{
    private const string LatePayment =
        "Your purchase was initiated, coins balance will be updated when the transaction completes";

    private const int NoReason = 9;

    /// <summary>The popups about purchases that the player hasn't seen, for instance because of a game.</summary>
    private readonly List<Func<IPromise<BgPopupBase>>> _lateNews = [];

    /// <summary>The latest successful purchase for which the player waited; null before the first one.</summary>
    public PurchaseRequest? lastSuccesfullPurchase { get; private set; }

    /// <summary>Shows goods that the player has bought, and adds them to the player's amounts.</summary>
    public void OpenPaymentSuccessPopup(
        QuillmarGoodsList imsGoodsList,
        bool isExternalPurchase,
        PopupDisplayMode mode = PopupDisplayMode.ShowAndRemove
    ) => Bg.C.popups.DisplayPopup(PaymentSuccessfulPopup.Create(imsGoodsList, isExternalPurchase), mode);

    /// <summary>Shows in the lobby the popups about purchases that the player hasn't seen, mostly since they were in a game.</summary>
    public void ShowLateGoods(BgCommandQueue queue)
    {
        foreach (var create in _lateNews.ToList())
            queue.AddPopupCommand(() => Tell(create), PopupDisplayMode.AddLast);
    }

    /// <summary>Forgets what the former player hasn't seen of their purchases, when another one has logged in.</summary>
    public void ForgetLateNews() => _lateNews.Clear();

    /// <summary>Creates one of the <see cref="_lateNews"/>, which holds it until the player has seen it.</summary>
    private IPromise<BgPopupBase> Tell(Func<IPromise<BgPopupBase>> create) =>
        create().Then(popup => popup.Tells(() => _lateNews.Remove(create)));

    private void OnPurchaseComplete(PurchaseOutcome outcome)
    {
        var purchase = outcome.IsRecovery ? null : currentPurchase;
        Bg.Report(
            $"StoreController OnPurchaseComplete. success: {outcome.Result != null} externalId: {outcome.ExternalId} packageId: {purchase?.PackageId} failReason: {outcome.FailReason} recovery: {outcome.IsRecovery} latePayment: {outcome.IsLate}"
        );
        // A purchase from an earlier run may arrive while another one is under way. The latter has to go on.
        if (!outcome.IsRecovery)
        {
            currentPurchase = null;
            Bg.V.preloader.Hide();
        }
        if (outcome.Result is { } result)
            OnBought(outcome, result, purchase);
        else if (!outcome.IsRecovery)
            OnNotBought(outcome, purchase);
        else
            Bg.C.popups.GetActivePopup<PiggyPopup>()?.ReactivatePiggyBreakButton();
        if (!outcome.IsRecovery)
            isGiftCalendarPurchase = false;
        if (outcome.Later is not { } later)
            return;
        var buyer = Bg.M.player.user_id;
        Fetch(later)
            .Done(
                OnPurchaseComplete,
                _ =>
                {
                    // The server refuses the question in the name of another player, who knows nothing of the purchase.
                    if (Bg.M.player.user_id == buyer)
                        ShowLate(PaymentUnSuccessfulPopup.Create);
                }
            );
    }

    /// <summary>
    /// Shows a popup about an earlier purchase. During a game, it waits for the lobby, since the player's clock is running.
    /// </summary>
    public void ShowLate(Func<BgPopupBase> create)
    {
        Func<IPromise<BgPopupBase>> news = () => Promise.Resolved(create());
        _lateNews.Add(news);
        if (!Bg.V.HasGame())
            Bg.C.popups.DisplayPopup(() => Tell(news), PopupDisplayMode.ShowAndKeep).Done();
    }

    private void OnBought(PurchaseOutcome outcome, PurchaseResult result, PurchaseRequest? purchase)
    {
        lastSuccesfullPurchase = purchase ?? lastSuccesfullPurchase;
        // If the first answer was lost, another message may have brought a balance that includes these goods.
        if (outcome.IsRecovery && !result.AreKnown)
            Bg.M.player.SetTotalBalance(result.NewCoinsBalance - result.Goods.GetGoodsCoinsValue());
        Give(outcome, result, purchase);
        AskForNextPiggy(outcome.ExternalId);
        if (outcome.IsRecovery)
            OnPurchaseRecovered?.Invoke();
        else if (isGiftCalendarPurchase)
            UpdateGiftCalendarPurchaseDays();
        // The web store names the package instead of the product, and only a product's name contains the price.
        var price = PurchaseController.ExtractPriceFromExternalId(outcome.ExternalId) ?? purchase?.Price ?? "";
        Track(outcome.ExternalId, price, result);
        Bg.C.tracker.AppsFlyerTrackPurchase(outcome.ExternalId, price, result.IsTestUser, purchase?.InvoiceId ?? 0);
        Bg.C.ims.TriggerEvent(BgIMSConsts.TRIGGER_SUCCESS_DEPOSIT, true);
    }

    /// <summary>Gives bought goods to the popup or feature that shows them to the player.</summary>
    private void Give(PurchaseOutcome outcome, PurchaseResult result, PurchaseRequest? purchase)
    {
        if (outcome.IsRecovery && Bg.V.HasGame())
        {
            // The goods count at once, since the balance in the game's result includes them. The popup waits, since the
            // player's clock is running.
            if (!result.AreKnown)
                Bg.C.goods.UpdateGoods(result.Goods);
            _lateNews.Add(() => ShowHandedOver(result.Goods));
        }
        else if (result.AreKnown)
        {
            if (purchase != null)
                ReleaseWaiting(purchase);
            DisplayHandedOver(result.Goods, PopupDisplayMode.ShowAndKeep);
        }
        else if (outcome.IsRecovery)
        {
            if (PurchaseCompleted != null || !TryBreakPiggy(outcome.ExternalId, result))
                HandOver(outcome.ExternalId, result, isExternal: false, PopupDisplayMode.ShowAndKeep);
        }
        else if ((PopupOf(purchase) as IPurchasePopup)?.TryPurchase(result.Goods, result.RaffleWinningIndex) != true)
            HandOver(outcome.ExternalId, result, purchase?.isExternal == true, PopupDisplayMode.ShowAndRemove);
    }

    private static void DisplayHandedOver(QuillmarGoodsList goods, PopupDisplayMode mode)
    {
        // An open calendar shows by itself what was bought.
        if (goods.Goods.Count > 0 || Bg.C.popups.activePopup is not FeaturePlanPopup { isCalendar: true })
            Bg.C.popups.DisplayPopup(() => ShowHandedOver(goods), mode).Done();
    }

    /// <summary>
    /// Creates the popup for goods that the player's amounts already include. A purchase without goods has opened a gift calendar,
    /// whose popup is created instead, if its bundle can be loaded.
    /// </summary>
    private static IPromise<BgPopupBase> ShowHandedOver(QuillmarGoodsList goods)
    {
        return goods.Goods.Count == 0 && Bg.C.imsFeatures.CreateBoughtCalendar() is { } calendar
            ? calendar.Catch(error =>
            {
                Bg.ReportError($"StoreController can't show the bought calendar: {error.Message}");
                return Thank();
            })
            : Thank();

        IPromise<BgPopupBase> Thank() =>
            Promise.Resolved<BgPopupBase>(
                PaymentSuccessfulPopup.Create(
                    goods,
                    PaymentSuccessfulPopup.PurchaseType.NativeStore,
                    isHandedOver: true
                )
            );
    }

    /// <summary>Gives the goods to the feature that has asked for them, or else shows them.</summary>
    private void HandOver(string externalId, PurchaseResult result, bool isExternal, PopupDisplayMode mode)
    {
        if (PurchaseCompleted is { } receiver)
        {
            PurchaseCompleted = null;
            receiver(externalId, result.Goods);
            return;
        }
        if (mode == PopupDisplayMode.ShowAndRemove && Bg.C.ims.TryOpenFollowUp(result.Goods))
            return;
        if (result.Goods.Goods.Count == 0)
            DisplayHandedOver(result.Goods, mode);
        else
            OpenPaymentSuccessPopup(result.Goods, isExternal, mode);
    }

    private void OnNotBought(PurchaseOutcome outcome, PurchaseRequest? purchase)
    {
        var reason = outcome.FailReason;
        if (outcome.IsLate)
        {
            ShowInstead(purchase, MessagePopup.Create(Bg.M.text.GetText(LatePayment)));
            AskForNextPiggy(outcome.ExternalId);
        }
        else if (reason is PurchaseFailureReason.UserCancelled or PurchaseFailureReason.DuplicateTransaction)
            ReleaseWaiting(purchase);
        else
            ShowInstead(
                purchase,
                PaymentUnSuccessfulPopup.Create().OnClosed(() => onFailureRead.Raise(purchase?.PackageId ?? ""))
            );

        if (reason == PurchaseFailureReason.ProductUnavailable)
            Bg.error.CreateFailureLog("Product unavailable log");
        if (reason == PurchaseFailureReason.SignatureInvalid)
            Bg.error.CreateFailureLog("Product ValidatePurchase Error");
        Bg.ReportEvent(BgTrackedEvent.FailedPurchase, "", new Dictionary<string, object?> { ["reason"] = reason });
        if (purchase is { InvoiceId: > 0 } && reason != PurchaseFailureReason.DuplicateTransaction)
            bgCommManager.UpdateInvoice(
                purchase.InvoiceId,
                reason == PurchaseFailureReason.UserCancelled ? "C" : "F",
                $"{(int?)reason ?? NoReason}",
                $"{reason}",
                outcome.TransactionId
            );
    }

    /// <summary>
    /// Shows a notice, and closes the popup in which the player wanted to buy, even if another one covers it. A game's result stays, as
    /// after a successful purchase, since it leads to the next game.
    /// </summary>
    private static void ShowInstead(PurchaseRequest? purchase, BgPopupBase notice)
    {
        var stays =
            purchase?.Popup is SummaryPopupBase
            || purchase?.Popup is { isParked: true } && Bg.C.popups.ClosePopUp(purchase.Popup);
        Bg.C.popups.ShowPopup(notice, removeCurrent: !stays, fifo: false);
    }

    private static void UpdateGiftCalendarPurchaseDays()
    {
        var lobby = Bg.M.lobby;
        var day = lobby.GiftsCalendarDayLengthInSeconds;
        var today = day == 0 ? 0 : (Now.Seconds - lobby.GiftsCalendarStartDate) / day;
        for (var i = 0; i <= today; i++)
            Bg.M.localData.SaveBool($"GC_{lobby.GiftsCalendarStartDate}_{Bg.M.player.user_id}_{i}", true);
    }

    private static void Track(string externalId, string price, PurchaseResult result) =>
        Bg.ReportEvent(
            BgTrackedEvent.SuccesfullPurchase,
            "",
            new Dictionary<string, object?>
            {
                ["received"] = result.NewCoinsBalance.ToString(CultureInfo.InvariantCulture),
                ["price"] = price,
                ["type"] = externalId.Split('_').ElementAtOrDefault(2),
            }
        );
}
