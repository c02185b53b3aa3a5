namespace Kestrune.Client.Features.LavaQuest;

/// <summary>The services of the lava quest, whose prizes are written in full.</summary>
public sealed class LavaQuestBaseFeature(FeatureControllerBase feature) : FeatureServices(feature)
{
    public override void PopulateGoods(Node container, QuillmarGoodsList goods, eGoodsPrize goodsPrize) =>
        Bg.C.goods.PopulateGoods(container, goods, new PickerPlanGoodsTemplates(), CurrencyFormat.LONG_NO_DECIMAL);
}
