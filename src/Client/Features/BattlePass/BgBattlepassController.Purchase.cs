namespace Kestrune.Client.Features.BattlePass;

/// <summary>The part of the battle pass's controller that sells the premium side, and gives keys for watching adverts.</summary>
public partial class BgBattlepassController
{
    /// <summary>The last offer of a premium side that the server has sent.</summary>
    private BattlepassOpenOfferModel? _lastOffer;

    /// <summary>Whether the player is buying the premium side of a battle pass right now.</summary>
    internal bool isPurchasing { get; private set; }

    public override void OnPlanMessageRecieved(BattlepassPlanModel received)
    {
        base.OnPlanMessageRecieved(received);
        if (received.packageId == "" || received.externalPackageId == "")
            QuillmarLogger.Error("No Package ID Battlepass purchase registration");
        else
            Bg.C.store.Offer(received.packageId, received.externalPackageId);
        if (IsPlanInGraceTime(received.planType))
            OpenLastRewards();
    }

    /// <summary>
    /// Called when the server has described the offer of a premium side: shows it over the open pass, or when its turn comes.
    /// </summary>
    public override void OnOpenOfferModelRecieved(BattlepassOpenOfferModel offer)
    {
        _lastOffer = offer;
        Bg.C.store.Offer(offer.packageId, offer.externalPackageId);
        if (model.GetPlanByType(offer.planType) is not { } offered)
            return;
        LoadSkin(Address(offered.assetPaths?.loungePath))
            .Done(
                found =>
                {
                    // Two quick clicks ask for the offer twice.
                    var others = Bg.V.floatLayer.FindAll<BattlepassOfferPopup>();
                    if (others.Exists(other => other.planType == offer.planType))
                        return;
                    var view = Bg.assets.templates.battlepassOffer.Instantiate<BattlepassOfferPopup>();
                    view.Init(this, offer, found);
                    if (popup is { isDisplayed: true } && loungePlanType == offer.planType)
                        Bg.C.popups.OpenPopupOnTop(view, popup.Node, 100, addCanvas: true);
                    else
                        Bg.C.popups.AddPopUp(view, fifo: false);
                },
                error => Bg.ReportError($"{GetType().Name}: OpenOfferPopup: error:{error.Message}")
            );
    }

    public void Purchase(int eventId, string packageId, string packageExternalId, string packageMetaData)
    {
        EndPurchase();
        isPurchasing = true;
        Bg.C.store.Offer(packageId, packageExternalId);
        Bg.C.store.OnPurchaseCancelled += PurchaseCancelled;
        Bg.C.store.BuyPackage(eventId, packageId, new PurchaseTrackingData(packageMetaData), PurchaseMethod.UserChoice);
    }

    /// <summary>
    /// Called when the player has bought the premium side while its pass wasn't open: shows what comes with it until the player
    /// takes it, and then opens the pass, which unlocks the premium rewards. If the pass has ended meanwhile, its rewards are paid
    /// instead.
    /// </summary>
    internal void OnPurchasedOutside(BattlepassOfferPopup offer, QuillmarGoodsList goods)
    {
        EndPurchase();
        Bg.C.popups.ClosePopUp(offer);
        if (goods.Goods.Count == 0)
        {
            ShowPass();
            return;
        }
        var isExternal = Bg.C.store.lastSuccesfullPurchase?.isExternal == true;
        var bought = PaymentSuccessfulPopup.Create(goods, isExternal).LeadsTo(ShowPass);
        Bg.C.popups.DisplayPopup(bought, PopupDisplayMode.AddNext);

        void ShowPass()
        {
            if (model.GetPlanByType(offer.planType) is { activeRemainingSeconds: 0 })
            {
                SendGetEndPlanAwardCommand();
                return;
            }
            TryOpenFeatureBattlepass(offer.planType, addToQueue: false);
            openedFromPurchase = isOpening;
        }
    }

    /// <summary>
    /// Called when the player has bought the premium side in the open pass: shows what comes with it until the player takes it,
    /// and then how the premium side unlocks.
    /// </summary>
    internal void OnPurchaseSuccessfullFromLounge(QuillmarGoodsList goods)
    {
        EndPurchase();
        UnlockPremium();
        popup?.CloseAllOnTop();
        if (goods.Goods.Count > 0 && GetSubView<FeaturePurchaseSuccessfullView>() is { } view)
        {
            view.OnPurchaseSuccessful(goods, baseFeature, onPurchaseSuccessfull.Raise);
            return;
        }
        baseFeature.UpdateGoods(goods);
        onPurchaseSuccessfull.Raise();
    }

    public bool HasRVLocation(int planType, out IMSInteractionZone? izone) =>
        (izone = Bg.C.ims.GetIZoneByLocation(GetIMSLocationByPlan(planType))) != null;

    public void ShowRV(int planType)
    {
        if (HasRVLocation(planType, out var izone))
            Bg.C.ims.imsHandler.ExecuteAction(izone!, 0);
    }

    /// <summary>How many keys the player gets for watching an advert.</summary>
    public static int GetAmountOfGoodsForRV(IMSInteractionZone izone) =>
        (int)izone.Goods.Goods.OfType<GoodBattlepass>().Sum(keys => keys.Quantity);

    internal static string GetIMSLocationByPlan(int planType) => $"BT{planType}";

    /// <summary>
    /// Called when the player has closed the notice of a failed payment: shows the offer of the premium side again if the payment
    /// was for it, and the player is in the lobby.
    /// </summary>
    private void OfferAgain(string packageId)
    {
        if (_lastOffer?.packageId == packageId && Bg.V.currentViewState == BgViewState.Lobby)
            SendOpenOfferCommand(_lastOffer.planType);
    }

    private void PurchaseCancelled()
    {
        EndPurchase();
        onPurchaseCancelled.Raise();
    }

    private void EndPurchase()
    {
        isPurchasing = false;
        Bg.C.store.OnPurchaseCancelled -= PurchaseCancelled;
    }
}
