namespace Kestrune.Client.Features.Bingo;

/// <summary>A card. Everything about its tiles stands in lists as long as the card, row by row.</summary>
public sealed class BingoTierModel
{
    public const string STATE_IN_PROGRESS = "I";

    /// <summary>It waits to be collected.</summary>
    public const string STATE_COMPLETE = "C";

    public const string STATE_COLLECTED = "A";

    public const int NO_MAGNET = -1;

    public string state { get; set; } = "";

    /// <summary>Full lines.</summary>
    public int currentBingos { get; set; }

    public int requiredBingos { get; set; }

    public int[] numberedTiles { get; set; } = [];

    public bool[] markedTiles { get; set; } = [];

    public bool[] starTiles { get; set; } = [];

    /// <summary>Under ice, which has to go before the tile can be marked.</summary>
    public bool[] blockedTiles { get; set; } = [];

    /// <summary>The tile that is marked together with this one, or <see cref="NO_MAGNET"/>.</summary>
    public int[] magnetizedTiles { get; set; } = [];

    public QuillmarGoodsList?[] cratedTiles { get; set; } = [];

    public BombedTile?[] bombedTiles { get; set; } = [];

    public QuillmarGoodsList? jackpot { get; set; }
}

/// <summary>A small card, which pays a booster.</summary>
public sealed class BingoMiniTierModel
{
    public int[] numberedTiles { get; set; } = [];

    public bool[] markedTiles { get; set; } = [];

    public QuillmarGoodsList? jackpot { get; set; }

    public Dictionary<string, int> boostersWon { get; set; } = [];
}

/// <summary>A bomb on a card. A ball that reaches it in time marks the whole pattern.</summary>
public sealed class BombedTile(int tile)
{
    /// <summary>Its own tile.</summary>
    public int index => tile;

    /// <summary>Unix seconds until which it can go off.</summary>
    public long endDate { get; set; }

    public List<int> pattern { get; set; } = [];

    /// <summary>Its kind, which has a picture.</summary>
    public int id { get; set; }

    public int tierIndex { get; set; }

    public bool IsActive => DateUtils.UnixTimestamp() < endDate;
}
