namespace Kestrune.Client.Features.Bingo;

/// <summary>The answer to a draw: all that it has changed.</summary>
public sealed class BingoDrawBallModel
{
    /// <summary>The player's balls after the draw was paid, without those from crates.</summary>
    public int bingoItemsBalance { get; set; }

    public List<int> drawnBingoBalls { get; set; } = [];

    /// <summary>The changes of each card, in the order of the cards.</summary>
    public List<TierUpdateDataModel> tierUpdates { get; set; } = [];

    /// <summary>The changes of each small card.</summary>
    public List<TierUpdateDataModel> miniTierUpdates { get; set; } = [];

    /// <summary>The small cards that replace completed ones, by their places.</summary>
    public Dictionary<int, BingoMiniTierModel> newMiniTiers { get; set; } = [];

    public int duplicationBarPointsEarned { get; set; }

    public int duplicationBarPointsTotal { get; set; }

    public int duplicationBarThreshold { get; set; }

    /// <summary>
    /// The name of the booster or crate that the bar for repeated numbers pays from now on; null when the answer doesn't say.
    /// </summary>
    public string? currentDuplicationBooster { get; set; }

    public int currentDuplicationBoosterQuantity { get; set; }

    public string? nextDuplicationBooster { get; set; }

    /// <summary>How many boosters the player has, by the boosters' names; null when the answer doesn't say.</summary>
    public Dictionary<string, int>? boostersInventory { get; set; }
}

/// <summary>The changes of a card after a draw or a joker.</summary>
public sealed class TierUpdateDataModel
{
    public string state { get; set; } = "";

    public int tierIndex { get; set; }

    public List<int> daubedTiles { get; set; } = [];

    public List<int> meltedTiles { get; set; } = [];

    public List<int> randomDaubedTiles { get; set; } = [];

    /// <summary>The bombs that the draw has laid on the card.</summary>
    public List<BombedTile> bombTiles { get; set; } = [];

    public List<BombedTile> explodedBombs { get; set; } = [];

    /// <summary>
    /// The goods in each new crate by the number of the crate's tile, in the order in which the crates fly to the card.
    /// </summary>
    public OrderedDictionary<int, QuillmarGoodsList> crateTiles { get; set; } = [];

    public int currentBingos { get; set; }
}

/// <summary>The answer to the collection of a card or of the plan's prize.</summary>
public sealed class BingoCollectionModel
{
    /// <summary>Whether a card's prize was collected, or that of the whole plan.</summary>
    public enum eCollectionType
    {
        tier = 0,
        plan = 1,
    }

    public eCollectionType collectionType { get; set; }

    /// <summary>The number of the collected card; -1 for the plan's prize.</summary>
    public int tierIndex { get; set; } = -1;

    public QuillmarGoodsList? goods { get; set; }
}

/// <summary>The answer to the use of a joker, which marks a tile.</summary>
/// <param name="tileIndex">The number of the tile that the joker has marked.</param>
/// <param name="tierUpdateData">The changes of the card.</param>
/// <param name="balance">How many jokers are left.</param>
public sealed record BingoUseJokerBoosterModel(int tileIndex, TierUpdateDataModel tierUpdateData, int balance);

/// <summary>The answer to the use of a magnet, which links two tiles of a card.</summary>
public sealed record BingoUseMagnetBoosterModel(int tierIndex, int tileIndex_1, int tileIndex_2, int balance);

/// <summary>The answer to the use of the booster that melts a tile's ice.</summary>
public sealed record BingoUseBlockBreakerBoosterModel(int tierIndex, int tileIndex, int balance);

/// <summary>What a booster's button shows and does.</summary>
/// <param name="template">The button's view; null when the skin has none.</param>
public sealed record BoosterButtonData(string key, Template? template, Action onClick);
