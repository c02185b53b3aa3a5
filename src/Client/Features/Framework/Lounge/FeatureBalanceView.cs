namespace Kestrune.Client.Features.Framework;

/// <summary>Base of views that show an amount that the player has, and count up or down to it when it changes.</summary>
public abstract class FeatureBalanceView<T> : LoungeModule<T>
    where T : FeatureControllerBase
{
    private const float CountDuration = 1;

    private long _lastBalance;

    protected abstract Label text { get; }

    protected abstract long balance { get; }

    protected void UpdateBalance(bool animate) => Show(balance, animate);

    /// <summary>Adds an amount to the shown number before the balance contains it.</summary>
    protected void CountOn(long amount) => Show(_lastBalance + amount, animate: true);

    private void Show(long amount, bool animate)
    {
        if (animate && amount == _lastBalance)
            return;
        // A change by 1 is shown at once, since counting would only delay it.
        var time = animate && Math.Abs(amount - _lastBalance) > 1 ? CountDuration : 0;
        services.CountNumbers(text, time == 0 ? amount : _lastBalance, amount, time, "", "");
        _lastBalance = amount;
    }
}
