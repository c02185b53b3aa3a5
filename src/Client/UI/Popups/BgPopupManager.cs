namespace Kestrune.Client.UI;

/// <summary>
/// The one stage on which popups appear, and their queue. The first of the queue is shown; the active popup stays in
/// the queue until it closes, so that it comes back when another one was shown in between.
/// </summary>
public partial class BgPopupManager : ITimerOwner
{
    public const float MODAL_BG_ALPHA = 0.8f;
    public const float MODAL_BG_ALPHA_DARKER = 0.9f;
    public const float MODAL_BG_ALPHA_PROMO = 0.8f;

    private readonly List<BgPopupBase> _popups = [];
    private readonly ModalBackground _modalBg;
    private readonly Node _queueContainer;
    private BgPopupBase? _activePopup;
    private bool _closing;
    private bool _showNextPopupInProcess;
    private bool _clearAllPopups;

    public BgPopupManager()
    {
        _modalBg = floatLayer.Children[0].Get<ModalBackground>()!;
        SetModalAlpha(MODAL_BG_ALPHA);
        _queueContainer = new Node("_queuedPopupsContainer", Scene.Current.Root) { Active = false };
    }

    /// <summary>While true, popups are refused: the last word has been said.</summary>
    public bool dontShowPopUps { get; set; }

    /// <summary>The popup on the stage; none while it is hidden.</summary>
    public BgPopupBase? activePopup => _activePopup is { isDisplayed: true } ? _activePopup : null;

    public int queueCount => _popups.Count;

    /// <summary>Popups on the stage, the leaving one included.</summary>
    public int popupCount => floatLayer.Children.Count(c => c.Active && c.Get<BgPopupBase>() is { IsDestroyed: false });

    public Node floatLayer => Bg.V.floatLayer;

    /// <summary>Whether the stage catches the pointer, so that nothing behind it can be used.</summary>
    public bool IsBlockingInteraction => _modalBg.Node.IsActiveInTree;

    /// <summary>Shows a popup now, in the place of the present one or before it; with fifo, after those that wait.</summary>
    public void ShowPopup(BgPopupBase? popup, bool removeCurrent, bool fifo)
    {
        if (dontShowPopUps)
        {
            Bg.Report($"SHOW POPUP , _dontShowPopUps == {dontShowPopUps}");
            popup?.DestroyPopup();
            return;
        }
        Track($"ShowPopup:{NameOf(popup)} removeCurrent:{removeCurrent} fifo: {fifo}");
        if (popup != null)
            Enqueue(popup, fifo);
        if (_activePopup is not { IsDestroyed: false })
            ProcessNextPopUp(removeFromStage: false);
        else if (!removeCurrent)
            ProcessNextPopUp(removeFromStage: true);
        else if (!RemoveActivePopupAndShowNext() && popup != null)
            Park(popup);
    }

    /// <summary>Queues a popup as the last one, or as the next.</summary>
    public void AddPopUp(BgPopupBase? popup, bool fifo)
    {
        Track($"AddPopUp popup == {NameOf(popup)} fifo == {fifo}");
        if (popup == null)
        {
            Bg.ReportError("AddPopUp: Popup is null");
            return;
        }
        Enqueue(popup, fifo);
        if (activePopup != null)
            Park(popup);
        else
            ProcessNextPopUp(removeFromStage: false);
    }

    /// <summary>Shows the next popup when none is shown.</summary>
    public void CheckPopupQueue()
    {
        if (activePopup != null)
        {
            Bg.Report("checkPopupQueue");
            return;
        }
        Bg.Report("checkPopupQueue, showNextPopUp");
        ProcessNextPopUp(removeFromStage: true);
    }

    /// <summary>Shows a popup on another one, outside the queue. Its close button ends it.</summary>
    public void OpenPopupOnTop(BgPopupBase popup, Node parent, int sortingOrder, bool addCanvas)
    {
        popup.isOnTop = true;
        popup.Node.MoveTo(parent);
        popup.Node.Position = default;
        popup.Node.Scale = new(1, 1);
        popup.Node.Active = true;
        if (addCanvas)
            popup.Node.SortingOrder = sortingOrder;
        if (popup.Node.Child("modalBg") is { } modalBg)
            modalBg.Active = true;
        else
            LayVeil(popup.Node);
        if (popup.Node.Find<CloseButton>() is not { } close)
        {
            Bg.ReportError($"{NameOf(popup)} is missing CloseButton component");
            return;
        }
        popup.MarkDontRegisterCloseButton();
        close.button.OnClick.RemoveAll();
        close.button.OnClick.AddOnce(() => popup.DestroyPopup());
    }

    /// <returns>False only when one is closing already.</returns>
    public bool ClosePopUp()
    {
        if (_closing)
            return false;
        if (_activePopup is not { IsDestroyed: false })
            return true;
        _closing = true;
        try
        {
            TryRestoreBackgroundMusic(_activePopup);
            RemoveActivePopupAndShowNext();
        }
        catch (Exception error)
        {
            _closing = false;
            Bg.ReportError($"ClosePopup error:{error}");
        }
        return true;
    }

    /// <summary>Closes this one popup. If it waits for its turn, it leaves the queue, or it would come back for good.</summary>
    public bool ClosePopUp(BgPopupBase? popup)
    {
        if (popup == null)
            return false;
        Bg.Report($"closePopUpByName popup == {popup}");
        if (popup == activePopup)
            return ClosePopUp();
        if (popup == _activePopup || !_popups.Remove(popup))
            return false;
        popup.DestroyPopup();
        return true;
    }

    /// <summary>Closes the popup of this kind, also when it still waits for its turn.</summary>
    public bool ClosePopUp<T>()
        where T : class => ClosePopUp(GetActivePopup<T>() as BgPopupBase ?? _popups.Find(popup => popup is T));

    public bool ClosePopUp(Type type) => ClosePopUp(GetActivePopup(type));

    /// <summary>The active popup, when it is a T.</summary>
    public T? GetActivePopup<T>()
        where T : class => activePopup as T;

    /// <summary>The active popup, when it is of exactly this class.</summary>
    public BgPopupBase? GetActivePopup(Type type) => activePopup?.GetType() == type ? activePopup : null;

    public bool IsPopupInQueue<T>() => _popups.Exists(popup => popup is T);

    /// <summary>Ends all popups at once. Asked for while the next one is being shown, it waits until that is done.</summary>
    public void ClearAllPopups()
    {
        if (_showNextPopupInProcess)
        {
            Bg.Report(
                $"clearAllPopups Deplayed due to _showNextPopupInProcess == true. active:{_activePopup?.ToString()}"
            );
            _clearAllPopups = true;
            return;
        }
        _clearAllPopups = false;
        Bg.Report($"clearAllPopups, _activePopup == {_activePopup?.ToString()}");
        Clear(_ => true);
    }

    /// <summary>Ends the popups of these groups; if the active one was among them, the next one is shown.</summary>
    public void ClearFromQueuePopupsOfGroup(params BgPopupGroup[] groups) =>
        ClearAndGoOn(popup => groups.Contains(popup.popupGroup));

    public void ClearFromQueuePopupsOfType<T>() => ClearAndGoOn(popup => popup is T);

    public void SetModalAlpha(float alpha) => _modalBg.strength = alpha;

    public float GetModalAlpha() => _modalBg.strength;

    public void SetModalState(bool on)
    {
        if (_modalBg.Node.Active == on)
            return;
        _modalBg.Node.Active = on;
        _modalState.Raise(on);
    }

    /// <summary>All motion rests while the connection is lost, but not that of popups: one of them has to tell of it.</summary>
    public void OnTimeStateChange(bool isRunning) =>
        FrameHooks.OnEnterFrame(() =>
        {
            var tweens = Scene.Current.System<Tweens>();
            tweens.Resume(floatLayer);
            if (_modalBg.Dusk is { } dusk)
                tweens.Resume(dusk);
            foreach (var child in floatLayer.Children)
                tweens.Resume(child);
        });

    /// <summary>
    /// Closes a popup that asks for it. One that lies on another goes alone; any other one that the queue doesn't know is a part of
    /// the one that it stands on.
    /// </summary>
    internal void Close(BgPopupBase popup)
    {
        if (popup.isOnTop)
            popup.DestroyPopup();
        else if (!ClosePopUp(popup) && popup.isDisplayed)
            ClosePopUp();
    }

    /// <summary>What lies below a popup of its own is darkened, and can't be clicked.</summary>
    private static void LayVeil(Node popup)
    {
        var veil = new Node("veil", popup).At(-2000, -2000, 4000, 4000);
        veil.MoveToBack();
        veil.Add<RoundRectGraphic>().Color = new(4, 15, 20, 170);
    }

    private void Enqueue(BgPopupBase popup, bool fifo)
    {
        _popups.Insert(fifo ? _popups.Count : 0, popup);
        // It follows the one that is leaving: no daylight between the two.
        if (activePopup is { isLeaving: true })
            _modalBg.FadeIn();
    }

    private void ProcessNextPopUp(bool removeFromStage)
    {
        Track($" ProcessNextPopUp:{NameOf(_popups.FirstOrDefault())} activePopup:{NameOf(_activePopup)}");
        _closing = false;
        if (dontShowPopUps || _showNextPopupInProcess)
            return;
        _showNextPopupInProcess = true;
        try
        {
            if (Bg.isActive)
                ShowFirst(removeFromStage);
        }
        finally
        {
            _showNextPopupInProcess = false;
        }
        if (_clearAllPopups)
            ClearAllPopups();
    }

    private void ShowFirst(bool removeFromStage)
    {
        if (removeFromStage && activePopup is { } present)
        {
            Track($"removing active popup {NameOf(present)}");
            TryRestoreBackgroundMusic(present);
            if (present.isLeaving)
                present.DestroyPopup();
            else
                Park(present);
            _activePopup = null;
        }
        _popups.RemoveAll(popup => popup.IsDestroyed);
        if (_popups.Count == 0)
        {
            Track("POPUP QUEUE IS EMPTY");
            return;
        }
        var next = _activePopup = _popups[0];
        TryStopBackgroundMusic(next);
        _modalBg.isHidden = next is IFeaturePopup;
        Darken(next);
        Track($"adding active popup to stage  {NameOf(next)}");
        SetModalState(true);
        // Enter would still press the button that has the keyboard.
        Scene.Current.System<Keyboard>().Focus(null);
        _modalBg.FadeIn();
        Scene.Current.System<Tweens>().Kill(floatLayer);
        floatLayer.Alpha = 1;
        next.isParked = false;
        next.Node.MoveTo(floatLayer);
        next.Node.Scale = new(1, 1);
        next.Node.Active = true;
        next.AnimatePopupEnter();
    }

    private void Darken(BgPopupBase popup)
    {
        var target = popup.showModalBackground ? MODAL_BG_ALPHA : 0;
        SetModalAlpha(popup.showDelay > 0 ? 0 : target);
        if (popup.showDelay > 0 && target > 0)
            Timer.Delay(popup.showDelay, () => SetModalAlpha(target), () => _activePopup != popup);
    }

    /// <returns>Whether the next one is shown already; else it is when the present one has left.</returns>
    private bool RemoveActivePopupAndShowNext()
    {
        _popups.Remove(_activePopup!);
        if (activePopup is not { } leaving)
        {
            ProcessNextPopUp(removeFromStage: true);
            return true;
        }
        leaving.AnimatePopupExit(() => ProcessNextPopUp(removeFromStage: true));
        return false;
    }

    /// <summary>Takes a popup off the stage, or keeps it from it, until its turn comes.</summary>
    private void Park(BgPopupBase popup)
    {
        Scene.Current.System<Tweens>().Kill(popup.Node);
        popup.isParked = true;
        popup.Node.MoveTo(_queueContainer);
        popup.Node.Active = true;
    }

    private void Clear(Predicate<BgPopupBase> which)
    {
        var ended = _popups.FindAll(which);
        if (_activePopup is { IsDestroyed: false } active && which(active) && !ended.Contains(active))
            ended.Add(active);
        _popups.RemoveAll(which);
        foreach (var popup in ended)
        {
            if (popup == activePopup)
                TryRestoreBackgroundMusic(popup);
            popup.DestroyPopup();
            if (popup == _activePopup)
                _activePopup = null;
        }
    }

    private void ClearAndGoOn(Predicate<BgPopupBase> which)
    {
        var hadActive = _activePopup != null;
        Clear(which);
        if (hadActive && _activePopup == null && _popups.Count > 0)
            ProcessNextPopUp(removeFromStage: false);
    }

    private static void TryStopBackgroundMusic(BgPopupBase popup)
    {
        if (SilencesMusic(popup))
            Bg.C.sound.StopBackgroundSound();
    }

    private static void TryRestoreBackgroundMusic(BgPopupBase popup)
    {
        if (SilencesMusic(popup) && !Bg.C.schooling.isTutorialActive)
            Bg.C.sound.PlayBackgroundSound();
    }

    private static bool SilencesMusic(BgPopupBase popup) =>
        popup is not IKeepBackgroundMusicPopup && popup is IFeaturePopup or DisconnectPopup;

    private static void Track(string what) => Bg.ReportEvent(BgTrackedEvent.Custom, what);

    private static string NameOf(BgPopupBase? popup) => popup?.GetType().Name ?? "";
}
