namespace Kestrune.Client.Features.DiceBoard;

/// <summary>The state of the board. Without a plan or a progress, values are 0, empty or null.</summary>
public abstract partial class BaseMonopolyController
{
    /// <summary>The first steps; null when the player doesn't need them.</summary>
    public MonopolyFtueModel? ftue { get; internal set; }

    public bool hasNewPlanFtue => ftue != null;

    /// <summary>The rolls that the first steps give. They are counted already, but shown only when these end.</summary>
    public int ftueAwardedDice => ftue?.dicesAwarded ?? 0;

    public int currentDiceAmount => progress?.diceAmount ?? activePlan?.diceBalance ?? 0;

    /// <summary>The rolls that a full bar brings in games.</summary>
    public int diceAwardedAmount => progress?.diceAmountToBeAwarded ?? activePlan?.diceAmountToBeAwarded ?? 0;

    public override int rewardAmount => diceAwardedAmount;

    /// <summary>How many rolls the player has.</summary>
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

    /// <summary>Whether the player has a prize to collect, or a way out of prison to choose.</summary>
    public bool hasToDecide =>
        isInPrison
        || tierState == MonopolyProgressModel.STATE_COMPLETE
        || planState == MonopolyProgressModel.STATE_COMPLETE;

    public int prisonGemCost => progress?.outOfPrisonPrice ?? 0;

    public int outOfPrisonRequiredRoll => progress?.outOfPrisonRequiredRoll ?? 0;

    public bool isDoublePrizeActive => progress?.isDoublePrizeActive == true;

    /// <summary>The items that fill the bar in games.</summary>
    public int ingameItemCap => awardData?.stageThreshold ?? 0;

    public int ingameItemBalance => awardData?.gameItemsBalance ?? 0;

    public QuillmarGoodsList? GetTierGoods() => progress?.tierPrizes;

    public QuillmarGoodsList? GetPlanGoods() => progress?.planPrizes;

    /// <summary>The prize of the last roll.</summary>
    public QuillmarGoodsList? GetTileGoods() => progress?.tilePrize;

    /// <returns>What lies on a tile. Ids beyond the ends stand for the first or the last tile.</returns>
    public QuillmarGoodsList? GetTileGoods(int tileId) =>
        progress?.tiles is { Count: > 0 } tiles ? tiles[Math.Clamp(tileId, 0, tiles.Count - 1)] : null;

    /// <inheritdoc cref="GetTileGoods(int)"/>
    public eTileType GetTileType(int tileId) => GetTileGoods(tileId)?.TileType() ?? eTileType.empty;

    public eTileType GetCurrentTileType() => GetTileType(playerCurrentTile);

    /// <returns>The number of the tile, or -1.</returns>
    public int FindFirstTileOfType(eTileType tileType) =>
        progress?.tiles?.FindIndex(goods => goods.TileType() == tileType) ?? -1;

    public int GetPrisonTileId() => FindFirstTileOfType(eTileType.prison);

    public int GetGoTileId() => FindFirstTileOfType(eTileType.go);
}
