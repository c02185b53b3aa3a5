/*
 * Turns JSON arrays into lists of goods by looking up each object's code in the shared GoodParsers
 * table and letting the good found there read the object and add the result.
 */
using System.Text.Json.Nodes;

namespace Kestrune.Client.Common;

/// <summary>Reads goods from JSON: an array of objects whose "gTe" is the code of the kind.</summary>
public static class QuillmarGoodsJsonParser
{
    public static IReadOnlyDictionary<string, QuillmarGood> GoodParsers => Common.GoodParsers.All;

    public static QuillmarGoodsList ParseGoodsList(string goodsJsonArray) =>
        ParseGoodsList(JsonNode.Parse(goodsJsonArray)!.AsArray());

    public static QuillmarGoodsList ParseGoodsList(JsonArray goodsJsonArray)
    {
        var list = new QuillmarGoodsList();
        foreach (var good in goodsJsonArray.OfType<JsonObject>())
            ParseGoods(good, list);
        return list;
    }

    /// <summary>
    /// Null gives an empty result. Entries that aren't arrays are dropped, so positions can differ
    /// from those in the JSON.
    /// </summary>
    public static List<QuillmarGoodsList> ParseMultipleGoodsLists(JsonArray? json) =>
        [.. (json ?? []).OfType<JsonArray>().Select(ParseGoodsList)];

    public static void ParseGoods(JsonObject goodsItemJson, QuillmarGoodsList list)
    {
        // A missing code throws and ends the reading of the whole list, whereas an unknown code
        // only adds no good.
        var typeCode =
            goodsItemJson["gTe"]?.ToString() ?? throw new FormatException("A good doesn't say of which kind it is.");
        GoodParsers.GetOrDefault(typeCode)?.ParseIntoQuillmarGoodsList(goodsItemJson, list);
        // Runs after the good is added, and for unknown codes too.
        Common.GoodParsers.SetFlags(typeCode, list);
    }
}
