namespace Kestrune.Client.Features.PiggyEvolution;

/// <summary>
/// Shows how full the piggy bank is. The bar has other colours when it is full, and during a boost or a rush.
/// </summary>
public sealed class PiggyProgressBarView : PiggyLoungeModule
{
    private const float FillTime = 0.8f;

    [FromView]
    private readonly ProgressBar _regularBar = null!,
        _boostBar = null!,
        _rushBar = null!,
        _fullBar = null!,
        _ownPart = null!;

    [FromView]
    private readonly Label _boostExtraText = null!;

    private long _balance;

    /// <summary>The looks of the piggy bank's progress bar.</summary>
    public enum BAR_STATE
    {
        Regular = 0,
        Boost = 1,
        Rush = 2,

        /// <summary>The piggy bank is full, and there is no boost.</summary>
        Full = 3,
    }

    private ProgressBar[] Bars => [_regularBar, _boostBar, _rushBar, _fullBar];

    private BAR_STATE State =>
        controller.isBoostActive ? BAR_STATE.Boost
        : controller.isFull ? BAR_STATE.Full
        : controller.isRushActive ? BAR_STATE.Rush
        : BAR_STATE.Regular;

    protected override void OnModel()
    {
        base.OnModel();
        Listen(controller.onPiggyFillChanged, () => Fill(FillTime));
        Listen(controller.onBoostTimerEnd, UpdateView);
        Listen(controller.onRushTimerEnd, UpdateView);
    }

    protected override void UpdateView() => Fill(0);

    private void Fill(float duration)
    {
        var bar = Bars[(int)State];
        // If the new content brings another bar, that one goes on from where the last one stands.
        var from = Array.Find(Bars, shown => shown.Node.Active)?.value;
        foreach (var each in Bars)
            each.Node.Active = each == bar;
        _ownPart.Node.Active = _boostExtraText.Node.Active = State == BAR_STATE.Boost;
        Slide(bar, controller.progression, from);
        // A second bar covers the first up to where the boost's part begins.
        Slide(_ownPart, controller.progression - controller.boostProgression);
        var text = State == BAR_STATE.Boost ? _ownPart : bar;
        text.txtField!.CountNumbers(
            _balance,
            controller.balance,
            duration,
            right: $"/{Currency.Short(controller.cap)}",
            format: CurrencyFormat.SHORT_GROUP
        );
        _balance = controller.balance;
        services.LocaliseText(
            _boostExtraText,
            "piggy evolution bar boost more txt",
            Currency.Short(controller.boostValue)
        );

        void Slide(ProgressBar moved, float value, float? from = null)
        {
            if (duration > 0)
                moved.SetValueAnimated(value, duration, from);
            else
                moved.SetValue(value);
        }
    }
}
