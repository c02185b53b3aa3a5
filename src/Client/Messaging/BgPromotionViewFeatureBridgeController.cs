namespace Kestrune.Client.Messaging;

/// <summary>Tells promotions about features: the prize of the album, and how long a booster still runs.</summary>
public class BgPromotionViewFeatureBridgeController
{
    public Signal onPacksInventoryChanged => Bg.C.album.onPacksInventoryChanged;

    public bool HasAlbumModel => Bg.C.album.GetCurrentAlbumPreviewModel() != null;

    public bool AlbumHasSets => Bg.C.album.currentActiveAlbum?.sets != null;

    public QuillmarGoodsList GetAlbumPrize() => new(new GoodCoins(Bg.C.album.totalPrizesAmount));

    /// <summary>
    /// The signal that is raised each second with the seconds for which a feature's booster still runs; null for a feature that
    /// can't have one.
    /// </summary>
    public Signal<int>? BoosterTimerUpdate(int featureType) =>
        Bg.C.boosters.TryGetTimer(featureType, out var timer) ? timer.onPlanTimerUpdate : null;

    public Signal? BoosterTimerEnd(int featureType) =>
        Bg.C.boosters.TryGetTimer(featureType, out var timer) ? timer.onPlanTimerEnd : null;
}
