namespace Kestrune.Client.Features.Framework;

/// <summary>Explains a feature, page by page.</summary>
public sealed class FeatureInfoPopup : BgPopupBase
{
    [FromView]
    private readonly Node _pages = null!;

    [FromView]
    private readonly Button _backBtn = null!;

    [FromView]
    private readonly Button _nextBtn = null!;

    [FromView]
    private readonly PageIndicatorView _indicatorsView = null!;

    private int _currentPage;

    public FeatureInfoPopup()
    {
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SCALE_OUT_FADE;
    }

    /// <summary>The page that is open at first.</summary>
    public int firstPage { get; set; }

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(_backBtn.OnClick, () => SetPage(_currentPage - 1));
        listeners.Add(_nextBtn.OnClick, () => SetPage(_currentPage + 1));
        SetPage(firstPage);
    }

    private void SetPage(int page)
    {
        var count = _pages.Children.Count;
        _currentPage = Math.Clamp(page, 0, count - 1);
        for (var i = 0; i < count; i++)
            _pages.Children[i].Active = i == _currentPage;
        _backBtn.Node.Active = _currentPage > 0;
        _nextBtn.Node.Active = _currentPage < count - 1;
        _indicatorsView.BuildIndicators(count, _currentPage);
    }
}
