namespace Kestrune.Client.Features.Tiles;

/// <summary>The answer when the player has drawn a tile.</summary>
public sealed class TileMatchingDrawTileModel
{
    public string tierState { get; set; } = "";

    /// <summary>How many draws the player has left.</summary>
    public long mainCurrencyBalance { get; set; }

    public TileMatchingTileModel flippedTile { get; set; } = new();

    public TilesContainerModel tileContainer { get; set; } = new();

    public ProgressModel? tierProgress { get; set; }

    public BoosterProgressModel? boosterProgress { get; set; }

    /// <summary>The booster that the player gets because this tile has filled the booster bar; null if it hasn't.</summary>
    public QuillmarGoodsList? awardableBooster { get; set; }

    /// <summary>The goods in the drawn gift; null if the tile isn't a gift.</summary>
    public QuillmarGoodsList? tileGood { get; set; }

    /// <inheritdoc cref="TileMatchingProgressModel.nextTile"/>
    public TileMatchingTileModel? nextTile { get; set; }
}

/// <summary>The answer when the player has paid to turn a full bar into stars, or has given up its tiles.</summary>
public sealed class TileMatchingReviveModel
{
    /// <summary>Whether the player has paid to turn the tiles into stars; false if they were given up.</summary>
    public bool usedRevive { get; set; }

    public long gemBalance { get; set; }

    public string tierState { get; set; } = "";

    public ProgressModel? tierProgress { get; set; }

    public TilesContainerModel tileContainer { get; set; } = new();
}

/// <summary>The answer when the hammer has broken a tile.</summary>
public sealed class TileMatchingUseHammerBoosterModel
{
    /// <summary>How many hammers are left.</summary>
    public int tileBreakerBoosterBalanace { get; set; }

    public TileMatchingTileModel removedTile { get; set; } = new();

    public TilesContainerModel tileContainerData { get; set; } = new();
}

/// <summary>The answer when the player has used a twin.</summary>
public sealed class TileMatchingUseTwinBoosterModel
{
    public string tierState { get; set; } = "";

    public ProgressModel tierProgress { get; set; } = new();

    /// <summary>How many twins are left.</summary>
    public int twinBreakerBoosterBalanace { get; set; }

    public TileMatchingTileModel twinTile { get; set; } = new();

    public TilesContainerModel tileContainer { get; set; } = new();
}

/// <summary>The answer when the player has collected the prize of a tier or of the plan.</summary>
public sealed class TileMatchingCollectionModel
{
    /// <summary>The state of the plan: "C" when the last tier was collected, and the plan's prize waits.</summary>
    public string planState { get; set; } = "";

    public QuillmarGoodsList goods { get; set; } = new();
}
