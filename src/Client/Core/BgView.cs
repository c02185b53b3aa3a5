namespace Kestrune.Client.Core;

/// <summary>The layers of the screen and what is shown in them.</summary>
public class BgView
{
    private readonly ViewParams _layers = Bg.initParams.viewParams;
    private Preloader? _preloader;
    private BgDebugUIMessageView? _uiDebugMessageView;

    public event Action<BgViewChangeEvent>? onBgViewStateChange;

    public Node rootCanvas => _layers.viewRoot;

    public Node viewport => _layers.viewport;

    public Node backLayer => _layers.backLayer;

    public Node welcomeLayer => _layers.welcomeLayer;

    public Node schoolingLayer => _layers.schoolingLayer;

    public Node splashLoadingLayer => _layers.splashLoadingLayer;

    public Node floatLayer => _layers.floatLayer;

    public Node effectsLayer => _layers.effectsLayer;

    public Node preloaderLayer => _layers.preloaderLayer;

    public SplashScreenView? splash { get; private set; }

    public BgViewBehaviour? lobby { get; private set; }

    public BgViewBehaviour? game { get; private set; }

    public BgViewBehaviour? tourneyLobby { get; private set; }

    public BgViewBehaviour? tourneyWaitingRoom { get; private set; }

    public BgViewBehaviour? seriesLobby { get; private set; }

    public BgViewBehaviour? seriesFindPlayer { get; private set; }

    public BgViewBehaviour? tourneytPyramid { get; private set; }

    public BgViewState? currentViewState { get; private set; }

    /// <summary>The turning wheel over the whole screen.</summary>
    public Preloader preloader => _preloader ??= new Preloader(viewport, short.MaxValue);

    public PreloaderBase preloaderBase => PreloaderBase.instance;

    public BgDebugUIMessageView uiDebugMessageView =>
        _uiDebugMessageView is { IsDestroyed: false }
            ? _uiDebugMessageView
            : _uiDebugMessageView = BgDebugUIMessageView.Create(preloaderLayer);

    public void Init()
    {
        Bg.Report("BgView Init");
        splash = SplashScreenView.Create(splashLoadingLayer);
    }

    /// <summary>Tells everybody that another screen is shown.</summary>
    public void StateChange(BgViewState newState, BgViewBehaviour? newView)
    {
        if (currentViewState == newState)
            return;
        var change = new BgViewChangeEvent(newState, newView, currentViewState);
        currentViewState = newState;
        onBgViewStateChange?.Invoke(change);
    }

    /// <summary>A change from one screen to another; the first one has no state before it.</summary>
    public sealed record BgViewChangeEvent(BgViewState newState, BgViewBehaviour? newView, BgViewState? prevState)
    {
        public override string ToString() => $"newState:{newState},prevState:{prevState},newView:{newView}";
    }
}
