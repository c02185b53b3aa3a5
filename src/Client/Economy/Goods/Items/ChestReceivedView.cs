namespace Kestrune.Client.Economy;

/// <summary>Shows a chest that has just been received. It opens, and its content comes out.</summary>
public sealed class ChestReceivedView : Component
{
    [FromView]
    private readonly Node _goodsContainer = null!;

    [FromView]
    private readonly MultiImage _chest = null!;

    public void Init(GoodBag good)
    {
        Bg.C.goods.PopulateGoods(
            _goodsContainer,
            good.CollectedGoods,
            new PromotionGoodsTemplates_OneSizeWithCoins(),
            CurrencyFormat.SHORT_GROUP
        );
        if (_chest.ContainsSprite($"{good.AssetId}"))
            _chest.SetSprite($"{good.AssetId}");
        Node.Get<Animator>()!.Play("opens");
    }
}
