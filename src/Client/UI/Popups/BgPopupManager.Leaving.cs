namespace Kestrune.Client.UI;

/// <summary>How popups go: one is closed, or many are cleared at once.</summary>
public partial class BgPopupManager
{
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
        where T : class => ClosePopUp(Find<T>() as BgPopupBase);

    public bool ClosePopUp(Type type) => ClosePopUp(GetActivePopup(type));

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

    /// <summary>The same but for those in which something still goes on: they leave when the player has seen that.</summary>
    public void ClearSeenPopups()
    {
        var busy = _popups.FindAll(popup => popup.LeaveWhenSeen());
        if (busy.Count == 0)
            ClearAllPopups();
        else
            ClearAndGoOn(popup => !busy.Contains(popup));
    }

    /// <summary>Ends the popups of these groups; if the active one was among them, the next one is shown.</summary>
    public void ClearFromQueuePopupsOfGroup(params BgPopupGroup[] groups) =>
        ClearAndGoOn(popup => groups.Contains(popup.popupGroup));

    public void ClearFromQueuePopupsOfType<T>() => ClearAndGoOn(popup => popup is T);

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
}
