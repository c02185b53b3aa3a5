namespace Kestrune.Client.Economy;

/// <summary>The parts of a view that shows coins as a text, and other goods beside it.</summary>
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

    /// <summary>The item from which the coins fly.</summary>
    public GoodsItemView coinGoodsItemView => _coinGoodsItemView;
}
