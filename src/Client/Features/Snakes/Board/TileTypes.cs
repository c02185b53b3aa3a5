namespace Kestrune.Client.Features.Snakes;

/// <summary>The types of tiles in snakes and ladders. The first good on a tile says which type the tile has.</summary>
public sealed class TileTypes : IGoodFakeExtension
{
    /// <summary>The movement type of the tiles from which the token simply walks on.</summary>
    public const string REGULAR_MOVEMENT = "regular";

    public const string BANANA = "banana";
    public const string TELEPORT = "teleport";
    public const string JUMPER = "jumper";
    public const string SNAKE = "snake";
    public const string LADDER = "ladder";
    public const string ONE_WAY_TELEPORT = "oneWayTeleport";
    public const string START = "start";
    public const string END = "end";
    public const string EXCLUSIVE_STAGE = "exclusive";
    public const string BOSS_ATTACK = "bossAttack";
    public const string EMPTY = "empty";
    public const string REAL_GOOD = "realGood";
    public const string GOOD_CHEST = "chest";
    public const string RANDOM_GOOD = "randomGoodChest";
    public const string RANDOM_PACK = "randomPack";
    public const string SPIN = "spin";
    public const string DOUBLE_PRIZE = "doublePrize";
    public const string PRISON = "prison";
    public const string DICE_MANIA = "diceMania";
    public const string GO_TILE = "goTile";
    public const string GO_ITEM = "goItem";

    // The ids of the goods that stand for tile types. The dice board also uses those from 50 to 59.
    public const int ID_BOSS_ATTACK = 50;
    public const int ID_BANANA = 51;
    public const int ID_TELEPORT = 52;
    public const int ID_DOUBLE_PRIZE = 54;
    public const int ID_PRISON = 55;
    public const int ID_SPIN = 56;
    public const int ID_GO_TILE = 57;
    public const int ID_GO_ITEM = 58;
    public const int ID_EMPTY = 59;
    public const int ID_SNAKE = 113;
    public const int ID_LADDER = 114;
    public const int ID_DICE_MANIA = 115;
    public const int ID_EXCLUSIVE_STAGE = 116;
    public const int ID_JUMPER = 117;
    public const int ID_RANDOM_GOOD = 118;
    public const int ID_START = 119;
    public const int ID_END = 120;
    public const int ID_ONE_WAY_TELEPORT = 121;

    private static readonly Dictionary<int, string> fakeGoodsMap = new()
    {
        [ID_BOSS_ATTACK] = BOSS_ATTACK,
        [ID_BANANA] = BANANA,
        [ID_TELEPORT] = TELEPORT,
        [ID_DOUBLE_PRIZE] = DOUBLE_PRIZE,
        [ID_PRISON] = PRISON,
        [ID_SPIN] = SPIN,
        [ID_GO_TILE] = GO_TILE,
        [ID_GO_ITEM] = GO_ITEM,
        [ID_EMPTY] = EMPTY,
        [ID_SNAKE] = SNAKE,
        [ID_LADDER] = LADDER,
        [ID_DICE_MANIA] = DICE_MANIA,
        [ID_EXCLUSIVE_STAGE] = EXCLUSIVE_STAGE,
        [ID_JUMPER] = JUMPER,
        [ID_RANDOM_GOOD] = RANDOM_GOOD,
        [ID_START] = START,
        [ID_END] = END,
        [ID_ONE_WAY_TELEPORT] = ONE_WAY_TELEPORT,
    };

    /// <summary>The types of tiles that send the token elsewhere.</summary>
    private static readonly string[] movements = [BANANA, TELEPORT, JUMPER, SNAKE, LADDER, ONE_WAY_TELEPORT];

    /// <summary>The type of a tile with these goods. There must be at least one.</summary>
    public static string GetTileType(QuillmarGoodsList goods) =>
        goods.Goods[0] switch
        {
            GoodBag => GOOD_CHEST,
            GoodCollectiblePack { MaxRarity: 0 } => RANDOM_PACK,
            GoodFake marker => marker.GoodName,
            _ => REAL_GOOD,
        };

    public static string GetMovementType(string tileType) => movements.Contains(tileType) ? tileType : REGULAR_MOVEMENT;

    public bool ResolveGoodName(GoodFake goodFake, out string name)
    {
        name = fakeGoodsMap.GetValueOrDefault(goodFake.ID, "");
        return name != "";
    }
}
