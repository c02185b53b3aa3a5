namespace Kestrune.Client.Messaging;

/// <summary>The goods and the price of a message's offer.</summary>
/// <param name="Goods">The goods that the offer gives; in a game of luck, all that can be won.</param>
/// <param name="Cost">The price in dollars.</param>
/// <param name="PercentageMore">How many percent more coins the offer gives for its price than the store's cheapest package.</param>
/// <param name="CrossedCost">The former price; 0 when there is nothing to compare.</param>
/// <param name="CrossedQuantity">The coins that the offer gave before; 0 when there is nothing to compare.</param>
public sealed record IMSPODynamicContent(
    QuillmarGoodsList Goods,
    float Cost,
    int PercentageMore,
    float CrossedCost,
    long CrossedQuantity
);
