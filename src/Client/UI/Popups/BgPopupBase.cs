using SkiaSharp;

namespace Kestrune.Client.UI;

/// <summary>
/// Base of every popup. The manager puts it on the stage, lets it enter, and lets it leave or wait while another one is
/// shown. Subclasses set their group and transitions in the constructor.
/// </summary>
public abstract class BgPopupBase : BgViewBehaviour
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

    private readonly Signal _added = new();
    private readonly Signal _entered = new();
    private readonly Signal _exit = new();
    private readonly Signal _removed = new();
    private bool _dontRegisterCloseButton;
    private bool _isOpen;
    private bool _isEntering;
    private int _entry;

    public event Action onAdded
    {
        add => _added.Add(value);
        remove => _added.Remove(value);
    }

    public event Action onEntered
    {
        add => _entered.Add(value);
        remove => _entered.Remove(value);
    }

    public event Action onExit
    {
        add => _exit.Add(value);
        remove => _exit.Remove(value);
    }

    /// <summary>It has left for good. Waiting while another popup is shown doesn't count.</summary>
    public event Action onRemoved
    {
        add => _removed.Add(value);
        remove => _removed.Remove(value);
    }

    public string transitionIn { get; protected set; } = NO_TRANSITION;

    public string transitionOut { get; protected set; } = NO_TRANSITION;

    /// <summary>Seconds before it enters.</summary>
    public float showDelay { get; protected set; }

    public float scaleFromCenterAnimTime { get; protected set; } = 0.35f;

    public float scaleOutFadeAnimTime { get; protected set; } = 0.5f;

    /// <summary>Distance from the middle of the screen at which it grows; y runs down.</summary>
    public SKPoint scaleFromCenterOffset { get; protected set; }

    public Ease defaultEase { get; protected set; } = Ease.InQuad;

    /// <summary>Whether what lies behind is darkened.</summary>
    public bool showModalBackground { get; protected set; } = true;

    public BgPopupGroup popupGroup { get; protected set; } = BgPopupGroup.Application;

    /// <summary>Seconds after which it closes by itself; 0 for never.</summary>
    public float duration { get; protected set; }

    public CloseButton? closeButton { get; private set; }

    /// <summary>Put aside while another popup is shown; it comes back.</summary>
    public bool isParked { get; internal set; }

    /// <summary>On its way out.</summary>
    public bool isLeaving { get; private set; }

    private static BgPopupManager Manager => Bg.C.popups;

    public float GetDuration() => duration;

    public void SetDuration(float seconds) => duration = seconds;

    public void SetShowDelay(float seconds) => showDelay = seconds;

    /// <summary>Whoever shows it deals with its close button himself.</summary>
    public void MarkDontRegisterCloseButton() => _dontRegisterCloseButton = true;

    public void SetPopupAlpha(float alpha) => Node.Alpha = alpha;

    public virtual void Close() => Manager.Close(this);

    public virtual void OnCloseClick() => Close();

    /// <summary>Does what a click on the close button would do, if there is one to click.</summary>
    public override void OnBackButtonClick()
    {
        if (popupGroup != BgPopupGroup.FatalError && closeButton is { Node.IsActiveInTree: true, Enabled: true })
            if (closeButton.button is { IsUsable: true, Node.Hittable: true })
                OnCloseClick();
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        _isOpen = true;
        TryRegisterCloseButton();
        Manager.RaiseAdded(this);
    }

    /// <summary>Also runs when it is only parked; what belongs to the real end stands in <see cref="OnLeft"/>.</summary>
    protected override void OnRemoved()
    {
        base.OnRemoved();
        if (!IsSetAside)
            Leave();
        Manager.RaiseRemoved(this);
    }

    /// <summary>It has left for good, whether it was on the stage or waited. Runs once.</summary>
    protected virtual void OnLeft() { }

    protected virtual void TryRegisterCloseButton()
    {
        if (_dontRegisterCloseButton)
            return;
        // One that lies on this popup has its own.
        closeButton = Node.FindAll<CloseButton>().Find(c => c.Node.FindAbove<BgPopupBase>() == this);
        if (closeButton == null)
            return;
        closeButton.button.OnClick.RemoveAll();
        closeButton.button.OnClick.Add(OnCloseClick);
    }

    protected virtual void OnEnterAnimationStart() { }

    protected virtual void OnEnterAnimationComplete()
    {
        _isEntering = false;
        Manager.RaiseEntered(this);
        var entry = _entry;
        if (duration > 0)
            Timer.Delay(duration, Close, () => entry != _entry || !isDisplayed || isLeaving);
    }

    protected virtual void OnExitAnimationStart()
    {
        RemoveListeners();
        Manager.RaiseExit(this);
    }

    protected virtual void PlaySound() { }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        if (_isOpen)
            Leave();
    }

    /// <summary>Ends the popup where it stands, and what moves it.</summary>
    public virtual void DestroyPopup(Action? callback = null)
    {
        if (IsDestroyed)
            return;
        var tweens = Scene.Current.System<Tweens>();
        tweens.Kill(Node);
        if (Manager.activePopup == this)
            tweens.Kill(Manager.floatLayer);
        isParked = false;
        Node.Active = false;
        Node.Destroy();
        callback?.Invoke();
    }

    // Places on the stage, in the coordinates of the float layer.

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

    /// <exception cref="NotSupportedException">There is no such transition.</exception>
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

    /// <summary>Leaves by its own transition, ends, and calls back. A popup that is leaving already goes on.</summary>
    /// <exception cref="NotSupportedException">There is no such transition.</exception>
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

    internal void RaiseAdded() => _added.Raise();

    internal void RaiseEntered() => _entered.Raise();

    internal void RaiseExit() => _exit.Raise();

    /// <summary>A popup that stands on a parked one waits with it.</summary>
    private bool IsSetAside => isParked || Node.Parent?.FindAbove<BgPopupBase>() is { IsSetAside: true };

    private void Leave()
    {
        if (!_isOpen)
            return;
        _isOpen = false;
        Scene.Guard(OnLeft, this);
        FrameHooks.OnEnterFrame(_removed.Raise);
    }

    private SKPoint OnStage(float x, float y)
    {
        var viewport = Bg.V.viewport;
        var world = viewport.ToWorld.MapPoint(new SKPoint(viewport.Width * x, viewport.Height * y));
        return Manager.floatLayer.FromWorld(world);
    }

    private void ScaleFromCenter()
    {
        Node.LocalPosition = GetCenter() + scaleFromCenterOffset;
        Manager.floatLayer.Alpha = 0;
        var entry = _entry;
        FrameHooks.OnEnterFrame(
            2,
            () =>
            {
                if (entry != _entry || !isDisplayed || isLeaving)
                    return;
                var curve = Bg.initParams.animation.popupScaleFromCenterAnimationCurve;
                Manager.floatLayer.Tween().Fade(1, scaleFromCenterAnimTime, Ease.OutQuad, 0).After(showDelay);
                Begin(Node.Tween().Scale(1, scaleFromCenterAnimTime, curve, 0.7));
            }
        );
    }

    private void SlideIn(SKPoint from)
    {
        // Unseen while it is being placed.
        Manager.floatLayer.Alpha = 0;
        Begin(Node.Tween().MoveLocal(GetCenter(), 0.5, defaultEase, from));
        FrameHooks.OnEnterFrame(2, () => Manager.floatLayer.Alpha = 1);
    }

    private void Begin(Tween enter) => enter.After(showDelay).OnStart(PlaySound).OnDone(OnEnterAnimationComplete);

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
        // The second half of a double click must not do everything again.
        Node.Hittable = false;
        Scene.System<Keyboard>().Focus(null);
        Scene.System<Tweens>().Kill(Node);
        // Whoever waits for it to stand there hears of it before it goes.
        if (_isEntering)
            OnEnterAnimationComplete();
        OnExitAnimationStart();
        return true;
    }
}
