namespace Kestrune.Client.Features.Leagues;

/// <summary>The leagues' services: the coins of a cycle stand on its ivory card.</summary>
public sealed class LeaguesBaseFeature(FeatureControllerBase feature) : FeatureServices(feature)
{
    public const string CYCLE = "leagues cycle";

    public override void PopulateGoods(Node container, QuillmarGoodsList goods, string location, CurrencyFormat format)
    {
        if (location == CYCLE)
            Bg.C.goods.PopulateGoods(container, goods, new CycleGoodsTemplates(), format);
        else
            base.PopulateGoods(container, goods, location, format);
    }

    private sealed class CycleGoodsTemplates : PromotionGoodsTemplates_OneSizeWithCoins
    {
        public override SceneObjectRef coinsTemplate { get; } = new("leagues/cycleCoins");
    }
}
