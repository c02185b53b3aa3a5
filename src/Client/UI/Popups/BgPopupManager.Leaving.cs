using System.Collections;

namespace Kestrune.Client.UI;

/// <summary>Closes single popups, and clears many at once.</summary>
public partial class BgPopupManager
{
    /// <summary>The seconds for which clicks are ignored that were meant for what the player saw before.</summary>
    private const double ClickPause = 0.5;

    private bool _areClicksKeptOff;

    /// <returns>False only when a popup is closing already.</returns>
    public bool ClosePopUp()
    {
        if (_closing)
            return false;
        if (_activePopup is not { IsDestroyed: false })
            return true;
        _closing = true;
        try
        {
            RemoveActivePopupAndShowNext();
        }
        catch (Exception error)
        {
            _closing = false;
            Bg.ReportError($"ClosePopup error:{error}");
        }
        return true;
    }

    /// <summary>Closes a popup, or removes it from the queue if it is still waiting there.</summary>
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

    /// <summary>Closes the popup of type T, even if it is still waiting in the queue.</summary>
    public bool ClosePopUp<T>()
        where T : class => ClosePopUp(Find<T>() as BgPopupBase);

    public bool ClosePopUp(Type type) => ClosePopUp(GetActivePopup(type));

    /// <summary>Destroys all popups. If one is just being shown, all are destroyed right after that.</summary>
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

    /// <summary>
    /// Destroys all popups except those in which something is going on that the player should see to its end.
    /// </summary>
    public void ClearSeenPopups()
    {
        if (activePopup is { catchesPointer: true })
            KeepClicksOff();
        var busy = _popups.FindAll(popup => popup.LeaveWhenSeen());
        if (busy.Count == 0)
            ClearAllPopups();
        else
            ClearAndGoOn(popup => !busy.Contains(popup));
    }

    /// <summary>Destroys all popups of some groups. If the active one was among them, the next one is shown.</summary>
    public void ClearFromQueuePopupsOfGroup(params BgPopupGroup[] groups) =>
        ClearAndGoOn(popup => groups.Contains(popup.popupGroup));

    /// <summary>
    /// Destroys what lies or waits over the screens when that of a game appears, such as the result of the last game.
    /// </summary>
    public void ClearForGame() => ClearAndGoOn(popup => !popup.isLeaving && !popup.staysForGame);

    public void ClearFromQueuePopupsOfType<T>() => ClearAndGoOn(popup => popup is T);

    /// <summary>
    /// Destroys the popups of type T with news that the player hasn't seen, since popups with the same news are about to be created.
    /// </summary>
    public void ClearUntold<T>()
        where T : BgPopupBase => ClearAndGoOn(popup => popup is T { isUntold: true });

    /// <summary>
    /// Blocks everything behind the popups for half a second. A click on a view that has just gone would otherwise hit
    /// what lay behind that view, such as the button of a table.
    /// </summary>
    public void KeepClicksOff()
    {
        _areClicksKeptOff = true;
        SettleModalState();
        FrameHooks.StartRoutine(LetThrough());

        IEnumerator LetThrough()
        {
            yield return Wait.Seconds(ClickPause);
            _areClicksKeptOff = false;
            SettleModalState();
        }
    }

    /// <summary>
    /// Keeps a click from a popup that has only just appeared, for instance the last of several quick clicks on what the popup
    /// covers now.
    /// </summary>
    private static void KeepFromNewPopups(PointerEvent e)
    {
        var scene = Scene.Current;
        if (e.Hit?.FindAbove<BgPopupBase>() is { } popup && scene.Clock.RealTime < popup.appearedAt + ClickPause)
            scene.System<Pointer>().Withdraw(e.Id);
    }

    /// <summary>
    /// Closes a popup for <see cref="BgPopupBase.Close"/>. A popup that is only a part of the active one closes the
    /// active one.
    /// </summary>
    internal void Close(BgPopupBase popup)
    {
        if (popup.isOnTop)
            popup.DestroyPopup();
        else if (!ClosePopUp(popup) && popup.isDisplayed)
            ClosePopUp();
    }

    /// <returns>Whether the queue has moved on already; if not, it does so when the active popup has left.</returns>
    private bool RemoveActivePopupAndShowNext()
    {
        TryRestoreBackgroundMusic(_activePopup!);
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
