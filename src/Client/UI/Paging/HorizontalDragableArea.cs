namespace Kestrune.Client.UI;

/// <summary>An area with pages that turn when the player drags or flings them, or uses the mouse wheel.</summary>
public abstract class HorizontalDragableArea : BgViewBehaviour, IPointerDrag, IPointerWheel
{
    /// <summary>
    /// The seconds for which the wheel has to stand still before it turns another page, as some wheels report many small turns.
    /// </summary>
    private const double WheelPause = 0.2;

    private float _lastDragDelta;
    private float _positionOnDragStartX;
    private double _wheeledAt = double.MinValue;

    /// <summary>Raised with the index of the present page when the pages have come to rest.</summary>
    public Signal<int> onPageChangedEnd { get; } = new();

    /// <summary>
    /// Raised when pages begin to turn, with the number of pages (negative for back, 0 if the current page only returns
    /// to its place) and whether the turn is animated.
    /// </summary>
    public Signal<(int change, bool isAnimated)> onPageChangeStart { get; } = new();

    /// <summary>
    /// Raised while the pages move, with the share of the way to the next page (up to 1) or the previous one (down to -1).
    /// </summary>
    public Signal<float> onDrag { get; } = new();

    /// <summary>The distance that the player has to drag to turn the page.</summary>
    public int swipeThreshold { get; set; } = 100;

    /// <summary>The number of pages that one swipe turns.</summary>
    public int step { get; set; } = 1;

    public bool isDragging { get; set; }

    protected bool isAnimating { get; set; }

    public bool WantsDrag(PointerEvent pointer) => MathF.Abs(pointer.Travel.X) >= MathF.Abs(pointer.Travel.Y);

    public virtual void OnBeginDrag(PointerEvent pointer)
    {
        if (!isDragging && !isAnimating)
            OnDragStart(pointer);
    }

    public virtual void OnDrag(PointerEvent pointer)
    {
        if (!isDragging)
            return;
        var total = Along(pointer.Position.X) - _positionOnDragStartX;
        var sinceLast = MathF.Abs(total - _lastDragDelta);
        _lastDragDelta = total;
        if (MathF.Abs(total) > swipeThreshold && sinceLast > swipeThreshold)
            Release(total);
        else
            DragPage(total);
    }

    public virtual void OnEndDrag(PointerEvent pointer)
    {
        if (isDragging)
            Release(pointer.IsCancelled ? 0 : Along(pointer.Position.X) - _positionOnDragStartX);
    }

    public bool OnWheel(PointerEvent pointer)
    {
        var notches = pointer.Wheel.Y != 0 ? pointer.Wheel.Y : Along(pointer.Wheel.X);
        if (notches == 0 || isDragging)
            return false;
        var isNew = Scene.Clock.RealTime - _wheeledAt >= WheelPause;
        _wheeledAt = Scene.Clock.RealTime;
        if (isNew && !isAnimating)
            ChangePage(MathF.Sign(notches), true);
        return true;
    }

    /// <summary>Turns a number of pages, forwards or (negative) back. Resolves when the new page has arrived.</summary>
    public abstract IPromise ChangePage(int change, bool isPageAnimate);

    public abstract void DragPage(float totalOffset);

    protected virtual void OnDragStart(PointerEvent pointer)
    {
        isDragging = true;
        _lastDragDelta = 0;
        _positionOnDragStartX = Along(pointer.Position.X);
    }

    protected override void OnPause(bool paused)
    {
        if (!paused)
            ChangePage(0, false);
    }

    /// <summary>
    /// A horizontal position or way of the pointer, mirrored with the view: a drag towards higher positions leads to the
    /// previous page.
    /// </summary>
    private float Along(float x) => Node.MirrorsBelow ? -x : x;

    private void Release(float way)
    {
        isDragging = false;
        ChangePage(MathF.Abs(way) > swipeThreshold ? -step * (way >= 0 ? 1 : -1) : 0, true);
    }
}
