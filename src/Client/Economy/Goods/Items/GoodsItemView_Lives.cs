namespace Kestrune.Client.Economy;

/// <summary>Shows a good of a fixed kind as a picture and an amount.</summary>
public class GoodsItemView_Lives : GoodsItemView
{
    [FromView(Optional = true)]
    private readonly TextField? _amountText = null;

    [FromView]
    private readonly Picture _goodsImage = null!;

    protected Picture goodsImage => _goodsImage;

    /// <summary>The kind of goods whose common picture the item shows; null when the item has another picture.</summary>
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

/// <summary>Shows hammers for the picker.</summary>
public sealed class GoodsItemView_Hammer : GoodsItemView_Lives
{
    protected override GoodsType? sharedPicture => GoodsType.Hammer;
}

/// <summary>Shows balls for the bingo.</summary>
public sealed class GoodsItemView_BingoItem : GoodsItemView_Lives
{
    protected override GoodsType? sharedPicture => GoodsType.BingoItems;
}

/// <summary>Shows rolls for the dice board.</summary>
public sealed class GoodsItemView_MonopolyRoll : GoodsItemView_Lives
{
    protected override GoodsType? sharedPicture => GoodsType.MonopolyRolls;
}

/// <summary>Shows hearts of the current event.</summary>
public sealed class GoodsItemView_TopicalHeart : GoodsItemView_Lives;

/// <summary>Shows boosters for the bingo card.</summary>
public sealed class GoodsItemView_BingoBooster : GoodsItemView_Lives
{
    /// <param name="id">The booster's number in <see cref="GoodBingoBooster"/>.</param>
    public void SetImage(int id) =>
        TryAssignGoodSpriteFromCommonBundle(GoodBingoBooster.NAME + GoodBingoBooster.KeyOf(id), goodsImage);
}
