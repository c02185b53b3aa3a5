/*
 * Shows and books what the player has earned once the server has answered. A collection message
 * starts the routine for a tier or for the whole plan, which plays its collector and then asks for
 * fresh progress, unless the plan is complete. Chests take another path: Open gives the gumball
 * machine the request to send, and the answer comes back through UpdateGoCollectData to
 * OpenGachaPrize.
 */
using System.Collections;

namespace Kestrune.Client.Features.DiceBoard;

/// <summary>The part of the dice board's controller that collects prizes and chests.</summary>
public abstract partial class BaseMonopolyController
{
    /// <summary>The key of the value that tells whether the player has used the gumball machine.</summary>
    public const string FTUE_GUM_BALL = "monopoly ftue gumball";

    public void OnCollectionMessageReceived(MonopolyCollectionModel collection) => UpdateCollectionData(collection);

    public void UpdateCollectionData(MonopolyCollectionModel collection) =>
        baseFeature.StartRoutine(
            collection.collectionType == MonopolyCollectionModel.eCollectionType.plan
                ? PlanCollectionRoutine()
                : TierCollectionRoutine()
        );

    /// <summary>Opens the gumball machine. Until the go bar is full, the player can only look at the machine.</summary>
    public void OpenGacha()
    {
        if (GetGacha() is { } machine)
            Open(machine);
    }

    public void OnGoCollectMessageReceived(MonopolyGoCollectModel chest) => UpdateGoCollectData(chest);

    public void UpdateGoCollectData(MonopolyGoCollectModel chest)
    {
        // The new balance is stored before the machine may be opened and before listeners hear
        // that the bar has changed.
        if (progress != null)
            progress.goBalance = chest.goBalance;
        OpenGachaPrize(chest.chestRarity, chest.awarededGoods ?? new());
        onGoBarFillChanged.Raise();
    }

    public void OpenGachaPrize(int chestRarity, QuillmarGoodsList goods)
    {
        // Saved before a possible Open, which then no longer treats this as the player's first
        // use.
        baseFeature.SaveKeyValue(FTUE_GUM_BALL, true);
        if (!isLoungeOpen || GetGacha() is not { } machine)
        {
            // With no machine to show the prize, the goods go straight to the balances so that
            // they aren't lost.
            baseFeature.UpdateGoods(goods);
            return;
        }
        // A player who has closed the machine meanwhile still sees the prize.
        if (!machine.isOpen)
            Open(machine);
        baseFeature.StartRoutine(machine.OpenPrize(chestRarity, goods));
    }

    /// <summary>
    /// The hold is taken here, but only the machine can release it, through the Dispose it is
    /// given.
    /// </summary>
    private void Open(IGacha machine) =>
        machine.Init(
            baseFeature,
            activePlan?.goLegend ?? [],
            comms.SendGoCollectCommand,
            Hold("the gumball machine").Dispose,
            isGoBarFull,
            isGoBarFull && !baseFeature.LoadKeyValue(FTUE_GUM_BALL)
        );

    protected IGacha? GetGacha()
    {
        var machine = GetSubView<IGacha>();
        if (machine == null)
            QuillmarLogger.Error("couldn't find igacha");
        return machine;
    }

    private IEnumerator TierCollectionRoutine()
    {
        using var show = Hold("the prize of a tier");
        yield return Collect(GetSubView<ITierCollector>(), GetTierGoods());
        if (progress is not { } known)
            yield break;
        known.tierState = MonopolyProgressModel.STATE_PLAYING;
        if (known.currentTier == known.tiersAmount && known.planState != MonopolyProgressModel.STATE_LOOP)
        {
            known.planState = MonopolyProgressModel.STATE_COMPLETE;
            // Released before the event, so that listeners don't find the board held by this
            // prize. The using statement disposes it again at the end, so a second Dispose must do
            // no harm.
            show.Dispose();
            onPlanCompleted.Raise();
        }
        else
            HoldUntilAnswered("the next tier", comms.SendGetPlanProgressCommand);
    }

    private IEnumerator PlanCollectionRoutine()
    {
        using var show = Hold("the prize of the plan");
        yield return Collect(GetSubView<IPlanCollector>(), GetPlanGoods());
        // Called while the prize's hold still lasts, so there is no gap between the two holds.
        HoldUntilAnswered("the first tier", comms.SendGetPlanProgressCommand);
    }

    private IEnumerator Collect(IGoodsCollector? collector, QuillmarGoodsList? goods)
    {
        // Without a collector the prize isn't shown, but known goods are still added.
        if (collector != null)
            yield return collector.CollectionRoutine();
        else if (goods != null)
            baseFeature.UpdateGoods(goods);
    }
}
