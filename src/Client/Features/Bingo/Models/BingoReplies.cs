namespace Kestrune.Client.Features.Bingo;

/// <summary>What a draw has done.</summary>
public sealed class BingoDrawBallModel
{
    /// <summary>Once the draw is paid, and before crates give any.</summary>
    public int bingoItemsBalance { get; set; }

    public List<int> drawnBingoBalls { get; set; } = [];

    /// <summary>One for each card, in their order.</summary>
    public List<TierUpdateDataModel> tierUpdates { get; set; } = [];

    /// <summary>One for each small card.</summary>
    public List<TierUpdateDataModel> miniTierUpdates { get; set; } = [];

    /// <summary>Small cards that take the place of full ones.</summary>
    public Dictionary<int, BingoMiniTierModel> newMiniTiers { get; set; } = [];

    public int duplicationBarPointsEarned { get; set; }

    public int duplicationBarPointsTotal { get; set; }

    public int duplicationBarThreshold { get; set; }

    /// <summary>What the bar pays from now on.</summary>
    public string? currentDuplicationBooster { get; set; }

    public int currentDuplicationBoosterQuantity { get; set; }

    public string? nextDuplicationBooster { get; set; }

    /// <summary>All that the player owns; none when the answer doesn't say.</summary>
    public Dictionary<string, int>? boostersInventory { get; set; }
}

/// <summary>What a draw or a joker has done to a card.</summary>
public sealed class TierUpdateDataModel
{
    public string state { get; set; } = "";

    public int tierIndex { get; set; }

    public List<int> daubedTiles { get; set; } = [];

    public List<int> meltedTiles { get; set; } = [];

    public List<int> randomDaubedTiles { get; set; } = [];

    /// <summary>New ones.</summary>
    public List<BombedTile> bombTiles { get; set; } = [];

    public List<BombedTile> explodedBombs { get; set; } = [];

    /// <summary>New ones, in the order in which they are handed out.</summary>
    public OrderedDictionary<int, QuillmarGoodsList> crateTiles { get; set; } = [];

    public int currentBingos { get; set; }
}

/// <summary>A card or the plan was collected.</summary>
public sealed class BingoCollectionModel
{
    public enum eCollectionType
    {
        tier = 0,
        plan = 1,
    }

    public eCollectionType collectionType { get; set; }

    /// <summary>-1 for the plan.</summary>
    public int tierIndex { get; set; } = -1;

    public QuillmarGoodsList? goods { get; set; }
}

/// <param name="tileIndex">The tile that it hit.</param>
/// <param name="tierUpdateData">What that has done.</param>
/// <param name="balance">Jokers left.</param>
public sealed record BingoUseJokerBoosterModel(int tileIndex, TierUpdateDataModel tierUpdateData, int balance);

/// <summary>Two tiles of a card are marked together from now on.</summary>
public sealed record BingoUseMagnetBoosterModel(int tierIndex, int tileIndex_1, int tileIndex_2, int balance);

/// <summary>The ice of a tile is gone.</summary>
public sealed record BingoUseBlockBreakerBoosterModel(int tierIndex, int tileIndex, int balance);

/// <summary>What a booster's button needs.</summary>
/// <param name="template">Its view; none when the skin has none.</param>
public sealed record BoosterButtonData(string key, Template? template, Action onClick);
