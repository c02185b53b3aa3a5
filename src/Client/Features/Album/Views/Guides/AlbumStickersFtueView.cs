using System.Collections;

namespace Kestrune.Client.Features.Album;

/// <summary>The introduction to the special stickers: where the player's first one is, and what it adds to the prizes.</summary>
public sealed class AlbumStickersFtueView : LoungeGuideView<BaseAlbumController>, IAlbumStickerFtueView
{
    private const float DELAY_BEFORE_STARTING_ACT_ONE = 2.5f;

    public void StartFtue() => Begin(Guide());

    public void Leave()
    {
        End();
        controller.OnStickerFtueFinish();
    }

    private IEnumerator Guide()
    {
        yield return Wait.Seconds(DELAY_BEFORE_STARTING_ACT_ONE);
        // The sticker's set is on the album's first page, which may not be in sight yet.
        yield return Wait.Until(() =>
            controller is { isInteractable: true, isInJokerSelection: false, currentViewState: eViewState.album }
            && controller.GetSecondryViewState() == eSecondryViewState.none
        );

        var owned = controller.GetFirstStickerOwnedIndex();
        if (controller.GetSubView<IAlbumMainView>()?.GetSetView(owned) is not { } tile)
        {
            // Another album has begun meanwhile.
            End();
            yield break;
        }
        Show(tile.Node, "album sticker guide 1");
        yield return Wait.Until(() => controller.currentViewState == eViewState.set);

        Show(controller.GetSubView<IAlbumSetStickerPrizeView>()!.view, "album sticker guide 2");
        // Escape leads back to the album, too.
        yield return WaitForClick(() => controller.currentViewState != eViewState.set);

        controller.OpenMainViewAlbumView();
        Show(controller.GetSubView<IAlbumAlbumStickerPrizeView>()!.view, "album sticker guide 3");
        yield return WaitForClick();

        Leave();
    }
}
