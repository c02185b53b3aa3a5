/*
 * Plays the path of one sticker as a coroutine. ShowStickerCollectView opens the door over a
 * covered copy, moves the covered sticker from there to the middle, turns it over, waits for a
 * click and sends it to its destination. The wait hangs on isWaiting, which ShowStickerSequence
 * sets together with the button and OnCollectClicked clears. HideView puts tweens, positions,
 * button and animator back to rest; it runs in OnModel and after each show, so that the next show
 * starts from a known state.
 */
using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.Stickers;

/// <summary>
/// Shows a sticker from behind a door: it comes to the middle, turns over, and flies to the album when the player has taken it.
/// One that the player already has flies to the bar of double stickers.
/// </summary>
public sealed class SpecialStickersCollectStickerView
    : LoungeModule<BaseSpecialStickersController>,
        ISpecialStickersCollectStickerView
{
    private const string ANIMATION_TRANSTIION_TO_SCREEN_CENTER = "transition_to_screen_center";
    private const string ANIMATION_IDLE_CONTAINER_OFF = "idle_off";
    private const string ANIMATION_STICKER_REVEAL = "reveal";
    private const string ANIMATION_STICKER_DELIVER = "deliver";

    private const double _delayBeforeMovingStickerToCenterOfScreen = 0.7;
    private const double _stickerMoveToCenterTime = 0.5;
    private const double _stickerDeliverTime = 0.8;

    [FromView]
    private readonly Node _mainContainer = null!,
        _revealedStickerContainer = null!,
        _lockedStickerContainer = null!,
        _newRibbon = null!;

    /// <summary>The covered sticker that stands behind the opening door, before the player sees which one it is.</summary>
    [FromView]
    private readonly Template _hiddenSticker = null!;

    [FromView]
    private readonly Label _checkAlbumText = null!,
        _tapToContinueText = null!;

    [FromView]
    private readonly Picture _actualStickerImage = null!;

    [FromView]
    private readonly Button _collectButton = null!;

    public bool isWaiting { get; private set; }

    private Animator Anim => Node.Get<Animator>()!;

    public IEnumerator ShowStickerCollectView(GoodSticker sticker, int doorIndex)
    {
        try
        {
            var start = new SKPoint();
            // Without a board the door steps are skipped and the sticker is still shown, moving in
            // from the world point (0, 0).
            if (controller.GetSubView<ISpecialStickersMainBoardView>() is { } board)
            {
                var place = board.GetDoorGoodsContainer(doorIndex);
                place.DestroyChildren();
                // The copy has to stand behind the door before the door opens. Its centre is kept
                // as a point, because the copy itself is gone before the flight starts.
                start = _hiddenSticker.Create(place).WorldCenter;
                yield return board.RevealDoorRoutine(doorIndex);
                yield return Wait.Seconds(_delayBeforeMovingStickerToCenterOfScreen);
                // Takes the copy away just before the locked container sets off from the same
                // point, otherwise two covered stickers would be seen.
                place.DestroyChildren();
            }
            yield return ShowStickerSequence(sticker, start);
            yield return Wait.Until(() => !isWaiting);
            yield return AnimateStickerToDestination(sticker);
        }
        finally
        {
            // Hidden also when the show is broken off, since nothing may cover the lounge.
            if (!IsDestroyed)
                HideView();
        }
    }

    /// <summary>
    /// Clearing isWaiting is what lets ShowStickerCollectView go on to the flight.
    /// </summary>
    public void OnCollectClicked() => (isWaiting, _collectButton.Interactable) = (false, false);

    public void HideView()
    {
        isWaiting = false;
        _collectButton.Interactable = false;
        // The tweens are killed before the positions are reset, since a running move would
        // overwrite them.
        _revealedStickerContainer.Tween().Kill();
        _lockedStickerContainer.Tween().Kill();
        _revealedStickerContainer.Position = _lockedStickerContainer.Position = default;
        Anim.Play(ANIMATION_IDLE_CONTAINER_OFF);
        _mainContainer.Active = false;
    }

    protected override void OnModel()
    {
        services.LocaliseText(_tapToContinueText, SpecialStickersLounge.TEXT_KEY_TAP_TO_CONTINUE);
        _collectButton.OnClick.Add(OnCollectClicked);
        HideView();
    }

    private IEnumerator ShowStickerSequence(GoodSticker sticker, SKPoint start)
    {
        if (controller.GetStickerSpriteByID(sticker.SetId) is { } picture)
            _actualStickerImage.Sprite = picture;
        _newRibbon.Active = sticker.IsNew;
        services.LocaliseText(
            _checkAlbumText,
            sticker.IsNew ? SpecialStickersLounge.TEXT_KEY_CHECK_ALBUM : SpecialStickersLounge.TEXT_KEY_DOUBLE
        );
        _mainContainer.Active = true;
        // The container's resting place is the target, so it's read before the tween puts the
        // container at the start. This relies on HideView having reset the position after the last
        // show.
        var middle = _lockedStickerContainer.WorldPosition;
        // The move isn't waited for, so it runs alongside the animation that follows.
        _lockedStickerContainer.Tween().MoveWorld(middle, _stickerMoveToCenterTime, Ease.InOutCubic, from: start);
        yield return Anim.PlaySingleState(ANIMATION_TRANSTIION_TO_SCREEN_CENTER);
        yield return Anim.PlaySingleState(ANIMATION_STICKER_REVEAL);
        // The button works only from here on, so a click can't skip the reveal.
        isWaiting = _collectButton.Interactable = true;
    }

    private IEnumerator AnimateStickerToDestination(GoodSticker sticker)
    {
        // A new sticker goes to the icon of the packs, a double to the bar. The target is null if
        // there is no bar view; then nothing flies and the view is hidden right after the
        // animation has been started.
        var target = sticker.IsNew
            ? BaseSpecialStickersController.GetPacksIconPosition()
            : controller.GetSubView<ISpecialStickersDuplicationBarView>()?.GetDuplicationBarTextPosition();
        Anim.Play(ANIMATION_STICKER_DELIVER);
        if (target is { } end)
            yield return _revealedStickerContainer.Tween().MoveWorld(end, _stickerDeliverTime, Ease.InCubic);
    }
}
