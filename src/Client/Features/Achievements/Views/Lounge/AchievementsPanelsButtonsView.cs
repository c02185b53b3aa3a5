namespace Kestrune.Client.Features.Achievements;

/// <summary>The tabs with which the player chooses a panel of the achievements' lounge.</summary>
public sealed class AchievementsPanelsButtonsView : AchievementsLoungeModuleBase
{
    private const string ON_ANIM_KEY = "On";
    private const string OFF_ANIM_KEY = "Off";
    private const string CLICK_ANIM_KEY = "Click";
    private const string UNCLICK_ANIM_KEY = "UnClick";

    /// <summary>The animation layer that shows whether a tab is pressed.</summary>
    private const int Press = 1;

    [FromView(Optional = true)]
    private readonly AchievementsSinglePanelButtonWrapper? _multiDayAchievementsButton = null,
        _storeRewardsButton = null;

    [FromView]
    private readonly AchievementsSinglePanelButtonWrapper _dailyAchievementsButton = null!;

    private IEnumerable<(AchievementsPanels Panel, AchievementsSinglePanelButtonWrapper Button)> Tabs
    {
        get
        {
            if (_multiDayAchievementsButton != null)
                yield return (AchievementsPanels.multiDayAchievementsPanel, _multiDayAchievementsButton);
            yield return (AchievementsPanels.dailyAchievementsPanel, _dailyAchievementsButton);
            if (_storeRewardsButton != null)
                yield return (AchievementsPanels.storeRewardsPanel, _storeRewardsButton);
        }
    }

    /// <summary>Marks the tab of the open panel.</summary>
    public void CallChangeActiveButton(AchievementsPanels active)
    {
        foreach (var (panel, button) in Tabs)
        {
            var anim = AnimOf(button);
            if (panel == active)
                anim.Play(ON_ANIM_KEY, 0);
            else if (anim.Layer().State?.Name != OFF_ANIM_KEY)
                anim.Play(OFF_ANIM_KEY, 0);
        }
    }

    protected override void OnSetModel()
    {
        Listen(controller.onCanvasInParentFound, OnCanvasInParentFound);
        foreach (var (panel, button) in Tabs)
        {
            AnimOf(button).KeepStateOnDisable(true);
            button.onPointerDown += () => OnPanelChange(panel);
            button.onPointerUp += () => AnimOf(button).Play(UNCLICK_ANIM_KEY, Press);
        }
    }

    /// <summary>Hides a tab if the server has sent no tasks for it.</summary>
    protected override void OnProgressChange()
    {
        if (controller.GetDailyTasksModel()?.dayModel == null)
            _dailyAchievementsButton.Node.Active = false;
        if (controller.GetMultiDaysTasksModel()?.days == null)
            _multiDayAchievementsButton?.Node.Active = false;
    }

    private void OnCanvasInParentFound()
    {
        controller.InitPanel(AchievementsPanels.multiDayAchievementsPanel);
        CallChangeActiveButton(AchievementsPanels.multiDayAchievementsPanel);
        if (controller.activePlan?.planType != AchievementsPlanModel.PLAN_TYPE_DAILY)
            return;
        controller.ChangePanel(AchievementsPanels.dailyAchievementsPanel, null);
        CallChangeActiveButton(AchievementsPanels.dailyAchievementsPanel);
    }

    /// <summary>
    /// Called when a tab is pressed: opens its panel. The tab looks pressed at once, and chosen as soon as the panel changes.
    /// </summary>
    private void OnPanelChange(AchievementsPanels panel)
    {
        if (panel == controller.activePanel)
            return;
        controller.ChangePanel(panel, () => CallChangeActiveButton(panel));
        foreach (var (_, button) in Tabs.Where(tab => tab.Panel == panel))
            AnimOf(button).Play(CLICK_ANIM_KEY, Press);
    }

    private static Animator AnimOf(AchievementsSinglePanelButtonWrapper button) => button.Node.Get<Animator>()!;
}

/// <summary>A button that tells when it is pressed and when it is let go. A key does both at once.</summary>
public sealed class AchievementsSinglePanelButtonWrapper : Button
{
    public Action? onPointerDown { get; set; }

    public Action? onPointerUp { get; set; }

    public override void OnPointerDown(PointerEvent e)
    {
        base.OnPointerDown(e);
        if (IsUsable)
            onPointerDown?.Invoke();
    }

    public override void OnPointerUp(PointerEvent e)
    {
        base.OnPointerUp(e);
        onPointerUp?.Invoke();
    }

    public override bool OnKey(KeyStroke stroke)
    {
        if (!base.OnKey(stroke))
            return false;
        if (!stroke.IsRepeat && IsUsable)
        {
            onPointerDown?.Invoke();
            onPointerUp?.Invoke();
        }
        return true;
    }
}
