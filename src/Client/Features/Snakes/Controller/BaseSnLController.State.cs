namespace Kestrune.Client.Features.Snakes;

/// <summary>The state of both boards, and the player's rolls and gems.</summary>
public abstract partial class BaseSnLController
{
    private SnLExclusiveStageModel? exclusive => activePlan?.exclusive;

    public bool hasNewPlanFtue => activePlan is { isFtueFinished: false };

    /// <summary>
    /// The rolls that the introduction gives; 0 when it is over. The player's number of rolls already contains them, but the
    /// button shows them only after the introduction.
    /// </summary>
    public int ftueAwardedRegularRolls => activePlan?.ftueAwardedDice ?? 0;

    public int regularRollsAmount => progress?.regularDiceBalance ?? activePlan?.regularDiceBalance ?? 0;

    /// <summary>The price of the next roll in the exclusive stage, in gems; 0 when it is free, or not known yet.</summary>
    public int exclusiveRollGemCost => exclusive?.nextExclusiveSpinGemCost ?? 0;

    /// <summary>The player's rolls or, in the exclusive stage, the price of the next roll in gems.</summary>
    public int rollsAmount => isExclusiveStageActive ? exclusiveRollGemCost : regularRollsAmount;

    /// <summary>How many rolls a full bar brings in a game.</summary>
    public int rollsAmountToBeAwardedFromIngame => activePlan?.rollsAmountToBeAwarded ?? 0;

    public override int rewardAmount => rollsAmountToBeAwardedFromIngame;

    /// <summary>How many rolls the player has; 0 without a plan.</summary>
    public override int indicatorCount => isPlanActive ? regularRollsAmount : 0;

    public int diceManiaBalance => progress?.diceManaBalance ?? 0;

    public int diceManiaThreshold => progress?.diceManiaThreshold ?? 0;

    /// <summary>Whether the next roll on the regular board is a dice mania, which is free and has several dice.</summary>
    public bool isDiceManiaFull => progress != null && diceManiaBalance >= diceManiaThreshold;

    public virtual int gemBalance => progress?.gemBalance ?? 0;

    /// <summary>The number of the present tier, from 1; 0 while it isn't known.</summary>
    public int currentTier => progress?.currentTier ?? 0;

    /// <summary>The number of the tier with which the plan's prize is won.</summary>
    public int tiersAmount => progress?.numberOfTiersToNextJackpot ?? 0;

    public string tierState => progress?.tierState ?? "";

    public string planState => progress?.planState ?? "";

    public string exclusiveTierState => exclusive?.tierState ?? "";

    /// <summary>Whether the player has won a prize on the present board that has to be collected before the next roll.</summary>
    public bool isPrizeWaiting =>
        isExclusiveStageActive
            ? exclusiveTierState == SnLPlanProgressModel.STATE_COMPLETE
            : tierState == SnLPlanProgressModel.STATE_COMPLETE || planState == SnLPlanProgressModel.STATE_COMPLETE;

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

    /// <summary>
    /// The goods on a tile of the regular board, the first of which says the tile's type; null for a missing tile.
    /// </summary>
    public QuillmarGoodsList? GetRegularTileType(int tileIndex) => progress?.boardTiles.ElementAtOrDefault(tileIndex);

    /// <summary>
    /// The goods on a tile of the exclusive stage, the first of which says the tile's type; null for a missing tile.
    /// </summary>
    public QuillmarGoodsList? GetExclusiveTileType(int tileIndex) =>
        exclusive?.boardTiles.ElementAtOrDefault(tileIndex);

    /// <summary>The goods on a tile of the board that is being played; null for a missing tile.</summary>
    public QuillmarGoodsList? GetTileType(int tileIndex) =>
        isExclusiveStageActive ? GetExclusiveTileType(tileIndex) : GetRegularTileType(tileIndex);

    public bool CanUseRollRegular() => regularRollsAmount > 0 || isDiceManiaFull;
}
