namespace Kestrune.Client.Messaging;

/// <summary>What an offer of a message gives, and for how much.</summary>
/// <param name="Goods">Of a game of luck, all that can be won.</param>
/// <param name="Cost">In dollars.</param>
/// <param name="PercentageMore">How many percent more it gives than usual.</param>
/// <param name="CrossedCost">What it cost before; 0 for nothing to compare.</param>
/// <param name="CrossedQuantity">The coins that it gave before; 0 for nothing to compare.</param>
public sealed record IMSPODynamicContent(
    QuillmarGoodsList Goods,
    float Cost,
    int PercentageMore,
    float CrossedCost,
    long CrossedQuantity
);
