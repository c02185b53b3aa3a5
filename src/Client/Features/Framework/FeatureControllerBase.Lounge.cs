using System.Collections;

namespace Kestrune.Client.Features.Framework;

/// <summary>How the lounge opens and closes.</summary>
public abstract partial class FeatureControllerBase
{
    /// <summary>Seconds after which an opening that came to nothing may be tried again.</summary>
    private const double OPEN_POPUP_COOLDOWN = 15;

    /// <summary>Seconds that a player waits for other looks than the feature's own.</summary>
    protected const float SkinPatience = 6;

    /// <summary>Seconds that a prize is shown before it flies to where it is counted.</summary>
    private const double ReadingTime = 1.2;

    private double? _openingSince;
    private bool _isQueued;
    private string _skinAddress = "";

    /// <summary>The plan's looks, and what they were before others were tried.</summary>
    private (AssetsPaths Worn, AssetsPaths Own)? _simulated;

    /// <summary>What is shown in the lounge and hasn't flown yet.</summary>
    private OwedGoods? _won;

    /// <summary>The lounge has opened, or another tier is laid out: everything may enter.</summary>
    public Signal onLoungeReady { get; } = new();

    public Signal onLoungeClosed { get; } = new();

    /// <summary>Pictures, sounds and views of the plan, once they were needed.</summary>
    public FeatureSkin? skin { get; private set; }

    /// <summary>The plan's own looks are there, not those that replace them.</summary>
    protected bool isPlanSkinWorn => skin != null && _skinAddress == loungeAddress;

    /// <summary>The popup with the lounge; none when it isn't open.</summary>
    public BgFeaturePopupBase? popup { get; private set; }

    public bool isLoungeOpen => popup is { IsDestroyed: false, isLeaving: false };

    /// <summary>The folder of the feature's own looks, by which all that lies there is called.</summary>
    public virtual string ownLooks => name;

    /// <summary>What the views of the open lounge listen to.</summary>
    internal Listeners loungeListeners { get; } = new();

    /// <summary>The lounge's music, by its name in the skin.</summary>
    public virtual string ambientSound => "ambient";

    /// <summary>Whether the skin explains the feature.</summary>
    public bool hasInfo => skin?.viewTemplates.ContainsKey("info") == true;

    /// <summary>The popup with the lounge: the view of the feature's name.</summary>
    protected internal virtual SceneObjectRef loungeTemplate => Bg.assets.templates.Find(name);

    /// <summary>Where the plan's looks lie, as its server says it.</summary>
    internal string? loungePath => assetPaths?.loungePath;

    /// <summary>The same as the game finds them.</summary>
    protected internal string loungeAddress => Address(loungePath);

    /// <summary>Shows the lounge: the game itself, unless the feature runs in another program.</summary>
    protected LoungeHost loungeHost
    {
        get => field ??= new(this);
        init;
    }

    /// <summary>What the message service has to say to whoever leaves the lounge, if anything.</summary>
    protected virtual BgIMSController.EventDataRequestId? messagesOnLeaving => null;

    /// <summary>The player waits for the lounge.</summary>
    protected bool isOpening
    {
        get => Scene.Current.Clock.RealTime - _openingSince < OPEN_POPUP_COOLDOWN;
        private set => _openingSince = value ? Scene.Current.Clock.RealTime : null;
    }

    /// <summary>The feature's picture within a text.</summary>
    public string iconTag => RichTextExtensions.GetSpriteAssetString(assetPaths?.iconImagePath ?? "");

    public string ResolveButtonImagePath() => Address(assetPaths?.buttonImagePath);

    public string ResolveButtonBundlePath() => Address(assetPaths?.buttonBundlePath);

    /// <summary>Dresses what a game shows of the feature in the plan's looks, when they aren't those that it was drawn with.</summary>
    public void DressForGame(Node view)
    {
        if (assetPaths?.ingamePath is not { Length: > 0 } path || FeatureSkin.NameOf(path) == ownLooks)
            return;
        Bg.C.assetBundles.GetAllAssets(Address(path))
            .Done(
                found =>
                {
                    if (!view.IsDestroyed)
                        ImageUtils.PopulateDynamicImages(view, found.sprites);
                },
                error => Bg.ReportError($"{GetType().Name} something went wrong with bundle loading ,exception:{error}")
            );
    }

    /// <summary>Wears another skin until the next plan comes, or <see cref="StopSimulateLocalBundle"/>.</summary>
    public void SimulateLocalBundle(string folderName)
    {
        if (assetPaths is not { } paths)
            return;
        if (_simulated?.Worn != paths)
        {
            _simulated = (paths, new());
            Reflections.CopyPropertiesTo(paths, _simulated.Value.Own);
        }
        paths.loungePath = paths.ingamePath = folderName;
        (paths.iconImagePath, paths.buttonImagePath) = ($"{folderName}-icon", $"{folderName}-button");
        // Somebody may have changed its files since he saw it last.
        if (!isLoungeOpen)
            skin = null;
        onPlanChanged.Raise();
    }

    /// <summary>Wears again what the plan says.</summary>
    public void StopSimulateLocalBundle()
    {
        if (_simulated is not { } simulated)
            return;
        Reflections.CopyPropertiesTo(simulated.Own, simulated.Worn);
        _simulated = null;
        onPlanChanged.Raise();
    }

    /// <summary>The small picture that stands for what the feature collects.</summary>
    public void LoadIcon(Action<Sprite> onLoaded) =>
        Bg
            .C.assetBundles.LoadSprite(Address(assetPaths?.iconImagePath))
            .Done(onLoaded, error => Bg.ReportError($"{GetType().Name} LoadIcon: {error.Message}"));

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

    /// <summary>Where the next game counts: the table that suits the player, or the cheapest one.</summary>
    public TableModel? FindTable()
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

    /// <summary>The key that leads back: what lies on the lounge goes first.</summary>
    public virtual void OnBackClick()
    {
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

    /// <summary>Something was bought for the feature: an open lounge shows it, else it is counted.</summary>
    public void OnPurchaseSuccessfull(QuillmarGoodsList goods)
    {
        while (popup?.TryCloseTop() == true) { }
        if (isLoungeOpen && GetSubView<FeaturePurchaseSuccessfullView>() is { } view)
            view.OnPurchaseSuccessful(goods, baseFeature, OnPurchaseTaken);
        else
            baseFeature.UpdateGoods(goods);
    }

    /// <summary>The player has seen and taken what he bought over the lounge.</summary>
    protected virtual void OnPurchaseTaken() => onPlanChanged.Raise();

    /// <summary>
    /// Shows what was won in the lounge's node <c>won</c>, from where it flies to the places where it is counted. Without a lounge
    /// it is counted at once.
    /// </summary>
    public void Pay(QuillmarGoodsList goods)
    {
        if (goods.Goods.Count == 0)
            return;
        if (isLoungeOpen && popup!.Node.Descendant("won") is { } place)
        {
            baseFeature.PopulateGoods(place, goods, eGoodsPrize.tier);
            _won ??= new(this);
            _won.Add(goods);
            FrameHooks.StartRoutine(Deliver(place, _won, goods));
        }
        else
            baseFeature.UpdateGoods(goods);
    }

    /// <summary>It can be read before it flies. When the lounge closes meanwhile it is counted at once.</summary>
    private IEnumerator Deliver(Node place, OwedGoods won, QuillmarGoodsList goods)
    {
        place.Tween().PunchScale(0.3, 0.4);
        yield return Wait.Seconds(ReadingTime);
        if (won.all.Contains(goods))
            yield return won.Deliver(place, goods);
        else if (!place.IsDestroyed)
            // Another login has told it already, and nothing flies any more.
            baseFeature.PopulateGoods(place, new(), eGoodsPrize.tier);
    }

    /// <summary>The first view of this kind in the lounge.</summary>
    public T? GetSubView<T>(bool includeInactive = true)
        where T : class => popup?.Node.Find<T>(includeInactive);

    /// <summary>That of the present plan. One that can't be had, or takes too long, leaves the feature's own looks.</summary>
    public IPromise<FeatureSkin> LoadSkin()
    {
        var address = loungeAddress;
        if (skin != null && address == _skinAddress)
            return Promise.Resolved(skin);
        var worn = address;
        return loungeHost
            .LoadViews()
            .Then(() => LoadSkin(address, () => worn = ""))
            .Then(found =>
            {
                // Meanwhile there may be another plan.
                if (address != loungeAddress)
                    return LoadSkin();
                _skinAddress = worn;
                return Promise.Resolved(skin = found);
            });
    }

    /// <summary>Any other one, which the lounge doesn't put on.</summary>
    /// <param name="onMissed">It can't be had, and the feature's own looks come in its place.</param>
    protected IPromise<FeatureSkin> LoadSkin(string address, Action? onMissed = null)
    {
        var load = LoadAssets(address);
        if (
            address == ""
            || FeatureSkin.NameOf(address) == ownLooks
            || FeatureSkin.Find(BgAssetsCollection.shipped, ownLooks) is not { } own
        )
            return load;
        return load.Then(found => found.LieOver(own))
            .SetTimeout(SkinPatience)
            .Catch(error =>
            {
                Bg.ReportError($"{GetType().Name} wears its own looks: {error.Message}");
                onMissed?.Invoke();
                return own;
            });
    }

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
        if (isAwaited)
            loungeHost.SayThatItFailed();
    }

    protected virtual void Present(BgFeaturePopupBase lounge, bool show, bool fifo) =>
        loungeHost.Present(lounge, show, fifo);

    protected virtual IPromise<FeatureSkin> LoadAssets(string address) => loungeHost.LoadAssets(address);

    /// <summary>Players learn that something failed. What it was, stands in the log.</summary>
    protected virtual void ShowErrorMessage(string code, string error) =>
        ShowErrorMessage(Bg.M.text.GetText("feature error text"));

    protected void ShowErrorMessage(string text) =>
        GetSubView<IErrorDialog>()?.ShowDialog(Bg.M.text.GetText("feature error title"), text, ExitFeature);

    protected virtual void EndOpening()
    {
        isOpening = _isQueued = false;
        loungeHost.SetLoading(false);
    }

    protected static string Address(string? path) =>
        string.IsNullOrEmpty(path) ? "" : Bg.C.dynamicAssets.ResolveUploaderBundlePath(path);
}
