namespace Kestrune.Client.Economy;

/// <summary>Tells how many coins the player lacks for a game, and what can be done about it.</summary>
public sealed class InsufficientFundsPopup : OutOfPopup
{
    private const string ClientMetaData = "102";

    [FromView]
    private readonly TextField _subtitleTxt1 = null!,
        _amountToBuyVal = null!;

    private CashierItem? _cashierItem;
    private long _tableBuyIn;

    protected override IEnumerable<CashierItem> Offered => _cashierItem == null ? [] : [_cashierItem];

    /// <param name="cashierItem">The package on offer; null without one.</param>
    /// <param name="tableBuyIn">The coins that the game costs.</param>
    public static InsufficientFundsPopup Create(CashierItem? cashierItem, long tableBuyIn)
    {
        var popup = Bg.assets.templates.insufficientFunds.Instantiate<InsufficientFundsPopup>();
        popup.Lacking = Shortages.Find(GoodCoins.CODE)!;
        (popup._cashierItem, popup._tableBuyIn) = (cashierItem, tableBuyIn);
        return popup;
    }

    protected override void Init()
    {
        _subtitleTxt1.SetTextMapping("insufficient funds subtitle txt1");
        _amountToBuyVal.text = Currency.Long(_tableBuyIn - Bg.M.player.totalBalance);
        base.Init();
    }

    protected override void Show(IMSOfferView offer, CashierItem item)
    {
        offer.ClientMetaData = ClientMetaData;
        offer.Init(Bg.M.cashier, item);
    }
}
