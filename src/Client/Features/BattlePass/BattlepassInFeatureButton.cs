namespace Kestrune.Client.Features.BattlePass;

/// <summary>
/// The button in a feature's lounge that opens the battle pass of this feature; hidden while the feature has no pass. A view gets
/// it by the line <c>&lt;pass-button at="…" /&gt;</c>.
/// </summary>
public sealed class BattlepassInFeatureButton : LoungeModule<FeatureControllerBase>
{
    [FromView]
    private readonly Node _container = null!,
        _clock = null!;

    [FromView]
    private readonly Button _btn = null!;

    [FromView]
    private readonly Label _timerTxt = null!;

    [FromView]
    private readonly ButtonIndicator _indicator = null!;

    private static BgBattlepassController Pass => Bg.C.battlepass;

    private BattlepassPlanModel? Plan => Pass.model.GetPlanByType(controller.featureType);

    protected override void OnModel()
    {
        _btn.OnClick.Add(() => Pass.TryOpenFeatureBattlepass(controller.featureType, addToQueue: false));
        Listen(controller.onInteractableChange, isFree => _btn.Interactable = isFree);
        Listen(Pass.onPlanChanged, Show);
        Listen(controller.onPlanTimerUpdate, _ => Show());
        Show();
        // The player may have reached the level for battle passes only after the login.
        if (Plan is null && Bg.M.player.level >= Bg.M.lobby.battlepassMinLevel)
            Pass.SendGetPlanCommand(controller.featureType);
    }

    private void Show()
    {
        _container.Active = Plan is not null;
        if (Plan is not { } plan)
            return;
        // A pass that has ended only waits for its rewards to be collected.
        _clock.Active = plan.planTimer.isRunning;
        _timerTxt.SetTimerText(plan.planRemainingSeconds, Dates.TimerTextMode.DDHHMMSS_DetailedLetters);
        _indicator.UpdateIndicator(plan.stagesCompletedAmount);
    }
}
