namespace Kestrune.Client.Features.Milestone;

/// <summary>The services of the road. On its signs amounts stand beside the goods.</summary>
public sealed class MilestoneBaseFeature(FeatureControllerBase feature) : FeatureServices(feature)
{
    public override void PopulateGoods(Node container, QuillmarGoodsList goods, eGoodsPrize goodsPrize)
    {
        if (goodsPrize == eGoodsPrize.plan)
            Bg.C.goods.PopulateGoods(container, goods, new PickerPlanGoodsTemplates(), CurrencyFormat.SHORT_GROUP);
        else
            base.PopulateGoods(container, goods, goodsPrize);
    }
}
