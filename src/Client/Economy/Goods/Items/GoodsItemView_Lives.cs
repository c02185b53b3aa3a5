namespace Kestrune.Client.Economy;

/// <summary>Any good that is shown by a picture and an amount.</summary>
public class GoodsItemView_Lives : GoodsItemView
{
    [FromView(Optional = true)]
    private readonly TextField? _amountText = null;

    [FromView]
    private readonly Picture _goodsImage = null!;

    protected Picture goodsImage => _goodsImage;

    /// <summary>The kind whose common picture the item shows; null for a picture of its own.</summary>
    protected virtual GoodsType? sharedPicture => null;

    public void Init(long amount, bool showAmount)
    {
        if (_amountText == null)
            return;
        _amountText.Node.Active = showAmount;
        _amountText.text = $"{amount}";
    }

    protected override void OnStart()
    {
        if (sharedPicture is { } type && Bg.C.goods.TryGetSprite(type, out var sprite))
            _goodsImage.Sprite = sprite;
    }
}

/// <summary>Hammers for the picker.</summary>
public sealed class GoodsItemView_Hammer : GoodsItemView_Lives
{
    protected override GoodsType? sharedPicture => GoodsType.Hammer;
}

/// <summary>Balls for the bingo.</summary>
public sealed class GoodsItemView_BingoItem : GoodsItemView_Lives
{
    protected override GoodsType? sharedPicture => GoodsType.BingoItems;
}

/// <summary>Rolls for the dice board.</summary>
public sealed class GoodsItemView_MonopolyRoll : GoodsItemView_Lives
{
    protected override GoodsType? sharedPicture => GoodsType.MonopolyRolls;
}

/// <summary>Hearts of the current event.</summary>
public sealed class GoodsItemView_TopicalHeart : GoodsItemView_Lives;

/// <summary>A helper for the bingo card.</summary>
public sealed class GoodsItemView_BingoBooster : GoodsItemView_Lives
{
    /// <param name="id">The booster's number in <see cref="GoodBingoBooster"/>.</param>
    public void SetImage(int id) =>
        TryAssignGoodSpriteFromCommonBundle(GoodBingoBooster.NAME + GoodBingoBooster.KeyOf(id), goodsImage);
}
