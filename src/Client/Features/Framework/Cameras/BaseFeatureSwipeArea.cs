using SkiaSharp;

namespace Kestrune.Client.Features.Framework;

/// <summary>The axis along which the player swipes.</summary>
public enum eSwipeType
{
    Horizontal = 0,
    Vertical = 1,
}

/// <summary>Base of areas in which the player swipes along one axis to turn pages.</summary>
public abstract class BaseFeatureSwipeArea : Component, IPointerDrag
{
    private SKPoint _dragStartPos;
    private float _lastTotalDragDelta;

    /// <summary>How far the pointer has to be dragged to change the page.</summary>
    public float swipeThreshold { get; set; } = 100;

    /// <summary>How many pages one swipe turns.</summary>
    public int step { get; set; } = 1;

    public eSwipeType swipeType { get; set; }

    public bool invertDirection { get; set; }

    public bool isDragging { get; private set; }

    /// <summary>Whether a page is just being turned, so that no drag can begin. Subclasses can set this.</summary>
    protected bool _isAnimating { get; set; }

    /// <summary>Whether the area takes a drag. Refused drags go to the nodes above.</summary>
    public bool WantsDrag(PointerEvent e) =>
        !_isAnimating && MathF.Abs(e.Travel.X) > MathF.Abs(e.Travel.Y) == (swipeType == eSwipeType.Horizontal);

    public virtual void OnBeginDrag(PointerEvent e) => (isDragging, _dragStartPos) = (true, e.PressedAt);

    public virtual void OnDrag(PointerEvent e)
    {
        if (!isDragging)
            return;
        var offset = GetDragOffset(e.Position);
        if (IsSwipe(offset) && MathF.Abs(offset - _lastTotalDragDelta) > swipeThreshold)
        {
            ResetDragVariables();
            ChangePage(step * GetPageIncrementDirection(offset), isAnimate: true, forceChange: false);
            return;
        }
        DragPage(offset);
        _lastTotalDragDelta = offset;
    }

    public virtual void OnEndDrag(PointerEvent e)
    {
        if (!isDragging)
            return;
        ResetDragVariables();
        var offset = GetDragOffset(e.Position);
        ChangePage(
            IsSwipe(offset) && !e.IsCancelled ? step * GetPageIncrementDirection(offset) : 0,
            isAnimate: true,
            forceChange: false
        );
    }

    /// <param name="change">How many pages to turn; 0 moves a dragged page back.</param>
    /// <param name="isAnimate">Whether the pages slide; otherwise they change at once.</param>
    /// <param name="forceChange">Whether to put back a half-dragged page, because the program goes on after a pause.</param>
    protected abstract void ChangePage(int change, bool isAnimate, bool forceChange);

    protected abstract void DragPage(float totalChange);

    protected void ResetDragVariables() => (isDragging, _lastTotalDragDelta) = (false, 0);

    /// <summary>How far a position of the pointer is from where the drag began, along the axis of the swipe.</summary>
    protected float GetDragOffset(SKPoint position) =>
        swipeType == eSwipeType.Horizontal ? position.X - _dragStartPos.X : position.Y - _dragStartPos.Y;

    protected int GetPageIncrementDirection(float offset) => offset >= 0 != invertDirection ? 1 : -1;

    /// <summary>Lets subclasses put a half-dragged page back when the program goes on after a pause.</summary>
    protected override void OnPause(bool paused)
    {
        if (!paused)
            ChangePage(0, isAnimate: false, forceChange: true);
    }

    private bool IsSwipe(float offset) => MathF.Abs(offset) > swipeThreshold;
}

/// <summary>
/// Raises a signal for each direction in which the player swipes, and another one when a drag has changed no page.
/// </summary>
public sealed class EventsSwipeArea : BaseFeatureSwipeArea
{
    public Signal onResetPage { get; } = new();

    public Signal onChangeRight { get; } = new();

    public Signal onChangeLeft { get; } = new();

    protected override void ChangePage(int change, bool isAnimate, bool forceChange)
    {
        if (!IsLive || forceChange)
            return;
        var heard = change switch
        {
            0 => onResetPage,
            > 0 => onChangeRight,
            _ => onChangeLeft,
        };
        heard.Raise();
    }

    protected override void DragPage(float totalChange) { }
}
