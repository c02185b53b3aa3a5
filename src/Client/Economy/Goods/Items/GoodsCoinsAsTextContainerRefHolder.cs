namespace Kestrune.Client.Economy;

/// <summary>The places of a prize whose coins are a text, with the other goods beside it.</summary>
public sealed class GoodsCoinsAsTextContainerRefHolder : Component
{
    [field: FromView]
    public Label coinsText { get; } = null!;

    [field: FromView]
    public Node coinsContainer { get; } = null!;

    [field: FromView]
    public Node layoutGoodsContainer { get; } = null!;

    /// <summary>Where the coins take off.</summary>
    [field: FromView]
    public GoodsItemView coinGoodsItemView { get; } = null!;
}
