namespace Kestrune.Client.Features.Snakes;

/// <summary>How things stand. Without a plan or a progress there is nothing: 0, an empty text or none.</summary>
public abstract partial class BaseSnLController
{
    private SnLExclusiveStageModel? exclusive => activePlan?.exclusive;

    public bool hasNewPlanFtue => activePlan is { isFtueFinished: false };

    /// <summary>Rolls that the guide gives. They are counted already, and should be seen when it ends.</summary>
    public int ftueAwardedRegularRolls => activePlan?.ftueAwardedDice ?? 0;

    public int regularRollsAmount => progress?.regularDiceBalance ?? activePlan?.regularDiceBalance ?? 0;

    /// <summary>0 when the next roll of the exclusive stage costs nothing.</summary>
    public int exclusiveRollGemCost => exclusive?.nextExclusiveSpinGemCost ?? 0;

    /// <summary>What the button that rolls says: rolls, or in the exclusive stage gems.</summary>
    public int rollsAmount => isExclusiveStageActive ? exclusiveRollGemCost : regularRollsAmount;

    /// <summary>Rolls that a full bar brings in games.</summary>
    public int rollsAmountToBeAwardedFromIngame => activePlan?.rollsAmountToBeAwarded ?? 0;

    public override int rewardAmount => rollsAmountToBeAwardedFromIngame;

    /// <summary>There are rolls to play with.</summary>
    public override int indicatorCount => isPlanActive ? regularRollsAmount : 0;

    public int diceManiaBalance => progress?.diceManaBalance ?? 0;

    public int diceManiaThreshold => progress?.diceManiaThreshold ?? 0;

    /// <summary>The next roll costs nothing, and has many dice.</summary>
    public bool isDiceManiaFull => progress != null && diceManiaBalance >= diceManiaThreshold;

    public virtual int gemBalance => progress?.gemBalance ?? 0;

    /// <summary>Counted from 1.</summary>
    public int currentTier => progress?.currentTier ?? 0;

    /// <summary>The tier with which the plan's prize is won.</summary>
    public int tiersAmount => progress?.numberOfTiersToNextJackpot ?? 0;

    public string tierState => progress?.tierState ?? "";

    public string planState => progress?.planState ?? "";

    public string exclusiveTierState => exclusive?.tierState ?? "";

    public int currentRegularTileIndex => progress?.playerCurrentTile ?? 0;

    public int currentExclusiveTileIndex => exclusive?.playerCurrentTile ?? 0;

    public int currentTileIndex => isExclusiveStageActive ? currentExclusiveTileIndex : currentRegularTileIndex;

    public bool isExclusiveStageActive => progress?.isExclusiveStageActive == true;

    public bool hasPlanGoods => GetPlanGoods() is { Goods.Count: > 0 };

    public int regularTilesCount => progress?.boardTiles.Count ?? 0;

    public int exclusiveTilesCount => exclusive?.boardTiles.Count ?? 0;

    public int tilesCount => isExclusiveStageActive ? exclusiveTilesCount : regularTilesCount;

    public QuillmarGoodsList? GetPlanGoods() => progress?.planPrizes;

    public QuillmarGoodsList? GetTierGoods() => progress?.tierPrizes;

    public QuillmarGoodsList? GetExclusiveTierGoods() => exclusive?.tierPrizes;

    /// <summary>What lies on a tile of the tier's board; <see cref="TileTypes"/> knows what it does.</summary>
    public QuillmarGoodsList? GetRegularTileType(int tileIndex) => progress?.boardTiles.ElementAtOrDefault(tileIndex);

    /// <inheritdoc cref="GetRegularTileType"/>
    public QuillmarGoodsList? GetExclusiveTileType(int tileIndex) =>
        exclusive?.boardTiles.ElementAtOrDefault(tileIndex);

    /// <summary>The same on the board that is played.</summary>
    public QuillmarGoodsList? GetTileType(int tileIndex) =>
        isExclusiveStageActive ? GetExclusiveTileType(tileIndex) : GetRegularTileType(tileIndex);

    public bool CanUseRollRegular() => regularRollsAmount > 0 || isDiceManiaFull;
}
