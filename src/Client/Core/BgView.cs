namespace Kestrune.Client.Core;

/// <summary>The layers of the client, and the screens that are shown in them.</summary>
public partial class BgView
{
    private readonly ViewParams _layers = Bg.initParams.viewParams;
    private readonly BgCommandQueue _enterLobbyQueue = new();
    private Preloader? _preloader;
    private BgDebugUIMessageView? _uiDebugMessageView;

    public Node rootCanvas => _layers.viewRoot;

    /// <summary>The background behind everything.</summary>
    public Node room => _layers.room;

    public Node viewport => _layers.viewport;

    public Node backLayer => _layers.backLayer;

    public Node welcomeLayer => _layers.welcomeLayer;

    public Node schoolingLayer => _layers.schoolingLayer;

    public Node splashLoadingLayer => _layers.splashLoadingLayer;

    public Node floatLayer => _layers.floatLayer;

    public Node effectsLayer => _layers.effectsLayer;

    /// <summary>The layer for things that fly over the game; without a game, <see cref="effectsLayer"/>.</summary>
    public Node gameEffectsLayer => game?.particlesLayer ?? effectsLayer;

    public Node preloaderLayer => _layers.preloaderLayer;

    /// <summary>The waiting sign over the whole screen.</summary>
    public Preloader preloader => _preloader ??= new Preloader(viewport, short.MaxValue);

    public PreloaderBase preloaderBase => PreloaderBase.instance;

    public BgDebugUIMessageView uiDebugMessageView =>
        _uiDebugMessageView is { IsDestroyed: false }
            ? _uiDebugMessageView
            : _uiDebugMessageView = BgDebugUIMessageView.Create(preloaderLayer);

    /// <inheritdoc cref="ViewParams.ShowBehindPopups"/>
    public void ShowBehindPopups(bool isShown) => _layers.ShowBehindPopups(isShown);

    /// <summary>Fits the client to the window, and shows the splash screen.</summary>
    public void Init()
    {
        Bg.Report("BgView Init");
        OnStageResize();
        AppTools.onScreenSizeChange += OnStageResize;
        UpdateViewPort(ScaleMode.Full);
        Bg.M.player.onUserIdChange += OnUserIdChange;
        onBgViewStateChange += AdaptToState;
        _splash = SplashScreenView.Create(splashLoadingLayer);
    }

    /// <summary>Loads the lobby's view, the texts and a first sound, while the splash screen is shown.</summary>
    public IPromise Load()
    {
        Bg.Report("BgView Load Lobby Start");
        Bg.ReportEvent(BgTrackedEvent.LoadAssetsStart);
        return LoadLobby(progress => _splash?.UpdatePreloadPercent(progress))
            .Then(() =>
            {
                Bg.Report("Lobby Load End");
                _splash?.UpdateStatusPercent("Language Text Load Start");
                return Bg.M.text.Load();
            })
            .Then(() =>
            {
                Bg.Report("Preloading game sounds");
                Scene.Current.System<Sounds>().Book.Find("CHECKER_MOVE_1");
            });
    }

    /// <summary>The queue in which the lobby and the message service open popups and features, one after another.</summary>
    public BgCommandQueue GetLobbyQueue() => _enterLobbyQueue;

    private static IPromise LoadLobby(Action<float> onProgress) =>
        Bg.assets.templates.lobby.Load(onProgress).Then(_ => onProgress(1));

    private void OnUserIdChange((long id, long old) change)
    {
        if (change.old == 0)
            return;
        Bg.Report("BgView: User Id Changed, Next Time we show the lobby it will be re created instead of reused.");
        _forceRecreateLobbyView = true;
    }

    private void AdaptToState(BgViewChangeEvent change)
    {
        if (change.newState == BgViewState.Game)
            _enterLobbyQueue.ClearCommandQueue();
        UpdateViewPort(change.newState == BgViewState.Game ? ScaleMode.Constrained : ScaleMode.Full);
    }
}
