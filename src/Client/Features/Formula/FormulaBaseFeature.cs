namespace Kestrune.Client.Features.Formula;

/// <summary>The services for the formula, which write balances and the amounts of the store's offers in full.</summary>
public sealed class FormulaBaseFeature(FeatureControllerBase feature) : FeatureServices(feature)
{
    public override void PopulateGoods(Node container, QuillmarGoodsList goods, string location)
    {
        if (location == FormulaLounge.GOODS_LOCATION_STORE_ITEM)
            Bg.C.goods.PopulateGoods(container, goods, new PickerMinijackpotGoodsTemplates(), CurrencyFormat.LONG);
        else
            base.PopulateGoods(container, goods, location);
    }

    protected override CurrencyFormat countFormat => CurrencyFormat.LONG_NO_DECIMAL;
}
