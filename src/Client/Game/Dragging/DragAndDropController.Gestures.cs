/*
 * Turns the player's gestures into the steps of a move, with _state deciding which of them count.
 * A drag goes from Possible through Dragging to DropAccepted, while a tween carries the element
 * in, or briefly to DropRejected, and then back to Possible. A tap either clicks an area at once
 * or opens TwoTapSelection, in which a second tap names the target. OnDragGestureStart fills
 * _currentArea and _currentTarget, and the move, complete and cancel handlers rely on them as long
 * as the state is Dragging.
 */
using SkiaSharp;

namespace Kestrune.Client.Game;

/// <summary>Moves elements between the areas as the player's gestures say.</summary>
public partial class DragAndDropController
{
    public virtual void OnSelectGesture(SKPoint point)
    {
        Trace("OnSelectGesture " + _state);
        if (_state == State.Possible)
            FindDragArea(point)?.Select();
    }

    public virtual void OnTapGesture(SKPoint point)
    {
        Trace("OnTapGesture " + _state);
        if (onlyAllowDragging)
        {
            if (FindDragArea(point) is { } area)
                onRefused?.Invoke(area);
            return;
        }
        if (_state == State.TwoTapSelection)
            TapSecond(point);
        else if (_state == State.Possible && isSingleTap)
            CompleteSingleTap(point);
        else if (_state == State.Possible)
        {
            // A move during TwoTapSelection only aims and leaves the hover alone, so the hover has
            // to end before that state begins.
            Hover(null);
            TrySetDoubleTapStartArea(point);
        }
    }

    public virtual void OnMoveGesture(SKPoint point, SKPoint delta)
    {
        Trace($"OnMoveGesture {_state} ");
        if (_state == State.Possible)
            Hover(FindDragArea(point));
        else if (_state == State.Dragging)
        {
            // FindDropArea measures the element where it is now, so the element must move first.
            Follow(point);
            var to = FindDropArea();
            Hover(to);
            Aim(_currentArea, to);
            return;
        }
        if (_state == State.TwoTapSelection)
            Aim(_currentTwoTapSelectionArea, FindTwoTapDropArea(_currentTwoTapSelectionArea!, point));
        else
        {
            if (_state != State.Possible)
                Trace($"OnMoveGesture while not possible or drag {_state}");
            Aim(null, null);
        }
    }

    public virtual void OnDragGestureStart(SKPoint point)
    {
        Trace("OnDragGestureStart " + _state);
        if (stopDragging)
            return;
        if (_state == State.TwoTapSelection)
        {
            if (!allowResetingOfDoubleTapSelection)
                return;
            var next = FindDragArea(point);
            // Copied before the reset clears the field, so that Hover sends Exit to the area that
            // was selected, unless the drag begins on that same area.
            _currentHoverArea = _currentTwoTapSelectionArea;
            TryResetTwoTapSelection();
            Hover(next);
            next?.Enter();
            SetState(State.Possible);
        }
        // A drag that has just ended a selection arrives here as Possible too, so the same gesture
        // can lift an element.
        if (_state != State.Possible || FindDragArea(point) is not { } area)
            return;
        area.Select();
        SetState(State.Dragging);
        _currentArea = area;
        var element = _currentTarget = area.Take(_dragLayer);
        // A tween that still moved the element would pull against Follow.
        element.Tween().Kill();
        element.Get<IHandled>()?.Lift();
        area.StartDrag(element);
        Follow(point);
    }

    /// <summary>Does nothing, since <see cref="OnMoveGesture"/> moves the carried element.</summary>
    public virtual void OnDragGesture(SKPoint point, SKPoint delta) { }

    public virtual void OnDragGestureComplete()
    {
        Trace("OnDragGestureComplete " + _state);
        // The gesture also completes when its start lifted nothing, for instance over an empty
        // area.
        if (_state != State.Dragging)
            return;
        var (from, element) = (_currentArea!, _currentTarget!);
        from.StopDrag(element);
        // The element trails behind the pointer, on a slow machine by far. It drops where the player lets go.
        var place = element.LocalPosition;
        // A share of 1 brings the element all the way to the pointer, but only for the search. Its
        // old place is restored afterwards, so the glide begins where the player last saw it.
        Follow(Scene.System<Pointer>().Position, 1);
        var found = FindDropArea();
        element.LocalPosition = place;
        if (found is not { } to)
        {
            TakeBack();
            return;
        }
        // New drags and taps need another state, so _currentArea still names the source when Drop
        // reads it on arrival.
        SetState(State.DropAccepted);
        SnapTo(
            element,
            from,
            to,
            relativeDuration,
            1,
            () =>
            {
                Drop(to, element);
                SetState(State.Possible);
            }
        );
    }

    public virtual void OnDragGestureCancel()
    {
        if (_state != State.Dragging)
            return;
        _currentArea!.StopDrag(_currentTarget!);
        TakeBack();
    }

    /// <summary>Returns the carried element to its area.</summary>
    private void TakeBack()
    {
        var (from, element) = (_currentArea!, _currentTarget!);
        // Listeners of onStateChange learn of the rejection from this short-lived state; Possible
        // follows as soon as the element is back.
        SetState(State.DropRejected);
        from.PutElement(element, null);
        SetState(State.Possible);
        from.RejectDrop(element);
        from.Deselect();
        from.DoubleTapDeselect();
    }

    private void TapSecond(SKPoint point)
    {
        var from = _currentTwoTapSelectionArea!;
        if (FindTwoTapDropArea(from, point) is not { } to)
        {
            // Without permission to reset, a tap that misses leaves the selection as it is.
            if (allowResetingOfDoubleTapSelection)
                TrySetDoubleTapStartArea(point);
            return;
        }
        // Drop takes its source from _currentArea, which a selection by tap doesn't set. The
        // element is null because it was never lifted out of its area.
        _currentArea = from;
        Drop(to, null);
        from.Exit();
        TryResetTwoTapSelection();
        SetState(State.Possible);
    }

    /// <summary>Selects the area under a tap, or unselects it if it was selected already.</summary>
    private void TrySetDoubleTapStartArea(SKPoint point)
    {
        // Remembered before the reset, so that a second tap on the same area ends the selection
        // instead of making it again.
        var before = _currentTwoTapSelectionArea;
        TryResetTwoTapSelection();
        var area = FindDragArea(point);
        if (area == null || area == before)
        {
            if (area == null)
                Refuse(point);
            Trace("TrySetDoubleTapStartArea no new start area found");
            SetState(State.Possible);
            return;
        }
        _currentTwoTapSelectionArea = area;
        area.DoubleTapSelect();
        SetState(State.TwoTapSelection);
        Bg.C.game.OnDoubleTapComplete();
        Trace($"TrySetDoubleTapStartArea set double tap start area to area with id:{area.id}");
    }

    private void TryResetTwoTapSelection()
    {
        if (_currentTwoTapSelectionArea is not { } area)
            return;
        Trace("TryResetTwoTapSelectionArea success");
        area.DoubleTapDeselect();
        _currentTwoTapSelectionArea = null;
    }

    private void CompleteSingleTap(SKPoint point)
    {
        if (FindDragArea(point) is not { } area)
        {
            Refuse(point);
            return;
        }
        // The state is Possible up to here. If the click starts a move through DragAndDrop, it is
        // DropAccepted on return.
        area.Click();
        area.Deselect();
        // The next tap needn't wait until the element has arrived.
        if (_state == State.DropAccepted)
            SetState(State.Possible);
        if (area != _currentHoverArea)
            return;
        area.Exit();
        // Hover ignores an area that it already holds. Forgetting it lets the repeated move enter
        // the area again if it still has something to drag.
        _currentHoverArea = null;
        OnMoveGesture(point, default);
    }

    /// <summary>Lets the element under a tap show that it can't be moved.</summary>
    private void Refuse(SKPoint point)
    {
        foreach (var area in _areas)
            if (area.isDragabble && area.Contains(point) && area.GetLast() is { } element)
            {
                element.Get<IHandled>()?.Refuse();
                onRefused?.Invoke(area);
            }
    }

    private void Aim(DragAndDropArea? from, DragAndDropArea? to)
    {
        // Only a change of target is reported, so repeated moves over one area raise onAim once.
        if (to == _aimedArea)
            return;
        _aimedArea = to;
        onAim?.Invoke(from, to);
    }

    private void Hover(DragAndDropArea? area)
    {
        if (area == _currentHoverArea)
            return;
        _currentHoverArea?.Exit();
        _currentHoverArea = area;
        area?.Enter();
    }

    /// <summary>
    /// The clamp keeps a slow frame from overshooting: at speed 20, a frame of 0.1 seconds would
    /// give 2, and becomes 1.
    /// </summary>
    private void Follow(SKPoint point) => Follow(point, (float)Math.Clamp(dragSpeed * Scene.Clock.Delta, 0, 1));

    /// <summary>Moves the carried element a part of the way to the pointer, inside the bounds.</summary>
    private void Follow(SKPoint point, float share)
    {
        var element = _currentTarget!;
        var way = element.Parent!.FromWorld(point) - element.LocalPosition;
        element.LocalPosition += new SKPoint(way.X * share, way.Y * share);
        var (inner, outer) = (element.WorldBounds, _bounds.WorldBounds);
        var back = new SKPoint(
            Overhang(inner.Left, inner.Right, outer.Left, outer.Right),
            Overhang(inner.Top, inner.Bottom, outer.Top, outer.Bottom)
        );
        if (back != default)
            element.WorldPosition += back;

        // Gives the shift that brings one axis back inside. Within 0 to 100, an element from 90 to
        // 110 gets -10, and one from -5 to 15 gets 5. If it sticks out on both sides, the far edge
        // decides.
        static float Overhang(float from, float to, float least, float most) =>
            to > most ? most - to
            : from < least ? least - from
            : 0;
    }
}
