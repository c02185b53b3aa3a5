namespace Kestrune.Client.UI;

/// <summary>What the stage tells of its popups.</summary>
public partial class BgPopupManager
{
    private readonly Signal<BgPopupBase> _added = new();
    private readonly Signal<BgPopupBase> _entered = new();
    private readonly Signal<BgPopupBase> _exit = new();
    private readonly Signal<BgPopupBase> _removed = new();
    private readonly Signal _queueDone = new();
    private readonly Signal<bool> _modalState = new();

    /// <summary>A popup has come onto the stage, for the first time or again.</summary>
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

    /// <summary>A popup is off the stage, for good or (see <see cref="BgPopupBase.isParked"/>) for a while.</summary>
    public event Action<BgPopupBase> onPopupRemoved
    {
        add => _removed.Add(value);
        remove => _removed.Remove(value);
    }

    public event Action onPopupQueueDone
    {
        add => _queueDone.Add(value);
        remove => _queueDone.Remove(value);
    }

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

    /// <summary>A popup has gone: what lies behind may be free now, or the next one's turn has come.</summary>
    internal void SettleLater() =>
        FrameHooks.OnEnterFrame(() =>
        {
            _queueDone.Raise();
            SetModalState(Shown.Any(shown => shown.catchesPointer));
            // Somebody ended the active popup without closing it.
            if (_activePopup is { IsDestroyed: true } && _popups.Exists(waiting => !waiting.IsDestroyed))
                ProcessNextPopUp(removeFromStage: false);
        });
}
