using System.Collections;

namespace Kestrune.Client.Features.Leagues;

/// <summary>How the prizes of milestones and cycles are collected.</summary>
public abstract partial class BaseLeaguesController
{
    private int _collectingStageIndex;

    /// <summary>
    /// Raised when the server has paid the prize of a milestone while the lounge is open, with the goods and the milestone's
    /// index. The milestone's view lets the goods fly.
    /// </summary>
    public Signal<(QuillmarGoodsList Goods, int Index)> onProgressBarStageCollected { get; } = new();

    public void TrySendCollectProgressBarMilestoneMessage(int stageIndex)
    {
        if (!isInteractable)
        {
            LogThatLoungeIsBusy(nameof(TrySendCollectProgressBarMilestoneMessage));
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
            LogThatLoungeIsBusy(nameof(TrySendCollectCycleRewardMessage));
        else if (GetCycleData(cycleIndex)?.cycleState == LeaguesCycleModel.STATE_COMPLETE)
            Hold("the prize of a cycle", comms.SendCollectLeagueJackpotCommand(cycleIndex));
        else
            QuillmarLogger.Info(
                $"{GetType().Name} {nameof(TrySendCollectCycleRewardMessage)} cycle {cycleIndex} not collectable, returning"
            );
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
        // This also updates the badge in the lobby.
        onPlanChanged.Raise();
    }

    public void OnCollectLeagueJackpotMessageReceived(LeaguesCollectionModel collected)
    {
        var isSeasonWon = IsEligibleForJackpotDice(collected.cycleIndex);
        activePlan?.hasUnclaimedRewards = collected.hasUnclaimedRewards;
        if (GetCycleData(collected.cycleIndex) is { } cycle)
            (cycle.isCollected, cycle.cycleState) = (true, LeaguesCycleModel.STATE_AWARDED);
        // The player gets the season's prize here, since the lounge may close before showing it.
        if (isSeasonWon)
            baseFeature.UpdateGoods(leagueJackpot!);
        onPlanChanged.Raise();
        // A routine of the lounge would end when that closes, and the prize would be lost.
        FrameHooks.StartRoutine(
            Deliver(
                collected.cycleIndex,
                // The dice are counted with the season's prize.
                isSeasonWon ? BuildDiceFreeGoods(collected.goods) : collected.goods,
                isSeasonWon
            )
        );
    }

    private void LogThatLoungeIsBusy(string operation) =>
        QuillmarLogger.Info($"{GetType().Name} {operation} called but controller isn't interactable,returning");

    private static QuillmarGoodsList BuildDiceFreeGoods(QuillmarGoodsList? goods) =>
        new((goods?.Goods ?? []).Where(good => good is not GoodDice));

    /// <summary>
    /// Pays the prize of a cycle, which flies if the lounge is open. A chest or the season's prize holds the lounge meanwhile;
    /// with other goods the player can go on.
    /// </summary>
    private IEnumerator Deliver(int cycleIndex, QuillmarGoodsList? goods, bool isSeasonWon)
    {
        using var show = isSeasonWon || goods?.GetGood<GoodBag>() != null ? Hold("the prize of a cycle") : null;
        if (goods != null)
        {
            if (GetSubView<LeaguesCycleWonView>() is { isOn: true } won)
                yield return won.CollectionRoutine(goods);
            else if (isLoungeOpen && GetSubView<ILeaguesCycleCarouselView>() is { } carousel)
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
