using System.Collections;

namespace Kestrune.Client.Features.Achievements;

/// <summary>The prizes that the player collects in the achievements' lounge, or buys there for medals.</summary>
public abstract partial class BaseAchievementsController
{
    private readonly OwedGoods _owed;

    /// <summary>Raised when the player has collected the prize of a task or of a step in a progress bar.</summary>
    public Signal onTaskCollected { get; } = new();

    /// <summary>
    /// Raised when the player has gained or spent medals: those of the longer tasks (isMulti), or those of the day.
    /// </summary>
    public Signal<(long previous, long current, bool isMulti)> onItemBalanceChange { get; } = new();

    /// <summary>Lets a prize fly from the container to the player's goods, unless it was added to them already.</summary>
    public IEnumerator Deliver(Node container, QuillmarGoodsList goods) => _owed.Deliver(container, goods);

    public void OnCollectDailyTaskRecieved(AchievementsCollectDailyTaskModel collected)
    {
        collected.awardedGoods = GoodsOf(GetDailyTasksModel()?.dayModel, collected.taskId);
        Take(collected);
        GetSubView<IAchievementsDailyPanelHandler>()?.OnDailyTaskCollected(collected);
        onTaskCollected.Raise();
    }

    public void OnCollectMultiDaysTaskRecieved(AchievementsCollectMultiDaysTaskModel collected)
    {
        var day = GetMultiDaysTasksModel()?.days?.Find(day => day.dayIndex == collected.dayIndex);
        collected.awardedGoods = GoodsOf(day, collected.taskId);
        Take(collected);
        GetSubView<IAchievementsTasksPanelHandler>()?.OnMultiDaysTaskCollected(collected);
        onTaskCollected.Raise();
    }

    public void OnCollectDailyProgressBarGoodsRecieved(AchievementsCollectDailyProgressBarGoodsModel collected) =>
        OnStepCollected(
            collected,
            GetDailyTasksModel()?.dailyTabProgressBarRewards,
            isMultiDay: false,
            collected.progressBarIndex,
            bar => bar.CollectStepDaily(collected)
        );

    public void OnCollectMultiDaysProgressBarGoodsRecieved(
        AchievementsCollectMultiDaysProgressBarGoodsModel collected
    ) =>
        OnStepCollected(
            collected,
            GetMultiDaysTasksModel()?.progressBarRewards,
            isMultiDay: true,
            collected.progressBarIndex,
            bar => bar.CollectStepMultiday(collected)
        );

    public void OnRedeemStoreItemsRecieved(AchievementsRedeemStoreItemModel redeemed)
    {
        _owed.Add(redeemed.storeOffer.awardedGoods);
        UpdateMultiDayBalance(redeemed.multiDaysItemBalance);
        if (GetMultiDaysTasksModel()?.storeOffers is { } offers && offers.ContainsIndex(redeemed.offerIndex))
            offers[redeemed.offerIndex] = redeemed.storeOffer;
        _needToUpdateAchievementsTab = true;
        GetSubView<IAchievementsStorePanelHandler>()?.OnStoreItemRedeemed(redeemed);
    }

    /// <summary>
    /// Sets the player's medals, except those of the day, to the number that the server reports. Medals that are still to be
    /// shown as a prize are left out until they are delivered.
    /// </summary>
    public void UpdateMultiDayBalance(long balance) => Bg.M.goods.Set(GoodAchievementsMultiDay.CODE, balance);

    /// <summary>
    /// Sets the player's medals of the day to the number that the server reports. Medals that are still to be shown as a prize
    /// are left out until they are delivered.
    /// </summary>
    public void UpdateDailyBalance(long balance) => Bg.M.goods.Set(GoodAchievementsDaily.CODE, balance);

    public void SetProgressBarStepAwarded(AchievementsProgressBarRewardModel step) =>
        step.state = AchievementsProgressBarRewardModel.STATE_AWARDED;

    public void UpdateStepState(AchievementsProgressBarRewardModel step, bool isAwarded, bool isCollectable) =>
        step.state =
            isAwarded ? AchievementsProgressBarRewardModel.STATE_AWARDED
            : isCollectable ? AchievementsProgressBarRewardModel.STATE_COMPLETED
            : AchievementsProgressBarRewardModel.STATE_IN_PROGRESS;

    private void OnStepCollected(
        AchievementsCollectModel collected,
        List<AchievementsProgressBarRewardModel>? steps,
        bool isMultiDay,
        int index,
        Func<IAchievementsProgressBarHandler, IEnumerator> show
    )
    {
        if (steps?.ContainsIndex(index) == true)
            SetProgressBarStepAwarded(steps[index]);
        Take(collected);
        // The player may have changed to the other tab meanwhile.
        var bars = popup?.Node.FindAll<IAchievementsProgressBarHandler>();
        if (bars?.Find(other => other.isMultiDay == isMultiDay) is { } bar)
            baseFeature.StartRoutine(show(bar));
        else
            _owed.Pay(collected.awardedGoods);
        GetSubView<IAchievementsTasksPanelHandler>()?.UpdateTasksStealth();
        GetSubView<IAchievementsDailyPanelHandler>()?.UpdateTasksStealth();
        onTaskCollected.Raise();
    }

    /// <summary>Stores the collected prize, and both lists of tasks, which the collection may have changed.</summary>
    private void Take(AchievementsCollectModel collected)
    {
        GetMultiDaysTasksModel()?.days = collected.multiDaysTasks;
        GetDailyTasksModel()?.dayModel = collected.dailyTasks;
        _owed.Add(collected.awardedGoods);
    }

    private static QuillmarGoodsList GoodsOf(AchievementsDayModel? day, int taskId) =>
        day?.dailyTasks.Find(task => task.id == taskId)?.taskGoods ?? new();

    private void TakeBalances()
    {
        // Both are read first, since each change of the goods is written back into the progress.
        var (ofTheDay, medals) = (GetDailyTasksModel()?.itemsBalance, GetMultiDaysTasksModel()?.itemsBalance);
        UpdateDailyBalance(ofTheDay ?? 0);
        UpdateMultiDayBalance(medals ?? 0);
    }

    /// <summary>
    /// Copies the player's medals into the progress. Called when any goods change, since other features can bring medals, too.
    /// </summary>
    private void UpdateBalances()
    {
        if (GetDailyTasksModel() is { } daily && Bg.M.goods[GoodAchievementsDaily.CODE] is var ofTheDay)
        {
            var previous = daily.itemsBalance;
            daily.itemsBalance = ofTheDay;
            UpdateSteps(daily.dailyTabProgressBarRewards, ofTheDay);
            if (previous != ofTheDay)
                onItemBalanceChange.Raise((previous, ofTheDay, false));
        }
        if (GetMultiDaysTasksModel() is { } multi && Bg.M.goods[GoodAchievementsMultiDay.CODE] is var medals)
        {
            var previous = multi.itemsBalance;
            multi.itemsBalance = medals;
            UpdateSteps(multi.progressBarRewards, medals);
            if (previous != medals)
                onItemBalanceChange.Raise((previous, medals, true));
        }
    }

    /// <summary>Notes which prizes of a progress bar the player's medals have reached, also while the bar isn't shown.</summary>
    private void UpdateSteps(List<AchievementsProgressBarRewardModel>? steps, long medals) =>
        steps?.ForEach(step =>
            UpdateStepState(
                step,
                isAwarded: step.state == AchievementsProgressBarRewardModel.STATE_AWARDED,
                isCollectable: medals >= step.balance
            )
        );
}
