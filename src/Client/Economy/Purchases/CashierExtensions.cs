using System.Globalization;

namespace Kestrune.Client.Economy;

/// <summary>Writes prices as the player reads them.</summary>
public static class CashierExtensions
{
    /// <summary>The price as the player reads it: an amount with its currency, or a word for a free item.</summary>
    public static string GetPriceText(this CashierItem item)
    {
        if (item.PriceStr == "")
            item.PriceStr = Write(item.Price, item.Index < 0 ? item.Id : item.ImsActionValue?.Value);
        return item.PriceStr;
    }

    /// <param name="price">The price in dollars.</param>
    /// <param name="package">The id of the package that has this price.</param>
    public static string GetPriceText(float price, string? package) =>
        Write(price.ToString(CultureInfo.InvariantCulture), package);

    private static string Write(string price, string? package) =>
        price == "0" ? Bg.M.text.GetText("FREE") : Bg.C.store.purchases.GetLocalizedPrice(price, package ?? "");
}
