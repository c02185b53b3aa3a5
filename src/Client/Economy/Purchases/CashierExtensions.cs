namespace Kestrune.Client.Economy;

/// <summary>Prices as the player reads them.</summary>
public static class CashierExtensions
{
    /// <summary>As the store writes it for this player, once it has been asked.</summary>
    public static string GetPriceText(this CashierItem item)
    {
        if (item.PriceStr == "")
            item.PriceStr =
                item.Price == "0"
                    ? Bg.M.text.GetText("FREE")
                    : Bg.C.store.purchases.GetLocalizedPrice(
                        item.Price,
                        item.Index < 0 ? item.Id : item.ImsActionValue?.Value ?? ""
                    );
        return item.PriceStr;
    }
}
