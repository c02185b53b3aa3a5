using SkiaSharp;

namespace Kestrune.Client.UI;

/// <summary>Tells a <see cref="DirectionalPageStack"/> beside it how a pointer drags its pages.</summary>
public class DirectionalPageStackInput : Component
{
    /// <summary>Shorter ways are clicks: a centimetre's tenth for fingers, half a centimetre for others.</summary>
    private const float LeastTravel = 4;

    private const float LeastTravelOfMouse = 19;

    private PanGesture _panGesture = null!;
    private SwipeGesture _swipeGesture = null!;
    private float _travel;

    [FromView(Optional = true)]
    private Node? _bounds = null;

    /// <summary>A page is being dragged.</summary>
    public bool isPanning => _panGesture.IsRecognised;

    /// <summary>A page that is flung turns, however short its way was.</summary>
    public bool enableSwipe { get; set; }

    /// <summary>Whoever takes more seconds drags.</summary>
    public double maxTimeToSwipe { get; set; } = 0.1;

    /// <summary>Where the last drag was flung; none when it was let go at leisure.</summary>
    public DirectionalPageStack.Direction swipe { get; private set; }

    private Gesture[] Gestures => enableSwipe ? [_panGesture, _swipeGesture] : [_panGesture];

    /// <summary>The pointer has moved since the last frame.</summary>
    public bool panChanged { get; private set; }

    /// <summary>How far it has moved towards the next page's side since then.</summary>
    public float panDeltaX { get; private set; }

    public bool IsInteractable => _panGesture.Enabled;

    protected override bool Idle => !isPanning;

    /// <summary>Only what begins there drags a page.</summary>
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

    public void SetInteractable(bool value)
    {
        foreach (var gesture in Gestures)
            gesture.Enabled = value;
    }

    /// <summary>Lets go of the page.</summary>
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
        _swipeGesture = Node.Add(new SwipeGesture { MostSeconds = maxTimeToSwipe });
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

    /// <summary>The bounds may be of another shape than their rectangle.</summary>
    protected virtual bool IsOutside(SKPoint place) => _bounds?.Get<Graphic>() is { } shape && !shape.IsMetAt(place);
}
