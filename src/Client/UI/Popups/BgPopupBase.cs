namespace Kestrune.Client.UI;

/// <summary>
/// Base of every popup. The manager puts it on the stage, lets it enter, and lets it leave or wait while another one is
/// shown. Subclasses set their group and transitions in the constructor.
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

    /// <summary>It has left for good. Waiting while another popup is shown doesn't count.</summary>
    public event Action onRemoved
    {
        add => _removed.Add(value);
        remove => _removed.Remove(value);
    }

    /// <summary>Whether what lies behind is darkened.</summary>
    public bool showModalBackground { get; protected set; } = true;

    /// <summary>Whether nothing behind it can be used meanwhile.</summary>
    public bool catchesPointer { get; protected set; } = true;

    public BgPopupGroup popupGroup { get; protected set; } = BgPopupGroup.Application;

    /// <summary>Seconds after which it closes by itself; 0 for never.</summary>
    public float duration { get; protected set; }

    public CloseButton? closeButton { get; private set; }

    /// <summary>Put aside while another popup is shown, alone or with the one that it stands on; it comes back.</summary>
    public bool isParked => IsPutAside;

    /// <summary>It lies on another popup, outside the queue.</summary>
    internal bool isOnTop { get; set; }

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

    /// <summary>Closes by itself when the player has seen what goes on in it; false when that is nothing.</summary>
    protected internal virtual bool LeaveWhenSeen() => false;

    public virtual void OnCloseClick() => Close();

    /// <summary>Does what a click on the close button would do, if there is one to click.</summary>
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
            // Whoever has laid it on another popup listens to the button himself.
            close!.button.Click();
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        // What must keep its sides, such as a board, says so in its view.
        if (Node.Mirrors != false)
            Node.Mirrors = Bg.M.text.dir == LangDir.RTL ? true : null;
        _isOpen = true;
        TryRegisterCloseButton();
        Manager.RaiseAdded(this);
    }

    /// <summary>Also runs when it is only parked; what belongs to the real end stands in <see cref="OnLeft"/>.</summary>
    protected override void OnRemoved()
    {
        base.OnRemoved();
        if (!isParked)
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

    /// <summary>One that is there at once is a screen rather than a popup, and has sounds of its own.</summary>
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

    /// <summary>Ends the popup where it stands, and what moves it.</summary>
    public virtual void DestroyPopup(Action? callback = null)
    {
        if (IsDestroyed)
            return;
        var tweens = Scene.Current.System<Tweens>();
        tweens.Kill(Node);
        if (Manager.activePopup == this)
            tweens.Kill(Manager.floatLayer);
        // One that ends as it comes was never added, so nobody hears that it is removed.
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
