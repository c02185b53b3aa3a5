using SkiaSharp;

namespace Kestrune.Client.UI;

/// <summary>Moves the popup when it enters and leaves.</summary>
public abstract partial class BgPopupBase
{
    public const string SCALE_FROM_CENTER = "scaleFromCenter";
    public const string SLIDE_DOWN = "slideDown";
    public const string SLIDE_IN_FROM_LEFT = "slideInFromLeft";
    public const string SLIDE_IN_FROM_RIGHT = "slideInFromRight";
    public const string SLIDE_IN_FROM_BOTTOM = "slideInFromBottom";
    public const string FADE_IN = "fadeIn";
    public const string NO_TRANSITION = "noTransition";
    public const string SLIDE_UP = "slideUp";
    public const string SLIDE_OUT_TO_RIGHT = "slideOutToRight";
    public const string SLIDE_OUT_DOWN = "slideOutDown";
    public const string SCALE_OUT_FADE = "scaleOutFade";
    public const string FADE_OUT = "fadeOut";

    /// <summary>
    /// The opacity of the popups' layer until a popup can be seen. With 0, clicks would reach what lies behind the
    /// layer.
    /// </summary>
    private const float Unseen = 0.001f;

    private bool _isEntering;
    private int _entry;

    public string transitionIn { get; protected set; } = NO_TRANSITION;

    public string transitionOut { get; protected set; } = NO_TRANSITION;

    /// <summary>The seconds that the popup waits before it enters. Popups without a transition don't wait.</summary>
    public float showDelay { get; protected set; }

    public float scaleFromCenterAnimTime { get; protected set; } = 0.35f;

    public float scaleOutFadeAnimTime { get; protected set; } = 0.5f;

    /// <summary>
    /// Where a popup that grows into view is placed, as a distance from the middle of the screen; y runs down.
    /// </summary>
    public SKPoint scaleFromCenterOffset { get; protected set; }

    public Ease defaultEase { get; protected set; } = Ease.InQuad;

    // Places on the screen, in the coordinates of the float layer.

    public SKPoint GetCenter() => OnStage(0.5f, 0.5f);

    public SKPoint GetLeft() => OnStage(0, 0.5f);

    public SKPoint GetRight() => OnStage(1, 0.5f);

    public SKPoint GetTop() => OnStage(0.5f, 0);

    public SKPoint GetBottom() => OnStage(0.5f, 1);

    public SKSize GetSize()
    {
        var (from, to) = (OnStage(0, 0), OnStage(1, 1));
        return new SKSize(to.X - from.X, to.Y - from.Y);
    }

    /// <exception cref="NotSupportedException"><see cref="transitionIn"/> is no known transition.</exception>
    public void AnimatePopupEnter()
    {
        isLeaving = false;
        Node.Hittable = true;
        _isEntering = true;
        _entry++;
        OnEnterAnimationStart();
        switch (transitionIn)
        {
            case SCALE_FROM_CENTER:
                ScaleFromCenter();
                break;
            case SLIDE_DOWN:
                Begin(Node.Tween().MoveLocal(GetCenter(), 0.5, defaultEase, GetTop()));
                break;
            case SLIDE_IN_FROM_LEFT:
                SlideIn(GetLeft());
                break;
            case SLIDE_IN_FROM_RIGHT:
                SlideIn(GetRight());
                break;
            case SLIDE_IN_FROM_BOTTOM:
                SlideIn(GetBottom());
                break;
            case FADE_IN:
                Node.LocalPosition = GetCenter();
                Manager
                    .floatLayer.Tween()
                    .Fade(1, 0.5, defaultEase, 0.3)
                    .After(showDelay)
                    .OnDone(OnEnterAnimationComplete);
                break;
            case NO_TRANSITION:
                Node.LocalPosition = GetCenter();
                Node.Scale = new SKPoint(1, 1);
                PlaySound();
                OnEnterAnimationComplete();
                break;
            default:
                throw new NotSupportedException(transitionIn);
        }
    }

    /// <summary>
    /// Lets the popup leave, destroys it and then calls back. If the popup is leaving already, nothing happens.
    /// </summary>
    /// <exception cref="NotSupportedException"><see cref="transitionOut"/> is no known transition.</exception>
    public void AnimatePopupExit(Action? callback)
    {
        Action<Action?> leave = transitionOut switch
        {
            SLIDE_UP => SlideUp,
            SLIDE_OUT_TO_RIGHT => SlideOutToRight,
            SLIDE_OUT_DOWN => SlideOutDown,
            SCALE_OUT_FADE => ScaleOutFade,
            FADE_OUT => FadeOut,
            NO_TRANSITION => NoTransition,
            _ => throw new NotSupportedException(transitionOut),
        };
        leave(callback);
    }

    public void SlideUp(Action? callback) => Slide(GetTop(), callback);

    public void SlideOutToRight(Action? callback) => Slide(GetRight() + new SKPoint(GetSize().Width / 2, 0), callback);

    public void SlideOutDown(Action? callback) => Slide(GetBottom() + new SKPoint(0, GetSize().Height / 2), callback);

    public void ScaleOutFade(Action? callback)
    {
        if (!BeginExit())
            return;
        Manager.floatLayer.Tween().Fade(0, scaleOutFadeAnimTime, defaultEase);
        Node.Tween().Scale(0.1, scaleOutFadeAnimTime, defaultEase).OnDone(() => DestroyPopup(callback));
    }

    public void FadeOut(Action? callback)
    {
        if (BeginExit())
            Manager.floatLayer.Tween().Fade(0, 0.5, defaultEase).OnDone(() => DestroyPopup(callback));
    }

    public void NoTransition(Action? callback)
    {
        if (BeginExit())
            FrameHooks.OnEnterFrame(() => DestroyPopup(callback));
    }

    private static SKPoint OnStage(float x, float y)
    {
        var viewport = Bg.V.viewport;
        var world = viewport.ToWorld.MapPoint(new SKPoint(viewport.Width * x, viewport.Height * y));
        return Manager.floatLayer.FromWorld(world);
    }

    private void ScaleFromCenter()
    {
        Node.LocalPosition = GetCenter() + scaleFromCenterOffset;
        Hide();
        var entry = _entry;
        FrameHooks.OnEnterFrame(
            2,
            () =>
            {
                if (entry != _entry || !isDisplayed || isLeaving)
                    return;
                var curve = Bg.initParams.animation.popupScaleFromCenterAnimationCurve;
                Manager.floatLayer.Tween().Fade(1, scaleFromCenterAnimTime, Ease.OutQuad, Unseen).After(showDelay);
                Begin(Node.Tween().Scale(1, scaleFromCenterAnimTime, curve, 0.7));
            }
        );
    }

    private void SlideIn(SKPoint from)
    {
        // The popup can't be seen while it is being placed.
        Hide();
        Begin(Node.Tween().MoveLocal(GetCenter(), 0.5, defaultEase, from));
        FrameHooks.OnEnterFrame(2, () => Manager.floatLayer.Alpha = 1);
    }

    /// <summary>Hides the popup until it begins to enter, and keeps clicks from it.</summary>
    private void Hide()
    {
        Manager.floatLayer.Alpha = Unseen;
        Node.Hittable = false;
    }

    private void Begin(Tween enter) =>
        enter
            .Named(this)
            .After(showDelay)
            .OnStart(() =>
            {
                Node.Hittable = true;
                appearedAt = Scene.Clock.RealTime;
                PlaySound();
            })
            .OnDone(OnEnterAnimationComplete);

    private void Slide(SKPoint to, Action? callback)
    {
        if (BeginExit())
            Node.Tween().MoveLocal(to, 0.5, defaultEase).OnDone(() => DestroyPopup(callback));
    }

    private bool BeginExit()
    {
        if (isLeaving)
            return false;
        isLeaving = true;
        // The second half of a double click must not press the button again.
        Node.Hittable = false;
        Scene.System<Tweens>().Kill(Node);
        // Listeners that wait for the popup to have entered are told before it leaves.
        if (_isEntering)
            OnEnterAnimationComplete();
        OnExitAnimationStart();
        return true;
    }
}
