namespace Kestrune.Client.Economy;

/// <summary>The places of a prize whose coins are a text, with the other goods beside it.</summary>
public sealed class GoodsCoinsAsTextContainerRefHolder : Component
{
    [field: FromView]
    public Label coinsText { get; } = null!;

    [field: FromView]
    public Node coinsContainer { get; } = null!;

    [FromView]
    private readonly Node _layoutGoodsContainer = null!;
    public Node layoutGoodsContainer => _layoutGoodsContainer;

    [FromView]
    private readonly GoodsItemView _coinGoodsItemView = null!;

    /// <summary>Where the coins take off.</summary>
    public GoodsItemView coinGoodsItemView => _coinGoodsItemView;
}
