namespace Kestrune.Client.Messaging;

/// <summary>What promotions show of features: the prize of the album, and how long a booster still runs.</summary>
public class BgPromotionViewFeatureBridgeController
{
    public Signal onPacksInventoryChanged => Bg.C.album.onPacksInventoryChanged;

    public bool HasAlbumModel => Bg.C.album.GetCurrentAlbumPreviewModel() != null;

    public bool AlbumHasSets => Bg.C.album.currentActiveAlbum?.sets != null;

    public QuillmarGoodsList GetAlbumPrize() => new(new GoodCoins(Bg.C.album.totalPrizesAmount));

    /// <summary>Each second it tells how many are left.</summary>
    public Signal<int>? BoosterTimerUpdate(int featureType) =>
        Bg.C.boosters.TryGetTimer(featureType, out var timer) ? timer.onPlanTimerUpdate : null;

    public Signal? BoosterTimerEnd(int featureType) =>
        Bg.C.boosters.TryGetTimer(featureType, out var timer) ? timer.onPlanTimerEnd : null;
}
