namespace Kestrune.Client.Features.Picker;

/// <summary>The picker's services, which show goods as large as each place of the lounge allows.</summary>
public sealed class PickerBaseFeature(PickerControllerBase picker) : FeatureServices(picker)
{
    public override void PopulateGoods(Node container, QuillmarGoodsList goods, eGoodsPrize goodsPrize)
    {
        var (look, format) = LookAt(goodsPrize);
        Bg.C.goods.PopulateGoods(container, goods, look, format);
    }

    /// <summary>The looks and the number format of goods in a place of the lounge.</summary>
    public static (GoodsTemplates Look, CurrencyFormat Format) LookAt(eGoodsPrize place) =>
        place switch
        {
            eGoodsPrize.miniJackpot => (new PickerMinijackpotGoodsTemplates(), CurrencyFormat.SHORT_GROUP),
            eGoodsPrize.plan => (new PickerPlanGoodsTemplates(), CurrencyFormat.SHORT_GROUP),
            eGoodsPrize.tier => (new PickerTierGoodsTemplate(), CurrencyFormat.LONG),
            eGoodsPrize.snake => (new PickerSnakeGoodsTemplate(), CurrencyFormat.LONG),
            eGoodsPrize.box => (new PickerBoxGoodsTemplate(), CurrencyFormat.SHORT_GROUP),
            _ => (new PickerCollectionGoodsTemplate(), CurrencyFormat.LONG),
        };
}
