namespace Kestrune.Client.Features.Stickers;

/// <summary>
/// The part of the special stickers' controller that tells their state: the picks, the doors, the prizes, and the bar of double
/// stickers.
/// </summary>
public abstract partial class BaseSpecialStickersController
{
    public const int NUMBER_OF_PRIZES_AND_DOORS = 12;

    /// <summary>The index of the door at which the introduction points.</summary>
    public const int DOOR_NUMBER_FIVE = 4;

    private const int STICKER_FIRST_TIER = 1;

    /// <summary>How many picks the player has, without those that are still to be shown.</summary>
    public long stickerPicksBalance => activePlan == null ? 0 : Bg.M.goods.Total(GoodStickerPicks.CODE);

    public bool canOpenAnyDoor => activePlan != null && Bg.M.goods.Told(GoodStickerPicks.CODE) > 0;

    public int numberOfDoors => NUMBER_OF_PRIZES_AND_DOORS;

    /// <summary>The seconds until all doors are shut again.</summary>
    public int dailyRemainingSeconds => _dailyTimer.remainingSeconds;

    public bool isInFirstTier => progress?.currentTierOrderId == STICKER_FIRST_TIER;

    public int duplicationBalance => progress?.duplicationBalance ?? 0;

    public int duplicationThreshold => progress?.duplicationBarThreshold ?? 0;

    /// <summary>Whether the door that was opened last has filled the bar of double stickers.</summary>
    public bool isDuplicationBarFilled =>
        activePlan?.doorUnlockModel?.duplicationBarAwardedGoods is { Goods.Count: > 0 };

    /// <summary>Whether the player has found all gold stickers of the plan.</summary>
    public bool isPlanCompleted => activePlan?.isCompleted == true;

    public bool IsAnyDoorUnlocked => progress is { openedBoxesIndexes.Count: > 0 };

    public override bool isPlanActive => base.isPlanActive && !isPlanCompleted;

    public override bool hasWonPlan => isPlanCompleted;

    public override int indicatorCount => isPlanActive && canOpenAnyDoor ? 1 : 0;

    /// <summary>How full the bar of double stickers is, from 0 to 1.</summary>
    public float GetDuplicationProgression() =>
        duplicationThreshold == 0 ? 0 : (float)duplicationBalance / duplicationThreshold;

    /// <summary>The prize for a full bar of double stickers.</summary>
    public QuillmarGoodsList? GetDuplicationGoods() => progress?.duplicationBarGoods;

    public bool IsDoorUnlocked(int doorIndex) => progress?.openedBoxesIndexes.Contains(doorIndex) == true;

    public bool IsTotalPrizeHolderItemUnlocked(int prizeHolderIndex) =>
        progress?.collectedGoodsIndexes.Contains(prizeHolderIndex) == true;

    public IReadOnlyList<QuillmarGoodsList> GetStageGoods() => progress?.stageGoods ?? [];

    public static GoodSticker? TryGetStickerFromGoods(QuillmarGoodsList goods) => goods.GetGood<GoodSticker>();

    /// <summary>The coins that all gold stickers together add to the album's prize.</summary>
    public long GetAlbumStickersJackpotCoinsValue() => progress?.shinyCardAlbumJackpot.GetGoodsCoinsValue() ?? 0;

    /// <summary>The first index that only the updated list of won prizes has; -1 when there is none.</summary>
    private static int GetNewTotalPrizeIndex(List<int> previous, List<int> updated) =>
        updated.Except(previous).FirstOrDefault(-1);
}
