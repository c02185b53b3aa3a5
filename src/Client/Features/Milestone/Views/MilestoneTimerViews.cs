namespace Kestrune.Client.Features.Milestone;

/// <summary>Base of what counts down to the end of the road's time.</summary>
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

/// <summary>How long the road can still be walked.</summary>
public sealed class MilestonePlanTimerView : MilestoneCountdownView
{
    protected override string textKey => LoungeTime.EndsIn;
}

/// <summary>When the next road begins, for whoever has come to the end of this one.</summary>
public sealed class MilestoneTimerView : MilestoneCountdownView
{
    protected override string textKey => "milestone next road";
}

/// <summary>Says that time is up. What is being shown is seen to its end.</summary>
public sealed class MilestoneOutOfTimeView : LoungeModule<BaseMilestoneController>
{
    [FromView]
    private readonly Node _container = null!;

    [FromView]
    private readonly Button _closeBtn = null!;

    private bool _isOver;

    protected override void OnModel()
    {
        _container.Active = false;
        _closeBtn.OnClick.Add(controller.ExitFeature);
        Listen(controller.onTimerEndTimeToCloseFeature, OnTimeIsUp);
        Listen(
            controller.onInteractableChange,
            _ =>
            {
                if (_isOver)
                    Show();
            }
        );
        if (controller.remainingSeconds <= 1)
            OnTimeIsUp();
    }

    private void OnTimeIsUp()
    {
        _isOver = true;
        Show();
    }

    private void Show()
    {
        if (controller.isInteractable)
            _container.Active = true;
    }
}
