/*
 * Translates between the type code and id of a good and the short key that the bingo uses for it.
 * One table serves both directions: ResolveBooster searches it by code and id, ResolveBoosterData
 * by key. A value that the table lacks gives empty text instead of an exception.
 */
namespace Kestrune.Client.Features.Bingo;

/// <summary>The names of the bingo's goods.</summary>
public static class BingoGoodsExtension
{
    public const int BOOSTER_CRATE = 107;
    public const int BOOSTER_RANDOM_DAUBE = 108;
    public const string CRATE = "crate";
    public const string RANDOM_DAUBE = "daube";

    /// <summary>
    /// Both searches take the first match, so each pair of code and id, and each key, must occur
    /// once. Crates and random marks share the code of GoodFake and differ only by id.
    /// </summary>
    private static readonly (string Code, int Id, string Key)[] Known =
    [
        (GoodBingoBooster.CODE, GoodBingoBooster.BOOSTER_BLOCK_BREAKER_ID, GoodBingoBooster.NAME_BOOSTER_BLOCK_BREAKER),
        (GoodBingoBooster.CODE, GoodBingoBooster.BOOSTER_MAGNET_ID, GoodBingoBooster.NAME_BOOSTER_MAGNET),
        (GoodBingoBooster.CODE, GoodBingoBooster.BOOSTER_JOKER_ID, GoodBingoBooster.NAME_BOOSTER_JOKER),
        (GoodBingoItem.CODE, 0, GoodBingoItem.NAME),
        (GoodFake.CODE, BOOSTER_CRATE, CRATE),
        (GoodFake.CODE, BOOSTER_RANDOM_DAUBE, RANDOM_DAUBE),
    ];

    /// <summary>
    /// Looks only at the first good, so the list must not be empty.
    /// </summary>
    public static string ResolveBooster(this QuillmarGoodsList goods) => goods.Goods[0].ResolveBooster();

    public static string ResolveBooster(this QuillmarGood good) => ResolveBooster(good.TypeCode, good.ID);

    /// <returns>The bingo's name for one of its goods; empty for other goods.</returns>
    public static string ResolveBooster(string typeCode, int id) =>
        Known.FirstOrDefault(known => (known.Code, known.Id) == (typeCode, id)).Key ?? "";

    public static (string Code, int Id) ResolveBoosterData(string key)
    {
        // Without a match, Find returns a default tuple whose Code is null, which the pattern
        // rejects.
        if (Array.Find(Known, known => known.Key == key) is { Code: not null } found)
            return (found.Code, found.Id);
        QuillmarLogger.Error($"No booster type found matching string:{key}");
        return ("", 0);
    }

    /// <summary>The name of the goods' picture in the skin.</summary>
    public static string ResolveGoodsAssetKey(this QuillmarGoodsList goods) => goods.Goods[0].ResolveGoodsAssetKey();

    /// <summary>
    /// A GoodFake gets the booster prefix plus its key, so id 107 ends in "crate".
    /// </summary>
    public static string ResolveGoodsAssetKey(this QuillmarGood good) =>
        good is GoodFake ? GoodBingoBooster.NAME + good.ResolveBooster() : good.GoodName;
}
