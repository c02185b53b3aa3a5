using System.Text.Json.Nodes;

namespace Kestrune.Client.Messaging;

/// <summary>Claims the offers of messages, pays for them with gems, and opens the store.</summary>
public partial class BgIMSController
{
    /// <summary>The milliseconds after a click on an exchange in which further clicks are ignored.</summary>
    private const long ClickGuard = 1000;

    private const int CashierOrder = 100;

    /// <summary>The status of a reply with which the server refuses a request.</summary>
    private const string Refused = "F";

    private static readonly Preloader.DisplayConfig Waiting = new(showModalBg: true, modalBgAlpha: 0.4f);

    private long _lastExchange;

    /// <summary>Called once with the goods of the next claim, in place of opening a popup for them.</summary>
    public Action<QuillmarGoodsList>? onBonusReceived { get; set; }

    /// <summary>Claims an offer that a message gives away.</summary>
    public IPromise SendClaimBonusData(IMSInteractionZone iZone, int offerIndex) =>
        iZone.ActionAt(offerIndex)?.Value is not { } value
            ? Promises.Reject($"there is nothing to claim at {offerIndex} of {iZone}")
            : SendClaimBonusDataRequest(
                new()
                {
                    ["aVe"] = IMSModelParser.SerializeActionValue(value),
                    ["mDa"] = iZone.Metadata,
                    ["eId"] = NameOpeningEvent(iZone),
                }
            );

    /// <summary>Claims a package that a feature gives away.</summary>
    public IPromise SendClaimBonusData(string packageId, string packageMetadata, int eventId) =>
        SendClaimBonusDataRequest(
            new()
            {
                ["aVe"] = new JsonObject { ["vae"] = packageId },
                ["mDa"] = packageMetadata,
                ["eId"] = eventId,
            }
        );

    /// <summary>Pays an offer with the player's gems. A player with too few gems gets offers of gems.</summary>
    public IPromise ExecuteImsExchangeAction(IMSInteractionZone iZone, int offerIndex)
    {
        if (iZone.ActionAt(offerIndex)?.Value is not { } value || offerIndex >= iZone.Content.Count)
            return Promises.Reject("ExecuteImsExchangeAction: could not find action or multi action");
        if (Math.Abs(Now.Miliseconds - _lastExchange) < ClickGuard)
            return Promise.Resolved();
        _lastExchange = Now.Miliseconds;
        var costs = QuillmarGoodsJsonParser.ParseGoodsList(iZone.Content[offerIndex].Array("cGLt")).Goods;
        if (costs.Find(cost => cost.TypeCode != GoodGem.CODE) is { } unknown)
            return Promises.Reject($"Trying to exchange with an unhandeled good type: {unknown.TypeCode}");
        if (costs.Sum(cost => cost.Quantity) <= Bg.M.player.gemBalance)
            return SendImsExchangeRequest(iZone.Metadata, value, iZone.OpeningEventId);
        TriggerEvent(BgIMSConsts.TRIGGER_INSUFFICIENT_GEMS_EXCHANGE);
        return Promise.Resolved();
    }

    /// <summary>
    /// Called when the server has refused an offer, mostly since its day is long over. An open promotion or plan then shows its
    /// present state. Anywhere else, the player is told that the offer is over.
    /// </summary>
    public void OnOfferRefused()
    {
        if (Bg.C.popups.activePopup is BundlePromotionPopup or FeaturePlanPopup)
            RequestEventData(EventDataRequestId.IMS_LOGIN_EVENT_ID)
                .Then(() => Bg.C.popups.GetActivePopup<BundlePromotionPopup>()?.ShowNewest())
                .DoneQuietly();
        else
            Bg.C.popups.DisplayPopup(
                MessagePopup.Create(Bg.M.text.GetText("offer is over")),
                PopupDisplayMode.ShowAndKeep
            );
    }

    /// <summary>Shows the store in place of the present popup. A lounge comes back afterwards.</summary>
    public void ShowCashier() => DisplayCashier(ModeOverLounge).Done();

    /// <summary>Shows the store now. The present popup comes back afterwards, unless it is to be removed.</summary>
    public void ShowCashier(bool fifo, bool removeCurrentpopup) =>
        DisplayCashier(PopupDisplayModes.Create(add: false, fifo, removeCurrentpopup)).Done();

    /// <summary>Shows the store when its turn comes among the popups.</summary>
    public void AddCashier(bool fifo, bool removeCurrentpopup) =>
        DisplayCashier(PopupDisplayModes.Create(add: true, fifo, removeCurrentpopup)).Done();

    public IPromise DisplayCashier(PopupDisplayMode displayMode) =>
        Bg
            .C.popups.DisplayPopup(imsFactory.CreateCashierPopup, displayMode)
            .ToPromise()
            .Catch(error => Bg.ReportError($"BgImsCashierPopup.DisplayCashier error:{error.Message}"));

    /// <summary>Shows the store on top of the present popup. If that has gone meanwhile, the store doesn't open.</summary>
    public IPromise ShowCashierOnTop()
    {
        var below = Bg.C.popups.activePopup;
        return imsFactory
            .CreateCashierPopup()
            .Then(store =>
            {
                if (below is { isDisplayed: true })
                    Bg.C.popups.OpenPopupOnTop(store, below.Node, CashierOrder, addCanvas: true);
                else
                    store.DestroyPopup();
            })
            .Catch(error =>
            {
                Bg.ReportError($"{nameof(BgIMSController)} {nameof(ShowCashierOnTop)} error:{error.Message}");
                return Promise.Rejected(error);
            });
    }

    private IPromise SendClaimBonusDataRequest(JsonObject requestData) =>
        Await(
            ClaimAsync("claimDynamicBonus", requestData)
                .Then(reply =>
                {
                    if (reply.Text("sts") == Refused)
                    {
                        OnOfferRefused();
                        throw new RejectedException("the server gives nothing for this claim");
                    }
                    ParseImsResponse(reply);
                    TriggerEvent(BgIMSConsts.TRIGGER_CLAIM_BONUS_AWARD, true);
                    HandOver(ParseClaimBonusResponse(reply));
                })
                .Catch(error =>
                {
                    // An open plan would otherwise wait for the gift, and not show its newest state.
                    Bg.C.popups.GetActivePopup<FeaturePlanPopup>()?.OnPurchaseCancelled();
                    return Promise.Rejected(error);
                })
        );

    /// <summary>
    /// Covers the screen until a claim has ended. A second click would otherwise repeat the claim, and the client would count its
    /// goods twice.
    /// </summary>
    private static IPromise Await(IPromise claim)
    {
        Bg.V.preloader.Show(Waiting);
        return claim.Finally(() => Bg.V.preloader.Hide());
    }

    /// <summary>
    /// The id of the event that opened a message, as a text; the id of the login event when that is unknown.
    /// </summary>
    private static JsonNode NameOpeningEvent(IMSInteractionZone iZone)
    {
        if (iZone.OpeningEvent?.Id is { Length: > 0 } id)
            return id;
        Bg.ReportError("cant add claim bonus event id sending 1 as default");
        return BgIMSConsts.TRIGGER_LOGIN;
    }

    internal static BonusCodeModel ParseClaimBonusResponse(JsonObject reply)
    {
        var goods = QuillmarGoodsJsonParser.ParseGoodsList(reply.Array("rGs"));
        return new()
        {
            goods = goods,
            balance = reply.Long("cBe"),
            coins = goods.GetGoodsCoinsValue(),
            status = BonusCodeModel.BONUS_STATUS_AWARDED,
        };
    }

    /// <summary>Passes the goods of a claim to the popup or controller that shows and counts them.</summary>
    internal void HandOver(BonusCodeModel bonus)
    {
        var active = Bg.C.popups.activePopup;
        if (onBonusReceived is { } receiver)
        {
            onBonusReceived = null;
            receiver(bonus.goods);
        }
        else if ((active as IVideoAdRedeemer)?.TryRedeemAd(bonus.goods) == true)
            Bg.Report("the active popup has taken the bonus");
        else if (bonus.goods.Goods.OfType<GoodPiggyCoins>().Any())
            SendCoinsToPiggy(bonus.goods);
        else if (active is PiggyEvolutionPopup && Bg.C.piggyEvolution.isFree)
            Bg.C.piggyEvolution.OnPurchased(bonus.goods);
        else if (active is IGoodsCollection collection)
            collection.CollectGoods(bonus.goods);
        else if (bonus.goods.Goods.OfType<GoodInGameBooster>().Any())
            // A booster begins at once, and is shown during games.
            Bg.C.goods.UpdateGoods(bonus.goods);
        else
            Bg.C.popups.DisplayPopup(BonusCodePopup.Create(bonus), PopupDisplayMode.ShowAndRemove);
    }

    private static void SendCoinsToPiggy(QuillmarGoodsList goods)
    {
        var coins = goods.Goods.OfType<GoodPiggyCoins>().Sum(good => good.Quantity);
        if (coins <= 0)
            return;
        if (Bg.M.isNewPiggy)
            Bg.C.piggyEvolution.OnAdCoinsReceived(coins);
        else
            Bg.C.piggy.OnAdCoinsReceived(coins);
    }

    private IPromise SendImsExchangeRequest(string metadata, IMSActionValue value, int eventId) =>
        Await(
            ClaimAsync(
                    "imsExchange",
                    new()
                    {
                        ["mDa"] = metadata,
                        ["aVe"] = IMSModelParser.SerializeActionValue(value),
                        ["eId"] = eventId,
                    }
                )
                .Then(reply =>
                {
                    if (!reply.Text("sts").Equals("s", StringComparison.OrdinalIgnoreCase))
                        throw new RejectedException("SendImsExchangeRequest error");
                    UpdateGoodsBalance(reply.Array("cGs"));
                    HandOverExchanged(QuillmarGoodsJsonParser.ParseGoodsList(reply.Array("rGs")));
                })
        );

    /// <summary>
    /// Shows the goods of an exchange. Without a popup on the screen, they are only added to the player's goods.
    /// </summary>
    private static void HandOverExchanged(QuillmarGoodsList goods)
    {
        if ((Bg.C.popups.activePopup as IExchangePopup)?.TryExchange(goods) == true)
            return;
        if (Bg.C.popups.activePopup == null)
            Bg.C.goods.UpdateGoods(goods);
        else
            Bg.C.popups.DisplayPopup(
                PaymentSuccessfulPopup.Create(goods, PaymentSuccessfulPopup.PurchaseType.NativeStore),
                PopupDisplayMode.ShowAndRemove
            );
    }

    private static void UpdateGoodsBalance(JsonArray balances)
    {
        foreach (var balance in balances.OfType<JsonObject>())
            if (balance.Text("gTe") == GoodGem.CODE)
                Bg.M.player.SetTotalGems(balance.Long("quy"));
            else
                Bg.ReportError($"Trying to update an unhandeled good type: {balance.Text("gTe")}");
    }
}

/// <summary>A popup that can itself show claimed goods, such as those of a watched advert.</summary>
public interface IVideoAdRedeemer
{
    /// <returns>Whether the popup has taken the goods.</returns>
    bool TryRedeemAd(QuillmarGoodsList goods);
}

/// <summary>A popup that itself shows claimed goods.</summary>
public interface IGoodsCollection
{
    void CollectGoods(QuillmarGoodsList goods);
}

/// <summary>A popup that itself shows exchanged goods.</summary>
public interface IExchangePopup
{
    /// <returns>Whether the popup has taken the goods.</returns>
    bool TryExchange(QuillmarGoodsList goods);
}
