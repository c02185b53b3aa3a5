namespace Kestrune.Client.Messaging;

/// <summary>The banners of one place, one at a time. It turns to the next by itself, and is empty without any.</summary>
public sealed class IMSRotatingBannerView : BgViewBehaviour
{
    private const int MAX_BANNERS_AMOUNT = 5;

    [FromView]
    private readonly HorizontalGroupList _pages = null!;

    [FromView]
    private readonly PageIndicatorView _points = null!;

    [FromView]
    private readonly Template _banner = null!;

    private Timer? _turning;

    /// <summary>One of the places of <see cref="BgIMSConsts"/>, or several that share this one.</summary>
    public string location { get; set; } = BgIMSConsts.BANNER_CAROUSLE;

    /// <summary>Seconds for which a banner stays.</summary>
    public float interval { get; set; } = 3;

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(Bg.C.ims.imsHandler, nameof(IMSController.IMSEventDataChanged), InitBannersView);
        listeners.Add(_pages.onPageChangedEnd, page => _points.currentPage = page);
        InitBannersView();
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        Timer.Dispose(ref _turning);
    }

    private void InitBannersView()
    {
        _pages.ResetList();
        var zones = location
            .Split(' ')
            .SelectMany(Bg.C.ims.imsHandler.GetBanners)
            .Where(zone => !IMSController.IsIZoneExpired(zone))
            .OrderBy(zone => zone.Order)
            .Take(MAX_BANNERS_AMOUNT)
            .ToList();
        foreach (var zone in zones)
        {
            var banner = _banner.Create<IMSBannerView>(_pages.Node);
            banner.Init(zone);
            banner.onTimerExpired.Add(() => FrameHooks.OnEnterFrame(InitBannersView));
            _pages.AddPage(banner.Node);
        }
        _pages.Node.Active = zones.Count > 0;
        _points.Node.Active = zones.Count > 1;
        _points.BuildIndicators(zones.Count, 0);
        Timer.Dispose(ref _turning);
        if (zones.Count > 1)
            _turning = new Timer(interval, 0, null, Turn).Start();
        // Each answer of the service brings its banners anew, also those that lead nowhere.
        Bg.C.ims.imsHandler.RemoveInvalidBanners(zones).Done();
    }

    private void Turn()
    {
        if (!_pages.isDragging)
            _pages.ChangePage(_pages.nextPageAvailable ? 1 : -_pages.currentPage, true);
    }
}
