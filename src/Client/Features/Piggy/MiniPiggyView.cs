/*
 * Fills the bubble from the shared piggy bank model when it is added, in a regular or a boosted
 * layout. It doesn't listen to the model, so later changes don't reach the texts by themselves.
 * Its button leads to the piggy bank's popup, directly or by way of closing the game's summary.
 */
namespace Kestrune.Client.Features.Piggy;

/// <summary>A bubble under the piggy bank that shows how much is in it.</summary>
public class MiniPiggyView : BgViewBehaviour
{
    private const string Coin = "<sprite=0>";

    [FromView]
    private readonly TextField _title = null!,
        _piggyAmountTxt = null!,
        _boostTitle = null!,
        _boostGetMoreTxt = null!,
        _boostRegularAmount = null!,
        _boostNewAmount = null!;

    [FromView]
    private readonly Button _breakButton = null!;

    [FromView]
    private readonly Node _regularContainer = null!,
        _boostContainer = null!;

    protected override void OnAdded()
    {
        base.OnAdded();
        var piggy = Bg.M.piggy;
        var isBoosted = piggy.piggyState == PiggyState.MULTIPLIER;
        (_regularContainer.Active, _boostContainer.Active) = (!isBoosted, isBoosted);
        var amount = $"{Coin}{Currency.Long(piggy.coinsAmount)}";
        if (isBoosted)
        {
            _boostTitle.SetTextMapping("piggy sub title saved txt");
            // The cast drops the fraction: 1234.9 is shown as 1234.
            _boostRegularAmount.text = Currency.Long((long)piggy.balance);
            _boostNewAmount.text = amount;
            // Turns the factor into the extra percentage: 1.5 gives 50. Rounding removes the
            // float's error, as 1.2 would otherwise give slightly more than 20.
            _boostGetMoreTxt.SetTextMapping("piggy multiplier get more txt", Math.Round((piggy.multiplier - 1) * 100));
        }
        else
        {
            _title.SetTextMapping(piggy.isFull ? "piggy max cap reached txt" : "piggy sub title saved txt");
            _piggyAmountTxt.text = amount;
        }
        _breakButton.SetTextMapping(
            "piggy break button txt",
            Currency.Format(piggy.cost, "USD", CurrencyFormat.LONG_2_DIGIT)
        );
        listeners.Add(_breakButton.OnClick, OnBreakClick);
    }

    /// <summary>Called for a click: opens the piggy bank. After a game, the player is led to the lobby first.</summary>
    private void OnBreakClick()
    {
        Node.Active = false;
        if (Bg.C.game.GetSummary() is not { } summary)
        {
            HeaderPiggyView.OpenPopup();
            return;
        }
        // Set before the summary closes, so that the wish to open the piggy bank is already noted
        // when the lobby appears.
        Bg.C.piggy.endGameBreakButtonClicked = true;
        summary.CloseSummary();
    }
}
