namespace Kestrune.Client.Features.PiggyEvolution;

/// <summary>How full it is. The bar looks different while a boost or a rush is on.</summary>
public sealed class PiggyProgressBarView : PiggyLoungeModule
{
    [FromView]
    private readonly ProgressBar _regularBar = null!,
        _boostBar = null!,
        _rushBar = null!;

    [FromView]
    private readonly Label _boostExtraText = null!;

    public enum BAR_STATE
    {
        Regular = 0,
        Boost = 1,
        Rush = 2,
    }

    private BAR_STATE State =>
        controller.isBoostActive ? BAR_STATE.Boost
        : controller.isRushActive ? BAR_STATE.Rush
        : BAR_STATE.Regular;

    protected override void OnModel()
    {
        base.OnModel();
        Listen(controller.onBoostTimerEnd, UpdateView);
        Listen(controller.onRushTimerEnd, UpdateView);
    }

    protected override void UpdateView()
    {
        var bars = new[] { _regularBar, _boostBar, _rushBar };
        foreach (var other in bars)
            other.Node.Active = false;
        var bar = bars[(int)State];
        bar.Node.Active = true;
        bar.SetValue(controller.progression);
        bar.SetText($"{Short(controller.balance)}/{Short(controller.cap)}");
        _boostExtraText.Node.Active = controller.isBoostActive;
        services.LocaliseText(_boostExtraText, "piggy evolution bar boost more txt", Short(controller.boostValue));
    }

    private static string Short(long coins) => Currency.Format(coins, "", CurrencyFormat.SHORT_GROUP);
}
