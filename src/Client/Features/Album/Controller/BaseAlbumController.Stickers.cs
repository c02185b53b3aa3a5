using System.Collections;

namespace Kestrune.Client.Features.Album;

/// <summary>The special stickers: for a part of an album's time each set has one, which adds to its prize.</summary>
public abstract partial class BaseAlbumController
{
    private const string SAVE_KEY_STICKER_FTUE_PLAN_SHOWN = "sticker_ftue_plan_shown";
    private const int MAX_STICKERS_FTUE_SHOW_COUNT = 3;

    public Signal onStickersProgressChanged { get; } = new();

    public AlbumStickersProgressModel? stickerProgressModel => viewedAlbum?.stickersProgressModel;

    public bool isStickersActive => stickerProgressModel != null;

    public bool isStickerTimerStillValid => DateUtils.UnixTimestamp() < stickerProgressModel?.stickersEndDate;

    public int stickersThreshold => stickerProgressModel?.stickersSets.Count ?? 0;

    public int stickersOwned => stickerProgressModel?.stickersSets.Count(IsStickerOwned) ?? 0;

    public bool HasAnyStickerOwned => stickersOwned > 0;

    public bool HasAllStickers => isStickersActive && stickersOwned == stickersThreshold;

    /// <summary>The coins for having all special stickers.</summary>
    public long stickerTotalPrize => CoinsOf(stickerProgressModel?.stickerAlbumPrize);

    /// <summary>Whether the introduction to the special stickers is due: once for each album, three times at most.</summary>
    public bool needToShowStickerFtue =>
        isStickersActive
        && currentAlbumIsActiveAndNotReactivated
        && HasAnyStickerOwned
        && baseFeature.NeedToShowFtueByPlanId(
            SAVE_KEY_STICKER_FTUE_PLAN_SHOWN,
            MAX_STICKERS_FTUE_SHOW_COUNT,
            viewedAlbum!.id
        );

    public float GetStickersProgression() => stickersThreshold == 0 ? 0 : (float)stickersOwned / stickersThreshold;

    public StickerSetModel? TryGetSticker(int index) => stickerProgressModel?.stickersSets.ElementAtOrDefault(index);

    public static bool IsStickerOwned(StickerSetModel? sticker) =>
        sticker?.state is AlbumStates.Complete or AlbumStates.Awarded or AlbumStates.Owned;

    public bool IsStickerOwned(int index) => IsStickerOwned(TryGetSticker(index));

    public int GetFirstStickerOwnedIndex() => stickerProgressModel?.stickersSets.FindIndex(IsStickerOwned) ?? -1;

    public long GetStickerSetPrize(int index) => CoinsOf(TryGetSticker(index)?.goods);

    public long GetTotalSetPrizeWithStickerBonus(int setIndex) =>
        viewedAlbum?.sets.ElementAtOrDefault(setIndex) is { } set
            ? CoinsOf(set.goods) + GetStickerSetPrize(setIndex)
            : 0;

    public void OnStickerPlanProgressMessageReceived(AlbumStickersProgressModel? progress)
    {
        if (viewedAlbum != null)
            viewedAlbum.stickersProgressModel = progress;
        _stickerPlanTimer.StartTimer(progress?.stickersEndDate ?? 0);
        onStickersProgressChanged.Raise();
        // A lounge that still waits for the screen begins with this by itself.
        if (popup is not { isDisplayed: true })
            return;
        if (isInteractable)
            HandleLoungeInitialization();
        else
            baseFeature.StartRoutine(InitializeLater());
    }

    public void OnStickerFtueFinish()
    {
        if (viewedAlbum != null)
            SaveStickerFtue(viewedAlbum.id);
        HandleLoungeInitialization();
    }

    public void ResetStickerFtueSave() => baseFeature.SaveStringValue(SAVE_KEY_STICKER_FTUE_PLAN_SHOWN, "");

    private void SaveStickerFtue(int albumId) => baseFeature.SaveFtuePlanID(SAVE_KEY_STICKER_FTUE_PLAN_SHOWN, albumId);

    /// <summary>
    /// Waits until the lounge is free, and then shows the introduction to the special stickers or a prize that waits, unless
    /// something else lies over the page.
    /// </summary>
    private IEnumerator InitializeLater()
    {
        yield return Wait.Until(() => isInteractable);
        if (GetSecondryViewState() == eSecondryViewState.none)
            HandleLoungeInitialization();
    }
}
