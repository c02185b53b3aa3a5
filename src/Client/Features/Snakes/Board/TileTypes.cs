namespace Kestrune.Client.Features.Snakes;

/// <summary>What the tiles of a board do. The first thing that lies on one says it.</summary>
public sealed class TileTypes : IGoodFakeExtension
{
    /// <summary>How the token leaves every tile that doesn't send it anywhere.</summary>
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

    /// <summary>The marker that opens the stage whose rolls cost gems.</summary>
    public const int ID_EXCLUSIVE_STAGE = 116;

    /// <summary>The markers by their numbers. Those from 50 to 59 lie on the dice board.</summary>
    private static readonly Dictionary<int, string> fakeGoodsMap = new()
    {
        [50] = BOSS_ATTACK,
        [51] = BANANA,
        [52] = TELEPORT,
        [54] = DOUBLE_PRIZE,
        [55] = PRISON,
        [56] = SPIN,
        [57] = GO_TILE,
        [58] = GO_ITEM,
        [59] = EMPTY,
        [113] = SNAKE,
        [114] = LADDER,
        [115] = DICE_MANIA,
        [ID_EXCLUSIVE_STAGE] = EXCLUSIVE_STAGE,
        [117] = JUMPER,
        [118] = RANDOM_GOOD,
        [119] = START,
        [120] = END,
        [121] = ONE_WAY_TELEPORT,
    };

    /// <summary>Those that send the token somewhere else.</summary>
    private static readonly string[] movements = [BANANA, TELEPORT, JUMPER, SNAKE, LADDER, ONE_WAY_TELEPORT];

    /// <summary>What a tile does on which these goods lie; there has to be one.</summary>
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
