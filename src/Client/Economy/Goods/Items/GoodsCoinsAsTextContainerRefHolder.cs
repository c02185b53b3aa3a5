namespace Kestrune.Client.Economy;

/// <summary>The places of a prize whose coins are a text, with the other goods beside it.</summary>
public sealed class GoodsCoinsAsTextContainerRefHolder : Component
{
    [FromView]
    private readonly Label _coinsText = null!;

    [FromView]
    private readonly Node _coinsContainer = null!;

    [FromView]
    private readonly Node _layoutGoodsContainer = null!;

    [FromView]
    private readonly GoodsItemView _coinGoodsItemView = null!;

    public Label coinsText => _coinsText;

    public Node coinsContainer => _coinsContainer;

    public Node layoutGoodsContainer => _layoutGoodsContainer;

    /// <summary>Where the coins take off.</summary>
    public GoodsItemView coinGoodsItemView => _coinGoodsItemView;
}
