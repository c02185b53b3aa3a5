using System.Collections;

namespace Kestrune.Client.Features.Achievements;

/// <summary>What the lounge can show.</summary>
public enum AchievementsPanels
{
    multiDayAchievementsPanel = 0,
    dailyAchievementsPanel = 1,
    storeRewardsPanel = 2,
}

/// <summary>Shows one panel at a time.</summary>
public interface IAchievementsPanelsHandler
{
    /// <param name="panel">The one to show.</param>
    /// <param name="onPanelChange">Is raised when it stands there.</param>
    /// <param name="updateButtons">Lets the tabs follow.</param>
    /// <param name="playAnim">Lets it enter.</param>
    void SetCurrentPanel(
        AchievementsPanels panel,
        Signal<AchievementsPanels> onPanelChange,
        Action? updateButtons,
        bool playAnim
    );

    /// <summary>Lets what is shown leave.</summary>
    /// <param name="deactivatePanel">Hides it afterwards.</param>
    /// <param name="playAnim">Its content goes before the eyes of the player.</param>
    IEnumerator TurnOffPanels(bool deactivatePanel, bool playAnim);
}

/// <summary>A panel whose content enters when it is shown, and may leave before it is hidden.</summary>
public interface IAchievementsPanel
{
    IEnumerator EnterRoutine();

    IEnumerator ExitRoutine();
}

/// <summary>The tasks of the day.</summary>
public interface IAchievementsDailyPanelHandler
{
    void OnDailyTaskCollected(AchievementsCollectDailyTaskModel model);

    /// <summary>Shows how things stand, without any motion.</summary>
    void UpdateTasksStealth();
}

/// <summary>The longer tasks.</summary>
public interface IAchievementsTasksPanelHandler
{
    void OnMultiDaysTaskCollected(AchievementsCollectMultiDaysTaskModel model);

    /// <inheritdoc cref="IAchievementsDailyPanelHandler.UpdateTasksStealth"/>
    void UpdateTasksStealth();
}

/// <summary>The bar with its steps.</summary>
public interface IAchievementsProgressBarHandler
{
    /// <summary>That of all days, not that of today.</summary>
    bool isMultiDay { get; }

    IEnumerator CollectStepDaily(AchievementsCollectDailyProgressBarGoodsModel model);

    IEnumerator CollectStepMultiday(AchievementsCollectMultiDaysProgressBarGoodsModel model);
}

/// <summary>What medals buy.</summary>
public interface IAchievementsStorePanelHandler
{
    void OnStoreItemRedeemed(AchievementsRedeemStoreItemModel model);
}

/// <summary>The marks on the tabs.</summary>
public interface IAchievementsPanelsNotificationHandler
{
    /// <summary>So many tasks wait to be collected.</summary>
    void OnTaskComplete(int multidayTasksCompleted, int dailyTasksCompleted);
}
