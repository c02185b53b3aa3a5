namespace Kestrune.Client.Features.Framework;

/// <summary>How the lounge opens and closes.</summary>
public abstract partial class FeatureControllerBase
{
    private double? _openingSince;
    private bool _isQueued;

    /// <summary>The lounge has opened, or another tier is laid out: everything may enter.</summary>
    public Signal onLoungeReady { get; } = new();

    public Signal onLoungeClosed { get; } = new();

    /// <summary>The popup with the lounge; none when it isn't open.</summary>
    public BgFeaturePopupBase? popup { get; private set; }

    public bool isLoungeOpen => popup is { IsDestroyed: false, isLeaving: false };

    /// <summary>What the views of the open lounge listen to.</summary>
    internal Listeners loungeListeners { get; } = new();

    /// <summary>The lounge's music, by its name in the skin.</summary>
    public virtual string ambientSound => "ambient";

    /// <summary>The popup with the lounge: the view of the feature's name.</summary>
    protected internal virtual SceneObjectRef loungeTemplate => Bg.assets.templates.Find(name);

    /// <summary>Shows the lounge: the game itself, unless the feature runs in another program.</summary>
    protected LoungeHost loungeHost
    {
        get => field ??= new(this);
        init;
    }

    /// <summary>Seconds after which an opening that came to nothing may be tried again.</summary>
    protected virtual double openPopupCooldown => 15;

    /// <summary>What the message service has to say to whoever leaves the lounge, if anything.</summary>
    protected virtual BgIMSController.EventDataRequestId? messagesOnLeaving => null;

    /// <summary>The player waits for the lounge.</summary>
    protected bool isOpening
    {
        get => Scene.Current.Clock.RealTime - _openingSince < openPopupCooldown;
        private set => _openingSince = value ? Scene.Current.Clock.RealTime : null;
    }

    /// <summary>Opens the lounge as soon as the server has told how the player stands.</summary>
    public void OpenPopup() => Open(isQueued: false);

    /// <inheritdoc cref="OpenPopup()"/>
    /// <param name="isQueued">It waits for its turn among the popups.</param>
    protected void Open(bool isQueued)
    {
        // One that is leaving has to be gone first.
        if (isOpening || popup is { IsDestroyed: false } || !isPlanActive)
            return;
        (isOpening, _isQueued) = (true, isQueued);
        loungeHost.SetLoading(true);
        SendGetProgressCommand();
    }

    /// <summary>Opens it with what is known.</summary>
    /// <param name="show">Now; else when its turn comes.</param>
    /// <returns>None when that failed, which is reported.</returns>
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

    /// <summary>Leaves the lounge.</summary>
    public virtual void ExitFeature()
    {
        Free();
        if (popup != null)
            loungeHost.Dismiss(popup);
    }

    /// <summary>The lounge closes, or doesn't come any more when it was on its way.</summary>
    protected void GiveUpLounge()
    {
        if (isLoungeOpen)
            ExitFeature();
        if (isOpening)
            EndOpening();
    }

    /// <summary>Where the next game counts: the table that suits the player, or the cheapest one; none when no game would.</summary>
    public virtual TableModel? FindTable()
    {
        var counting = Bg
            .M.lobby.GetCashRooms()
            .SelectMany(room => room.tables)
            .Where(table => table.IsTableActive() && table.CanEnter() && GetTableConfig(table) != null)
            .ToList();
        return counting.Find(table => table == Shortages.Recommended) ?? counting.MinBy(table => table.bet);
    }

    /// <summary>Leaves the lounge for a game.</summary>
    public void LeaveFor(TableModel? table)
    {
        if (table != null)
            popup?.OnClosed(() => Bg.C.tables.Visit(table));
        ExitFeature();
    }

    /// <summary>The time of what the lounge shows is up: it closes, and the player learns why.</summary>
    public void ExitWhenTimeIsUp(string title = "feature time up title", string text = "feature time up text")
    {
        if (!isLoungeOpen)
            return;
        ExitFeature();
        var message = $"{Bg.M.text.GetText(title)}\n{Bg.M.text.GetText(text)}";
        Bg.C.popups.AddPopUp(MessagePopup.Create(message), fifo: false);
    }

    /// <summary>The key that leads back: what lies on the lounge goes first, and first steps go on as after a click.</summary>
    public virtual void OnBackClick()
    {
        if (popup?.Node.FindAll<ILoungeGuide>().Exists(guide => guide.TryGoOn()) == true)
            return;
        if (isInteractable && popup != null && !popup.TryCloseTop())
            ExitFeature();
    }

    /// <summary>Explains the feature, over the lounge or alone: the view <c>info</c> of its skin.</summary>
    public virtual void OpenInfo() =>
        (isLoungeOpen && skin != null ? Promise.Resolved(skin) : LoadSkin())
            .Then(found =>
            {
                if (!hasInfo)
                    return;
                var info = found.viewTemplates["info"].Create<BgPopupBase>(Bg.V.floatLayer);
                ImageUtils.PopulateDynamicImages(info.Node, found.sprites);
                if (popup is { isDisplayed: true })
                    Bg.C.popups.OpenPopupOnTop(info, popup.Node, 100, addCanvas: true);
                else
                    Bg.C.popups.ShowPopup(info, removeCurrent: true, fifo: true);
            })
            .Catch(error => Bg.ReportError($"{GetType().Name}: OpenInfo: error:{error}"));

    /// <summary>The first view of this kind in the lounge.</summary>
    public T? GetSubView<T>(bool includeInactive = true)
        where T : class => popup?.Node.Find<T>(includeInactive);

    /// <summary>The lounge has gone, whoever closed it.</summary>
    internal virtual void OnLoungeLeft()
    {
        EndLounge();
        if (messagesOnLeaving is { } messages)
            Bg.C.ims.HandleRealEventRequestAndTrigger(messages, (int)messages).DoneQuietly();
    }

    /// <summary>Nothing of the lounge goes on. Nobody may ever have seen it.</summary>
    internal void EndLounge()
    {
        popup = null;
        loungeListeners.Remove();
        baseFeature.StopAllRoutines();
        Free();
        onLoungeClosed.Raise();
    }

    /// <summary>How the player stands was stored: the lounge shows it, or opens if it was asked for.</summary>
    protected void OnProgress()
    {
        Free();
        onPlanChanged.Raise();
        if (isOpening && !isLoungeOpen)
            OpenPopup(show: true, fifo: true).Done();
        else
            EndOpening();
    }

    /// <summary>Whatever waited for an answer goes on without it.</summary>
    protected void Release()
    {
        Free();
        if (_openingSince != null)
            EndOpening();
    }

    /// <summary>The same after a refusal: whoever waits for the lounge learns that it doesn't open.</summary>
    protected void ReleaseRefused()
    {
        var isAwaited = isOpening && !isLoungeOpen;
        Release();
        // What is refused now belongs to a plan that nobody can go on with.
        if (isTimeUp)
            SayThatTimeIsUp();
        if (isAwaited)
            loungeHost.SayThatItFailed();
    }

    protected virtual void Present(BgFeaturePopupBase lounge, bool show, bool fifo) =>
        loungeHost.Present(lounge, show, fifo);

    /// <summary>Players learn that something failed. What it was, stands in the log.</summary>
    protected virtual void ShowErrorMessage(string code, string error) =>
        ShowErrorMessage(Bg.M.text.GetText("feature error text"));

    protected void ShowErrorMessage(string text)
    {
        if (!isTimeUp)
            GetSubView<IErrorDialog>()?.ShowDialog(Bg.M.text.GetText("feature error title"), text, ExitFeature);
    }

    protected virtual void EndOpening()
    {
        // Without an opening the player waits for the lounge of another feature.
        if (_openingSince != null)
            loungeHost.SetLoading(false);
        isOpening = _isQueued = false;
    }
}
