namespace Kestrune.Client.Features.Crafting;

/// <summary>Base of balances that count up and down to what the player has now.</summary>
public abstract class CraftingBalanceView : LoungeModule<BaseCraftingController>
{
    private const float CountTime = 0.8f;

    [FromView]
    private readonly Label _amountText = null!;

    private long _lastBalance;

    protected abstract long balance { get; }

    protected abstract Signal onChange { get; }

    protected override void OnModel()
    {
        Listen(onChange, () => Show(isAnimated: true));
        Show(isAnimated: false);
    }

    private void Show(bool isAnimated)
    {
        if (isAnimated && balance == _lastBalance)
            return;
        services.CountNumbers(_amountText, _lastBalance, balance, isAnimated ? CountTime : 0, "", "");
        _lastBalance = balance;
    }
}

/// <summary>Tokens, which build.</summary>
public sealed class CraftingItemsAmountIndicatorView : CraftingBalanceView
{
    protected override long balance => controller.craftingTokensCount;

    protected override Signal onChange => controller.onCraftingItemCountChanged;
}

/// <summary>Spins for the machine.</summary>
public sealed class SlotsSpinsBalanceIndicator : CraftingBalanceView
{
    protected override long balance => controller.spinBalance;

    protected override Signal onChange => controller.onSpinBalanceCountChanged;
}

/// <summary>Shields: those that the player holds, and the places of the others.</summary>
public sealed class CraftingShieldsView : LoungeModule<BaseCraftingController>
{
    private const float Missing = 0.25f;

    [FromView]
    private readonly Node _shields = null!;

    [FromView]
    private readonly Label _amountTxt = null!;

    protected override void OnModel()
    {
        Listen(controller.onShieldBalanceChange, Show);
        Show();
    }

    private void Show()
    {
        for (var i = 0; i < _shields.Children.Count; i++)
            _shields.Children[i].Alpha = i < controller.shieldsAmount ? 1 : Missing;
        _amountTxt.Text = $"{controller.shieldsAmount}/{controller.maxShields}";
    }
}

/// <summary>Spins on the button that leads to the machine; gone when there are none.</summary>
public sealed class CraftingSpinCounter : LoungeModule<BaseCraftingController>
{
    private const int Most = 999;

    [FromView]
    private readonly Label _label = null!;

    protected override void OnModel()
    {
        Listen(controller.onSpinBalanceCountChanged, SetCounter);
        SetCounter();
    }

    private void SetCounter()
    {
        _label.Text = controller.spinBalance < Most ? $"{controller.spinBalance}" : $"{Most}+";
        Node.Active = controller.spinBalance > 0;
    }
}
