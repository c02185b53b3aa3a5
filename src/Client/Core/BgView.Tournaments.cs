/*
 * Loads the assets of a tournament screen and then swaps the screen in. Each Show method hands its
 * last step to AfterLoading, which runs it only if no other screen was requested or shown in the
 * meantime. That step first clears the other screens, then builds its view in backLayer, and
 * finally reports the new state through StateChange.
 */
namespace Kestrune.Client.Core;

/// <summary>Shows the screens of a tournament. Each is made anew every time, from the tournament's model.</summary>
public partial class BgView
{
    /// <summary>Identifies the tournament's screen that is still loading; null as soon as any screen is shown.</summary>
    private object? _screenOnItsWay;

    public TourneyLobbyView? tourneyLobby { get; private set; }

    public WaitingRoomView? tourneyWaitingRoom { get; private set; }

    public SeriesLobbyView? seriesLobby { get; private set; }

    public SeriesFindPlayerView? seriesFindPlayer { get; private set; }

    public TourneyPyramidView? tourneytPyramid { get; private set; }

    private static TournamentRoundModel Round => Bg.M.tournament.activeRound!;

    private static ViewTemplateRegistry Templates => Bg.assets.templates;

    public BgViewBehaviour?[] GetTourneyViews() =>
        [tourneyLobby, tourneyWaitingRoom, seriesLobby, seriesFindPlayer, tourneytPyramid];

    public bool HasTourney() => GetTourneyViews().Any(view => view is { isDisplayed: true });

    public IPromise ShowTournamentLobby() =>
        AfterLoading(
            nameof(ShowTournamentLobby),
            () =>
            {
                // Checked after the loading, since maintenance may have begun meanwhile, and
                // before ClearViews, so that the current screen stays in place when the connection
                // is shut down.
                if (Bg.M.lobby.inMaintenance)
                {
                    Bg.C.comms.ShutDown(CommsController.TerminationReason.Maintenance);
                    return;
                }
                ClearViews(BgViewState.TourneyLobby);
                var tournament = Bg.M.tournament;
                // Each kind of lobby is stored in its own property, where ClearViews and
                // GetTourneyViews look for it; shown only carries it on to StateChange.
                BgViewBehaviour shown = tournament.IsRegular
                    ? tourneyLobby = Replace(tourneyLobby, () => TourneyLobbyView.Create(tournament, backLayer))
                    : seriesLobby = Replace(seriesLobby, () => SeriesLobbyView.Create(tournament, backLayer));
                StateChange(BgViewState.TourneyLobby, shown);
                Bg.C.sound.curentBackgroundMusic = "INGAME_BG_MUSIC";
                Bg.C.sound.PlayBackgroundSound();
            }
        );

    public IPromise ShowTournamentWaitingRoom() =>
        AfterLoading(
            nameof(ShowTournamentWaitingRoom),
            () =>
            {
                ClearForTournament(BgViewState.TourneyWaitingRoom);
                // The lobby's news would otherwise cover the players and the way back, which is open only for some seconds.
                Bg.C.popups.ClearForGame();
                tourneyWaitingRoom = Replace(tourneyWaitingRoom, () => WaitingRoomView.Create(Round, backLayer));
                StateChange(BgViewState.TourneyWaitingRoom, tourneyWaitingRoom);
            }
        );

    /// <param name="isWinnerMiddleOfRound">Whether the pyramid may show how long the other games still take.</param>
    public IPromise ShowTournamentPyramid(bool isWinnerMiddleOfRound) =>
        AfterLoading(
            nameof(ShowTournamentPyramid),
            () =>
            {
                ClearForTournament(BgViewState.TourneyPyramid);
                tourneytPyramid = Replace(
                    tourneytPyramid,
                    () => TourneyPyramidView.Create(Round, isWinnerMiddleOfRound, backLayer)
                );
                // Raises no event if the pyramid was already the current state, although the view
                // is a new one.
                StateChange(BgViewState.TourneyPyramid, tourneytPyramid);
            }
        );

    public IPromise ShowSeriesFindPlayerView() =>
        AfterLoading(
            nameof(ShowSeriesFindPlayerView),
            () =>
            {
                ClearForTournament(BgViewState.SeriesFindPlayer);
                Bg.C.popups.ClearForGame();
                seriesFindPlayer = Replace(
                    seriesFindPlayer,
                    () => SeriesFindPlayerView.Create(Bg.M.tournament, backLayer)
                );
                StateChange(BgViewState.SeriesFindPlayer, seriesFindPlayer);
            }
        );

    /// <summary>Loads what the tournament's lobby and games need.</summary>
    public IPromise LoadTournamentLobbyAssets()
    {
        var collection = Bg.M.gameCollection;
        // Must come before currentBoardId is read, both for the log and for loading the game.
        collection.ResolveCurrentBoardId();
        Bg.Report(
            $"LoadTournamentGameAssets of id:{collection.currentBoardId} roomId:{collection.roomId} tableId:{collection.tableId}"
        );
        var loader = Bg.C.game.loader;
        // The popup is left out only if both sets of assets are loaded and the lobby isn't on the
        // screen. Coming from the displayed lobby, the player sees it even when nothing is left to
        // load.
        var isThere = Templates.tourneyLobby.IsLoaded() && loader.IsGameLoaded() && lobby is not { isDisplayed: true };
        return Behind(
            !isThere,
            () => Templates.tourneyLobby.Load().Then(_ => loader.LoadGame(collection.currentBoardId))
        );
    }

    private IPromise AfterLoading(string name, Action show)
    {
        Bg.Report(name);
        // A new object for each request replaces the one before. If the pyramid is requested while
        // the waiting room still loads, the waiting room's object no longer matches, and only the
        // pyramid is shown.
        var screen = _screenOnItsWay = new object();
        return LoadTournamentLobbyAssets()
            .Then(() =>
            {
                // ClearViews sets the field to null, so opening a game or the lobby also cancels
                // this step. The promise resolves even when the step is skipped.
                if (screen == _screenOnItsWay)
                    show();
            });
    }

    private void ClearForTournament(BgViewState state)
    {
        ClearViews(state);
        Bg.C.popups.ClosePopUp();
    }

    private static T Replace<T>(T? old, Func<T> create)
        where T : BgViewBehaviour
    {
        // ClearViews spares a view that is wanted or not displayed, so an old one may still be
        // alive here, for instance when the same screen is shown twice. One that is null or
        // already destroyed is passed over.
        Live(old)?.Node.Destroy();
        return create();
    }
}
