using System.Collections;

namespace Kestrune.Client.Features.Achievements;

/// <summary>The panels of the achievements' lounge.</summary>
public enum AchievementsPanels
{
    multiDayAchievementsPanel = 0,
    dailyAchievementsPanel = 1,
    storeRewardsPanel = 2,
}

/// <summary>Shows one of the lounge's panels at a time.</summary>
public interface IAchievementsPanelsHandler
{
    /// <param name="onPanelChange">Raised when the panel is shown.</param>
    /// <param name="updateButtons">Marks the tab of the new panel.</param>
    /// <param name="playAnim">Whether the panel's content enters with an animation.</param>
    void SetCurrentPanel(
        AchievementsPanels panel,
        Signal<AchievementsPanels> onPanelChange,
        Action? updateButtons,
        bool playAnim
    );

    /// <summary>Lets the content of the shown panel leave.</summary>
    /// <param name="deactivatePanel">Whether the panel is hidden afterwards.</param>
    /// <param name="playAnim">Whether the content leaves with an animation.</param>
    IEnumerator TurnOffPanels(bool deactivatePanel, bool playAnim);
}

/// <summary>A panel whose content enters when it is shown, and may leave before it is hidden.</summary>
public interface IAchievementsPanel
{
    IEnumerator EnterRoutine();

    IEnumerator ExitRoutine();
}

/// <summary>The panel with the tasks of the day.</summary>
public interface IAchievementsDailyPanelHandler
{
    void OnDailyTaskCollected(AchievementsCollectDailyTaskModel model);

    /// <summary>Updates the tasks in the list. The list is only filled anew when its tasks were replaced.</summary>
    void UpdateTasksStealth();
}

/// <summary>The panel with the tasks for several days.</summary>
public interface IAchievementsTasksPanelHandler
{
    void OnMultiDaysTaskCollected(AchievementsCollectMultiDaysTaskModel model);

    /// <inheritdoc cref="IAchievementsDailyPanelHandler.UpdateTasksStealth"/>
    void UpdateTasksStealth();
}

/// <summary>The progress bar that the player's medals fill, with a prize at each step.</summary>
public interface IAchievementsProgressBarHandler
{
    /// <summary>Whether the bar belongs to the tasks for several days, and not to those of the day.</summary>
    bool isMultiDay { get; }

    IEnumerator CollectStepDaily(AchievementsCollectDailyProgressBarGoodsModel model);

    IEnumerator CollectStepMultiday(AchievementsCollectMultiDaysProgressBarGoodsModel model);
}

/// <summary>The panel with the store, in which medals are spent.</summary>
public interface IAchievementsStorePanelHandler
{
    void OnStoreItemRedeemed(AchievementsRedeemStoreItemModel model);
}

/// <summary>Marks the tabs of panels in which something waits to be collected.</summary>
public interface IAchievementsPanelsNotificationHandler
{
    /// <summary>Marks the tabs with tasks that wait to be collected.</summary>
    void OnTaskComplete(int multidayTasksCompleted, int dailyTasksCompleted);
}
