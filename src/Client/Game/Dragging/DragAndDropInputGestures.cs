using SkiaSharp;

namespace Kestrune.Client.Game;

/// <summary>Input by touch: a short press is a tap; a finger that moves or stays down carries an element.</summary>
public class DragAndDropInputGestures : DragAndDropInputBehaviour
{
    private TapGesture _tapGesture = null!;
    private LongPressGesture _pressGesture = null!;
    private IDragAndDropInputHandler _handler = null!;
    private Node _bounds = null!;
    private SKPoint? _previousTouchPosition;

    /// <summary>The seconds of the longest press that counts as a tap; after this time the element is lifted.</summary>
    public double maxDurationForTapConsideration { get; set; } = 0.5;

    /// <summary>The greatest distance in units that a finger may move during a tap.</summary>
    public float maxDeltaMovementForTapConsideration { get; set; } = 12;

    protected override bool Idle => _handler?.isDragging != true;

    public override void Init(IDragAndDropInputHandler handler, Node bounds)
    {
        (_handler, _bounds) = (handler, bounds);
        _tapGesture = Node.Add<TapGesture>();
        _pressGesture = Node.Add(new LongPressGesture { MostTravel = float.MaxValue });
        Disable();
        _tapGesture.OnState.Add(OnTapState);
        _pressGesture.OnState.Add(OnPressState);
    }

    /// <summary>Does nothing, since the bounds are looked up whenever a finger comes down.</summary>
    public override void UpdateGestureBounds() { }

    public void UpdateGestureParams()
    {
        _tapGesture.MostSeconds = _pressGesture.Seconds = maxDurationForTapConsideration;
        _tapGesture.MostTravel = maxDeltaMovementForTapConsideration;
    }

    public override void Enable()
    {
        UpdateGestureParams();
        _previousTouchPosition = null;
        _tapGesture.Enabled = _pressGesture.Enabled = true;
    }

    public override void Disable() => _tapGesture.Enabled = _pressGesture.Enabled = false;

    protected override void OnUpdate()
    {
        var position = Scene.System<Pointer>().Position;
        if (_previousTouchPosition is { } before && before != position)
            _handler.OnMoveGesture(position, position - before);
        _previousTouchPosition = position;
    }

    private void OnTapState(GestureState state)
    {
        var place = _tapGesture.Last.Position;
        if (state == GestureState.Began && !_bounds.WorldBounds.Contains(place))
            _tapGesture.Fail();
        else if (state == GestureState.Began)
            _handler.OnSelectGesture(place);
        else if (state == GestureState.Recognised && !_pressGesture.IsRecognised)
            _handler.OnTapGesture(place);
        else if (state == GestureState.Failed)
            // A finger that moves carries the element before the time of a long press is over.
            _pressGesture.Recognise();
    }

    private void OnPressState(GestureState state)
    {
        var touch = _pressGesture.Last;
        if (state == GestureState.Began && !_bounds.WorldBounds.Contains(touch.Position))
            _pressGesture.Fail();
        else if (state == GestureState.Recognised)
            _handler.OnDragGestureStart(touch.PressedAt);
        else if (state == GestureState.Ended)
            _handler.OnDragGestureComplete();
        else if (state == GestureState.Failed)
            _handler.OnDragGestureCancel();
    }
}
