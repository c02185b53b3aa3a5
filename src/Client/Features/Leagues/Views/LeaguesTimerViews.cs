namespace Kestrune.Client.Features.Leagues;

/// <summary>Base of the leagues' views that show a countdown.</summary>
public abstract class LeaguesTimerView : LoungeModule<BaseLeaguesController>
{
    [FromView]
    private readonly Node _container = null!;

    [FromView]
    private readonly Label _timerText = null!;

    protected Node container => _container;

    protected void SetText(string text) => _timerText.Text = text;

    protected void SetText(string key, int seconds) => services.ShowTimeLeft(_timerText, seconds, key);
}

/// <summary>Shows how long the season still runs.</summary>
public sealed class LeaguesPlanTimerView : LeaguesTimerView
{
    protected override void OnModel()
    {
        Show(controller.remainingSeconds);
        Listen(controller.onPlanTimerUpdate, Show);
    }

    private void Show(int seconds)
    {
        container.Active = seconds > 0;
        if (seconds > 0)
            SetText("leagues season ends in", seconds);
    }
}

/// <summary>Shows how long the present cycle of the season still runs.</summary>
public sealed class LeaguesCycleTimerView : LeaguesTimerView
{
    protected override void OnModel()
    {
        Show(controller.cycleRemainingSeconds);
        Listen(controller.onCycleTimerUpdate, Show);
    }

    private void Show(int seconds)
    {
        container.Active = seconds > 0;
        if (seconds > 0)
            SetText("leagues cycle ends in", seconds);
    }
}

/// <summary>Replaces the player's group between two cycles, and shows when the next cycle begins.</summary>
public sealed class LeaguesBetweenCyclesSeasonView : LeaguesTimerView
{
    protected override void OnModel()
    {
        Listen(controller.onBetweenCyclesTimerUpdate, Show);
        Listen(controller.onPlanChanged, UpdateView);
        Listen(controller.onPlanProgressChanged, UpdateView);
        UpdateView();
    }

    private void UpdateView()
    {
        container.Active = controller.isBetweenCycles;
        Show(controller.betweenCyclesRemainingSeconds);
    }

    private void Show(int seconds) => SetText(LoungeTime.Write(seconds));
}
