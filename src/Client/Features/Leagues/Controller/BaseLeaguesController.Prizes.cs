using System.Collections;

namespace Kestrune.Client.Features.Leagues;

/// <summary>Collects what milestones and cycles have won.</summary>
public abstract partial class BaseLeaguesController
{
    private int _collectingStageIndex;

    /// <summary>A milestone's prize, and which milestone it was. Whoever hears it lets it fly.</summary>
    public Signal<(QuillmarGoodsList Goods, int Index)> onProgressBarStageCollected { get; } = new();

    public void TrySendCollectProgressBarMilestoneMessage(int stageIndex)
    {
        if (!isInteractable)
        {
            SayThatItIsBusy(nameof(TrySendCollectProgressBarMilestoneMessage));
            return;
        }
        if (progressBarMilestones.ElementAtOrDefault(stageIndex)?.state != LeaguesProgressBarStageModel.STATE_COMPLETE)
            return;
        _collectingStageIndex = stageIndex;
        Hold("the prize of a milestone", comms.SendCollectProgressBarStageCommand(stageIndex));
    }

    public void TrySendCollectCycleRewardMessage(int cycleIndex)
    {
        if (!isInteractable)
            SayThatItIsBusy(nameof(TrySendCollectCycleRewardMessage));
        else if (GetCycleData(cycleIndex)?.cycleState == LeaguesCycleModel.STATE_COMPLETE)
            Hold("the prize of a cycle", comms.SendCollectLeagueJackpotCommand(cycleIndex));
        else
            QuillmarLogger.Info(
                $"{GetType().Name} {nameof(TrySendCollectCycleRewardMessage)} cycle {cycleIndex} not collectable, returning"
            );
    }

    /// <summary>The prize of the present cycle: for who has asked for it before he came into the lounge.</summary>
    public void CollectPlan()
    {
        if (isInteractable)
            Hold("the prize of a cycle", comms.SendCollectLeagueJackpotCommand(currentCycleIndex));
        else
            SayThatItIsBusy(nameof(CollectPlan));
    }

    public void OnCollectProgressBarStageMessageReceived(LeaguesCollectionModel collected)
    {
        activePlan?.hasUnclaimedRewards = collected.hasUnclaimedRewards;
        progressBarMilestones
            .ElementAtOrDefault(_collectingStageIndex)
            ?.state = LeaguesProgressBarStageModel.STATE_AWARDED;
        var goods = collected.goods ?? new();
        if (isLoungeOpen)
            onProgressBarStageCollected.Raise((goods, _collectingStageIndex));
        else
            baseFeature.UpdateGoods(goods);
        // The lobby's badge, too.
        onPlanChanged.Raise();
    }

    public void OnCollectLeagueJackpotMessageReceived(LeaguesCollectionModel collected)
    {
        var isSeasonWon = IsEligibleForJackpotDice(collected.cycleIndex);
        activePlan?.hasUnclaimedRewards = collected.hasUnclaimedRewards;
        if (GetCycleData(collected.cycleIndex) is { } cycle)
            (cycle.isCollected, cycle.cycleState) = (true, LeaguesCycleModel.STATE_AWARDED);
        // It is counted whatever becomes of the show.
        if (isSeasonWon)
            baseFeature.UpdateGoods(leagueJackpot!);
        onPlanChanged.Raise();
        // Not one of the lounge's own routines, which end with it: the prize would be lost.
        FrameHooks.StartRoutine(
            Deliver(
                collected.cycleIndex,
                isSeasonWon ? BuildDiceFreeGoods(collected.goods) : collected.goods,
                isSeasonWon
            )
        );
    }

    private void SayThatItIsBusy(string operation) =>
        QuillmarLogger.Info($"{GetType().Name} {operation} called but controller isn't interactable,returning");

    /// <summary>The season's prize has the dice already.</summary>
    private static QuillmarGoodsList BuildDiceFreeGoods(QuillmarGoodsList? goods) =>
        new((goods?.Goods ?? []).Where(good => good is not GoodDice));

    /// <summary>A chest has to be opened first; anything else may fly while the player goes on.</summary>
    private IEnumerator Deliver(int cycleIndex, QuillmarGoodsList? goods, bool isSeasonWon)
    {
        using var show = isSeasonWon || goods?.GetGood<GoodBag>() != null ? Hold("the prize of a cycle") : null;
        if (goods != null)
        {
            if (isLoungeOpen && GetSubView<ILeaguesCycleCarouselView>() is { } carousel)
                yield return carousel.DeliverCycleGoodsRoutine(cycleIndex, goods);
            else
                baseFeature.UpdateGoods(goods);
        }
        show?.Dispose();
        if (isSeasonWon && isLoungeOpen)
            GetSubView<ILeaguesSeasonRewardCollectView>()?.Show();
        SendGetProgressCommand();
    }
}
