namespace Kestrune.Client.Features.Bingo;

/// <summary>A bingo card. Its arrays have an entry for each tile, row by row.</summary>
public sealed class BingoTierModel
{
    public const string STATE_IN_PROGRESS = "I";

    /// <summary>The card has enough full lines, and waits to be collected.</summary>
    public const string STATE_COMPLETE = "C";

    public const string STATE_COLLECTED = "A";

    public const int NO_MAGNET = -1;

    public string state { get; set; } = "";

    /// <summary>The number of full lines. Each star in them counts as another line.</summary>
    public int currentBingos { get; set; }

    public int requiredBingos { get; set; }

    public int[] numberedTiles { get; set; } = [];

    public bool[] markedTiles { get; set; } = [];

    public bool[] starTiles { get; set; } = [];

    /// <summary>Whether each tile is under ice, which has to melt before the tile can be marked.</summary>
    public bool[] blockedTiles { get; set; } = [];

    /// <summary>For each tile the one that is marked together with it, or <see cref="NO_MAGNET"/>.</summary>
    public int[] magnetizedTiles { get; set; } = [];

    public QuillmarGoodsList?[] cratedTiles { get; set; } = [];

    public BombedTile?[] bombedTiles { get; set; } = [];

    /// <summary>The bombs that can still go off: none whose time is up, and none on a completed card.</summary>
    public IEnumerable<BombedTile> liveBombs =>
        state == STATE_IN_PROGRESS ? bombedTiles.OfType<BombedTile>().Where(bomb => bomb.IsActive) : [];

    public QuillmarGoodsList? jackpot { get; set; }
}

/// <summary>A small card, which pays a booster for its first full line.</summary>
public sealed class BingoMiniTierModel
{
    public int[] numberedTiles { get; set; } = [];

    public bool[] markedTiles { get; set; } = [];

    public QuillmarGoodsList? jackpot { get; set; }

    public Dictionary<string, int> boostersWon { get; set; } = [];
}

/// <summary>A bomb on a card. When its tile is marked in time, the bomb marks other tiles, too.</summary>
public sealed class BombedTile(int tile)
{
    /// <summary>The number of the bomb's tile.</summary>
    public int index => tile;

    /// <summary>Until when the bomb can go off, in Unix seconds.</summary>
    public long endDate { get; set; }

    public List<int> pattern { get; set; } = [];

    /// <summary>The kind of bomb, which is also the number of its picture.</summary>
    public int id { get; set; }

    public int tierIndex { get; set; }

    public bool IsActive => DateUtils.UnixTimestamp() < endDate;
}
