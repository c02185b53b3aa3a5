namespace Kestrune.Client.Features.PiggyEvolution;

/// <summary>Shows how long the piggy bank can still be broken.</summary>
public sealed class PiggyTimerView : LoungeModule<BgPiggyEvolutionController>
{
    [FromView]
    private readonly Label _timerText = null!;

    protected override void OnModel()
    {
        Listen(controller.onPlanChanged, () => Show(controller.remainingSeconds));
        Listen(controller.onPlanTimerUpdate, Show);
        Listen(controller.onPlanTimerEnd, () => Node.Active = false);
        Show(controller.remainingSeconds);
    }

    private void Show(int seconds)
    {
        Node.Active = controller.isPiggyTimerVisible;
        services.ShowTimeLeft(_timerText, seconds);
    }
}

/// <summary>Base of the views that show how long a boost or a rush still runs.</summary>
public abstract class PiggySimpleTimerView : LoungeModule<BgPiggyEvolutionController>
{
    [FromView]
    private readonly Node _container = null!;

    [FromView]
    private readonly Label _timerText = null!,
        _factorText = null!;

    protected abstract bool isTimerActive { get; }

    protected abstract float factor { get; }

    protected abstract int seconds { get; }

    protected abstract Signal<int> onUpdate { get; }

    protected override void OnModel()
    {
        Listen(controller.onPlanChanged, UpdateView);
        Listen(onUpdate, ShowTime);
        UpdateView();
    }

    private void UpdateView()
    {
        ShowTime(isTimerActive ? seconds : 0);
        _factorText.Text = $"×{factor:0.##}";
    }

    private void ShowTime(int left)
    {
        _container.Active = left > 0;
        services.SetTimerText(_timerText, left);
    }
}

/// <summary>Shows how long the boost still multiplies the coins in the piggy bank.</summary>
public sealed class PiggyBoostTimerView : PiggySimpleTimerView
{
    protected override bool isTimerActive => controller.isBoostActive;

    protected override float factor => controller.boostMultiplier;

    protected override int seconds => controller.boostRemainingseconds;

    protected override Signal<int> onUpdate => controller.onBoostTimerUpdate;
}

/// <summary>Shows how long the rush still lets games add more coins to the piggy bank.</summary>
public sealed class PiggyRushTimerView : PiggySimpleTimerView
{
    protected override bool isTimerActive => controller.isRushActive;

    protected override float factor => controller.rushMultiplier;

    protected override int seconds => controller.rushRemainingSeconds;

    protected override Signal<int> onUpdate => controller.onRushTimerUpdate;
}
