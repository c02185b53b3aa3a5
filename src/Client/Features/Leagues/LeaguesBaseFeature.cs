/*
 * Picks how prizes look by the place they are shown in. PopulateGoods matches the location against
 * the two constants and passes the chosen templates to the shared goods service; any other
 * location keeps the look of the base class. The two private template sets override the same three
 * scene objects with their own names and inherit the rest.
 */
namespace Kestrune.Client.Features.Leagues;

/// <summary>The leagues' services. Goods look different on the ivory card of a cycle and at milestones.</summary>
public sealed class LeaguesBaseFeature(FeatureControllerBase feature) : FeatureServices(feature)
{
    public const string CYCLE = "leagues cycle";
    public const string MILESTONE = "leagues milestone";

    public override void PopulateGoods(Node container, QuillmarGoodsList goods, string location, CurrencyFormat format)
    {
        // The match is on the exact string, so callers should pass the constants; null here means
        // that the leagues have no look of their own.
        GoodsTemplates? templates = location switch
        {
            CYCLE => new CycleGoodsTemplates(),
            MILESTONE => new MilestoneGoodsTemplates(),
            _ => null,
        };
        if (templates != null)
            Bg.C.goods.PopulateGoods(container, goods, templates, format);
        else
            base.PopulateGoods(container, goods, location, format);
    }

    private sealed class CycleGoodsTemplates : PromotionGoodsTemplates_OneSizeWithCoins
    {
        public override SceneObjectRef coinsTemplate { get; } = new("leagues/cycleCoins");

        public override SceneObjectRef hammerTemplate { get; } = new("leagues/cycleHammer");

        public override SceneObjectRef simpleGoodTemplate { get; } = new("leagues/cycleGood");
    }

    private sealed class MilestoneGoodsTemplates : PromotionGoodsTemplates_OneSizeWithCoins
    {
        public override SceneObjectRef coinsTemplate { get; } = new("leagues/prizeCoins");

        public override SceneObjectRef hammerTemplate { get; } = new("leagues/prizeHammer");

        public override SceneObjectRef simpleGoodTemplate { get; } = new("leagues/prize");
    }
}
