namespace Kestrune.Client.Messaging;

/// <summary>
/// Shows the banners of one or more places, one at a time. It changes to the next one by itself or when swiped. Without any
/// banner, it shows a default view, if it has one.
/// </summary>
public sealed class IMSRotatingBannerView : HorizontalDragableArea, IPointerHover
{
    private const double moveDuration = 0.36;

    [FromView]
    private readonly Node _window = null!;

    [FromView]
    private readonly PageIndicatorView _points = null!;

    [FromView]
    private readonly Template _banner = null!;

    [FromView(Optional = true)]
    private readonly Node? _defaultBanner = null;

    /// <summary>The node with other buttons that take turns with the banners; null when there are none.</summary>
    [FromView(Optional = true)]
    private readonly Node? _guests = null;

    private readonly List<IMSBannerView> _banners = [];
    private List<Node> _pages = [];

    /// <summary>Whether the pointer is over the banners, which then don't change by themselves.</summary>
    private bool _isPointerOver;

    /// <summary>The name of the present page, by which the page is found again when other pages come or go.</summary>
    private string _shown = "";
    private Timer? _turning;
    private Tween? _slide;

    /// <summary>How far the banners have slid: up to 1 towards the next one, down to -1 towards the previous one.</summary>
    private float _way;

    public IMSRotatingBannerView() => swipeThreshold = 20;

    /// <summary>The place of the banners, one of <see cref="BgIMSConsts"/>, or several with spaces between them.</summary>
    public string location { get; set; } = BgIMSConsts.BANNER_CAROUSLE;

    /// <summary>The seconds for which each banner is shown.</summary>
    public float interval { get; set; } = 3;

    public int currentPage { get; private set; }

    private List<BannerButtonView> Guests => _guests?.FindAll<BannerButtonView>() ?? [];

    /// <summary>
    /// The banners of these places that haven't expired, except those of slot machines, which have a place of their
    /// own.
    /// </summary>
    public static List<IMSInteractionZone> FindBanners(string locations) =>
        [
            .. locations
                .Split(' ')
                .SelectMany(Bg.C.ims.imsHandler.GetBanners)
                .Where(zone => !IMSController.IsIZoneExpired(zone) && !SlotsPlace.IsFor(zone))
                .OrderBy(zone => zone.Order),
        ];

    /// <summary>Slides to another banner. With a change of 0, the present banner slides back into its place.</summary>
    public override IPromise ChangePage(int change, bool isPageAnimate)
    {
        _slide?.Complete();
        if (_pages.Count < 2)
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
                OnMoveComplete(change);
                end.Resolve();
            });
        return end;
    }

    public void OnPointerEnter(PointerEvent e)
    {
        _isPointerOver = true;
        Timer.Dispose(ref _turning);
    }

    public void OnPointerExit(PointerEvent e)
    {
        _isPointerOver = false;
        StartAutoScroll();
    }

    public override void DragPage(float totalOffset) =>
        Move(Math.Clamp(-totalOffset / (_window.Width * _window.WorldScale), -1, 1));

    protected override void OnCreate()
    {
        base.OnCreate();
        Bg.C.ims.InitIMSImagePathes();
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(Bg.C.ims.imsHandler, nameof(IMSController.IMSEventDataChanged), InitBannersView);
        foreach (var guest in Guests)
            listeners.Add(guest.onShownChanged, CountPages);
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
        // A banner's time may end while the lobby is put aside. When the lobby is back, all banners are made anew.
        if (!isAddedToHierarchy)
            return;
        _slide?.Kill();
        isAnimating = isDragging = false;
        _window.Hittable = true;
        _banners.ForEach(banner => banner.Node.Destroy());
        _banners.Clear();
        var zones = FindBanners(location);
        foreach (var zone in zones)
        {
            var banner = _banner.Create<IMSBannerView>(_window);
            banner.onViewChange.Add(UpdateDefaultBanner);
            banner.OnTimerExpired.Add(_ => FrameHooks.OnEnterFrame(InitBannersView));
            banner.Init(zone);
            _banners.Add(banner);
        }
        CountPages();
        // Each answer of the service brings all banners again, also those that lead nowhere.
        Bg.C.ims.imsHandler.RemoveInvalidBanners(zones).Done();
    }

    private void CountPages()
    {
        _pages =
        [
            .. _banners.Select(banner => banner.Node),
            .. Guests.Where(guest => guest.isShown).Select(guest => guest.Node),
        ];
        Show(Math.Max(0, _pages.FindIndex(page => NameOf(page) == _shown)));
        _points.Node.Active = _pages.Count > 1;
        _points.BuildIndicators(_pages.Count, currentPage);
        StartAutoScroll();
        UpdateDefaultBanner();
    }

    private void OnMoveComplete(int direction)
    {
        isAnimating = false;
        _window.Hittable = true;
        Show((currentPage + direction + _pages.Count) % Math.Max(1, _pages.Count));
        _points.currentPage = currentPage;
        StartAutoScroll();
    }

    private void Show(int page)
    {
        currentPage = page;
        _shown = _pages.Count > 0 ? NameOf(_pages[page]) : "";
        Move(0);
    }

    private static string NameOf(Node page) => page.Get<IMSBannerView>()?.Model?.Id ?? page.Name;

    private void StartAutoScroll()
    {
        Timer.Dispose(ref _turning);
        if (_pages.Count > 1 && !_isPointerOver)
            _turning = new Timer(interval, 1, Turn).Start();
    }

    private void Turn()
    {
        // A player who has come here with the keyboard wants to open the present banner.
        if (isDragging || !Scene.IsWatched || Scene.System<Keyboard>().Holds(Node))
        {
            StartAutoScroll();
            return;
        }
        // A click during the slide would still be meant for the banner that leaves.
        _window.Hittable = false;
        ChangePage(1, true).Done();
    }

    private void UpdateDefaultBanner() =>
        _defaultBanner?.Active =
            !_banners.Exists(banner => banner.IsLoadedAndVisible) && !Guests.Exists(guest => guest.isShown);

    /// <summary>
    /// Moves the pages by this share of their width. Of two pages, the hidden one is both the next and the previous
    /// one.
    /// </summary>
    private void Move(float way)
    {
        _way = way;
        var count = _pages.Count;
        for (var i = 0; i < count; i++)
        {
            var place = i == currentPage ? 0 : (i - currentPage + 1 + count) % count - 1;
            if (count == 2 && i != currentPage)
                place = way < 0 ? -1 : 1;
            var node = _pages[i];
            node.Position = new((place - way) * _window.Width, node.Position.Y);
            node.Alpha = Math.Abs(place - way) < 1 ? 1 : 0;
        }
    }
}
