namespace Kestrune.Client.Features.Framework;

/// <summary>Base of what says how much the player has of something: it counts from what it has shown last to what there is now.</summary>
public abstract class FeatureBalanceView<T> : LoungeModule<T>
    where T : FeatureControllerBase
{
    private const float CountDuration = 1;

    private long _lastBalance;

    protected abstract Label text { get; }

    protected abstract long balance { get; }

    protected void UpdateBalance(bool animate) => Show(balance, animate);

    /// <summary>Something arrives that isn't in the balance yet.</summary>
    protected void CountOn(long amount) => Show(_lastBalance + amount, animate: true);

    private void Show(long amount, bool animate)
    {
        if (animate && amount == _lastBalance)
            return;
        // One more or less is said at once.
        var time = animate && Math.Abs(amount - _lastBalance) > 1 ? CountDuration : 0;
        services.CountNumbers(text, time == 0 ? amount : _lastBalance, amount, time, "", "");
        _lastBalance = amount;
    }
}
