/*
 * Turns arrow clicks and swipes into page requests through the same two handlers. They pass a
 * request on only while the controller is interactable; otherwise it is dropped, not kept for
 * later. SetModel must come first, since the handlers and the arrows' visibility read the
 * controller that it stores.
 */
namespace Kestrune.Client.Features.Bingo;

/// <summary>Turns the pages of the cards, by arrows or by swipes.</summary>
public sealed class BingoCardPageSwiper : BaseFeatureSwipeArea, ILoungeModuleReceiver<BaseBingoController>
{
    private const int CardsWithoutPages = 2;

    [FromView]
    private readonly Node _arrows = null!;

    [FromView]
    private readonly Button _nextPage = null!,
        _previousPage = null!;

    private BaseBingoController _iBingo = null!;

    public void SetModel(BaseBingoController model)
    {
        _iBingo = model;
        _nextPage.OnClick.Add(OnNextPageClick);
        _previousPage.OnClick.Add(OnPreviousPageClick);
        model.loungeListeners.Add(model.onPlanChanged, UpdateView);
        UpdateView();
    }

    /// <summary>
    /// Only the sign of the change counts: 3 turns one page just as 1 does, and 0 turns none.
    /// </summary>
    protected override void ChangePage(int change, bool isAnimate, bool forceChange)
    {
        if (change > 0)
            OnNextPageClick();
        else if (change < 0)
            OnPreviousPageClick();
    }

    /// <summary>Does nothing, since the cards don't follow the pointer.</summary>
    protected override void DragPage(float totalChange) { }

    private void UpdateView() => _arrows.Active = _iBingo.tierCount > CardsWithoutPages;

    private void OnNextPageClick()
    {
        if (_iBingo.isInteractable)
            _iBingo.NextTiersPage();
    }

    private void OnPreviousPageClick()
    {
        if (_iBingo.isInteractable)
            _iBingo.PreviousTiersPage();
    }
}
