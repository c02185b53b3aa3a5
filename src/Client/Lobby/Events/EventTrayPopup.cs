using SkiaSharp;

namespace Kestrune.Client.Lobby;

/// <summary>
/// The event tray: shows all offers and all events at once, even the events with a place on the walls. Events are
/// sorted by the levels that open them. A click on an open event or an offer leads there and closes the tray.
/// </summary>
public sealed class EventTrayPopup : BgPopupBase, ISignpost
{
    private const string Offers = "L1 H2 H6";
    private const int FewestColumns = 5;
    private const int Rows = 3;
    private const int FewOffers = 6;
    private const float Widest = 1104;
    private const float Post = 40;
    private const float PlaceWidth = 152;
    private const float PlaceHeight = 160;
    private const float RowHeight = 169;
    private const int Ahead = 2;
    private const double RowTime = 0.16,
        RowDelay = 0.04;

    private static readonly SKPoint FirstEvent = new(38, 78);
    private static readonly SKPoint FirstOffer = new(0, 78);

    [FromView]
    private readonly Panel _frame = null!;

    [FromView]
    private readonly Node _events = null!,
        _boards = null!,
        _offersSide = null!,
        _offers = null!;

    [FromView]
    private readonly Template _offer = null!;

    private readonly List<IMSBannerView> _banners = [];
    private List<(IFeatureButton Button, Node Node)> _buttons = [];

    private Node? _origin;

    public EventTrayPopup()
    {
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SCALE_OUT_FADE;
        (scaleFromCenterAnimTime, scaleOutFadeAnimTime) = (0.26f, 0.16f);
    }

    /// <param name="origin">The place on the wall that opens the tray, out of which the popup grows.</param>
    public static void Open(Node origin)
    {
        var tray = Bg.assets.templates.eventTray.Instantiate<EventTrayPopup>();
        tray._origin = origin;
        Bg.C.popups.ShowPopup(tray, true, true);
    }

    public void Leave() => Close();

    protected override void Init()
    {
        base.Init();
        _buttons = EventWalls.Sort(_events);
        foreach (var (button, _) in _buttons)
        {
            button.place.LayOnTray();
            button.onOpenChanged.Add(ShowEvents);
        }
        if (Bg.V.lobby?.roomGroupView.GetCurrentRoom() is { } room)
            _frame.Painter = new WoodFramePainter
            {
                Bed = RoomLook.Of(room.model, room.roomIndex + 1).Hue.Plate,
                Seed = 91,
            };
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(Bg.C.ims.imsHandler, nameof(IMSController.IMSEventDataChanged), BuildOffers);
        foreach (var guest in _offers.FindAll<BannerButtonView>())
            listeners.Add(guest.onShownChanged, Arrange);
        BuildOffers();
        ShowEvents();
    }

    /// <summary>Lets the tray grow out of its place on the wall, and shrink back to it later.</summary>
    protected override void OnEnterAnimationStart()
    {
        base.OnEnterAnimationStart();
        BringInRows();
        if (_origin is not { IsDestroyed: false })
            return;
        var (middle, place) = (GetCenter(), Bg.V.floatLayer.FromWorld(_origin.WorldCenter));
        var (x, y) = (place.X - middle.X, place.Y - middle.Y);
        Node.Pivot = new SKPoint(.5f + x / Node.Width, .5f + y / Node.Height);
        scaleFromCenterOffset = new SKPoint(x, y);
    }

    /// <summary>Fades the rows of the tray in one after the other, each with the events and offers on it.</summary>
    private void BringInRows()
    {
        Node[] places =
        [
            .. _boards.Children,
            .. _events.Children,
            .. _offersSide.Children.Where(node => node != _offers),
            .. _offers.Children,
        ];
        foreach (var place in places)
        {
            var row = Math.Max(0, (int)((place.Position.Y - FirstEvent.Y) / RowHeight));
            place.Alpha = 0;
            place.Tween().Fade(1, RowTime).After(row * RowDelay);
        }
    }

    private void ShowEvents()
    {
        var closed = _buttons.Where(place => Bg.M.player.level < place.Button.minLevel).ToList();
        foreach (var place in _buttons.Where(place => !place.Button.isOpen))
            EventWalls.ShowClosed(place.Button, isNext: closed.IndexOf(place) < Ahead);
        // Only the event whose badge draws attention in the lobby may do so in the tray.
        var calling = Bg.V.lobby?.callingEvent;
        foreach (var (_, node) in _buttons)
            node.Find<ButtonIndicator>()?.isQuiet = node.Name != calling;
    }

    private void BuildOffers()
    {
        _banners.ForEach(banner => banner.Node.Destroy());
        _banners.Clear();
        foreach (var zone in IMSRotatingBannerView.FindBanners(Offers))
        {
            var banner = _offer.Create<IMSBannerView>(_offers);
            banner.OnTimerExpired.Add(_ => FrameHooks.OnEnterFrame(Arrange));
            banner.Init(zone);
            _banners.Add(banner);
        }
        Arrange();
    }

    private void Arrange()
    {
        // Offers whose time is up have been destroyed.
        _banners.RemoveAll(banner => banner.IsDestroyed);
        List<Node> offers =
        [
            .. _banners.Select(banner => banner.Node),
            .. _offers.FindAll<BannerButtonView>().Where(guest => guest.isShown).Select(guest => guest.Node),
        ];
        _offersSide.Active = offers.Count > 0;
        var eventColumns = Math.Max(FewestColumns, (_buttons.Count + Rows - 1) / Rows);
        var offerColumns =
            offers.Count == 0 ? 0
            : offers.Count > FewOffers ? 3
            : 2;
        // Events and offers share the tray so that the places of both are equally large.
        var room = offers.Count > 0 ? Widest - Post : Widest;
        var width = room * eventColumns / (eventColumns + offerColumns);
        _boards.At(FirstEvent.X, 0, width, _boards.Height);
        _offersSide.At(FirstEvent.X + width + Post, 0, room - width, _offersSide.Height);
        Arrange([.. _buttons.Select(place => place.Node)], FirstEvent, width, eventColumns);
        Arrange(offers, FirstOffer, room - width, offerColumns);
    }

    /// <summary>Arranges the places on one side of the tray. They shrink if they would be too wide.</summary>
    private static void Arrange(List<Node> places, SKPoint first, float width, int columns)
    {
        var distance = width / columns;
        var scale = Math.Min(1, distance / PlaceWidth);
        foreach (var (i, place) in places.Index())
        {
            place.Pivot = new SKPoint(.5f, 104 / PlaceHeight);
            place.At(
                first.X + distance * (i % columns + .5f) - PlaceWidth / 2,
                first.Y + RowHeight * (i / columns),
                PlaceWidth,
                PlaceHeight
            );
            place.Scale = new SKPoint(scale, scale);
        }
    }
}
