using SkiaSharp;

namespace Kestrune.Client.UI;

/// <summary>Lets the pointer drag the pages of the <see cref="DirectionalPageStack"/> on the same node.</summary>
public class DirectionalPageStackInput : Component
{
    /// <summary>The distance in units after which a press is a drag and no longer a click, in a build for phones.</summary>
    private const float LeastTravel = 4;

    /// <summary>The distance in units after which a press is a drag and no longer a click, in other builds.</summary>
    private const float LeastTravelOfMouse = 19;

    private PanGesture _panGesture = null!;
    private SwipeGesture _swipeGesture = null!;
    private float _travel;

    [FromView(Optional = true)]
    private Node? _bounds = null;

    /// <summary>Whether the player is dragging.</summary>
    public bool isPanning => _panGesture.IsRecognised;

    /// <summary>Whether a page also turns when it is flung over a short distance.</summary>
    public bool enableSwipe { get; set; }

    /// <summary>The longest time of a fling, in seconds. A longer movement is a drag.</summary>
    public double maxTimeToSwipe { get; set; } = 0.1;

    /// <summary>The direction of the last fling; none when the page was let go slowly.</summary>
    public DirectionalPageStack.Direction swipe { get; private set; }

    private Gesture[] Gestures => enableSwipe ? [_panGesture, _swipeGesture] : [_panGesture];

    /// <summary>Whether the player has dragged sideways since the last frame.</summary>
    public bool panChanged { get; private set; }

    /// <summary>
    /// The distance that the player has dragged since the last frame; positive towards the side of the next page.
    /// </summary>
    public float panDeltaX { get; private set; }

    public bool IsInteractable => _panGesture.Enabled;

    protected override bool Idle => !isPanning;

    /// <summary>Sets the node inside which a drag has to begin.</summary>
    public void SetBounds(Node rect)
    {
        _bounds = rect;
        UpdateGestureBounds();
    }

    public void UpdateGestureBounds()
    {
        foreach (var gesture in Gestures)
            gesture.Bounds = _bounds;
    }

    /// <summary>Applies a new <see cref="maxTimeToSwipe"/>.</summary>
    public void UpdateGestureParams() => _swipeGesture.MostSeconds = maxTimeToSwipe;

    public void SetInteractable(bool value)
    {
        foreach (var gesture in Gestures)
            gesture.Enabled = value;
    }

    /// <summary>Ends the drag.</summary>
    public void ResetInput()
    {
        _panGesture.Fail();
        ResetValues();
    }

    public void ResetValues()
    {
        panDeltaX = 0;
        panChanged = false;
    }

    protected override void OnCreate()
    {
        _panGesture = Node.Add(new PanGesture { LeastTravel = BgConsts.IsMobile ? LeastTravel : LeastTravelOfMouse });
        _panGesture.OnState.Add(OnPanStateChange);
        _swipeGesture = Node.Add(new SwipeGesture());
        UpdateGestureParams();
        _swipeGesture.Enabled = enableSwipe;
        _swipeGesture.OnState.Add(OnSwipeStateChange);
        UpdateGestureBounds();
    }

    protected override void OnUpdate()
    {
        var travel = isPanning ? _panGesture.Last.Travel.X : _travel;
        panDeltaX = DirectionalPageStack.Along(Node, travel - _travel);
        panChanged = panDeltaX != 0;
        _travel = travel;
    }

    private void OnPanStateChange(GestureState state)
    {
        if (state is GestureState.Failed or GestureState.Ended)
            ResetValues();
        else if (state == GestureState.Began)
        {
            _travel = 0;
            if (IsOutside(_panGesture.Last.Position))
                _panGesture.Fail();
        }
    }

    private void OnSwipeStateChange(GestureState state)
    {
        if (state == GestureState.Began)
            swipe = DirectionalPageStack.Direction.None;
        else if (state == GestureState.Recognised)
            swipe = (DirectionalPageStack.Direction)
                MathF.Sign(DirectionalPageStack.Along(Node, _swipeGesture.Last.Travel.X));
    }

    /// <summary>Whether a drag that begins at a position is ignored, since it is outside the shape of the bounds.</summary>
    protected virtual bool IsOutside(SKPoint place) => _bounds?.Get<Graphic>() is { } shape && !shape.IsMetAt(place);
}
