namespace Kestrune.Client.Features.Milestone;

/// <summary>Base of the views that count down to the end of the milestone road's plan.</summary>
public abstract class MilestoneCountdownView : LoungeModule<BaseMilestoneController>
{
    [FromView]
    private readonly Label _timerText = null!;

    protected abstract string textKey { get; }

    protected override void OnModel()
    {
        Listen(controller.onPlanTimerUpdate, Show);
        Show(controller.remainingSeconds);
    }

    private void Show(int seconds) => services.ShowTimeLeft(_timerText, seconds, textKey);
}

/// <summary>Shows the time until the milestone road ends.</summary>
public sealed class MilestonePlanTimerView : MilestoneCountdownView
{
    protected override string textKey => LoungeTime.EndsIn;
}

/// <summary>Shows when the next road begins, to a player who has reached the end of this one.</summary>
public sealed class MilestoneTimerView : MilestoneCountdownView
{
    protected override string textKey => "milestone next road";
}

/// <summary>Tells the player in the lounge that the milestone road's time is up.</summary>
public sealed class MilestoneOutOfTimeView : LoungeModule<BaseMilestoneController>
{
    [FromView]
    private readonly Node _container = null!;

    [FromView]
    private readonly Button _closeBtn = null!;

    protected override void OnModel()
    {
        _closeBtn.OnClick.Add(controller.ExitFeature);
        Listen(controller.onTimerEndTimeToCloseFeature, () => _container.Active = true);
        _container.Active = controller.remainingSeconds <= 1;
    }
}
