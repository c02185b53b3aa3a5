namespace Kestrune.Client.Features.Stickers;

/// <summary>How things stand. Without a plan or a progress there is nothing: 0, an empty list or none.</summary>
public abstract partial class BaseSpecialStickersController
{
    public const int NUMBER_OF_PRIZES_AND_DOORS = 12;

    /// <summary>Where the first steps point.</summary>
    public const int DOOR_NUMBER_FIVE = 4;

    private const int STICKER_FIRST_TIER = 1;

    /// <summary>Picks that the player sees.</summary>
    public long stickerPicksBalance => activePlan == null ? 0 : Bg.M.purse.Total(GoodStickerPicks.CODE);

    public bool canOpenAnyDoor => activePlan != null && Bg.M.purse.Told(GoodStickerPicks.CODE) > 0;

    public int numberOfDoors => NUMBER_OF_PRIZES_AND_DOORS;

    /// <summary>Seconds until the doors are shut again.</summary>
    public int dailyRemainingSeconds => _dailyTimer.remainingSeconds;

    public bool isInFirstTier => progress?.currentTierOrderId == STICKER_FIRST_TIER;

    public int duplicationBalance => progress?.duplicationBalance ?? 0;

    public int duplicationThreshold => progress?.duplicationBarThreshold ?? 0;

    /// <summary>The last door has filled the bar of doubles.</summary>
    public bool isDuplicationBarFilled =>
        activePlan?.doorUnlockModel?.duplicationBarAwardedGoods is { Goods.Count: > 0 };

    /// <summary>The last sticker was found.</summary>
    public bool isPlanCompleted => activePlan?.isCompleted == true;

    public bool IsAnyDoorUnlocked => progress is { openedBoxesIndexes.Count: > 0 };

    public override bool isPlanActive => base.isPlanActive && !isPlanCompleted;

    public override bool hasWonPlan => isPlanCompleted;

    public override int indicatorCount => isPlanActive && canOpenAnyDoor ? 1 : 0;

    /// <summary>From 0 to 1.</summary>
    public float GetDuplicationProgression() =>
        duplicationThreshold == 0 ? 0 : (float)duplicationBalance / duplicationThreshold;

    /// <summary>What a full bar of doubles brings.</summary>
    public QuillmarGoodsList? GetDuplicationGoods() => progress?.duplicationBarGoods;

    public bool IsDoorUnlocked(int doorIndex) => progress?.openedBoxesIndexes.Contains(doorIndex) == true;

    public bool IsTotalPrizeHolderItemUnlocked(int prizeHolderIndex) =>
        progress?.collectedGoodsIndexes.Contains(prizeHolderIndex) == true;

    public IReadOnlyList<QuillmarGoodsList> GetStageGoods() => progress?.stageGoods ?? [];

    public static GoodSticker? TryGetStickerFromGoods(QuillmarGoodsList goods) => goods.GetGood<GoodSticker>();

    /// <summary>Coins that all gold stickers together add to the prize of the album.</summary>
    public long GetAlbumStickersJackpotCoinsValue() => progress?.shinyCardAlbumJackpot.GetGoodsCoinsValue() ?? 0;

    /// <summary>The prize that a door has brought: the one that is new.</summary>
    /// <returns>-1 when there is none.</returns>
    private static int GetNewTotalPrizeIndex(List<int> previous, List<int> updated) =>
        updated.Except(previous).FirstOrDefault(-1);
}
