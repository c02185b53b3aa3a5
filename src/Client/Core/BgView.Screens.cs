namespace Kestrune.Client.Core;

/// <summary>Switches between the screens. The lobby is kept while a game is played; every game has a screen of its own.</summary>
public partial class BgView
{
    private const float RecreationStep = 0.1f;
    private const float ShortestPreloader = 0.25f;
    private const float PreloaderAlpha = 0.85f;

    /// <summary>The seconds in which the lobby fades in.</summary>
    private const double RoomChange = 0.24;

    /// <summary>
    /// The opacity from which the lobby fades in. The first frame takes a moment, and the window would be dark meanwhile if the
    /// fade began at 0.
    /// </summary>
    private const float FirstGlimpse = 0.6f;

    private SplashScreenView? _splash;
    private LobbyView? _lobby;
    private GameView? _game;
    private BgViewState? _currentViewState;
    private bool _isLoadingLobby;
    private bool _forceRecreateLobbyView;

    /// <summary>Raised when the kind of screen changes, for instance from the lobby to a game.</summary>
    public event Action<BgViewChangeEvent>? onBgViewStateChange;

    public SplashScreenView? splash => Live(_splash);

    public LobbyView? lobby => Live(_lobby);

    /// <summary>The lobby's header; null without a lobby.</summary>
    public HeaderView? header => lobby?.header;

    public GameView? game => Live(_game);

    public BgViewState? currentViewState => _currentViewState;

    /// <summary>Reads the lobby's views on another thread, before they are needed.</summary>
    public static void ReadAhead() =>
        Task.Run(() =>
        {
            var content = BgAssetsCollection.shipped;
            foreach (var view in content.Views.Where(IsOfLobby))
                content.Template(view);
        });

    private static bool IsOfLobby(string view) =>
        view is "lobby" or "room" or "lobbyCashTable"
        || view.EndsWith("/lobbyButton", StringComparison.Ordinal)
        || view.EndsWith("/tableStrip", StringComparison.Ordinal);

    public bool HasGame() => game is { isDisplayed: true };

    /// <param name="postGameData">What the lobby opens after a game.</param>
    public void ShowLobby(SummaryPopupBase.PostGameData? postGameData = null)
    {
        if (_isLoadingLobby)
            return;
        _isLoadingLobby = true;
        OnTheWayToLobby(() => OpenLobby(postGameData));
    }

    /// <summary>Creates the lobby behind the other screens, before it is shown.</summary>
    public LobbyView CreateLobby()
    {
        Bg.Report("BgView: creating New LobbyView");
        _lobby = LobbyView.Create(backLayer);
        _lobby.Node.MoveToBack();
        return _lobby;
    }

    public void ShowGame()
    {
        var loader = Bg.C.game.loader;
        if (!loader.IsGameLoaded())
        {
            Bg.ReportError("GameAssets Not loaded while ShowGame was called");
            return;
        }
        ClearViews(BgViewState.Game);
        Bg.C.popups.ClearForGame();
        game?.Node.Destroy();
        _game = loader.CreateGame(backLayer);
        StateChange(BgViewState.Game, _game);
    }

    /// <summary>Loads what a game at the current table needs. Resolves when the game can be shown.</summary>
    public IPromise LoadGameAssets(bool showPreloaderPopup)
    {
        var collection = Bg.M.gameCollection;
        collection.ResolveCurrentBoardId();
        Bg.Report(
            $"LoadGameAssets of id:{collection.currentBoardId} roomId:{collection.roomId} tableId:{collection.tableId}"
        );
        // When the player returns to the game on the screen, its assets are loaded already, and nobody needs to wait.
        return Behind(
            showPreloaderPopup && !HasGame() && Bg.C.popups.GetActivePopup<PreloaderPopup>() == null,
            () => Bg.C.game.loader.LoadGame(collection.currentBoardId)
        );
    }

    /// <summary>Leads new players to the next step of the tutorial.</summary>
    /// <returns>Whether the player is still in the tutorial.</returns>
    public bool TryShowTutorial()
    {
        var schooling = Bg.C.schooling;
        if (schooling.isTutorialActive)
            schooling.TryShowFeature();
        else
            schooling.TurnOffSchoolingLayer();
        return schooling.isTutorialActive;
    }

    /// <summary>
    /// Makes room for a screen: puts the lobby or a game aside, and destroys screens that aren't needed any more.
    /// </summary>
    public void ClearViews(BgViewState currentView)
    {
        Bg.Report($"clearViews, currentView == {currentView}");
        _screenOnItsWay = null;
        Bg.C.tooltip.HideTooltips();
        if (lobby is { isDisplayed: true } && currentView != BgViewState.Lobby)
            PutAside(_lobby!);
        if (game != null && currentView == BgViewState.Lobby)
            _game = End(_game);
        else if (game is { Node.Parent: not null } && currentView != BgViewState.Game)
            PutAside(_game!);

        var wanted = currentView.ToView();
        _splash = EndIfDisplayed(_splash, wanted);
        tourneyLobby = EndIfDisplayed(tourneyLobby, wanted);
        tourneytPyramid = EndIfDisplayed(tourneytPyramid, wanted);
        tourneyWaitingRoom = EndIfDisplayed(tourneyWaitingRoom, wanted);
        seriesLobby = EndIfDisplayed(seriesLobby, wanted);
        seriesFindPlayer = EndIfDisplayed(seriesFindPlayer, wanted);
    }

    /// <summary>Notes which screen is shown, and tells listeners if it is of another kind than the one before.</summary>
    public void StateChange(BgViewState newState, BgViewBehaviour? newView)
    {
        if (currentViewState == newState)
            return;
        var change = new BgViewChangeEvent(newState, newView, currentViewState);
        _currentViewState = newState;
        onBgViewStateChange?.Invoke(change);
    }

    /// <summary>Runs a step that may take a while, behind a loading popup if wanted.</summary>
    private static IPromise Behind(bool showPopup, Func<IPromise> step)
    {
        if (!showPopup)
            return step();
        var popup = PreloaderPopup.Create();
        // If the popup is refused or closed too soon, the step begins all the same.
        var entered = Promise.Race(
            Promises.ToPromise(popup, "onEntered"),
            Promises.ToPromise(resolve => FrameHooks.WaitWhile(() => !popup.IsDestroyed, resolve))
        );
        Bg.C.popups.DisplayPopup(popup, PopupDisplayMode.ShowAndRemove);
        return entered
            .Then(() => Promise.All(step(), Timer.Delay(ShortestPreloader)))
            .Finally(() => Bg.C.popups.ClosePopUp(popup));
    }

    /// <summary>Runs a step of opening the lobby. If it fails, the lobby can be opened again later.</summary>
    private void OnTheWayToLobby(Action step)
    {
        try
        {
            step();
        }
        catch
        {
            _isLoadingLobby = false;
            throw;
        }
    }

    private void OpenLobby(SummaryPopupBase.PostGameData? postGameData)
    {
        Bg.Report($"{nameof(BgView)} SHOW LOBBY");
        Bg.C.tracker.TrackFbEvent("NEW_USER_EVENTS", "FUNNEL_SHOW_LOBBY");
        Bg.M.gameCollection.firstGameId = 0;
        Bg.M.lobby.gameInProcces = false;
        Bg.C.popups.ClearFromQueuePopupsOfGroup(BgPopupGroup.Game);
        _enterLobbyQueue.ClearCommandQueue();

        // Players who are still in the tutorial would otherwise see the lobby for a moment.
        schoolingLayer.Active = Bg.C.schooling.isTutorialActive;
        var recreate = _forceRecreateLobbyView;
        _forceRecreateLobbyView = false;
        if (lobby == null)
        {
            CreateLobby();
            FrameHooks.OnEndOfFrame(() =>
                OnTheWayToLobby(() =>
                {
                    ClearViews(BgViewState.Lobby);
                    OnLobbyAdded(postGameData);
                })
            );
        }
        else if (recreate)
        {
            RecreateLobby(postGameData);
        }
        else
        {
            ClearViews(BgViewState.Lobby);
            backLayer.Add(_lobby!.Node);
            _lobby.Node.Active = true;
            _lobby.Node.Tween().Fade(1, RoomChange, from: FirstGlimpse);
            OnLobbyAdded(postGameData);
        }
    }

    private void RecreateLobby(SummaryPopupBase.PostGameData? postGameData)
    {
        Bg.Report("BgView: force Destroying existing LobbyView and creating a new one");
        ClearViews(BgViewState.Lobby);
        var old = _lobby!;
        preloader.Show(new Preloader.DisplayConfig(showModalBg: true, modalBgAlpha: PreloaderAlpha));
        Timer
            .Delay(RecreationStep)
            .Then(() => CreateLobby())
            .Then(() => Timer.Delay(RecreationStep))
            .Then(() =>
            {
                old.Node.Destroy();
                OnLobbyAdded(postGameData);
            })
            .Catch(error =>
            {
                _forceRecreateLobbyView = lobby == old;
                _isLoadingLobby = false;
                return Promise.Rejected(error);
            })
            .Finally(preloader.Hide)
            .Done();
    }

    private void OnLobbyAdded(SummaryPopupBase.PostGameData? postGameData)
    {
        Bg.Report($"BgView OnLobbyAdded. postGameData:{string.Join(',', postGameData?.exitActions ?? [])}");
        _isLoadingLobby = false;
        if (Bg.M.lobby.inMaintenance)
        {
            Bg.C.comms.ShutDown(CommsController.TerminationReason.Maintenance);
            return;
        }
        Bg.C.lobby.OnLobbyAdded(postGameData);
        Bg.M.lobby.inReconnectMode = false;
        StateChange(BgViewState.Lobby, _lobby);
        TryShowTutorial();
    }

    private static void PutAside(BgViewBehaviour view)
    {
        view.Node.Active = false;
        view.Node.Detach();
    }

    private static T? EndIfDisplayed<T>(T? view, BgViewBehaviour? wanted)
        where T : BgViewBehaviour => view is { isDisplayed: true } && view != wanted ? End(view) : view;

    private static T? End<T>(T? view)
        where T : BgViewBehaviour
    {
        view?.Node.Destroy();
        return null;
    }

    private static T? Live<T>(T? view)
        where T : BgViewBehaviour => view is { isDestroyed: false } ? view : null;

    /// <summary>A change from one screen to another. The first change has no previous state.</summary>
    public sealed record BgViewChangeEvent(BgViewState newState, BgViewBehaviour? newView, BgViewState? prevState)
    {
        public override string ToString() => $"newState:{newState},prevState:{prevState},newView:{newView}";
    }
}
