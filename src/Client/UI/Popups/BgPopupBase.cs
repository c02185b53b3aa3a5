namespace Kestrune.Client.UI;

/// <summary>
/// The base of every popup. The manager lets it enter and leave, and parks it while another one is shown. Subclasses set their
/// group and transitions in the constructor.
/// </summary>
public abstract partial class BgPopupBase : BgViewBehaviour
{
    private readonly Signal _added = new();
    private readonly Signal _entered = new();
    private readonly Signal _exit = new();
    private readonly Signal _removed = new();
    private bool _dontRegisterCloseButton;
    private bool _isOpen;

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

    /// <summary>Raised when the popup has left for good, and not when it is only parked.</summary>
    public event Action onRemoved
    {
        add => _removed.Add(value);
        remove => _removed.Remove(value);
    }

    /// <summary>Whether everything behind the popup is darkened.</summary>
    public bool showModalBackground { get; protected set; } = true;

    /// <summary>Whether nothing behind the popup can be clicked.</summary>
    public bool catchesPointer { get; protected set; } = true;

    public BgPopupGroup popupGroup { get; protected set; } = BgPopupGroup.Application;

    /// <summary>The seconds after which the popup closes by itself; 0 for never.</summary>
    public float duration { get; protected set; }

    public CloseButton? closeButton { get; private set; }

    /// <summary>Whether the popup is parked: kept off the screen while another one is shown.</summary>
    public bool isParked => IsPutAside;

    /// <summary>Whether the popup lies on another one, outside the queue.</summary>
    internal bool isOnTop { get; set; }

    public bool isLeaving { get; private set; }

    /// <summary>
    /// The scene's real time at which the popup came into view, for the first time or again, also from behind a notice.
    /// </summary>
    internal double appearedAt { get; set; }

    /// <summary>
    /// Whether no popup of the lobby may cover this one, which asks something of a game that goes on, or tells of a lost connection.
    /// </summary>
    protected internal virtual bool isUrgent => false;

    /// <summary>
    /// Whether the popup stays when the screen of a game appears behind it: a fatal error, or a popup that leads into the game.
    /// </summary>
    protected internal virtual bool staysForGame => popupGroup == BgPopupGroup.FatalError;

    private static BgPopupManager Manager => Bg.C.popups;

    public float GetDuration() => duration;

    public void SetDuration(float seconds) => duration = seconds;

    public void SetShowDelay(float seconds) => showDelay = seconds;

    /// <summary>Leaves the close button to the owner of the popup.</summary>
    public void MarkDontRegisterCloseButton() => _dontRegisterCloseButton = true;

    public void SetPopupAlpha(float alpha) => Node.Alpha = alpha;

    public virtual void Close() => Manager.Close(this);

    /// <summary>Asks the popup to leave once the player has seen what is going on in it.</summary>
    /// <returns>Whether the popup stays until then; false when nothing is going on in it.</returns>
    protected internal virtual bool LeaveWhenSeen() => false;

    public virtual void OnCloseClick() => Close();

    /// <summary>Closes the popup like a click on its close button, if that button can be clicked. Fatal errors stay.</summary>
    public override void OnBackButtonClick()
    {
        var close = closeButton ?? Node.Find<CloseButton>();
        var canBeClicked =
            close is { Node.IsActiveInTree: true, Enabled: true, button: { IsUsable: true, Node.Hittable: true } };
        if (popupGroup == BgPopupGroup.FatalError || !canBeClicked)
            return;
        if (closeButton != null)
            OnCloseClick();
        else
            // The owner of a popup that lies on another one listens to the button itself.
            close!.button.Click();
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        // A popup that must keep its sides in every language has set this to false.
        if (Node.Mirrors != false)
            Node.Mirrors = Bg.M.text.dir == LangDir.RTL ? true : null;
        _isOpen = true;
        appearedAt = Scene.Clock.RealTime;
        TryRegisterCloseButton();
        Manager.RaiseAdded(this);
        AwaitSight();
    }

    /// <summary>Called when the popup goes off the screen, even if only parked; <see cref="OnLeft"/> is for its end.</summary>
    protected override void OnRemoved()
    {
        base.OnRemoved();
        if (!isParked)
            Leave();
        Manager.RaiseRemoved(this);
    }

    /// <summary>
    /// Called once when a popup that has been on the screen has left for good, even if it was parked at the end.
    /// </summary>
    protected virtual void OnLeft() { }

    protected virtual void TryRegisterCloseButton()
    {
        if (_dontRegisterCloseButton)
            return;
        // A popup that lies on this one has a close button of its own. When this one comes back, its button may be hidden.
        closeButton = Node.FindAll<CloseButton>().Find(c => c.Node.FindAbove<BgPopupBase>() == this) ?? closeButton;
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

    /// <summary>Plays the sound of a popup that opens; none for a popup without a transition.</summary>
    protected virtual void PlaySound()
    {
        if (transitionIn != NO_TRANSITION)
            Bg.C.sound.PlaySfx("POPUP_IN");
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        if (_isOpen)
            Leave();
    }

    /// <summary>Destroys the popup at once, and all animations that move it.</summary>
    public virtual void DestroyPopup(Action? callback = null)
    {
        if (IsDestroyed)
            return;
        var tweens = Scene.Current.System<Tweens>();
        tweens.Kill(Node);
        if (Manager.activePopup == this)
            tweens.Kill(Manager.floatLayer);
        // A popup that is destroyed while it is being added raises no event, so the manager is told here.
        if (isDisplayed && !isAddedToHierarchy)
            Manager.SettleLater();
        Node.Active = false;
        Node.Destroy();
        callback?.Invoke();
    }

    internal void RaiseAdded() => _added.Raise();

    internal void RaiseEntered() => _entered.Raise();

    internal void RaiseExit() => _exit.Raise();

    private void Leave()
    {
        if (!_isOpen)
            return;
        _isOpen = false;
        Scene.Guard(OnLeft, this);
        FrameHooks.OnEnterFrame(_removed.Raise);
    }
}
