namespace Kestrune.Client.Features.Picker;

/// <summary>Shows goods as there is room for them in the picker's lounge.</summary>
public sealed class PickerBaseFeature(PickerControllerBase picker) : FeatureServices(picker)
{
    public override void PopulateGoods(Node container, QuillmarGoodsList goods, eGoodsPrize goodsPrize)
    {
        var (look, format) = LookAt(goodsPrize);
        Bg.C.goods.PopulateGoods(container, goods, look, format);
    }

    /// <summary>What goods look like in a place of the lounge.</summary>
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
