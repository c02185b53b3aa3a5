namespace Kestrune.Client.Core;

/// <summary>The screens of a tournament. Each shows what the tournament's model says, and is made anew each time.</summary>
public partial class BgView
{
    public BgViewBehaviour? tourneyLobby { get; private set; }

    public BgViewBehaviour? tourneyWaitingRoom { get; private set; }

    public BgViewBehaviour? seriesLobby { get; private set; }

    public BgViewBehaviour? seriesFindPlayer { get; private set; }

    public BgViewBehaviour? tourneytPyramid { get; private set; }

    /// <summary>The pyramid is shown to a player who has won while others still play the round.</summary>
    public bool isWinnerMiddleOfRound { get; private set; }

    private static ViewTemplateRegistry Templates => Bg.assets.templates;

    public BgViewBehaviour?[] GetTourneyViews() =>
        [tourneyLobby, tourneyWaitingRoom, seriesLobby, seriesFindPlayer, tourneytPyramid];

    public bool HasTourney() => GetTourneyViews().Any(view => view is { isDisplayed: true });

    public IPromise ShowTournamentLobby() =>
        AfterLoading(
            nameof(ShowTournamentLobby),
            () =>
            {
                if (Bg.M.lobby.inMaintenance)
                {
                    Bg.C.comms.ShutDown(CommsController.TerminationReason.Maintenance);
                    return;
                }
                ClearViews(BgViewState.TourneyLobby);
                var shown = Bg.M.tournament.IsRegular
                    ? tourneyLobby = Replace(tourneyLobby, Templates.tourneyLobby)
                    : seriesLobby = Replace(seriesLobby, Templates.seriesLobby);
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
                tourneyWaitingRoom = Replace(tourneyWaitingRoom, Templates.waitingRoom);
                StateChange(BgViewState.TourneyWaitingRoom, tourneyWaitingRoom);
            }
        );

    public IPromise ShowTournamentPyramid(bool isWinnerMiddleOfRound) =>
        AfterLoading(
            nameof(ShowTournamentPyramid),
            () =>
            {
                this.isWinnerMiddleOfRound = isWinnerMiddleOfRound;
                ClearForTournament(BgViewState.TourneyPyramid);
                tourneytPyramid = Replace(tourneytPyramid, Templates.tourneyPyramid);
                StateChange(BgViewState.TourneyPyramid, tourneytPyramid);
            }
        );

    public IPromise ShowSeriesFindPlayerView() =>
        AfterLoading(
            nameof(ShowSeriesFindPlayerView),
            () =>
            {
                ClearForTournament(BgViewState.SeriesFindPlayer);
                seriesFindPlayer = Replace(seriesFindPlayer, Templates.seriesFindPlayer);
                StateChange(BgViewState.SeriesFindPlayer, seriesFindPlayer);
            }
        );

    /// <summary>Resolves when the tournament's lobby and its games can be shown.</summary>
    public IPromise LoadTournamentLobbyAssets()
    {
        var collection = Bg.M.gameCollection;
        collection.ResolveCurrentBoardId();
        Bg.Report(
            $"LoadTournamentGameAssets of id:{collection.currentBoardId} roomId:{collection.roomId} tableId:{collection.tableId}"
        );
        var loader = Bg.C.game.loader;
        var isThere = Templates.tourneyLobby.IsLoaded() && loader.IsGameLoaded() && lobby is not { isDisplayed: true };
        return Behind(
            !isThere,
            () => Templates.tourneyLobby.Load().Then(_ => loader.LoadGame(collection.currentBoardId))
        );
    }

    private IPromise AfterLoading(string name, Action show)
    {
        RuntimeConsole.Log(name);
        return LoadTournamentLobbyAssets().Then(show);
    }

    private void ClearForTournament(BgViewState state)
    {
        ClearViews(state);
        Bg.C.popups.ClosePopUp();
    }

    private BgViewBehaviour Replace(BgViewBehaviour? old, SceneObjectRef template)
    {
        Live(old)?.Node.Destroy();
        return template.Instantiate<BgViewBehaviour>(backLayer);
    }
}
