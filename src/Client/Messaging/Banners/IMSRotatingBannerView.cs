namespace Kestrune.Client.Messaging;

/// <summary>
/// The banners of one place, one at a time. It turns to the next by itself, after the last to the first, and can be swiped. Without
/// any, it shows what else there is to do.
/// </summary>
public sealed class IMSRotatingBannerView : HorizontalDragableArea
{
    private const double moveDuration = 0.3;

    [FromView]
    private readonly Node _window = null!;

    [FromView]
    private readonly PageIndicatorView _points = null!;

    [FromView]
    private readonly Template _banner = null!;

    [FromView(Optional = true)]
    private readonly Node? _defaultBanner = null;

    private readonly List<IMSBannerView> _banners = [];
    private Timer? _turning;
    private Tween? _slide;

    /// <summary>How far it is on the way to the next banner (up to 1) or the one before (down to -1).</summary>
    private float _way;

    public IMSRotatingBannerView() => swipeThreshold = 20;

    /// <summary>One of the places of <see cref="BgIMSConsts"/>, or several that share this one.</summary>
    public string location { get; set; } = BgIMSConsts.BANNER_CAROUSLE;

    /// <summary>Seconds for which a banner stays.</summary>
    public float interval { get; set; } = 3;

    public int currentPage { get; private set; }

    /// <summary>Slides to another banner, or back to its place.</summary>
    public override IPromise ChangePage(int change, bool isPageAnimate)
    {
        _slide?.Complete();
        if (_banners.Count < 2)
            change = 0;
        var end = new Promise();
        isAnimating = true;
        var from = _way;
        _slide = this.Tween()
            .Number(
                0,
                1,
                isPageAnimate ? moveDuration : 0,
                share => Move(from + (change - from) * (float)share),
                Ease.OutCirc
            )
            .OnDone(() =>
            {
                isAnimating = false;
                currentPage = (currentPage + change + _banners.Count) % Math.Max(1, _banners.Count);
                Move(0);
                _points.currentPage = currentPage;
                StartTurning();
                end.Resolve();
            });
        return end;
    }

    public override void DragPage(float totalOffset) =>
        Move(Math.Clamp(-totalOffset / (_window.Width * _window.WorldScale), -1, 1));

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(Bg.C.ims.imsHandler, nameof(IMSController.IMSEventDataChanged), InitBannersView);
        InitBannersView();
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        _slide?.Complete();
        Timer.Dispose(ref _turning);
    }

    private void InitBannersView()
    {
        // A banner's time may end while the lobby is put aside, which brings them anew when it is back.
        if (!isAddedToHierarchy)
            return;
        _slide?.Kill();
        isAnimating = isDragging = false;
        _banners.ForEach(banner => banner.Node.Destroy());
        _banners.Clear();
        var zones = location
            .Split(' ')
            .SelectMany(Bg.C.ims.imsHandler.GetBanners)
            .Where(zone => !IMSController.IsIZoneExpired(zone))
            .OrderBy(zone => zone.Order)
            .ToList();
        foreach (var zone in zones)
        {
            var banner = _banner.Create<IMSBannerView>(_window);
            banner.onViewChange.Add(UpdateDefaultBanner);
            banner.onTimerExpired.Add(_ => FrameHooks.OnEnterFrame(InitBannersView));
            banner.Init(zone);
            _banners.Add(banner);
        }
        currentPage = 0;
        Move(0);
        _points.Node.Active = zones.Count > 1;
        _points.BuildIndicators(zones.Count, 0);
        StartTurning();
        UpdateDefaultBanner();
        // Each answer of the service brings its banners anew, also those that lead nowhere.
        Bg.C.ims.imsHandler.RemoveInvalidBanners(zones).Done();
    }

    private void StartTurning()
    {
        Timer.Dispose(ref _turning);
        if (_banners.Count > 1)
            _turning = new Timer(interval, 1, Turn).Start();
    }

    private void Turn()
    {
        if (isDragging)
            StartTurning();
        else
            ChangePage(1, true).Done();
    }

    private void UpdateDefaultBanner() =>
        _defaultBanner?.Active = !_banners.Exists(banner => banner.IsLoadedAndVisible);

    /// <summary>Of two banners, the other one is the next and the one before.</summary>
    private void Move(float way)
    {
        _way = way;
        var count = _banners.Count;
        for (var i = 0; i < count; i++)
        {
            var place = i == currentPage ? 0 : (i - currentPage + 1 + count) % count - 1;
            if (count == 2 && way < 0 && place == 1)
                place = -1;
            var node = _banners[i].Node;
            node.Position = new((place - way) * _window.Width, node.Position.Y);
            node.Alpha = Math.Abs(place - way) < 1 ? 1 : 0;
        }
    }
}
