using System.Collections;

namespace Kestrune.Client.Features.Achievements;

/// <summary>What the lounge shows, and what the player collects there.</summary>
public abstract partial class BaseAchievementsController
{
    private const string TASK_SPRITE = "Task_";
    private const string TASK_BANNER = "achievements_";

    private readonly OwedGoods _owed;

    /// <summary>Something was bought, and the tasks may have changed by it.</summary>
    private bool _needToUpdateAchievementsTab;

    /// <summary>Shows the panel that was asked for, once the tasks are known anew.</summary>
    private Action? _showPending;

    /// <summary>The lounge stands: lists are filled now. Once for each time that it opens.</summary>
    public Signal onCanvasInParentFound { get; } = new();

    public Signal<AchievementsPanels> onPanelChange { get; } = new();

    /// <summary>A task or a step was collected.</summary>
    public Signal onTaskCollected { get; } = new();

    /// <summary>A bar was drawn anew, and knows which of its steps are reached.</summary>
    public Signal onProgressBarViewUpdate { get; } = new();

    /// <summary>The player has more or fewer medals: the longer tasks' own, or those of the day.</summary>
    public Signal<(long previous, long current, bool isMulti)> onItemBalanceChange { get; } = new();

    /// <summary>Whether the lounge may be left: not while a prize flies from the bar.</summary>
    public Signal<bool> onExitFeatureLockedStateChange { get; } = new();

    public AchievementsPanels activePanel { get; private set; }

    /// <summary>Lets what was collected fly from where it is shown to where it is counted. It is counted once in any case.</summary>
    public IEnumerator Deliver(Node container, QuillmarGoodsList goods) => _owed.Deliver(container, goods);

    /// <summary>Says which panel stands there already.</summary>
    public void InitPanel(AchievementsPanels panel) => activePanel = panel;

    public IAchievementsPanelsHandler? GetPanelsHandler() => GetSubView<IAchievementsPanelsHandler>();

    /// <param name="panelToShow">Another one than the present.</param>
    /// <param name="updateButtons">Lets the tabs follow.</param>
    public void ChangePanel(AchievementsPanels panelToShow, Action? updateButtons)
    {
        if (panelToShow == activePanel || !isInteractable || GetPanelsHandler() is not { } panels)
            return;
        if (activePanel == AchievementsPanels.storeRewardsPanel && _needToUpdateAchievementsTab)
        {
            _showPending = Show;
            Hold("the tasks", SendGetPlanProgressCommand());
        }
        else
            Show();

        void Show()
        {
            _needToUpdateAchievementsTab = false;
            activePanel = panelToShow;
            panels.SetCurrentPanel(panelToShow, onPanelChange, updateButtons, playAnim: true);
        }
    }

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

    public void OnStoreItemClicked(int offerIndex) => SendRedeemStoreItemsCommand(offerIndex);

    public void OnDayButtonClicked(int dayIndex) => QuillmarLogger.Debug($"User Clicked On Day Button num {dayIndex} ");

    /// <summary>Takes over what the server has counted, but for medals that have yet to fly.</summary>
    public void UpdateMultiDayBalance(long balance) =>
        Bg.M.purse.Set(GoodAchievementsMultiDay.CODE, balance, _owed.all);

    /// <inheritdoc cref="UpdateMultiDayBalance"/>
    public void UpdateDailyBalance(long balance) => Bg.M.purse.Set(GoodAchievementsDaily.CODE, balance, _owed.all);

    public void SetProgressBarStepAwarded(AchievementsProgressBarRewardModel step) =>
        step.state = AchievementsProgressBarRewardModel.STATE_AWARDED;

    public void UpdateStepState(AchievementsProgressBarRewardModel step, bool isAwarded, bool isCollectable) =>
        step.state =
            isAwarded ? AchievementsProgressBarRewardModel.STATE_AWARDED
            : isCollectable ? AchievementsProgressBarRewardModel.STATE_COMPLETED
            : AchievementsProgressBarRewardModel.STATE_IN_PROGRESS;

    /// <param name="isUsable">False while something flies that must be seen.</param>
    public void SetCloseButtonInteractable(bool isUsable) => onExitFeatureLockedStateChange.Raise(isUsable);

    /// <summary>Whether there is anything where a task leads.</summary>
    public abstract bool IsTaskActionAvailable(int actionId);

    /// <summary>Leaves the lounge for the place where a task is done.</summary>
    public abstract void CallTaskAction(int actionId);

    /// <summary>The chest among the goods, if there is one.</summary>
    public GoodBag? TryGetChestFromGoods(QuillmarGoodsList goods) => goods.GetGood<GoodBag>();

    public Sprite? GetSprite(string key, bool notFoundShowsAsError)
    {
        if (skin?.sprites.GetValueOrDefault(key) is { } sprite)
            return sprite;
        var text = $"{GetType().Name}: GetSprite: skin does not contain {key}";
        if (notFoundShowsAsError)
            QuillmarLogger.Error(text);
        else
            QuillmarLogger.Info(text);
        return null;
    }

    public Sprite? GetTaskSprite(string taskId) => GetSprite(TASK_SPRITE + taskId, notFoundShowsAsError: true);

    /// <summary>The picture that the message service has for a task. Without one the image stays as it is.</summary>
    public void SetTaskSpriteFromIms(string taskId, Picture image) =>
        Bg
            .C.ims.LoadBannerVisual(TASK_BANNER + taskId)
            .Done(
                visual =>
                {
                    if (visual?.LoadedSprite is { } sprite && !image.IsDestroyed)
                        image.Sprite = sprite;
                },
                error =>
                    QuillmarLogger.Warn(
                        $"cannot find task sprite for id using the ims image pathes: {taskId} error : {error.Message}"
                    )
            );

    internal override void OnLoungeLeft()
    {
        (_showPending, _needToUpdateAchievementsTab) = (null, false);
        base.OnLoungeLeft();
    }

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
        // The player may have gone to the other tab meanwhile.
        var bars = popup?.Node.FindAll<IAchievementsProgressBarHandler>();
        if (bars?.Find(other => other.isMultiDay == isMultiDay) is { } bar)
            baseFeature.StartRoutine(show(bar));
        else
            _owed.Pay(collected.awardedGoods);
        GetSubView<IAchievementsTasksPanelHandler>()?.UpdateTasksStealth();
        GetSubView<IAchievementsDailyPanelHandler>()?.UpdateTasksStealth();
        onTaskCollected.Raise();
    }

    /// <summary>The prize is the player's, and both lists of tasks may have changed.</summary>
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
        var (ofTheDay, medals) = (GetDailyTasksModel()?.itemsBalance, GetMultiDaysTasksModel()?.itemsBalance);
        UpdateDailyBalance(ofTheDay ?? 0);
        UpdateMultiDayBalance(medals ?? 0);
    }

    /// <summary>Medals also come with the goods of others.</summary>
    private void UpdateBalances()
    {
        if (GetDailyTasksModel() is { } daily && Bg.M.purse[GoodAchievementsDaily.CODE] is var ofTheDay)
        {
            var previous = daily.itemsBalance;
            daily.itemsBalance = ofTheDay;
            if (previous != ofTheDay)
                onItemBalanceChange.Raise((previous, ofTheDay, false));
        }
        if (GetMultiDaysTasksModel() is { } multi && Bg.M.purse[GoodAchievementsMultiDay.CODE] is var medals)
        {
            var previous = multi.itemsBalance;
            multi.itemsBalance = medals;
            if (previous != medals)
                onItemBalanceChange.Raise((previous, medals, true));
        }
    }
}
