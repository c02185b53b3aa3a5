using SkiaSharp;

namespace Kestrune.Client.UI;

/// <summary>Tells a <see cref="DirectionalPageStack"/> beside it how a pointer drags its pages.</summary>
public class DirectionalPageStackInput : Component
{
    /// <summary>Shorter ways are clicks: a centimetre's tenth for fingers, half a centimetre for others.</summary>
    private const float LeastTravel = 4;

    private const float LeastTravelOfMouse = 19;

    private PanGesture _panGesture = null!;
    private float _travel;

    [FromView(Optional = true)]
    private Node? _bounds = null;

    /// <summary>A page is being dragged.</summary>
    public bool isPanning => _panGesture.IsRecognised;

    /// <summary>The pointer has moved since the last frame.</summary>
    public bool panChanged { get; private set; }

    /// <summary>How far it has moved sideways since then.</summary>
    public float panDeltaX { get; private set; }

    public bool IsInteractable => _panGesture.Enabled;

    protected override bool Idle => !isPanning;

    /// <summary>Only what begins there drags a page.</summary>
    public void SetBounds(Node rect)
    {
        _bounds = rect;
        UpdateGestureBounds();
    }

    public void UpdateGestureBounds() => _panGesture.Bounds = _bounds;

    public void SetInteractable(bool value) => _panGesture.Enabled = value;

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
        UpdateGestureBounds();
    }

    protected override void OnUpdate()
    {
        var travel = isPanning ? _panGesture.Last.Travel.X : _travel;
        panDeltaX = travel - _travel;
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

    /// <summary>The bounds may be of another shape than their rectangle.</summary>
    protected virtual bool IsOutside(SKPoint place) => _bounds?.Get<Graphic>() is { } shape && !shape.IsMetAt(place);
}
