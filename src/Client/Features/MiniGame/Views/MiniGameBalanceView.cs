namespace Kestrune.Client.Features.MiniGame;

/// <summary>Base of balances in the head of the lounge: what changes rolls to its new number.</summary>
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

/// <summary>Stars, which pay the way in; not shown where it is free.</summary>
public sealed class MiniGameStarsButton : MiniGameBalanceView
{
    protected override void OnGame()
    {
        Node.Active = model.mainCurrency.entryFeeThreshold > 0;
        Follow(model.onMainCurrecyBalanceChanged, () => Show(model.mainCurrency.balance));
        Show(model.mainCurrency.balance);
    }
}

/// <summary>Gems, which pay everything else.</summary>
public sealed class MiniGameHeartsButton : MiniGameBalanceView
{
    protected override void OnGame()
    {
        Follow(model.onItemCurrecyBalanceChanged, balance => Show(balance));
        Show(model.secondaryItemCurrency.balance);
    }
}
