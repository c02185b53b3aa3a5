/*
 * Fills whichever optional fields the view has with the bet, the amount and the words for free
 * games. Init reads viewType only while it runs, so the type must be set before the call.
 */
namespace Kestrune.Client.Economy;

/// <summary>Shows vouchers for free games.</summary>
public sealed class GoodsItemView_Voucher : GoodsItemView
{
    public const string FREE_VOUCHER_TXT = "FREE";

    [FromView(Optional = true)]
    private readonly TextField? betText = null;

    [FromView(Optional = true)]
    private readonly TextField? freeGamesText = null;

    [FromView(Optional = true)]
    private readonly TextField? amountText = null;

    [FromView(Optional = true)]
    private readonly Node? _amountContainer = null;

    /// <summary>The place where a voucher is shown, which decides how much is written on it.</summary>
    public enum ViewType
    {
        Offer = 0,
        PaymentSuccess = 1,
        WheelSegment = 2,
        WheelDashboard = 3,
        GachaLegend = 4,
    }

    public ViewType viewType { get; set; } = ViewType.WheelDashboard;

    public void Init(long bet, long amount, bool showAmount)
    {
        SetBet(bet);
        if (amountText != null)
        {
            amountText.Node.Active = showAmount && amount > 0;
            amountText.text = $"{amount}";
        }
        if (freeGamesText != null)
        {
            var games = Bg.M.text.GetText(amount == 1 ? "FREE GAME" : "FREE GAMES");
            // With an amount of 3, an offer reads "3" and then the plural words; other places get
            // the words alone.
            freeGamesText.text = viewType == ViewType.Offer ? $"{amount} {games}" : games;
        }
        // Outside a wheel segment the container keeps the state it had.
        if (_amountContainer != null && viewType == ViewType.WheelSegment)
            _amountContainer.Active = amount > 1;
        // Must follow SetBet, whose text it replaces; a later SetBet writes the bet again.
        if (betText != null && viewType == ViewType.GachaLegend)
            betText.SetTextMapping(FREE_VOUCHER_TXT);
    }

    public void SetBet(long bet)
    {
        if (betText != null)
            betText.text = Currency.Short(bet);
    }
}
