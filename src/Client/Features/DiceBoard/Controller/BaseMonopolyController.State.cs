namespace Kestrune.Client.Features.DiceBoard;

/// <summary>The part of the dice board's controller that tells the state of the board.</summary>
public abstract partial class BaseMonopolyController
{
    /// <summary>The introduction that the player has yet to see; null for none.</summary>
    public MonopolyFtueModel? ftue { get; internal set; }

    public bool hasNewPlanFtue => ftue != null;

    /// <summary>
    /// The rolls that the introduction gives. The player's balance contains them, but the board shows them only after the
    /// introduction.
    /// </summary>
    public int ftueAwardedDice => ftue?.dicesAwarded ?? 0;

    public int currentDiceAmount => progress?.diceAmount ?? activePlan?.diceBalance ?? 0;

    /// <summary>How many rolls the player wins for filling the dice board's bar in a game.</summary>
    public int diceAwardedAmount => progress?.diceAmountToBeAwarded ?? activePlan?.diceAmountToBeAwarded ?? 0;

    public override int rewardAmount => diceAwardedAmount;

    /// <summary>The player's rolls, for the badge of the lobby's button; 0 without an active plan.</summary>
    public override int indicatorCount => isPlanActive ? currentDiceAmount : 0;

    public string tierState => progress?.tierState ?? "";

    public string planState => progress?.planState ?? "";

    public int currentTier => progress?.currentTier ?? 0;

    public int tiersAmount => progress?.tiersAmount ?? 0;

    public int playerCurrentTile => progress?.playerCurrentTile ?? 0;

    public int bossMaxHealth => progress?.bossMaxHealth ?? 0;

    public int bossRemainingHealth => progress?.bossRemainingHealth ?? 0;

    public bool bossIsDead => progress?.bossIsDead == true;

    public int goBarBalance => progress?.goBalance ?? 0;

    public int goBarThreshold => progress?.goThreshold ?? 0;

    public bool isGoBarFull => progress?.isGoBarFull == true;

    public virtual int gemBalance => progress?.gemBalance ?? 0;

    public bool isInPrison => progress?.isInPrison == true;

    /// <summary>Whether the player has a prize to collect, or is in prison.</summary>
    public bool hasToDecide =>
        isInPrison
        || tierState == MonopolyProgressModel.STATE_COMPLETE
        || planState == MonopolyProgressModel.STATE_COMPLETE;

    public int prisonGemCost => progress?.outOfPrisonPrice ?? 0;

    public int outOfPrisonRequiredRoll => progress?.outOfPrisonRequiredRoll ?? 0;

    public bool isDoublePrizeActive => progress?.isDoublePrizeActive == true;

    /// <summary>How many items fill the dice board's bar in a game; 0 while that isn't known yet.</summary>
    public int ingameItemCap => awardData?.stageThreshold ?? 0;

    public int ingameItemBalance => awardData?.gameItemsBalance ?? 0;

    public QuillmarGoodsList? GetTierGoods() => progress?.tierPrizes;

    public QuillmarGoodsList? GetPlanGoods() => progress?.planPrizes;

    /// <summary>The prize of the last roll since the progress was loaded; null or empty for none.</summary>
    public QuillmarGoodsList? GetTileGoods() => progress?.tilePrize;

    /// <returns>
    /// What lies on a tile; null before the board is known. Ids beyond the ends stand for the first or the last tile.
    /// </returns>
    public QuillmarGoodsList? GetTileGoods(int tileId) =>
        progress?.tiles is { Count: > 0 } tiles ? tiles[Math.Clamp(tileId, 0, tiles.Count - 1)] : null;

    /// <summary>What a tile does; <see cref="eTileType.empty"/> before the board is known.</summary>
    public eTileType GetTileType(int tileId) => GetTileGoods(tileId)?.TileType() ?? eTileType.empty;

    public eTileType GetCurrentTileType() => GetTileType(playerCurrentTile);

    /// <returns>The id of the tile, from 0; -1 when there is none of this type.</returns>
    public int FindFirstTileOfType(eTileType tileType) =>
        progress?.tiles?.FindIndex(goods => goods.TileType() == tileType) ?? -1;

    public int GetPrisonTileId() => FindFirstTileOfType(eTileType.prison);

    public int GetGoTileId() => FindFirstTileOfType(eTileType.go);
}
