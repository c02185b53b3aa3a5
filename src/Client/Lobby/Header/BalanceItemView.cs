using SkiaSharp;

namespace Kestrune.Client.Lobby;

/// <summary>
/// Shows the player's coins, and counts up or down when they change. The plus beside them leads to the store.
/// </summary>
public class BalanceItemView : BgViewBehaviour
{
    private const double CountTime = 2;

    [FromView]
    private readonly TextField _balance = null!;

    [FromView]
    private readonly Picture _coinIcon = null!;

    [FromView(Optional = true)]
    private readonly Button? _plusButton = null;

    private long _animatedBalanceValue;

    /// <summary>The number of coins that is shown, or to which the view is counting.</summary>
    public long currBalance { get; private set; }

    /// <summary>The place in the scene where flying coins land.</summary>
    public SKPoint coinIconPosition => _coinIcon.Node.WorldPosition;

    /// <summary>The name under which the counting tween runs.</summary>
    public object GetTweenId() => _balance;

    public void OnPlayerBalanceUpdate(long balance)
    {
        StopCounting();
        currBalance = Math.Min(balance, Bg.M.player.balance);
        _animatedBalanceValue = Currency.UnformatToLong(_balance.text);
        this.Tween()
            .Number(_animatedBalanceValue, currBalance, CountTime, ShowStep, Ease.InQuad)
            .Named(GetTweenId())
            .OnDone(() => Show(currBalance));
    }

    public void OnPlayerBalanceImmediateUpdate(long balance)
    {
        StopCounting();
        OverrideBalanceText(balance);
    }

    public void OverrideBalanceText(long balance)
    {
        currBalance = balance;
        Show(balance);
    }

    /// <summary>Counts the shown balance up or down by a number of coins, though never above what the player has.</summary>
    public void AddBalanceAnimated(long balanceToAdd) => OnPlayerBalanceUpdate(currBalance + balanceToAdd);

    public void OnPlusButtonClick() => Node.FindAbove<HeaderViewBase>()?.OnBuyClick();

    protected override void OnAdded()
    {
        base.OnAdded();
        OverrideBalanceText(Bg.M.player.balance);
        listeners.Add<long>(Bg.M.player, nameof(PlayerModel.onBalanceUpdate), OnPlayerBalanceUpdate);
        listeners.Add<long>(Bg.M.player, nameof(PlayerModel.onBalanceImmediateUpdate), OnPlayerBalanceImmediateUpdate);
        if (_plusButton != null)
            listeners.Add(_plusButton.OnClick, OnPlusButtonClick);
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        StopCounting();
    }

    private void ShowStep(double value)
    {
        _animatedBalanceValue = (long)value;
        Show(_animatedBalanceValue);
    }

    private void Show(long amount) => _balance.text = Currency.Long(amount);

    private void StopCounting() => Scene.System<Tweens>().Kill(GetTweenId());
}
