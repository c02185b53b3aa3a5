namespace Kestrune.Client.Common;

/// <summary>Goods in messages: <c>{{C,500,0},{G,2,0}}</c>. A kind that isn't known is left out; a wrong good fails.</summary>
public static class QuillmarGoodsParamsParser
{
    public const int TYPE = 0;

    public static IReadOnlyDictionary<string, QuillmarGood> GoodParsers => Common.GoodParsers.All;

    public static QuillmarGoodsList ParseGoodsList(CompositeParam param)
    {
        var list = new QuillmarGoodsList();
        foreach (var good in param.Params.OfType<CompositeParam>())
            ParseGoods(good, list);
        return list;
    }

    /// <summary>The goods at a place of a message; an empty list when it is empty.</summary>
    public static QuillmarGoodsList GetGoods(this MMessage message, int index) => message.TryGetGoods(index) ?? new();

    /// <summary>The goods at a place of a message; null when it is empty.</summary>
    public static QuillmarGoodsList? TryGetGoods(this MMessage message, int index) =>
        message.IsFullComp(index) ? ParseGoodsList(message.GetComp(index)) : null;

    /// <summary>The same within a group, which may also end before.</summary>
    public static QuillmarGoodsList? TryGetGoods(this CompositeParam composite, int index) =>
        composite.IsFullComp(index) ? ParseGoodsList(composite.GetComp(index)) : null;

    public static List<QuillmarGoodsList> ParseMultipleGoodsLists(CompositeParam? param) =>
        param.IsEmptyComp() ? [] : [.. param!.Params.OfType<CompositeParam>().Select(ParseGoodsList)];

    public static void ParseGoods(CompositeParam param, QuillmarGoodsList list)
    {
        var typeCode = param.GetString(TYPE);
        GoodParsers.GetOrDefault(typeCode)?.ParseIntoQuillmarGoodsList(param, list);
        Common.GoodParsers.SetFlags(typeCode, list);
    }
}
