/*
 * Keeps two countdown labels current and shows one of them, depending on the open panel.
 * OnSetModel listens to the controller's timer and panel events, then writes both texts from the
 * stored seconds, so that they needn't wait for the first event. Both are refreshed whether
 * visible or not, so SwitchTimer has only nodes to toggle.
 */
namespace Kestrune.Client.Features.Achievements;

/// <summary>Shows the time until the plan ends or, beside the tasks of the day, until the day ends.</summary>
public sealed class AchievementsTimerView : AchievementsLoungeModuleBase
{
    [FromView]
    private readonly Label _timerTxt = null!,
        _dailyTimerTxt = null!;

    protected override void OnSetModel()
    {
        Listen(controller.onPlanTimerUpdate, UpdateTimerText);
        Listen(controller.onDailyTimerUpdate, UpdateTimerTextDaily);
        Listen(controller.onPanelChange, SwitchTimer);
        UpdateTimerText(controller.remainingSeconds);
        UpdateTimerTextDaily(controller.dailyRemainingSeconds);
    }

    protected override void OnProgressChange() => SwitchTimer(controller.activePanel);

    private void SwitchTimer(AchievementsPanels panel)
    {
        _dailyTimerTxt.Node.Active = panel == AchievementsPanels.dailyAchievementsPanel;
        _timerTxt.Node.Active = !_dailyTimerTxt.Node.Active;
    }

    private void UpdateTimerText(int seconds)
    {
        // The seconds go back to the controller too, so this handler does more than draw, even on
        // its first call from OnSetModel.
        Show(_timerTxt, "feature ends in", seconds);
        controller.UpdateActivePlanDuration(seconds);
    }

    private void UpdateTimerTextDaily(int seconds)
    {
        Show(_dailyTimerTxt, "achievements new tasks in", seconds);
        controller.UpdateActiveDailyDuration(seconds);
    }

    private void Show(Label text, string key, int seconds) =>
        services.LocaliseText(text, key, DateUtils.TimespanToDetailedLetters(TimeSpan.FromSeconds(seconds)));
}
