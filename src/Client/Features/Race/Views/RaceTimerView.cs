namespace Kestrune.Client.Features.Race;

/// <summary>Shows how long the race still runs, or how long it can be joined. Hidden when there is no time to show.</summary>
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
