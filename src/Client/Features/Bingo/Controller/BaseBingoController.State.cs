namespace Kestrune.Client.Features.Bingo;

/// <summary>The part of the bingo's controller that tells the state of the plan, the cards and their tiles.</summary>
public abstract partial class BaseBingoController
{
    public string planState => progress?.planState ?? "";

    public virtual int gemBalance => progress?.gemsBalance ?? 0;

    /// <summary>Whether the player still has to see the introduction.</summary>
    public bool hasNewPlanFtue => progress is { completedFtue: false };

    public int ftueAwardedBingoItems => progress?.ftueAwardedBingoItems ?? 0;

    public int bingoItemsCount => progress?.bingoItemsBalance ?? activePlan?.bingoItemsBalance ?? 0;

    public int singleBallCost => progress?.singleBallDrawCost ?? activePlan?.singleBallDrawCost ?? 0;

    public int multiBallAmount => activePlan?.multiBallAmount ?? 0;

    public int multiBallCost => progress?.multipleBallsDrawCost ?? 0;

    public int tierCount => progress?.tiers.Count ?? 0;

    public int miniTierCount => progress?.miniTiers.Count ?? 0;

    /// <summary>How many cards have to be collected for the plan's prize.</summary>
    public int totalTiersRequired => activePlan?.totalTiersRequired ?? 0;

    /// <summary>How many cards the player has collected in this plan.</summary>
    public int currentNumberOfTiers => progress?.currentNumberOfTiers ?? 0;

    public int duplicationBarPoints => progress?.duplicationBarPoints ?? 0;

    public int duplicationBarThreshold => progress?.duplicationBarThreshold ?? 0;

    /// <summary>How full the bar for repeated numbers is, from 0 to 1.</summary>
    public float duplicationBarProgression =>
        duplicationBarThreshold < 1 ? 0 : (float)duplicationBarPoints / duplicationBarThreshold;

    public string? currentBarBooster => progress?.currentBarBooster;

    public string? nextBarBooster => progress?.nextBarBooster;

    public bool hasCompletedTiers => GetNextCompletedTierIndex() >= 0;

    /// <summary>1 while the player has enough balls for a draw, otherwise 0.</summary>
    public override int indicatorCount => singleBallCost > 0 && bingoItemsCount >= singleBallCost ? 1 : 0;

    public QuillmarGoodsList? GetPlanGoods() => activePlan?.planJackpot;

    /// <returns>The index of the first card whose prize waits to be collected, or -1.</returns>
    public int GetNextCompletedTierIndex() =>
        progress?.tiers.FindIndex(tier => tier.state == BingoTierModel.STATE_COMPLETE) ?? -1;

    public BingoTierModel? GetTier(int tierIndex) => progress?.tiers.ElementAtOrDefault(tierIndex);

    public int GetRequiredBingos(int tierIndex) => GetTier(tierIndex)?.requiredBingos ?? 0;

    public int GetCurrentBingos(int tierIndex) => GetTier(tierIndex)?.currentBingos ?? 0;

    public string GetTierState(int tierIndex) => GetTier(tierIndex)?.state ?? "";

    public int[]? GetTileNumbers(int tierIndex) => GetTier(tierIndex)?.numberedTiles;

    public bool[]? GetMarkedTiles(int tierIndex) => GetTier(tierIndex)?.markedTiles;

    public QuillmarGoodsList?[]? GetCratedTiles(int tierIndex) => GetTier(tierIndex)?.cratedTiles;

    public int[]? GetMagnetTiles(int tierIndex) => GetTier(tierIndex)?.magnetizedTiles;

    public bool[]? GetBlockedTiles(int tierIndex) => GetTier(tierIndex)?.blockedTiles;

    public bool[]? GetStarTiles(int tierIndex) => GetTier(tierIndex)?.starTiles;

    public int GetTileNumber(int tierIndex, int tileIndex) =>
        GetTileNumbers(tierIndex)?.ElementAtOrDefault(tileIndex) ?? 0;

    public bool IsTileMarked(int tierIndex, int tileIndex) =>
        GetMarkedTiles(tierIndex)?.ElementAtOrDefault(tileIndex) == true;

    public bool IsTileBlocked(int tierIndex, int tileIndex) =>
        GetBlockedTiles(tierIndex)?.ElementAtOrDefault(tileIndex) == true;

    public bool IsTileMagnetized(int tierIndex, int tileIndex) =>
        GetMagnetTiles(tierIndex) is { } pairs && pairs.ContainsIndex(tileIndex) && pairs[tileIndex] >= 0;

    public QuillmarGoodsList? GetTileGoods(int tierIndex, int tileIndex) =>
        GetCratedTiles(tierIndex)?.ElementAtOrDefault(tileIndex);

    public QuillmarGoodsList? GetTierGoods(int tierIndex) => GetTier(tierIndex)?.jackpot;

    public BingoMiniTierModel? GetBingoMiniTierModel(int index) => progress?.miniTiers.ElementAtOrDefault(index);

    public QuillmarGoodsList? GetMiniTierGoods(int index) => GetBingoMiniTierModel(index)?.jackpot;

    /// <summary>
    /// For each tile of a card, whether one of the exploded bombs has reached it; null when there is no such card.
    /// </summary>
    public bool[]? GetBombPatterns(int tierIndex, IEnumerable<BombedTile> explodedBombs)
    {
        if (GetTier(tierIndex) is not { } tier)
            return null;
        var reached = new bool[tier.numberedTiles.Length];
        foreach (var tile in explodedBombs.SelectMany(bomb => bomb.pattern))
            reached[tile] = true;
        return reached;
    }

    public int GetBoosterCount(string boosterKey) => progress?.boostersInventory.GetValueOrDefault(boosterKey) ?? 0;

    public bool HasStarTiles() => progress?.tiers.Exists(tier => tier.starTiles.Contains(true)) == true;

    public bool HasBombedTiles() => progress?.tiers.Exists(tier => tier.liveBombs.Any()) == true;

    public bool HasBlockedTiles() => progress?.tiers.Exists(tier => tier.blockedTiles.Contains(true)) == true;
}
