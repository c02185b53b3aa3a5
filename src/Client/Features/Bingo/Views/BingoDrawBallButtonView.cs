/*
 * Shows what a draw costs and how many balls it gives, and passes clicks on to the controller. The
 * base class does the work from two abstract numbers, which the subclasses take from the
 * controller or fix at each read, so a changed plan needs only a redraw. OnSetModel hooks up the
 * click and the count listener, then calls OnPlanChanged for the first drawing.
 */
using System.Globalization;

namespace Kestrune.Client.Features.Bingo;

/// <summary>Base of the buttons that draw balls, or offer some when the player has too few.</summary>
public abstract class BingoDrawBallButtonView : BingoLoungeModuleBase
{
    [FromView]
    private readonly Label _itemCostText = null!;

    [FromView(Optional = true)]
    private readonly Label? _ballsAmountText = null;

    [FromView]
    private readonly Button _button = null!;

    [FromView]
    private readonly Node _buyIcon = null!;

    protected abstract int itemCost { get; }

    protected abstract int ballsAmount { get; }

    protected override void OnSetModel()
    {
        _button.OnClick.Add(OnClick);
        // The icon depends on the player's count as well as on the cost, so it must follow changes
        // that come without a new plan.
        Listen(controller.onBingoItemCountChanged, HandleBuyIcon);
        OnPlanChanged();
    }

    protected override void OnPlanChanged()
    {
        _itemCostText.Text = itemCost.ToString(CultureInfo.InvariantCulture);
        if (_ballsAmountText != null)
        {
            _ballsAmountText.Text = $"X{ballsAmount}";
            // A count of one is hidden, so no "X1" appears.
            _ballsAmountText.Node.Active = ballsAmount > 1;
        }
        HandleBuyIcon();
    }

    /// <summary>
    /// The comparison is strict: at a cost of 5 the icon shows with 4 items and is gone with 5.
    /// </summary>
    private void HandleBuyIcon() => _buyIcon.Active = controller.bingoItemsCount < itemCost;

    private void OnClick()
    {
        // The hand goes away on every click, even on one that the next check ignores.
        controller.GetFtueHand()?.Disable();
        if (!controller.isInteractable || controller.isWaitingToCollect)
            return;
        services.PlaySound("bingo_button_press");
        controller.DrawBalls(ballsAmount, itemCost);
    }
}

/// <summary>The button that draws one ball.</summary>
public sealed class BingoDrawBallButtonView_Single : BingoDrawBallButtonView
{
    protected override int itemCost => controller.singleBallCost;

    protected override int ballsAmount => 1;
}

/// <summary>The button that draws several balls at once.</summary>
public sealed class BingoDrawBallButtonView_Multiple : BingoDrawBallButtonView
{
    protected override int itemCost => controller.multiBallCost;

    protected override int ballsAmount => controller.multiBallAmount;
}
