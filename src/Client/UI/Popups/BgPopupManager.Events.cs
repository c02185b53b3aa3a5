namespace Kestrune.Client.UI;

/// <summary>Raises the events of all popups.</summary>
public partial class BgPopupManager
{
    private readonly Signal<BgPopupBase> _added = new();
    private readonly Signal<BgPopupBase> _entered = new();
    private readonly Signal<BgPopupBase> _exit = new();
    private readonly Signal<BgPopupBase> _removed = new();
    private readonly Signal _queueDone = new();
    private readonly Signal<bool> _modalState = new();

    /// <summary>Raised when a popup has come onto the screen, for the first time or again.</summary>
    public event Action<BgPopupBase> onPopupAdded
    {
        add => _added.Add(value);
        remove => _added.Remove(value);
    }

    public event Action<BgPopupBase> onPopupEntered
    {
        add => _entered.Add(value);
        remove => _entered.Remove(value);
    }

    public event Action<BgPopupBase> onPopupExit
    {
        add => _exit.Add(value);
        remove => _exit.Remove(value);
    }

    /// <summary>Raised when a popup is off the screen, for good or parked (see <see cref="BgPopupBase.isParked"/>).</summary>
    public event Action<BgPopupBase> onPopupRemoved
    {
        add => _removed.Add(value);
        remove => _removed.Remove(value);
    }

    /// <summary>Raised a frame after any popup has gone off the screen, even if others are waiting.</summary>
    public event Action onPopupQueueDone
    {
        add => _queueDone.Add(value);
        remove => _queueDone.Remove(value);
    }

    /// <summary>Raised when everything behind the popups is blocked for clicks (true) or free again (false).</summary>
    public event Action<bool> onModalStateChange
    {
        add => _modalState.Add(value);
        remove => _modalState.Remove(value);
    }

    internal void RaiseAdded(BgPopupBase popup)
    {
        popup.RaiseAdded();
        _added.Raise(popup);
    }

    internal void RaiseEntered(BgPopupBase popup)
    {
        popup.RaiseEntered();
        _entered.Raise(popup);
    }

    internal void RaiseExit(BgPopupBase popup)
    {
        popup.RaiseExit();
        _exit.Raise(popup);
        if (_popups.Count == 0)
            _modalBg.FadeOut();
    }

    internal void RaiseRemoved(BgPopupBase popup)
    {
        _removed.Raise(popup);
        SettleLater();
    }

    /// <summary>
    /// In the next frame, raises <see cref="onPopupQueueDone"/>, lets clicks through if no popup blocks them any more, and shows
    /// the next popup if the active one was destroyed.
    /// </summary>
    internal void SettleLater() =>
        FrameHooks.OnEnterFrame(() =>
        {
            _queueDone.Raise();
            SettleModalState();
            // The active popup may have been destroyed without being closed.
            if (_activePopup is { IsDestroyed: true } && _popups.Exists(waiting => !waiting.IsDestroyed))
                ProcessNextPopUp(removeFromStage: false);
        });
}
