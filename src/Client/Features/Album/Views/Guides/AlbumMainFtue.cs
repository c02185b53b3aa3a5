/*
 * Leads a player step by step from the album's explanation to the first opened pack. OnModel only
 * registers listeners; once the lounge is ready, Initialize starts Guide if the controller asks
 * for it. Guide is one coroutine that advances when the controller's state changes, and its last
 * stage stays until the finish button is clicked. That button, Leave, an error and a missing pack
 * all end in FinishFtue, which restores the packs page and then informs the controller.
 */
using System.Collections;

namespace Kestrune.Client.Features.Album;

/// <summary>The introduction to the album, for a player without cards: how the album works, and how a pack is opened.</summary>
public sealed class AlbumMainFtue : LoungeGuideView<BaseAlbumController>, IAlbumFtueView
{
    private const float DELAY_BEFORE_OPENING_INFO = 2.5f;

    [FromView]
    private readonly Node _act3 = null!,
        _first = null!;

    [FromView]
    private readonly Button _finishButton = null!;

    /// <summary>
    /// Set by a listener that OnModel registers, so the event isn't missed while Guide still waits
    /// for something else.
    /// </summary>
    private bool _isPackOpened;

    /// <summary>Ends the introduction, because the pack couldn't be opened.</summary>
    public void OnErrorReceieved() => FinishFtue();

    public void Leave() => FinishFtue();

    protected override void OnModel()
    {
        base.OnModel();
        _act3.Active = false;
        _finishButton.OnClick.Add(FinishFtue);
        Listen(controller.onLoungeReady, Initialize);
        Listen(controller.onPackOpenEnd, () => _isPackOpened = true);
    }

    private void Initialize()
    {
        if (controller.needToShowFtue || controller.forceShowFtue)
            Begin(Guide());
    }

    private IEnumerator Guide()
    {
        yield return Wait.Seconds(DELAY_BEFORE_OPENING_INFO);
        yield return Wait.Until(() => controller.isInteractable);
        if (controller.GetSubView<IAlbumInfoView>() is { } info)
        {
            info.Open();
            yield return Wait.Until(() => !info.isActive);
        }

        // If the explanation has closed because the album did, there is no button to point at.
        if (
            controller.currentViewState != eViewState.pack
            && controller.GetSubView<AlbumPacksButtonView>() is { } packsButton
        )
            Show(packsButton.button.Node, "collectables ftue open pack txt");
        yield return Wait.Until(() => controller.currentViewState == eViewState.pack);

        // From here on the packs page must exist as a sub-view, as FinishFtue also reads it
        // without a null check.
        var packs = controller.GetSubView<AlbumMainViewInventoryPacksView>()!;
        if (packs.GetActivePackForFtue() is not { } pack)
        {
            QuillmarLogger.Error($"{nameof(AlbumMainFtue)}: there is no pack for the user to click");
            FinishFtue();
            yield break;
        }
        packs.SetDescriptionTextActivenessForFtue(false);
        Show(pack.Node, "collectables pack inventory message txt");
        // Input being blocked is the sign that the opening has begun, so the hand goes away only
        // then.
        yield return Wait.Until(() => !controller.isInteractable);
        Clear();
        yield return Wait.Until(() => _isPackOpened && controller.isInteractable);
        // The pattern needs at least one card; with no open pack or an empty list the picture
        // keeps its sprite.
        if (controller.featureModel.openPack?.obtainedCards is [var own, ..])
            _first.Find<Picture>()!.Sprite = controller.GetCardSprite(own.cardId);
        _act3.Active = true;
        Node.Get<Animator>()!.Play("ftue_stage_3");
    }

    private void FinishFtue()
    {
        controller.GetSubView<AlbumMainViewInventoryPacksView>()!.SetDescriptionTextActivenessForFtue(true);
        _act3.Active = false;
        End();
        controller.OnMainFtueFinish();
    }
}
