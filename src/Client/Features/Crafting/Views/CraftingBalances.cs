using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.Crafting;

/// <summary>Base of the views that show a balance, and count up or down when it changes.</summary>
public abstract class CraftingBalanceView : LoungeModule<BaseCraftingController>
{
    private const float CountTime = 0.8f;

    private static readonly SKColor Spent = new(0xFF, 0xE9, 0xC9);

    [FromView]
    private readonly Label _amountText = null!;

    /// <summary>Shows for a moment by how much the balance has changed.</summary>
    [FromView(Optional = true)]
    private readonly Label? _diffText = null;

    /// <summary>Shows for a moment the tokens or spins that every player gets at the beginning.</summary>
    [FromView]
    private readonly Label _ftueAwardedAmount = null!;

    private long _lastBalance;

    protected abstract long balance { get; }

    protected abstract Signal onChange { get; }

    protected override void OnModel()
    {
        Listen(onChange, () => Show(isAnimated: true));
        Show(isAnimated: false);
    }

    /// <summary>Shows the tokens or spins that every player gets at the beginning. The balance already contains them.</summary>
    protected IEnumerator Award(int awardedAmount)
    {
        if (awardedAmount < 1)
            yield break;
        _ftueAwardedAmount.Text = $"+{awardedAmount}";
        yield return Node.Get<Animator>()!.PlaySingleState("award");
    }

    private void Show(bool isAnimated)
    {
        // During an attack or a raid, the balance would give away what the player is about to see. At home it is set again.
        if (isAnimated && (balance == _lastBalance || controller.outOfVillage))
            return;
        if (isAnimated)
            ShowDifference(balance - _lastBalance);
        services.CountNumbers(_amountText, _lastBalance, balance, isAnimated ? CountTime : 0, "", "");
        _lastBalance = balance;
    }

    private void ShowDifference(long difference)
    {
        if (_diffText == null)
            return;
        var isLoss = difference < 0;
        _diffText.Text = $"{(isLoss ? "−" : "+")}{Currency.Long(Math.Abs(difference))}";
        _diffText.FontColor = isLoss ? Spent : null;
        Node.Get<Animator>()!.Play(isLoss ? "reduced" : "added");
    }
}

/// <summary>Shows how many tokens the player has to build with.</summary>
public sealed class CraftingItemsAmountIndicatorView : CraftingBalanceView
{
    protected override long balance => controller.craftingTokensCount;

    protected override Signal onChange => controller.onCraftingItemCountChanged;

    public IEnumerator AwardCraftingITems(int awardedAmount) => Award(awardedAmount);
}

/// <summary>Shows how many spins the player has for the slot machine.</summary>
public sealed class SlotsSpinsBalanceIndicator : CraftingBalanceView
{
    protected override long balance => controller.spinBalance;

    protected override Signal onChange => controller.onSpinBalanceCountChanged;

    public IEnumerator AwardSlotsSpins(int awardedAmount) => Award(awardedAmount);
}

/// <summary>Shows how many shields the player has, and how many the player can have.</summary>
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
        // When the player can have more shields than there are pictures, a single picture stands for all shields.
        var places = controller.maxShields > _shields.Children.Count ? 1 : controller.maxShields;
        for (var i = 0; i < _shields.Children.Count; i++)
        {
            _shields.Children[i].Active = i < places;
            _shields.Children[i].Alpha = i < controller.shieldsAmount ? 1 : Missing;
        }
        _amountTxt.Text = $"{controller.shieldsAmount}/{controller.maxShields}";
    }
}

/// <summary>The button that opens the slot machine, with the number of the player's spins.</summary>
public sealed class CraftingSlotsButton : LoungeModule<BaseCraftingController>
{
    private const int Most = 999;

    [FromView]
    private readonly Node _counter = null!;

    protected override void OnModel()
    {
        Node.Get<Button>()!.OnClick.Add(controller.OpenSlots);
        Listen(controller.onSpinBalanceCountChanged, SetCounter);
        SetCounter();
    }

    private void SetCounter()
    {
        _counter.Find<Label>(includeInactive: true)!.Text =
            controller.spinBalance < Most ? $"{controller.spinBalance}" : $"{Most}+";
        _counter.Active = controller.spinBalance > 0;
    }
}
