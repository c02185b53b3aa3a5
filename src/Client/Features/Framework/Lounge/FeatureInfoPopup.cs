/*
 * Shows the pages of an explanation in a stack and rebuilds a row of page indicators from the page
 * count and the current page.
 */
namespace Kestrune.Client.Features.Framework;

/// <summary>Explains a feature, page by page.</summary>
public sealed class FeatureInfoPopup : BgPopupBase
{
    [FromView("window")]
    private readonly DirectionalPageStack _pages = null!;

    [FromView]
    private readonly PageIndicatorView _indicatorsView = null!;

    public FeatureInfoPopup()
    {
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SCALE_OUT_FADE;
    }

    /// <summary>The index of the page with which the popup opens.</summary>
    public int firstPage
    {
        // An index past the end opens the last page: with 3 pages, 7 becomes 2.
        set => _pages.MoveTo(Math.Min(value, _pages.pageCount - 1), animated: false);
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(_pages.onPageChange, ShowIndicator);
        // The page that is already open brings no change to report, so its indicator is built
        // here.
        ShowIndicator(_pages.currentId);
    }

    private void ShowIndicator(int page) => _indicatorsView.BuildIndicators(_pages.pageCount, page);
}
