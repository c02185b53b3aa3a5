using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>
/// Shows a part of its child "content", which may be longer than the view. The player scrolls it by dragging and throwing, with
/// the wheel and with the keyboard. While not everything fits, a bar is shown if <see cref="HasBar"/> is set.
/// </summary>
public sealed class ScrollView : Component, IPointerPress, IPointerDrag, IPointerWheel, IKeyTarget
{
    private const float Notch = 90;
    private const float BarRoom = 16;

    private readonly Glide _glide = new();
    private Node? _content;
    private ScrollBar? _bar;
    private Tween? _tween;
    private float _shown = -1;

    /// <summary>
    /// Whether the view scrolls sideways instead of up and down. On a page that is read from right to left, it begins at the
    /// right.
    /// </summary>
    public bool Horizontal { get; set; }

    /// <summary>Whether the player can scroll; otherwise only the program does.</summary>
    public bool PlayerScrolls { get; set; } = true;

    public bool HasBar { get; set; } = true;

    /// <summary>Raised with the new <see cref="Position"/> whenever the content moves.</summary>
    public Signal<float> OnScroll { get; } = new();

    /// <summary>
    /// The node that is scrolled. It can have any length. Across the scrolling direction, it fills the view beside the bar.
    /// </summary>
    public Node Content => _content ??= Node.Child("content") ?? new Node("content", Node);

    /// <summary>
    /// How far the content is scrolled from its start, in units. A new value is shown at once, without a motion.
    /// </summary>
    public float Offset
    {
        get => _glide.Offset;
        set
        {
            _tween?.Kill();
            Measure();
            _glide.Jump(value);
            Apply();
        }
    }

    /// <summary>The greatest <see cref="Offset"/> at rest; 0 when everything fits.</summary>
    public float Range => _glide.Range;

    /// <summary>The scrolled share of the range: 0 at the start and 1 at the end.</summary>
    public float Position
    {
        get => Range > 0 ? Offset / Range : 0;
        set
        {
            Measure();
            Offset = value * Range;
        }
    }

    /// <summary>The length of the visible part, in units.</summary>
    public float ViewLength => Along(Node.Size);

    public float Speed => _glide.Speed;

    protected internal override bool Idle => _glide.IsIdle;

    /// <summary>Scrolls to an offset within this many seconds.</summary>
    public Tween ScrollTo(float offset, double seconds = 0.36, Ease? ease = null)
    {
        _tween?.Kill();
        Measure();
        _glide.Jump(Offset);
        var end = Math.Clamp(offset, 0, Range);
        _tween = this.Tween().Number(Offset, end, seconds, o => Slide((float)o), ease ?? Ease.InOutCubic);
        return _tween;
    }

    /// <summary>
    /// Scrolls until a node inside the content is in the view: at the given place from 0 (start) to 1 (end) or, without one, by
    /// the shortest way.
    /// </summary>
    public void Show(Node item, float? place = null, double seconds = 0.36)
    {
        Scene.Layouts.Settle();
        Content.ToWorld.TryInvert(out var inverse);
        var area = inverse.MapRect(item.WorldBounds);
        var (start, end) =
            !Horizontal ? (area.Top, area.Bottom)
            : IsLeftwards ? (Content.Width - area.Right, Content.Width - area.Left)
            : (area.Left, area.Right);
        Show(start, end, place, seconds);
    }

    /// <summary>Scrolls to the part of the content between two distances from the content's start, in units.</summary>
    public void Show(float start, float end, float? place = null, double seconds = 0.36)
    {
        var spare = ViewLength - (end - start);
        var offset = place is { } share
            ? start - spare * share
            : Math.Clamp(Offset, Math.Min(end - ViewLength, start), Math.Max(end - ViewLength, start));
        if (seconds > 0)
            ScrollTo(offset, seconds);
        else
            Offset = offset;
    }

    /// <summary>Sets the content in motion, with a speed in units per second.</summary>
    public void Throw(float speed)
    {
        _tween?.Kill();
        _glide.Throw(speed);
    }

    /// <summary>Keeps the visible part in place after the content before it has changed its length.</summary>
    internal void Nudge(float by)
    {
        _glide.Shift(by);
        Apply();
    }

    public void OnPointerDown(PointerEvent e) => _glide.Throw(0);

    public bool WantsDrag(PointerEvent e) =>
        PlayerScrolls
        && Range > 0
        && (
            Horizontal ? MathF.Abs(e.Travel.X) >= MathF.Abs(e.Travel.Y) : MathF.Abs(e.Travel.Y) >= MathF.Abs(e.Travel.X)
        );

    public void OnBeginDrag(PointerEvent e)
    {
        _tween?.Kill();
        _glide.Hold(Scene.Clock.RealTime);
    }

    public void OnDrag(PointerEvent e)
    {
        var way = Node.FromWorld(e.Position) - Node.FromWorld(e.Position - e.Delta);
        _glide.Follow(-(Horizontal ? Sideways(way.X) : way.Y), Scene.Clock.RealTime);
        Apply();
    }

    public void OnEndDrag(PointerEvent e) => _glide.Release(Scene.Clock.RealTime);

    public bool OnWheel(PointerEvent e)
    {
        var notches = Horizontal && e.Wheel.X != 0 ? Sideways(e.Wheel.X) : e.Wheel.Y;
        if (!PlayerScrolls || Range <= 0 || notches == 0)
            return false;
        _tween?.Kill();
        _glide.Seek(_glide.Wish + notches * Notch);
        return true;
    }

    public bool OnKey(KeyStroke stroke)
    {
        if (!PlayerScrolls || Range <= 0)
            return false;
        float? wish = stroke.Key switch
        {
            Key.PageUp => _glide.Wish - ViewLength * 0.9f,
            Key.PageDown => _glide.Wish + ViewLength * 0.9f,
            Key.Home => 0,
            Key.End => Range,
            Key.Up => _glide.Wish - Notch,
            Key.Down => _glide.Wish + Notch,
            Key.Left => _glide.Wish - Sideways(Notch),
            Key.Right => _glide.Wish + Sideways(Notch),
            _ => null,
        };
        if (wish is not { } offset)
            return false;
        _tween?.Kill();
        _glide.Seek(offset);
        return true;
    }

    protected override void OnCreate()
    {
        if (Node.Get<Clip>() == null)
            Node.Add<Clip>();
        if (Node.Get<Graphic>() == null)
            Node.Add<HitArea>();
        Content.AnchorMin = SKPoint.Empty;
        Content.AnchorMax = Horizontal ? new SKPoint(0, 1) : new SKPoint(1, 0);
        Content.Pivot = SKPoint.Empty;
        Content.SizeDelta = Horizontal
            ? new SKSize(Content.SizeDelta.Width, 0)
            : new SKSize(0, Content.SizeDelta.Height);
        Content.Position = SKPoint.Empty;
        Content.Add(new SizeWatch(Remeasure));
        Remeasure();
    }

    protected override void OnResize() => Remeasure();

    protected override void OnUpdate()
    {
        if (_glide.IsIdle)
            return;
        _glide.Step((float)Math.Min(Scene.Clock.RealDelta, 0.1));
        Apply();
    }

    protected override void OnDisable() => _glide.Jump(Offset);

    private void Measure()
    {
        _glide.View = Math.Max(1, ViewLength);
        _glide.Range = Math.Max(0, Along(Content.Size) - ViewLength);
        ShowBar();
    }

    /// <summary>Adapts to a new size of the view or the content.</summary>
    private void Remeasure()
    {
        var wasIdle = _glide.IsIdle && !_glide.IsHeld;
        Measure();
        if (wasIdle)
            _glide.Jump(Offset);
        Apply();
    }

    private void Slide(float offset)
    {
        _glide.Jump(offset);
        Apply();
    }

    private void Apply()
    {
        Content.Position = Horizontal ? new SKPoint(-Offset, 0) : new SKPoint(0, -Offset);
        _bar?.Follow();
        if (_shown == Offset)
            return;
        _shown = Offset;
        OnScroll.Raise(Position);
    }

    private void ShowBar()
    {
        var needed = HasBar && Range > 0;
        if (needed && _bar == null)
            _bar = new Node("bar", Node).Add(new ScrollBar(this));
        if (_bar != null)
            _bar.Node.Active = needed;
        var room = needed ? -BarRoom : 0;
        Content.SizeDelta = Horizontal
            ? new SKSize(Content.SizeDelta.Width, room)
            : new SKSize(room, Content.SizeDelta.Height);
    }

    /// <summary>Whether the content begins at the right.</summary>
    private bool IsLeftwards => Horizontal && Node.MirrorsBelow;

    /// <summary>
    /// Converts a distance to the right into a distance from the start, which is at the right on a mirrored page.
    /// </summary>
    private float Sideways(float way) => IsLeftwards ? -way : way;

    private float Along(SKSize size) => Horizontal ? size.Width : size.Height;

    private sealed class SizeWatch(Action changed) : Component
    {
        protected override void OnResize() => changed();
    }
}
