/*
 * Works out what a tile does from the first good in its list; later goods are ignored. Special
 * tiles hold a GoodFake whose ID is one of the constants below, and TileType turns that ID into an
 * eTileType for the controller. The single checks share IsMarker and First, so they accept a null
 * or empty list and answer false.
 */
namespace Kestrune.Client.Features.DiceBoard;

/// <summary>What a tile of the dice board does.</summary>
public enum eTileType
{
    /// <summary>
    /// Also the fallback for markers that TileType has no case for. The controller reads Goods[0]
    /// for this type, which works because a list without goods becomes empty instead.
    /// </summary>
    realGood = 0,
    /// <summary>
    /// Has no marker ID: a GoodCollectiblePack with a MaxRarity of 0 gives this type, while one
    /// with another MaxRarity counts as realGood.
    /// </summary>
    randomPack = 1,
    attackBoss = 2,
    banana = 3,
    teleport = 4,
    doublePrize = 5,
    prison = 6,
    wheel = 7,
    go = 8,
    empty = 9,
}

/// <summary>How the player's token moves.</summary>
public enum eMoveType
{
    /// <summary>The token walks from tile to tile.</summary>
    regular = 0,
    banana = 1,
    teleport = 2,
}

/// <summary>Recognises the special goods of the dice board, such as those that make a tile the prison.</summary>
public static class MonopolyGoodsExtension
{
    /// <summary>
    /// These IDs are compared with those of received goods, so changing one stops its tile from
    /// being recognised. They differ from the enum's numbers: 50 becomes attackBoss, which is 2.
    /// </summary>
    public const int BOSS_ATTACK = 50;
    public const int BANANA = 51;
    public const int TELEPORT = 52;
    public const int DOUBLE_PRIZE = 54;
    public const int PRISON = 55;
    public const int ROULETTE = 56;
    public const int GO_TILE = 57;
    /// <summary>
    /// TileType has no case for this ID, so a tile that starts with it is a realGood.
    /// </summary>
    public const int GO_ITEM = 58;
    public const int EMPTY = 59;

    public static bool IsMonopolyBossAttackTile(this QuillmarGoodsList? goods) => goods.IsMarker(BOSS_ATTACK);

    public static bool IsMonopolyBananaTile(this QuillmarGoodsList? goods) => goods.IsMarker(BANANA);

    public static bool IsMonopolyTeleportTile(this QuillmarGoodsList? goods) => goods.IsMarker(TELEPORT);

    public static bool IsMonopolyDoublePrizeTile(this QuillmarGoodsList? goods) => goods.IsMarker(DOUBLE_PRIZE);

    public static bool IsMonopolyPrisonTile(this QuillmarGoodsList? goods) => goods.IsMarker(PRISON);

    public static bool IsMonopolyRouletteTile(this QuillmarGoodsList? goods) => goods.IsMarker(ROULETTE);

    public static bool IsMonopolyGoTile(this QuillmarGoodsList? goods) => goods.IsMarker(GO_TILE);

    public static bool IsMonopolyGoItem(this QuillmarGoodsList? goods) => goods.IsMarker(GO_ITEM);

    /// <summary>
    /// Narrower than TileType: a null or empty list gives false here, although TileType calls a
    /// list without goods empty.
    /// </summary>
    public static bool IsMonopolyEmptyTile(this QuillmarGoodsList? goods) => goods.IsMarker(EMPTY);

    /// <summary>
    /// True for a marker with any ID, even one without a constant above.
    /// </summary>
    public static bool IsFakeItem(this QuillmarGoodsList? goods) => goods.First() is GoodFake;

    public static bool IsMonopolyRoll(this QuillmarGoodsList? goods) => goods.First() is GoodMonopolyRoll;

    public static bool IsMonopolyGetOutOfJail(this QuillmarGoodsList? goods) =>
        goods.First() is GoodMonopolyPrisonBreak;

    /// <summary>What a tile with these goods does.</summary>
    public static eTileType TileType(this QuillmarGoodsList goods) =>
        goods.First() switch
        {
            null => eTileType.empty,
            GoodFake marker => marker.ID switch
            {
                EMPTY => eTileType.empty,
                GO_TILE => eTileType.go,
                ROULETTE => eTileType.wheel,
                PRISON => eTileType.prison,
                DOUBLE_PRIZE => eTileType.doublePrize,
                TELEPORT => eTileType.teleport,
                BANANA => eTileType.banana,
                BOSS_ATTACK => eTileType.attackBoss,
                _ => eTileType.realGood,
            },
            GoodCollectiblePack { MaxRarity: 0 } => eTileType.randomPack,
            _ => eTileType.realGood,
        };

    /// <summary>
    /// Both type and ID must match, so a real good with the ID 55 doesn't make a prison.
    /// </summary>
    private static bool IsMarker(this QuillmarGoodsList? goods, int id) =>
        goods.First() is GoodFake marker && marker.ID == id;

    private static QuillmarGood? First(this QuillmarGoodsList? goods) => goods?.Goods.FirstOrDefault();
}
