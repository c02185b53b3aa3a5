namespace Kestrune.Client.Common;

/// <summary>Reads goods from messages: <c>{{C,500,0},{G,2,0}}</c>. Unknown kinds are left out.</summary>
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

    /// <summary>Reads the goods at an index of a message; an empty list when there are none.</summary>
    public static QuillmarGoodsList GetGoods(this MMessage message, int index) => message.TryGetGoods(index) ?? new();

    /// <summary>Reads the goods at an index of a message; null when there are none, or the message is shorter.</summary>
    public static QuillmarGoodsList? TryGetGoods(this MMessage message, int index) =>
        message.ContainsFullComp(index) ? ParseGoodsList(message.GetComp(index)) : null;

    /// <summary>Reads the goods at an index of a group; null when there are none, or the group is shorter.</summary>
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
