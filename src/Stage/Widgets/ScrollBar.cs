/*
 * Draws a track with a thumb and turns presses and drags on it into the view's position. The bar
 * stores no scroll position of its own: the thumb's length and place are worked out from the view
 * whenever they are needed. Setting the view's position makes the view call Follow, which marks
 * the bar as changed.
 */
using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>The slim bar at the edge of a <see cref="ScrollView"/>, whose thumb can be dragged.</summary>
internal sealed class ScrollBar(ScrollView view) : Graphic, IPointerHover, IPointerPress, IPointerDrag
{
    private const float Breadth = 8;
    private const float Edge = 4;
    private const float ShortestThumb = 36;

    private static readonly SKColor Track = new(5, 22, 28, 120);
    private static readonly SKColor Thumb = new(0xff4d8a99);
    private static readonly SKColor ThumbOver = new(0xff7fb6c2);

    private bool _isOver;
    /// <summary>
    /// Distance from the thumb's start to the pointer, set on press and kept through the drag so
    /// that the thumb doesn't jump.
    /// </summary>
    private float _grip;

    private float Length => view.Horizontal ? Node.Width : Node.Height;

    /// <summary>
    /// The visible share of the content sets the length: a bar of 392, a view of 400 and a range of
    /// 1200 give 392 * 400 / 1600 = 98. On a bar shorter than ShortestThumb, the thumb fills it.
    /// </summary>
    private float ThumbLength =>
        Math.Min(Length, Math.Max(ShortestThumb, Length * view.ViewLength / (view.ViewLength + view.Range)));

    private float ThumbStart => (Length - ThumbLength) * Math.Clamp(view.Position, 0, 1);

    public void Follow() => Changed();

    public void OnPointerEnter(PointerEvent e) => Light(true);

    public void OnPointerExit(PointerEvent e) => Light(false);

    public void OnPointerDown(PointerEvent e)
    {
        var at = Along(e);
        _grip = at - ThumbStart;
        if (_grip >= 0 && _grip <= ThumbLength)
            return;
        // A press beside the thumb centres it on the pointer, as far as the ends allow.
        _grip = ThumbLength / 2;
        Move(at);
    }

    public bool WantsDrag(PointerEvent e) => view.PlayerScrolls;

    public void OnBeginDrag(PointerEvent e) { }

    public void OnDrag(PointerEvent e) => Move(Along(e));

    public void OnEndDrag(PointerEvent e) { }

    protected internal override bool Contains(SKPoint point)
    {
        // The margin lets a bar 8 units wide respond over 16.
        var area = Node.Bounds;
        area.Inflate(Edge, Edge);
        return area.Contains(point);
    }

    protected internal override void Draw(DrawContext context)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = context.Fade(Track) };
        context.Canvas.DrawRoundRect(Node.Bounds, Breadth / 2, Breadth / 2, paint);
        paint.Color = context.Fade(_isOver ? ThumbOver : Thumb);
        var thumb = view.Horizontal
            ? SKRect.Create(
                Node.IsMirrored ? Length - ThumbStart - ThumbLength : ThumbStart,
                0,
                ThumbLength,
                Node.Height
            )
            : SKRect.Create(0, ThumbStart, Node.Width, ThumbLength);
        context.Canvas.DrawRoundRect(thumb, Breadth / 2, Breadth / 2, paint);
    }

    protected override void OnCreate()
    {
        var along = -2 * Edge;
        Node.AnchorMin = view.Horizontal ? new SKPoint(0, 1) : new SKPoint(1, 0);
        Node.AnchorMax = new SKPoint(1, 1);
        Node.Pivot = new SKPoint(1, 1);
        Node.Position = new SKPoint(-Edge, -Edge);
        Node.SizeDelta = view.Horizontal ? new SKSize(along, Breadth) : new SKSize(Breadth, along);
    }

    private void Move(float at)
    {
        // The length check also keeps the divisor above zero when the thumb fills the bar.
        if (view.PlayerScrolls && Length > ThumbLength)
            view.Position = Math.Clamp((at - _grip) / (Length - ThumbLength), 0, 1);
    }

    private float Along(PointerEvent e)
    {
        // Mirrored, the distance counts from the right edge, just as Draw places the thumb.
        var at = Node.FromWorld(e.Position);
        return !view.Horizontal ? at.Y
            : Node.IsMirrored ? Length - at.X
            : at.X;
    }

    private void Light(bool isOver)
    {
        _isOver = isOver;
        Changed();
    }
}
