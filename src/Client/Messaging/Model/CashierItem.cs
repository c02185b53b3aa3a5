namespace Kestrune.Client.Messaging;

/// <summary>A package of the store, or an offer of a message.</summary>
public sealed class CashierItem
{
    public string Id { get; set; } = "";

    /// <summary>The package's name at the store that takes the money; empty when it can't be bought with money.</summary>
    public string External_id { get; set; } = "";

    /// <summary>The price in dollars; "0" for what costs no money.</summary>
    public string Price { get; set; } = "";

    /// <summary>The price as the player reads it; empty until it is first shown.</summary>
    public string PriceStr { get; set; } = "";

    public int Bonus { get; set; }

    public bool Best_value { get; set; }

    public bool Most_popular { get; set; }

    /// <summary>Whether the package stands out among the others of the store.</summary>
    public bool IsPromoted => Best_value || Most_popular;

    public IMSActionValue? ImsActionValue { get; set; }

    public QuillmarGoodsList GoodsList { get; set; } = new();

    /// <summary>The goods with which the offer is paid.</summary>
    public QuillmarGoodsList CostGoodsList { get; set; } = new();

    public string CrossedPrice { get; set; } = "";

    /// <summary>The coins that the package gave before the sale; 0 when there is nothing to compare.</summary>
    public long CrossedQuantity { get; set; }

    /// <summary>How many percent more coins the package gives for its price than the cheapest one.</summary>
    public int Percent { get; set; }

    public int ActionId { get; set; }

    public int CostDiscount { get; set; }

    /// <summary>The index of the offer in its message; -1 for a package of the store.</summary>
    public int Index { get; set; }

    public override string ToString() => $"[CashierItem: Id={Id}]";
}
