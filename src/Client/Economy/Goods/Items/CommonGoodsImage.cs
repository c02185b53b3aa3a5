/*
 * Puts the common sprite of goodsType on the node's picture once, at start, so the kind must be
 * set before then.
 */
namespace Kestrune.Client.Economy;

/// <summary>Gives its node the picture of a kind of goods.</summary>
public sealed class CommonGoodsImage : Component
{
    public GoodsType goodsType { get; set; }

    protected override void OnStart()
    {
        var image = Node.Get<Picture>()!;
        if (Bg.C.goods.TryGetSprite(goodsType, out var sprite))
            image.Sprite = sprite;
        var name = goodsType switch
        {
            GoodsType.Hammer => GoodPicker.NAME,
            GoodsType.MonopolyRolls => GoodMonopolyRoll.NAME,
            GoodsType.SnLRegular => GoodSnLRegularRoll.NAME,
            _ => "",
        };
        // Only the three kinds named above get this second try, which comes last so that a
        // banner's sprite can replace the common one.
        if (name != "")
            Bg.C.goods.TryAssignGoodSpriteFromBanner(name, image);
    }
}
