using SkiaSharp;

namespace Kestrune.Client.UI;

/// <summary>A panel that slides in from an edge of the screen and out again.</summary>
public class SliderView : BgViewBehaviour, ILaidOver
{
    /// <summary>The edge of the screen from which the panel slides in.</summary>
    public enum Align
    {
        Left = 0,
        Top = 1,
        Right = 2,
        Bottom = 3,
    }

    /// <summary>The presses that close the panel.</summary>
    public enum AutoCloseClickMode
    {
        None = 0,
        InsideView = 1,
        OutsideView = 2,
        Always = 3,
    }

    [FromView]
    private Node _sliderContent = null!;

    private bool _sliderInTransition;

    /// <summary>Raised with true when the panel has arrived, and with false as soon as it begins to leave.</summary>
    public event Action<bool>? onSliderStateChange;

    public Align sliderAlign { get; set; }

    public bool setInactiveOnClose { get; set; } = true;

    public AutoCloseClickMode autoCloseMode { get; set; }

    public float sliderTransitionDuration { get; set; } = 0.4f;

    public Ease ease { get; set; } = Ease.OutSine;

    /// <summary>The node at whose edge the open panel stands; null for the edge of the screen.</summary>
    public Node? arrivesIn { get; set; }

    /// <summary>Whether the panel is open or opening.</summary>
    public bool sliderState { get; private set; }

    /// <summary>The node of the panel, which moves.</summary>
    public Node sliderContent
    {
        get => _sliderContent;
        protected set => _sliderContent = value;
    }

    public bool isEntering => sliderState && _sliderInTransition;

    public bool isExiting => !sliderState && _sliderInTransition;

    private bool IsUpright => sliderAlign is Align.Top or Align.Bottom;

    /// <returns>False when the call has changed nothing, since the panel was there already or on its way.</returns>
    public bool SetSliderState(bool newState, bool animate = true, bool forceChange = false)
    {
        if (!forceChange && newState == sliderState && (!_sliderInTransition || animate))
            return false;
        sliderState = newState;
        _sliderInTransition = animate;
        _sliderContent.Tween().Kill();
        var place = _sliderContent.LocalPosition;
        var to = IsUpright ? new SKPoint(place.X, GetDest(newState)) : new SKPoint(GetDest(newState), place.Y);
        if (!animate)
        {
            _sliderContent.LocalPosition = to;
            Arrive(newState);
            HandleSliderStateChange(newState);
            return true;
        }
        _sliderContent.Active = true;
        _sliderContent
            .Tween()
            .MoveLocal(to, sliderTransitionDuration, ease)
            .OnDone(() =>
            {
                _sliderInTransition = false;
                Arrive(newState);
                if (newState)
                    HandleSliderStateChange(true);
            });
        if (!newState)
            HandleSliderStateChange(false);
        return true;
    }

    /// <summary>Closes the panel, if it is one that a press can close.</summary>
    public bool CloseIfOpen() => sliderState && autoCloseMode != AutoCloseClickMode.None && SetSliderState(false);

    /// <summary>
    /// The position at which the panel stands when it is open (true) or closed (false), along the axis on which it
    /// slides.
    /// </summary>
    public float GetDest(bool state)
    {
        var parent = _sliderContent.Parent!;
        var screen = ((state ? arrivesIn : null) ?? Bg.V.backLayer).WorldBounds;
        var (from, to) = (
            parent.FromWorld(new SKPoint(screen.Left, screen.Top)),
            parent.FromWorld(new SKPoint(screen.Right, screen.Bottom))
        );
        var (width, height) = (_sliderContent.Width, _sliderContent.Height);
        var pivot = _sliderContent.Pivot;
        return sliderAlign switch
        {
            Align.Left => from.X + width * pivot.X - (state ? 0 : width),
            Align.Right => to.X + width * pivot.X - (state ? width : 0),
            Align.Top => from.Y + height * pivot.Y - (state ? 0 : height),
            Align.Bottom => to.Y + height * pivot.Y - (state ? height : 0),
            _ => 0,
        };
    }

    /// <summary>Closes the panel after a press, if <see cref="autoCloseMode"/> says so.</summary>
    protected virtual void OnStageClick()
    {
        var isInside = _sliderContent.WorldBounds.Contains(Scene.System<Pointer>().Position);
        var closes = autoCloseMode switch
        {
            AutoCloseClickMode.Always => true,
            AutoCloseClickMode.InsideView => isInside,
            AutoCloseClickMode.OutsideView => !isInside,
            _ => false,
        };
        if (closes)
            SetSliderState(false);
    }

    protected virtual void OnSliderStateChange(bool state) { }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        _sliderContent.Tween().Kill();
        // The killed tween can't do this any more, and the panel would count as moving for ever.
        _sliderInTransition = false;
        AppTools.onStageClick -= OnStageClick;
    }

    private void Arrive(bool state)
    {
        if (setInactiveOnClose)
            _sliderContent.Active = state;
    }

    private void HandleSliderStateChange(bool state)
    {
        AppTools.onStageClick -= OnStageClick;
        if (state && autoCloseMode != AutoCloseClickMode.None)
            AppTools.onStageClick += OnStageClick;
        OnSliderStateChange(state);
        onSliderStateChange?.Invoke(state);
    }
}
