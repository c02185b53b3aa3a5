namespace Kestrune.Client.Features.Achievements;

/// <summary>The achievements' lounge: its open panel, the pictures of its tasks, and the places to which they lead.</summary>
public abstract partial class BaseAchievementsController
{
    private const string TASK_SPRITE = "Task_";
    private const string TASK_BANNER = "achievements_";

    /// <summary>
    /// Whether the player has bought something since the lounge last changed its panel. The shown tasks may then be
    /// outdated.
    /// </summary>
    private bool _needToUpdateAchievementsTab;

    /// <summary>
    /// Shows the panel that the player has chosen, as soon as the tasks are up to date; null when no panel waits for them.
    /// </summary>
    private Action? _showPending;

    /// <summary>Raised when the lounge has opened, and its lists can be filled.</summary>
    public Signal onCanvasInParentFound { get; } = new();

    public Signal<AchievementsPanels> onPanelChange { get; } = new();

    /// <summary>Raised when a progress bar has found out which of its steps are reached.</summary>
    public Signal onProgressBarViewUpdate { get; } = new();

    /// <summary>
    /// Raised with false when the player can't close the lounge, since a prize is flying, and with true when they can again.
    /// </summary>
    public Signal<bool> onExitFeatureLockedStateChange { get; } = new();

    public AchievementsPanels activePanel { get; private set; }

    /// <summary>Stores which panel is open, without showing it.</summary>
    public void InitPanel(AchievementsPanels panel) => activePanel = panel;

    public IAchievementsPanelsHandler? GetPanelsHandler() => GetSubView<IAchievementsPanelsHandler>();

    /// <param name="panelToShow">The panel to show; nothing happens when it is open already.</param>
    /// <param name="updateButtons">Marks the tab of the new panel.</param>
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

    /// <param name="isUsable">False while a prize flies that the player has to see.</param>
    public void SetCloseButtonInteractable(bool isUsable) => onExitFeatureLockedStateChange.Raise(isUsable);

    /// <summary>Whether the place to which a task leads can be opened now.</summary>
    public abstract bool IsTaskActionAvailable(int actionId);

    /// <summary>Opens the place where a task is done, if that is possible now. An open lounge closes first.</summary>
    public abstract void CallTaskAction(int actionId);

    /// <summary>The chest among the goods; null when there is none.</summary>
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

    /// <summary>Loads the message service's picture for a task. Without one the image stays as it is.</summary>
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
