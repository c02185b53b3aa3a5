namespace Kestrune.Client.Lobby;

/// <summary>
/// A button that is there while the message service has a banner for its place. The bundle that the banner names holds
/// the button's look, and a click does what the banner says.
/// </summary>
public abstract class BannerButtonView : BgViewBehaviour
{
    [FromView]
    private readonly Node _container = null!,
        _art = null!;

    [FromView]
    private readonly Button _btn = null!;

    private Node? _loaded;
    private bool _wasShown;
    private bool _isLoading;
    private Timer? _end;

    public bool isShown => _container.Active;

    /// <summary>Raised when the button has appeared or disappeared.</summary>
    public Signal onShownChanged { get; } = new();

    protected abstract IMSInteractionZone? izone { get; }

    /// <summary>The name of the button's look in the bundle that the banner names.</summary>
    protected abstract string artName { get; }

    protected virtual bool isOffered => true;

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(Bg.C.ims.imsHandler, nameof(IMSController.IMSEventDataChanged), UpdateView);
        listeners.Add(_btn.OnClick, OnClick);
        UpdateView();
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        Timer.Dispose(ref _end);
    }

    /// <summary>
    /// Shows the button as long as its banner runs, and loads its look if it has none yet. When that fails, the next
    /// update tries again.
    /// </summary>
    protected void UpdateView()
    {
        if (!isAddedToHierarchy)
            return;
        var zone = isOffered && izone is { } offered && !IMSController.IsIZoneExpired(offered) ? offered : null;
        Timer.Dispose(ref _end);
        _end = zone == null ? null : Countdown.Start(zone, _ => { }, UpdateView);
        _container.Active = zone != null && _loaded != null;
        if (_wasShown != isShown)
        {
            _wasShown = isShown;
            onShownChanged.Raise();
        }
        if (zone == null || _loaded != null || _isLoading)
            return;
        _isLoading = true;
        LoadArt(zone)
            .Catch(error => Bg.ReportError($"{Node.Name} has no looks: {error.Message}"))
            .Finally(() => _isLoading = false)
            .Done();
    }

    private IPromise LoadArt(IMSInteractionZone zone) =>
        Bg
            .C.assetBundles.remoteAssetManager.LoadShippedOrRemoteSkin(zone.Source)
            .Then(skin =>
            {
                if (skin?.viewTemplates.GetValueOrDefault(artName) is not { } template)
                    throw new FileNotFoundException($"{zone.Source} has no template {artName}");
                if (IsDestroyed)
                    return;
                _loaded = template.Create(_art);
                UpdateView();
            });

    private void OnClick()
    {
        if (izone is { } zone)
            Node.LeadOn(() => Bg.C.ims.imsHandler.ExecuteAction(zone, 0));
    }
}

/// <summary>The button for a wheel, shown in the lobby while the message service offers one.</summary>
public sealed class HeaderWheelView : BannerButtonView
{
    protected override IMSInteractionZone? izone =>
        Bg.C.ims.GetIZoneByLocation(BgIMSConsts.BANNER_HEADER_WHEEL, getLast: true);

    protected override string artName => "lobbyWheel";
}
