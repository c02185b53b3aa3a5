namespace Kestrune.Client.Features.Tiles;

/// <summary>What a drawn tile has brought.</summary>
public sealed class TileMatchingDrawTileModel
{
    public string tierState { get; set; } = "";

    /// <summary>Draws that are left.</summary>
    public long mainCurrencyBalance { get; set; }

    public TileMatchingTileModel flippedTile { get; set; } = new();

    public TilesContainerModel tileContainer { get; set; } = new();

    public ProgressModel? tierProgress { get; set; }

    public BoosterProgressModel? boosterProgress { get; set; }

    /// <summary>The tile has filled the booster bar, which brings this.</summary>
    public QuillmarGoodsList? awardableBooster { get; set; }

    /// <summary>What was in a gift.</summary>
    public QuillmarGoodsList? tileGood { get; set; }

    /// <inheritdoc cref="TileMatchingProgressModel.nextTile"/>
    public TileMatchingTileModel? nextTile { get; set; }
}

/// <summary>The player has paid for a full bar, or given up.</summary>
public sealed class TileMatchingReviveModel
{
    /// <summary>He has paid.</summary>
    public bool usedRevive { get; set; }

    public long gemBalance { get; set; }

    public string tierState { get; set; } = "";

    public ProgressModel? tierProgress { get; set; }

    public TilesContainerModel tileContainer { get; set; } = new();
}

/// <summary>The hammer has broken a tile.</summary>
public sealed class TileMatchingUseHammerBoosterModel
{
    /// <summary>Hammers that are left.</summary>
    public int tileBreakerBoosterBalanace { get; set; }

    public TileMatchingTileModel removedTile { get; set; } = new();

    public TilesContainerModel tileContainerData { get; set; } = new();
}

/// <summary>A twin has come from the booster.</summary>
public sealed class TileMatchingUseTwinBoosterModel
{
    public string tierState { get; set; } = "";

    public ProgressModel tierProgress { get; set; } = new();

    /// <summary>Twins that are left.</summary>
    public int twinBreakerBoosterBalanace { get; set; }

    public TileMatchingTileModel twinTile { get; set; } = new();

    public TilesContainerModel tileContainer { get; set; } = new();
}

/// <summary>The prize of a tier or of the plan was paid.</summary>
public sealed class TileMatchingCollectionModel
{
    /// <summary>"C" when that was the last tier, and the plan's prize waits.</summary>
    public string planState { get; set; } = "";

    public QuillmarGoodsList goods { get; set; } = new();
}
