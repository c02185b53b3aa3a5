namespace Kestrune.Client.Features.Achievements;

/// <summary>Which panel the lounge shows, with what pictures, and where its tasks lead.</summary>
public abstract partial class BaseAchievementsController
{
    private const string TASK_SPRITE = "Task_";
    private const string TASK_BANNER = "achievements_";

    /// <summary>Something was bought, and the tasks may have changed by it.</summary>
    private bool _needToUpdateAchievementsTab;

    /// <summary>Shows the panel that was asked for, once the tasks are known anew.</summary>
    private Action? _showPending;

    /// <summary>The lounge stands: lists are filled now. Once for each time that it opens.</summary>
    public Signal onCanvasInParentFound { get; } = new();

    public Signal<AchievementsPanels> onPanelChange { get; } = new();

    /// <summary>A bar was drawn anew, and knows which of its steps are reached.</summary>
    public Signal onProgressBarViewUpdate { get; } = new();

    /// <summary>Whether the lounge may be left: not while a prize flies from the bar.</summary>
    public Signal<bool> onExitFeatureLockedStateChange { get; } = new();

    public AchievementsPanels activePanel { get; private set; }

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

    public void OnStoreItemClicked(int offerIndex) => SendRedeemStoreItemsCommand(offerIndex);

    public void OnDayButtonClicked(int dayIndex) => QuillmarLogger.Debug($"User Clicked On Day Button num {dayIndex} ");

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
}
