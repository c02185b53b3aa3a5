/*
 * Collects the prizes of completed cards, and the plan's prize once enough cards are collected.
 * CollectTier sends the request, and its answer marks the card as collected and starts
 * TierCollectionRoutine, which moves to another completed card, loads new cards or raises
 * onPlanCompleted. The plan's answer takes planState from STATE_COMPLETE to STATE_LOOP, pays out
 * and loads new cards. Both handlers change the state before their routine starts, so a repeated
 * answer is ignored.
 */
using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.Bingo;

/// <summary>
/// The part of the bingo's controller that collects completed cards, and the plan's prize when there are enough of them.
/// </summary>
public abstract partial class BaseBingoController
{
    private const int EVENT_TIER_COLLECTED = 1290;
    private const int EVENT_PLAN_COLLECTED = 1291;

    public void CollectTier(int tierIndex)
    {
        if (isInteractable)
            Hold("the prize of a card", comms.SendCollectTierCommand(tierIndex));
    }

    public void OnTierCollectionMessageReceived(BingoCollectionModel collected)
    {
        // The pattern also fails when the card doesn't exist, so both an unknown index and a card
        // already collected end here.
        if (GetTier(collected.tierIndex) is not { state: not BingoTierModel.STATE_COLLECTED } tier)
            return;
        tier.state = BingoTierModel.STATE_COLLECTED;
        Show("the prize of a card", show => TierCollectionRoutine(collected.tierIndex, collected.goods ?? new(), show));
    }

    public void OnPlanCollectionMessageReceived(BingoCollectionModel collected)
    {
        if (planState != BingoProgressModel.STATE_COMPLETE)
            return;
        progress!.planState = BingoProgressModel.STATE_LOOP;
        Show("the prize of the plan", _ => PlanCollectionRoutine(collected.goods ?? new()));
    }

    /// <summary>
    /// The prizes become one text of code, colon, quantity and three spaces for each good, or an
    /// empty text if the card has none.
    /// </summary>
    public void ReportCollectTierEvent(int tierIndex) =>
        baseFeature.ReportEvent(
            "BingoTierCollected",
            new Dictionary<string, object?>
            {
                ["RequiredBingosNumber"] = GetRequiredBingos(tierIndex),
                ["TierPrizes"] = string.Concat(
                    GetTierGoods(tierIndex)?.Goods.Select(good => $"{good.TypeCode}:{good.Quantity}   ") ?? []
                ),
            },
            EVENT_TIER_COLLECTED
        );

    public void ReportCollectPlanEvent() =>
        baseFeature.ReportEvent("BingoPlanCollected", new Dictionary<string, object?>(), EVENT_PLAN_COLLECTED);

    private IEnumerator TierCollectionRoutine(int tierIndex, QuillmarGoodsList goods, LoungeHold show)
    {
        var cards = GetCardsGroupView();
        var origin = cards?.CardTierOrigin(tierIndex) ?? SKPoint.Empty;
        // The goods go to the card view if there is one; otherwise they are added directly.
        if (cards != null)
            yield return cards.CollectTier(tierIndex, goods);
        else
            baseFeature.UpdateGoods(goods);
        // Counted before the comparison below: with 3 cards required, the third collection raises
        // 2 to 3, and the plan is complete unless it is already in its loop.
        progress!.currentNumberOfTiers++;
        if (GetSubView<ITierProgress>() is { } steps)
            yield return steps.Progress(origin);
        if (hasCompletedTiers)
        {
            // The hold is released before the next card is centred, and isWaitingToCollect isn't
            // cleared because another prize is still due.
            show.Dispose();
            yield return ShowNextTierCollection();
            yield break;
        }
        isWaitingToCollect = false;
        if (currentNumberOfTiers < totalTiersRequired || planState == BingoProgressModel.STATE_LOOP)
        {
            yield return LoadNewProgressRoutine();
            yield break;
        }
        show.Dispose();
        // OnPlanCollectionMessageReceived accepts an answer only in this state, so it must be set
        // before listeners of onPlanCompleted can ask for the prize.
        progress.planState = BingoProgressModel.STATE_COMPLETE;
        onPlanCompleted.Raise();
    }

    private IEnumerator ShowNextTierCollection()
    {
        // A negative index means that no completed card is left.
        if (GetNextCompletedTierIndex() is >= 0 and var next && GetCardsGroupView() is { } cards)
            yield return cards.CenterTier(next);
    }

    private IEnumerator PlanCollectionRoutine(QuillmarGoodsList goods)
    {
        if (GetSubView<IPlanCollector>() is { } collector)
            yield return collector.CollectionRoutine();
        else
            baseFeature.UpdateGoods(goods);
        yield return LoadNewProgressRoutine();
    }

    /// <summary>Covers the lounge, and asks the server for the next cards.</summary>
    private IEnumerator LoadNewProgressRoutine()
    {
        if (GetSubView<INavigationOverlay>() is { } overlay)
            yield return overlay.FadeIn();
        // The overlay has finished fading in by now. The request is passed as a method and not
        // called here, so HoldUntilAnswered does the sending.
        HoldUntilAnswered("other cards", comms.SendGetPlanProgressCommand);
    }
}
