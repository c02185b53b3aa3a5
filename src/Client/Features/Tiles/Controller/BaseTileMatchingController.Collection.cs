using System.Collections;

namespace Kestrune.Client.Features.Tiles;

/// <summary>Collects the prizes of tiers and of the plan, and offers draws, gems and boosters.</summary>
public abstract partial class BaseTileMatchingController
{
    private const float OPEN_PURCHASE_BUTTON_CLICK_TIMEOUT = 2;

    private readonly OfferPause _offerPause = new(OPEN_PURCHASE_BUTTON_CLICK_TIMEOUT);

    public void CollectTier() => Hold("the prize of a tier", comms.SendCollectTierCommand());

    public void CollectPlan() => Hold("the prize of the plan", comms.SendCollectPlanCommand());

    public void OnCollectTierMessageReceived(TileMatchingCollectionModel collected)
    {
        if (progress is { } known)
            // The notice lets these goods fly, which have to be those that were paid.
            (known.tierState, known.planState, known.tierGoods) = (
                TileMatchingProgressModel.STATE_PLAYING,
                collected.planState,
                collected.goods
            );
        var isLast = collected.planState == TileMatchingProgressModel.STATE_COMPLETE;
        Show("the prize of a tier", CollectionRoutine(GetSubView<ITierCollector>(), collected.goods, isLast));
    }

    public void OnCollectPlanMessageReceived(TileMatchingCollectionModel collected)
    {
        if (progress is { } known)
            (known.planState, known.planGoods) = (collected.planState, collected.goods);
        Show("the prize of the plan", CollectionRoutine(GetSubView<IPlanCollector>(), collected.goods, isLast: false));
    }

    /// <summary>
    /// Called for the plus button beside the number of draws: offers more draws, unless a prize is still to be collected or the
    /// last offer was made less than two seconds ago.
    /// </summary>
    public void OpenBuyCurrencyPopup() => OpenMainCurrencyPurchaseView();

    protected abstract void TriggerIMSEvent(int trigger);

    /// <param name="collector">The view that shows the goods; null to count them without a show.</param>
    /// <param name="goods">The goods that were paid.</param>
    /// <param name="isLast">Whether the prize of the plan follows.</param>
    private IEnumerator CollectionRoutine(IGoodsCollector? collector, QuillmarGoodsList goods, bool isLast)
    {
        if (collector != null && progress != null)
            yield return collector.CollectionRoutine();
        else
            baseFeature.UpdateGoods(goods);
        if (isLast)
        {
            _show.End();
            onPlanComplete.Raise();
            yield break;
        }
        if (GetSubView<TransitionScreenView>() is { } curtain)
            yield return curtain.TransitionToIdleOn();
        HoldUntilAnswered("the next tier", comms.SendGetTileMatchingPlanProgressCommand);
    }

    private void OpenMainCurrencyPurchaseView() => OpenPurchaseView(BgIMSConsts.TRIGGER_TILEMATCHING_INSUFFICIENT);

    private void OpenGemPurchaseView() => OpenPurchaseView(BgIMSConsts.TRIGGER_INSUFFICIENT_GEMS_EXCHANGE);

    private void OpenBoosterPurchasePopup(string goodCode) =>
        OpenPurchaseView(
            goodCode switch
            {
                GoodTileMatchingBoosterHammer.CODE => BgIMSConsts.TRIGGER_TILEMATCHING_INSUFFICIENT_BOOSTER_HAMMER,
                GoodTileMatchingBoosterTwin.CODE => BgIMSConsts.TRIGGER_TILEMATCHING_INSUFFICIENT_BOOSTER_TWIN,
                _ => BgIMSConsts.TRIGGER_TILEMATCHING_INSUFFICIENT_BOOSTER_PLUS_ONE,
            }
        );

    private void OpenPurchaseView(int trigger)
    {
        if (isPrizeWaiting)
            Log("waits for the collection of a prize");
        else if (_offerPause.TryBegin())
            TriggerIMSEvent(trigger);
        else
            Log("cannot continue purchase is in cooldown");
    }
}
