using System.Collections;

namespace Kestrune.Client.Features.Framework;

/// <summary>How the lounge opens and closes.</summary>
public abstract partial class FeatureControllerBase
{
    private double? _openingSince;
    private bool _isQueued;

    /// <summary>Raised when the lounge has opened or shows new progress, so that its parts can play their entrance.</summary>
    public Signal onLoungeReady { get; } = new();

    public Signal onLoungeClosed { get; } = new();

    /// <summary>The popup with the lounge, also while it waits for its turn or closes; null when there is none.</summary>
    public BgFeaturePopupBase? popup { get; private set; }

    public bool isLoungeOpen => popup is { IsDestroyed: false, isLeaving: false };

    /// <summary>Whether the lounge has opened by itself, such as after a game, and not because the player wanted to go there.</summary>
    public bool hasOpenedByItself { get; private set; }

    /// <summary>The listeners of the lounge's views, which are removed when it closes.</summary>
    internal Listeners loungeListeners { get; } = new();

    /// <summary>The name of the lounge's music in the skin.</summary>
    public virtual string ambientSound => "ambient";

    /// <summary>The template of the popup with the lounge. By default it has the feature's name.</summary>
    protected internal virtual SceneObjectRef loungeTemplate => Bg.assets.templates.Find(name);

    /// <summary>What loads and shows the lounge: the game, or another program in which the feature runs.</summary>
    protected internal LoungeHost loungeHost
    {
        get => field ??= new(this);
        init;
    }

    /// <summary>The seconds after which the player may try again to open a lounge that hasn't opened.</summary>
    protected virtual double openPopupCooldown => 15;

    /// <summary>The event for which the player gets messages, such as offers, after leaving the lounge; null for none.</summary>
    protected virtual BgIMSController.EventDataRequestId? messagesOnLeaving => null;

    /// <summary>Whether the player waits for the lounge to open.</summary>
    protected bool isOpening
    {
        get => Scene.Current.Clock.RealTime - _openingSince < openPopupCooldown;
        private set => _openingSince = value ? Scene.Current.Clock.RealTime : null;
    }

    /// <summary>Opens the lounge as soon as the server has told the player's progress.</summary>
    public void OpenPopup() => Open(isQueued: false);

    /// <summary>Opens the lounge when its turn among the popups has come.</summary>
    public void OpenPopupInTurn() => Open(isQueued: true);

    /// <inheritdoc cref="OpenPopup()"/>
    /// <param name="isQueued">Whether the lounge waits for its turn among the popups.</param>
    protected void Open(bool isQueued)
    {
        // A lounge that is still closing has to be gone first.
        if (isOpening || popup is { IsDestroyed: false } || !isPlanActive)
            return;
        (isOpening, _isQueued, hasOpenedByItself) = (true, isQueued, isQueued);
        // Whoever looks at another popup meanwhile isn't disturbed.
        if (!isQueued)
            loungeHost.SetLoading(true);
        SendGetProgressCommand();
    }

    /// <summary>Opens the lounge without asking the server for the player's progress.</summary>
    /// <param name="show">Whether to show it now; otherwise it comes when it is its turn.</param>
    /// <returns>The lounge, or null when it couldn't be opened, which is reported.</returns>
    public async IPromise<BgFeaturePopupBase?> OpenPopup(bool show, bool fifo, Action? onClosed = null)
    {
        show &= !_isQueued;
        try
        {
            await LoadSkin();
            if (isLoungeOpen)
                return popup;
            popup = loungeHost.CreateLounge();
            popup.Init(this);
            if (onClosed != null)
                popup.OnClosed(onClosed);
            Present(popup, show, fifo);
            return popup;
        }
        catch (Exception error)
        {
            Scene.Current.Report(error, this);
            popup?.DestroyPopup();
            popup = null;
            if (show)
                loungeHost.SayThatItFailed();
            return null;
        }
        finally
        {
            EndOpening();
        }
    }

    /// <summary>Closes the feature's lounge.</summary>
    public virtual void ExitFeature()
    {
        Free();
        if (popup != null)
            loungeHost.Dismiss(popup);
    }

    /// <summary>Closes the lounge. A lounge that still waits for the player's progress won't open any more.</summary>
    protected void GiveUpLounge()
    {
        if (isLoungeOpen)
            ExitFeature();
        if (isOpening)
            EndOpening();
    }

    /// <summary>
    /// Finds the table that suits the player best, out of those whose games count for the feature; null when there is none.
    /// </summary>
    public virtual TableModel? FindTable() =>
        doGamesCount
            ? RoomAdvice.FindWayOn(
                Bg.M.lobby.GetCashRooms().SelectMany(room => room.tables).Where(table => GetTableConfig(table) != null)
            )
            : null;

    /// <summary>
    /// Leaves the lounge, and leads the player to a table if there is one. The lobby opens the lounge again after the game.
    /// </summary>
    public void LeaveFor(TableModel? table)
    {
        if (table != null)
            popup?.OnClosed(() => Bg.C.tables.Visit(table, this));
        ExitFeature();
    }

    /// <summary>Closes the lounge because the time of what it shows is up, and tells the player so.</summary>
    public void CloseFeatureOnTimerEnded(string title = "feature time up title", string text = "feature time up text")
    {
        if (!isLoungeOpen)
            return;
        ExitFeature();
        Bg.C.popups.AddPopUp(TimeUpPopup.Create($"{name} lobby name", title, text), fifo: false);
    }

    /// <summary>
    /// Called for the Escape key, and by some lounges for their close button: goes on in the introduction, or else closes what
    /// lies on the lounge, or else the lounge itself. A busy lounge closes nothing.
    /// </summary>
    public virtual void OnBackClick()
    {
        if (popup?.Node.FindAll<ILoungeGuide>().Exists(guide => guide.TryGoOn()) == true)
            return;
        // A prize that lies over the lounge of an ended plan can't be taken later.
        if (isTimeUp && isCovered)
            return;
        if (isInteractable && popup != null && !popup.TryCloseTop())
            ExitFeature();
    }

    /// <summary>Explains the feature at once.</summary>
    public void OpenInfo() => OpenInfo(showImmediate: true);

    /// <summary>Shows the skin's view that explains the feature, over the lounge or alone.</summary>
    /// <param name="showImmediate">
    /// Whether the view takes the place of the popup on the screen; otherwise it waits for its turn.
    /// </param>
    protected virtual void OpenInfo(bool showImmediate) =>
        (isLoungeOpen && skin != null ? Promise.Resolved(skin) : LoadSkin())
            .Then(found =>
            {
                if (info?.Create<BgPopupBase>(Bg.V.floatLayer) is not { } pages)
                    return;
                ImageUtils.PopulateDynamicImages(pages.Node, found.sprites);
                if (popup is { isDisplayed: true })
                    Bg.C.popups.OpenPopupOnTop(pages, popup.Node, 100, addCanvas: true);
                else if (showImmediate)
                    Bg.C.popups.ShowPopup(pages, removeCurrent: true, fifo: true);
                else
                    Bg.C.popups.AddPopUp(pages, fifo: true);
            })
            .Catch(error => Bg.ReportError($"{GetType().Name}: OpenInfo: error:{error}"));

    /// <summary>
    /// Waits until the lounge has come onto the screen. It is set up before that, and another popup may keep it waiting; its parts would
    /// play their entrance unseen.
    /// </summary>
    protected internal IEnumerator WaitUntilShown()
    {
        yield return null;
        yield return Wait.Until(() => popup is { isDisplayed: true });
    }

    /// <summary>Finds the first view of this type in the lounge.</summary>
    public T? GetSubView<T>(bool includeInactive = true)
        where T : class => popup?.Node.Find<T>(includeInactive);

    /// <summary>Called when the lounge has closed, for whatever reason.</summary>
    internal virtual void OnLoungeLeft()
    {
        EndLounge();
        if (messagesOnLeaving is { } messages)
            Bg.C.ims.HandleRealEventRequestAndTrigger(messages, (int)messages).DoneQuietly();
    }

    /// <summary>Ends all that runs in the lounge, even if it was never shown.</summary>
    internal void EndLounge()
    {
        popup = null;
        loungeListeners.Remove();
        baseFeature.StopAllRoutines();
        Free();
        onLoungeClosed.Raise();
        TryGoOn();
    }

    /// <summary>
    /// Called when the player's progress was stored, or there is none to wait for: the lounge shows the present state, or opens if the
    /// player waits for it.
    /// </summary>
    protected void OnProgress()
    {
        Free();
        onPlanChanged.Raise();
        if (isOpening && !isLoungeOpen)
            OpenPopup(show: true, fifo: true).Done();
        else
            EndOpening();
    }

    /// <summary>Lets the lounge go on without the answer that it waits for.</summary>
    protected void Release()
    {
        Free();
        if (_openingSince != null)
            EndOpening();
    }

    /// <summary>
    /// Lets the lounge go on after a refusal. If it was still opening, the player is told that this has failed.
    /// </summary>
    protected void ReleaseRefused()
    {
        var isAwaited = isOpening && !isLoungeOpen;
        Release();
        // A refusal after the plan's end means that nothing more can be done in it.
        if (isTimeUp)
            SayThatTimeIsUp();
        if (isAwaited)
            loungeHost.SayThatItFailed();
    }

    protected virtual void Present(BgFeaturePopupBase lounge, bool show, bool fifo) =>
        loungeHost.Present(lounge, show, fifo);

    /// <summary>
    /// Tells a player in the lounge that something has failed, or that time is up if the plan has ended. The player then leaves.
    /// </summary>
    protected internal virtual void ShowErrorMessage(string code, string error) =>
        ShowErrorMessage(Bg.M.text.GetText("feature error text"));

    protected void ShowErrorMessage(string text)
    {
        if (isTimeUp)
            SayThatTimeIsUp();
        else
            GetSubView<IErrorDialog>()?.ShowDialog(Bg.M.text.GetText("feature error title"), text, ExitFeature);
    }

    protected virtual void EndOpening()
    {
        // Otherwise the loading screen belongs to another feature's lounge.
        if (_openingSince != null && !_isQueued)
            loungeHost.SetLoading(false);
        isOpening = _isQueued = false;
    }
}
