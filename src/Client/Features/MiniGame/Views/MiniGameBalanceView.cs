namespace Kestrune.Client.Features.MiniGame;

/// <summary>Base of the balances in the mini-game's header, which count from the old number to the new one.</summary>
public abstract class MiniGameBalanceView : MiniGameModule
{
    private const float RollTime = 1;

    [FromView]
    private readonly BalanceRoller _text = null!;

    private long? _balance;

    protected void Show(long balance)
    {
        if (_balance is not { } shown)
            _text.UpdateText(balance);
        else if (shown != balance)
            _text.RollBalance(shown, balance, RollTime);
        _balance = balance;
    }
}

/// <summary>Shows the stars that pay for a run; hidden when runs are free.</summary>
public sealed class MiniGameStarsButton : MiniGameBalanceView
{
    protected override void OnGame()
    {
        Node.Active = model.mainCurrency.entryFeeThreshold > 0;
        Follow(model.onMainCurrecyBalanceChanged, () => Show(model.mainCurrency.balance));
        Show(model.mainCurrency.balance);
    }
}

/// <summary>Shows the gems, which pay for going on, or for a run without stars.</summary>
public sealed class MiniGameHeartsButton : MiniGameBalanceView
{
    protected override void OnGame()
    {
        Follow(model.onItemCurrecyBalanceChanged, balance => Show(balance));
        Show(model.secondaryItemCurrency.balance);
    }
}
