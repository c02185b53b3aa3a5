namespace Kestrune.Client.Features.Framework;

/// <summary>Base of views that show how much the player has of something, and count from the last number on.</summary>
public abstract class FeatureBalanceView<T> : LoungeModule<T>
    where T : FeatureControllerBase
{
    private const float CountDuration = 1;

    private long _lastBalance;

    protected abstract Label text { get; }

    protected abstract long balance { get; }

    protected void UpdateBalance(bool animate) => Show(balance, animate);

    /// <summary>Counts on by an amount that arrives, before it is in the balance.</summary>
    protected void CountOn(long amount) => Show(_lastBalance + amount, animate: true);

    private void Show(long amount, bool animate)
    {
        if (animate && amount == _lastBalance)
            return;
        // Counting from one number to the very next would only delay it.
        var time = animate && Math.Abs(amount - _lastBalance) > 1 ? CountDuration : 0;
        services.CountNumbers(text, time == 0 ? amount : _lastBalance, amount, time, "", "");
        _lastBalance = amount;
    }
}
