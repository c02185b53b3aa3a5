/*
 * Runs page turns as a state machine that Step advances. The move methods only store a request,
 * which waits until the state is Static; there it goes before a drag. A drag passes through
 * InputMove and, once released, through AutoMove like an animated request, so Slide finishes it.
 * Arrive then puts the pages at rest, updates the current id and returns to Static.
 */
namespace Kestrune.Client.UI;

/// <summary>Moves the pages of the stack, on request or when the player drags them.</summary>
public partial class DirectionalPageStack
{
    private AutoMoveRequest? _autoMoveRequest;
    /// <summary>
    /// Set before the state becomes AutoMove and cleared just before Static, as _inputMove is
    /// around InputMove; Step relies on this when it uses them without null checks.
    /// </summary>
    private AutoMoveAction? _autoMove;
    private InputMoveAction? _inputMove;
    private Tween? _tween;

    public void MoveTo(int destId, bool animated) => _autoMoveRequest = new(animated, destId: destId);

    public void MoveTo(Node page, bool animated) => _autoMoveRequest = new(animated, dest: page);

    public void MoveNext(bool animated) => _autoMoveRequest = new(animated, offset: 1);

    public void MovePrev(bool animated) => _autoMoveRequest = new(animated, offset: -1);

    /// <summary>
    /// Begins, continues or ends a move of pages; called once per frame. If several other moves are requested
    /// meanwhile, only the last one follows.
    /// </summary>
    public void Step()
    {
        if (state == State.Static)
            Begin();
        else if (state == State.AutoMove && _tween is null or { IsDone: true })
            Arrive();
        else if (state == State.InputMove && !_inputController.isPanning)
            Go(ResolveAutoMove(_inputMove!));
        else if (state == State.InputMove && _inputController.panChanged)
            Drag(_inputMove!);
    }

    private void Begin()
    {
        if (_autoMoveRequest is { } request)
        {
            _autoMoveRequest = null;
            var move = ResolveAutoMove(request);
            if (move.startId == move.endId)
            {
                LogForDebug("No Change, Aborting");
                return;
            }
            if (request.animated)
            {
                Go(move);
                return;
            }
            // Without animation the move ends at once: the state stays Static, and neither state
            // nor swipe signals are raised.
            OnTransitionEnd(move);
            RefreshControls();
        }
        else if (_inputController.panChanged && ResolveInputMove(_inputController.panDeltaX) is { } drag)
        {
            if (!CanMove(currentId, drag.startDirection))
                return;
            _inputMove = drag;
            DisableControls();
            ChangeState(State.InputMove);
        }
    }

    private void Drag(InputMoveAction drag)
    {
        var way = _inputController.panDeltaX * dragSpeedMultiplier / 60;
        if (dragMaxSpeed > 0)
            way = Math.Clamp(way, -dragMaxSpeed, dragMaxSpeed);
        // The page can't be dragged past either resting place. Math.Clamp throws if centerX is
        // greater than nextCenterX.
        SetX(drag.target, Math.Clamp(GetX(drag.target) + way, centerX, nextCenterX));
        Snap(drag.target, drag.targetNext);
        if (drag.prev != null)
            TogglePage(drag.prev, GetX(drag.target) > centerX);
    }

    private void Go(AutoMoveAction move)
    {
        if (state == State.InputMove)
        {
            _inputController.ResetInput();
            _inputMove = null;
        }
        _autoMove = move;
        DisableControls();
        ChangeState(State.AutoMove);
        Slide(move);
    }

    private void Arrive()
    {
        // The state changes last, so listeners to Static already find the new current id.
        var move = _autoMove!;
        OnTransitionEnd(move);
        _autoMove = null;
        _tween = null;
        RefreshControls();
        ChangeState(State.Static);
    }

    private void ChangeState(State next)
    {
        LogForDebug($"Changed State to:{next} from:{state}");
        state = next;
        onStateChange.Raise(next);
    }

    private void Slide(AutoMoveAction move)
    {
        var (target, targetNext) = (move.target!, move.targetNext);
        if (move.direction == Direction.Left)
        {
            TogglePage(target, true);
            if (targetNext != null)
                TogglePage(targetNext, true);
        }
        else if (move.endTransform != null)
        {
            TogglePage(move.endTransform, true);
            if (move.endTransformNext != null)
            {
                Snap(move.endTransform, move.endTransformNext);
                TogglePage(move.endTransformNext, true);
            }
        }
        // Has to precede the index of targetNext, which is taken from the target's new place.
        if (move.endId == -1)
            target.MoveToBack();
        SetX(target, move.startX);
        if (targetNext != null)
            targetNext.Index = target.Index + 1;
        Snap(target, targetNext);
        onPageSwipeStart.Raise();
        // The end of the tween only raises the signal; the current id changes when Step finds the
        // tween done.
        _tween = this.Tween()
            .Number(move.startX, move.endX, DurationOf(move), Show, move.ease)
            .OnDone(onPageSwipeComplete.Raise);

        void Show(double x)
        {
            SetX(target, (float)x);
            Snap(target, targetNext);
        }
    }

    private double DurationOf(AutoMoveAction move)
    {
        if (!relativeTransitionDuration)
            return transitionDuration;
        // With a pageStepX of 1000 and a transitionDuration of 0.4, a rest of 500 takes 0.2, or
        // transitionMinDuration if that is longer. Two steps still take 0.4.
        var steps = MathF.Abs((move.startX - move.endX) / pageStepX);
        return Math.Clamp(transitionDuration * steps, transitionMinDuration, transitionDuration);
    }

    /// <summary>Places the page that follows a moving one at the usual distance from it.</summary>
    private void Snap(Node target, Node? targetNext)
    {
        if (targetNext != null)
            SetX(targetNext, GetX(target) + pageStepX);
    }

    private void OnTransitionEnd(AutoMoveAction move)
    {
        // Ascending ids settle the order from the lowest page up, which also undoes an earlier
        // MoveToBack.
        if (move.endId == -1)
            move.startTransform?.MoveToBack();
        else
            foreach (var (page, id) in _viewIds.OrderBy(entry => entry.Value))
                page.Index = id;
        // Without an end page, -1 makes every page wait at the side, with only the first switched
        // on. Runs before SetIndex, so that listeners to the page change find the pages in place.
        Layout(move.endTransform?.Index ?? -1);
        SetIndex(move.endId);
    }
}
