namespace Kestrune.Client.Features.Race;

/// <summary>Says how long the race still goes, or how long it can be joined. Without such an end it isn't there.</summary>
public sealed class RaceTimerView : LoungeModule<BaseRaceEvolutionController>
{
    [FromView]
    private readonly Label _timerText = null!;

    protected override void OnModel()
    {
        Listen(controller.onPlanTimerUpdate, _ => Show());
        Listen(controller.onLastEntryTimerUpdate, _ => Show());
        Listen(controller.onPlanChanged, Show);
        Show();
    }

    private void Show()
    {
        var isRunning = controller.isRaceActive;
        var seconds = isRunning ? controller.remainingSeconds : controller.LastEntryRemainingSeconds;
        Node.Active = seconds > 0;
        services.ShowTimeLeft(_timerText, seconds, isRunning ? LoungeTime.EndsIn : "race entry ends in");
    }
}
