/*
 * Keeps one panel of the lounge active and runs the panels' enter and exit animations.
 * SetCurrentPanel stops the change under way, updates the tabs and starts Change, which switches
 * the nodes, raises the signal and then lets the chosen panel enter. TurnOffPanels does nothing
 * until its caller runs it as a routine, as the lounge does before it closes.
 */
using System.Collections;

namespace Kestrune.Client.Features.Achievements;

/// <summary>Shows one of the lounge's panels: the tasks for several days, those of the day, or the store.</summary>
public sealed class AchievementsPanelsHandler : AchievementsLoungeModuleBase, IAchievementsPanelsHandler
{
    private const string ENTER_ANIM_KEY = "enter";

    [FromView(Optional = true)]
    private readonly Node? _multiDayAchievementsPanel = null,
        _storeRewardsPanel = null;

    [FromView]
    private readonly Node _dailyAchievementsPanel = null!;

    private Routine? _changePanelRoutine;

    /// <summary>
    /// OfType drops the nulls that stand for panels missing from the layout.
    /// </summary>
    private IEnumerable<Node> Panels =>
        new[] { _multiDayAchievementsPanel, _dailyAchievementsPanel, _storeRewardsPanel }.OfType<Node>();

    public void SetCurrentPanel(
        AchievementsPanels panel,
        Signal<AchievementsPanels> onPanelChange,
        Action? updateButtons,
        bool playAnim
    )
    {
        // Without this, two quick changes would leave two enter animations running at once.
        if (_changePanelRoutine != null)
            services.StopRoutine(_changePanelRoutine);
        updateButtons?.Invoke();
        var chosen = panel switch
        {
            AchievementsPanels.multiDayAchievementsPanel => _multiDayAchievementsPanel,
            AchievementsPanels.dailyAchievementsPanel => _dailyAchievementsPanel,
            AchievementsPanels.storeRewardsPanel => _storeRewardsPanel,
            _ => null,
        };
        // If the layout lacks the panel, the open one stays and the signal isn't raised.
        if (chosen != null)
            _changePanelRoutine = services.StartRoutine(Change(chosen, () => onPanelChange.Raise(panel), playAnim));
    }

    public IEnumerator TurnOffPanels(bool deactivatePanel, bool playAnim)
    {
        foreach (var panel in Panels.Where(panel => panel.Active))
        {
            if (playAnim && panel.Get<IAchievementsPanel>() is { } content)
                yield return content.ExitRoutine();
            // Comes after the exit animation, which would otherwise play on a hidden panel.
            if (deactivatePanel)
                panel.Active = false;
        }
    }

    protected override void OnEnable() => Node.Get<Animator>()?.Play(ENTER_ANIM_KEY);

    private IEnumerator Change(Node chosen, Action onPanelChange, bool playAnim)
    {
        foreach (var panel in Panels)
            panel.Active = panel == chosen;
        onPanelChange();
        if (playAnim && chosen.Get<IAchievementsPanel>() is { } content)
            yield return content.EnterRoutine();
    }
}
