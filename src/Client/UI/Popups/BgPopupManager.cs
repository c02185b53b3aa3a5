namespace Kestrune.Client.UI;

/// <summary>
/// Shows popups one at a time, from a queue. The active popup stays in the queue until it closes, so that it comes back when
/// another one was shown in between.
/// </summary>
public partial class BgPopupManager
{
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
        _queueContainer = new Node("_queuedPopupsContainer", Scene.Current.Root) { Active = false, PutsAside = true };
        Scene.Current.System<Pointer>().Pressed.Add(KeepFromNewPopups);
    }

    /// <summary>Whether no further popups are shown, since the session has ended.</summary>
    public bool dontShowPopUps { get; set; }

    /// <summary>The popup on the screen; null when there is none, or when it is hidden.</summary>
    public BgPopupBase? activePopup => _activePopup is { isDisplayed: true } ? _activePopup : null;

    public int queueCount => _popups.Count;

    /// <summary>The number of popups on the screen, without those that lie on another popup.</summary>
    public int popupCount => Shown.Count();

    public Node floatLayer => Bg.V.floatLayer;

    /// <summary>
    /// Shows a popup in place of the present one, which closes or is parked. With fifo, the popups that wait are shown first. A
    /// popup of the lobby waits for the end of an urgent one, and a search for a game for the connection.
    /// </summary>
    public void ShowPopup(BgPopupBase? popup, bool removeCurrent, bool fifo)
    {
        if (dontShowPopUps)
        {
            Bg.Report($"SHOW POPUP , _dontShowPopUps == {dontShowPopUps}");
            popup?.DestroyPopup();
            return;
        }
        Track($"ShowPopup:{NameOf(popup)} removeCurrent:{removeCurrent} fifo: {fifo}");
        if (
            activePopup is { isUrgent: true, isLeaving: false } urgent
            && (
                popup is { popupGroup: BgPopupGroup.Application } || popup is FindGamePopup && urgent is DisconnectPopup
            )
        )
        {
            AddPopUp(popup, fifo);
            return;
        }
        if (popup != null)
            Enqueue(popup, fifo);
        if (_activePopup is not { IsDestroyed: false })
            ProcessNextPopUp(removeFromStage: false);
        else if (!removeCurrent)
            ProcessNextPopUp(removeFromStage: true);
        else if (!RemoveActivePopupAndShowNext() && popup != null)
            Park(popup);
    }

    /// <summary>
    /// Adds a popup to the queue: as the last one with fifo, or else as the next. If no popup is on the screen, the
    /// next one is shown at once.
    /// </summary>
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

    /// <summary>Shows the next popup when there is none on the screen.</summary>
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

    /// <summary>Shows a popup on another one, outside the queue. Its close button destroys it.</summary>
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

    /// <summary>The active popup, if it is of type T.</summary>
    public T? GetActivePopup<T>()
        where T : class => activePopup as T;

    /// <summary>The popup of type T, on the screen or waiting in the queue.</summary>
    public T? Find<T>()
        where T : class => GetActivePopup<T>() ?? _popups.Find(popup => popup is T && !popup.IsDestroyed) as T;

    /// <summary>The active popup, if it is of exactly this class.</summary>
    public BgPopupBase? GetActivePopup(Type type) => activePopup?.GetType() == type ? activePopup : null;

    public bool IsPopupInQueue<T>() => _popups.Exists(popup => popup is T);

    /// <summary>Darkens everything below a popup that lies on another one, and blocks it for clicks.</summary>
    private static void LayVeil(Node popup)
    {
        var veil = new Node("veil", popup).At(-2000, -2000, 4000, 4000);
        veil.MoveToBack();
        veil.Add<RoundRectGraphic>().Color = new(4, 15, 20, 170);
    }

    private IEnumerable<BgPopupBase> Shown =>
        floatLayer
            .Children.Where(c => c.Active)
            .Select(c => c.Get<BgPopupBase>())
            .OfType<BgPopupBase>()
            .Where(p => !p.IsDestroyed);

    private void Enqueue(BgPopupBase popup, bool fifo)
    {
        _popups.Insert(fifo ? _popups.Count : 0, popup);
        // The screen stays dark between the popup that is leaving and this one.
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
        SetModalState(next.catchesPointer);
        _modalBg.FadeIn();
        Scene.Current.System<Tweens>().Kill(floatLayer);
        floatLayer.Alpha = 1;
        next.Node.MoveTo(floatLayer);
        next.Node.Scale = new(1, 1);
        next.Node.Active = true;
        next.AnimatePopupEnter();
    }

    /// <summary>Puts a popup off the screen until its turn comes. Its routines pause meanwhile.</summary>
    private void Park(BgPopupBase popup)
    {
        Scene.Current.System<Tweens>().Kill(popup);
        popup.Node.MoveTo(_queueContainer);
        popup.Node.Active = true;
    }

    private static void Track(string what) => Bg.ReportEvent(BgTrackedEvent.Custom, what);

    private static string NameOf(BgPopupBase? popup) => popup?.GetType().Name ?? "";
}
