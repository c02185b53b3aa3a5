/*
 * Chooses which scene templates show a prize. MilestoneBaseFeature maps the kind of prize to a set
 * of templates and hands it to the shared goods code. The two nested classes only replace the
 * paths for coins and for a simple good, and inherit the rest from their bases.
 */
namespace Kestrune.Client.Features.Milestone;

/// <summary>The services of the milestone road, with templates of their own for the prizes on signs and milestones.</summary>
public sealed class MilestoneBaseFeature(FeatureControllerBase feature) : FeatureServices(feature)
{
    public override void PopulateGoods(Node container, QuillmarGoodsList goods, eGoodsPrize goodsPrize)
    {
        // Null means that the road has no templates of its own for this kind of prize, as for the
        // prize of a stage. The base class then chooses them.
        GoodsTemplates? templates = goodsPrize switch
        {
            eGoodsPrize.plan => new SignGoodsTemplates(),
            eGoodsPrize.tier => new StoneGoodsTemplates(),
            _ => null,
        };
        if (templates != null)
            Bg.C.goods.PopulateGoods(container, goods, templates, CurrencyFormat.SHORT_GROUP);
        else
            base.PopulateGoods(container, goods, goodsPrize);
    }

    private sealed class SignGoodsTemplates : PickerPlanGoodsTemplates
    {
        public override SceneObjectRef coinsTemplate { get; } = new("milestone/signCoins");

        public override SceneObjectRef simpleGoodTemplate { get; } = new("milestone/signGood");
    }

    private sealed class StoneGoodsTemplates : PromotionGoodsTemplates_OneSizeWithCoins
    {
        public override SceneObjectRef coinsTemplate { get; } = new("milestone/stoneCoins");

        public override SceneObjectRef simpleGoodTemplate { get; } = new("milestone/stoneGood");
    }
}
