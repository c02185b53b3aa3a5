using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>
/// Shows its pages, the children of its child "content", one at a time. They can be dragged, thrown, wheeled, and
/// stepped through with the buttons "previous" and "next", and always come to rest on a page.
/// </summary>
public sealed class Carousel : Component, IPointerDrag, IPointerWheel, IKeyTarget
{
    /// <summary>Share of a page that it must be dragged to go on when it is let go slowly.</summary>
    private const float Reach = 0.15f;

    /// <summary>Seconds that a thrown page would fly on.</summary>
    private const float Flight = 0.15f;

    /// <summary>The next turn of the wheel counts after so many seconds, since some wheels report many small ones.</summary>
    private const double WheelPause = 0.2;

    private static readonly Ease Turn = Ease.Bezier(0.3f, 0, 0.1f, 1);

    private readonly Glide _glide = new();
    private Node? _content;
    private Button? _previous;
    private Button? _next;
    private Tween? _tween;
    private float _step;
    private float _target;
    private float _shown = float.NaN;
    private double _wheeledAt = double.MinValue;

    /// <summary>After the last page comes the first.</summary>
    public bool Loops
    {
        get => _glide.IsEndless;
        set
        {
            _glide.IsEndless = value;
            Node?.RequestLayout();
        }
    }

    /// <summary>Units from one page to the next; 0 is the width of the carousel.</summary>
    public float Step
    {
        get => _step > 0 ? _step : Math.Max(1, Node.Width);
        set
        {
            _step = value;
            if (IsLive)
                GoTo(Page, animated: false);
        }
    }

    public double SettleTime { get; set; } = 0.36;

    /// <summary>False leaves the turning of pages to the program.</summary>
    public bool PlayerScrolls { get; set; } = true;

    /// <summary>Told the page that it now heads for.</summary>
    public Signal<int> OnTurn { get; } = new();

    /// <summary>Told the page on which it came to rest.</summary>
    public Signal<int> OnArrive { get; } = new();

    /// <summary>Told the new <see cref="Position"/> whenever the pages move.</summary>
    public Signal<float> OnMove { get; } = new();

    public Node Content => _content ??= Node.Child("content") ?? new Node("content", Node).Stretch();

    public IReadOnlyList<Node> Pages { get; private set; } = [];

    /// <summary>The page that is shown, or that it heads for.</summary>
    public int Page => (int)Wrap(_target);

    /// <summary>Place among the pages: 1.5 is halfway between the second and the third.</summary>
    public float Position => _glide.Offset / Step;

    public bool IsMoving => _glide.IsHeld || _tween is { IsDone: false };

    public bool CanGoBy(int by) => Pages.Count > 1 && (Loops || (_target + by >= 0 && _target + by <= Pages.Count - 1));

    /// <summary>Goes some pages on or back.</summary>
    public void GoBy(int by)
    {
        if (CanGoBy(by))
            Settle(_target + by, Turn);
    }

    /// <summary>Goes to a page, the shorter way round when it loops.</summary>
    public void GoTo(int page, bool animated = true)
    {
        Scene.Layouts.Settle();
        if (animated)
        {
            Settle(_target + Around(page - _target), Turn);
            return;
        }
        _tween?.Kill();
        _target = Math.Clamp(page, 0, Math.Max(0, Pages.Count - 1));
        Move(_target);
        ShowButtons();
    }

    /// <summary>How far a page stands from the middle, in pages.</summary>
    public float DistanceOf(int page) => Around(page - Position);

    public bool WantsDrag(PointerEvent e) =>
        PlayerScrolls && Pages.Count > 1 && MathF.Abs(e.Travel.X) >= MathF.Abs(e.Travel.Y);

    public void OnBeginDrag(PointerEvent e)
    {
        _tween?.Kill();
        _glide.View = Step;
        _glide.Hold(Scene.Clock.RealTime);
    }

    public void OnDrag(PointerEvent e)
    {
        var way = Node.FromWorld(e.Position) - Node.FromWorld(e.Position - e.Delta);
        _glide.Follow(-way.X, Scene.Clock.RealTime);
        ShowPages();
    }

    public void OnEndDrag(PointerEvent e)
    {
        _glide.Release(Scene.Clock.RealTime);
        var way = Position + _glide.Speed / Step * Flight - _target;
        var pages = MathF.Abs(way) is > Reach and < 1 ? MathF.Sign(way) : MathF.Round(way);
        Settle(_target + pages, Ease.OutCubic);
    }

    public bool OnWheel(PointerEvent e)
    {
        var notches = e.Wheel.Y != 0 ? e.Wheel.Y : e.Wheel.X;
        if (!PlayerScrolls || Pages.Count < 2 || notches == 0)
            return false;
        if (Scene.Clock.RealTime - _wheeledAt < WheelPause)
            return true;
        _wheeledAt = Scene.Clock.RealTime;
        GoBy(MathF.Sign(notches));
        return true;
    }

    public bool OnKey(KeyStroke stroke)
    {
        if (!PlayerScrolls || stroke.Key is not (Key.Left or Key.Right))
            return false;
        GoBy(stroke.Key == Key.Left ? -1 : 1);
        return true;
    }

    protected override void OnCreate()
    {
        if (Node.Get<Graphic>() == null)
            Node.Add<HitArea>();
        Content.Add(new PageLayout(this));
        _previous = Node.Child("previous")?.Get<Button>();
        _next = Node.Child("next")?.Get<Button>();
        _previous?.OnClick.Add(() => GoBy(-1));
        _next?.OnClick.Add(() => GoBy(1));
    }

    protected override void OnDisable()
    {
        _tween?.Kill();
        Move(_target);
    }

    private void Settle(float target, Ease ease)
    {
        _tween?.Kill();
        var before = Page;
        _target = Loops ? target : Math.Clamp(target, 0, Math.Max(0, Pages.Count - 1));
        _tween = this.Tween()
            .Number(Position, _target, SettleTime, p => Move((float)p), ease)
            .RealTime()
            .OnDone(Arrive);
        if (Page != before)
            OnTurn.Raise(Page);
        ShowButtons();
    }

    private void Arrive()
    {
        _target = Page;
        Move(_target);
        OnArrive.Raise(Page);
    }

    private void Move(float position)
    {
        _glide.Jump(position * Step);
        ShowPages();
    }

    private void Arrange(IEnumerable<Node> pages)
    {
        Pages = [.. pages];
        _glide.Range = Math.Max(0, Pages.Count - 1) * Step;
        _shown = float.NaN;
        if (IsMoving)
            ShowPages();
        else
            Move(Page);
        ShowButtons();
    }

    private void ShowPages()
    {
        if (_shown == Position)
            return;
        _shown = Position;
        for (var i = 0; i < Pages.Count; i++)
        {
            var distance = DistanceOf(i);
            Pages[i].Position = new SKPoint(distance * Step, Pages[i].Position.Y);
            foreach (var component in Pages[i].Components)
                if (component is ICarouselPage { } page)
                    page.OnPageMove(distance);
        }
        OnMove.Raise(Position);
    }

    private void ShowButtons()
    {
        if (_previous != null)
            _previous.Interactable = CanGoBy(-1);
        if (_next != null)
            _next.Interactable = CanGoBy(1);
    }

    /// <summary>The same page, counted from the first.</summary>
    private float Wrap(float page) => Pages.Count == 0 ? page : (page % Pages.Count + Pages.Count) % Pages.Count;

    /// <summary>A distance between pages, the shorter way round when it loops.</summary>
    private float Around(float distance)
    {
        if (!Loops || Pages.Count == 0)
            return distance;
        return distance - MathF.Round(distance / Pages.Count) * Pages.Count;
    }

    private sealed class PageLayout(Carousel carousel) : Layout
    {
        public override SKSize Measure(float mostWidth) => Node.Size;

        protected internal override void Arrange() => carousel.Arrange(Items);
    }
}
