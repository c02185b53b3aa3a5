/*
 * Shows the tournament popups, lobbies, pyramids and end screens, each from data made up on the
 * spot. Nearly all exhibits begin with Enter, which fills the lobby, feeds a tournament message
 * through the client's own command and returns the active round. They then adjust that round or
 * the shared models in Bg.M, and create a view on the back layer or a popup. End does the latter
 * over an open game board. Views and popups read the shared models, so the data has to be in place
 * before they are created.
 */
namespace Kestrune.Gallery;

/// <summary>The way through a tournament, from its table to its prize.</summary>
public static class Tournaments
{
    /// <summary>
    /// The rounds as Enter puts them into its message: the outer braces hold one group for each
    /// round, so one here, three in ThreeRounds and two in Series.
    /// </summary>
    private const string OneRound = "{{1,1,4,2,C,200,0,0,600,0,1}}";
    private const string ThreeRounds =
        "{{1,1,4,2,C,1000,0,1,0,0,1},{2,2,4,2,T,0,1,1,2500,0,1},{3,3,8,3,T,0,0,0,9000,0,1}}";
    /// <summary>
    /// Belongs with type S in Enter, which has to be passed each time because the default is R.
    /// SeriesLobbyWithTicket replaces the piece T,0,0 in this text, which must go on occurring
    /// exactly once.
    /// </summary>
    private const string Series = "{{1,1,2,1,C,1000,0,1,0,5,4},{2,2,2,1,T,0,0,0,4000,7,8}}";
    /// <summary>
    /// The last field is the user id and the one before it the picture. Both must agree with the
    /// pyramid texts below, such as 13 with a7.png, and 1001 with a3.png is the player. The double
    /// brace may occur only at the end, since TourneyPyramid replaces it to add a fourth person.
    /// </summary>
    private const string Waiting =
        "{{0,Ines,PT,9,0,a3.png,1001},{0,Priya,IN,4,0,a7.png,13},{0,Old Tom,IE,6,0,a8.png,14}}";

    /// <summary>
    /// TourneyPyramidOfEight takes a name for each of its eight people by index, so fewer than
    /// eight entries would throw there. The first is the player's own.
    /// </summary>
    private static readonly string[] Names =
    [
        "Ines",
        "Emre",
        "Captain Marisol of the Seven Seas",
        "Yuki",
        "ليلى",
        "Old Tom",
        "Ingrid",
        "Kofi",
    ];

    /// <summary>
    /// Used in two ways: Show picks one by a sum over the picture's file name, and Enter hands them
    /// out in order to the leaderboard. Enter's nine entries outnumber the eight faces, so it joins
    /// the list to itself and the ninth gets the bear again. The fox is not in the list, because
    /// Show keeps it for the player.
    /// </summary>
    private static readonly string[] Faces = ["bear", "owl", "panda", "koala", "tiger", "lion", "frog", "rabbit"];

    /// <summary>
    /// Needs no active tournament, so it fills the lobby itself and does not call Enter.
    /// </summary>
    [Exhibit]
    public static void TournamentsPopup(Node screen)
    {
        SampleLobby.Fill();
        foreach (
            var (id, name, level, bet, prize, players) in new[]
            {
                (2001, "LISBON~CUP", 1, 200, 600, 4),
                (2008, "ATHENS~DUEL", 2, 400, 800, 3),
                (2002, "ATHENS~MASTERS", 4, 1000, 9000, 16),
                (2003, "ISTANBUL~TROPHY", 10, 7500, 22_500, 4),
                (2009, "CAPE TOWN~MASTERS", 13, 15_000, 60_000, 3),
                (2004, "PARIS~OPEN", 17, 40_000, 240_000, 8),
                (2005, "LONDON~STADIUM", 26, 150_000, 1_350_000, 16),
                (2006, "CAIRO~CLASSIC", 38, 1_000_000, 3_000_000, 4),
                (2007, "TOKYO~GRAND PRIX", 56, 10_000_000, 60_000_000, 8),
            }
        )
        {
            // Table sets the defaults and works out from the level whether the table is locked.
            // The stake, prize and number of players are then overwritten from the row.
            var table = Table(id, name, level);
            (table.bet, table.winnerPrize, table.numOfPlayers) = (bet, prize, players);
            // In these rows three players mark a series, which holds for 2008 and 2009.
            table.tournamentType = players == 3 ? TournamentType.Series : TournamentType.Regular;
            Bg.M.lobby.AddTournamentTable(table);
        }
        // The popup's type is written with its namespace because the bare name would mean this
        // method.
        Bg.C.popups.DisplayPopup(Client.Tournaments.TournamentsPopup.Create(), PopupDisplayMode.ShowAndRemove);
    }

    /// <summary>A list with only two tournaments, whose other places say that more are coming.</summary>
    [Exhibit]
    public static void TournamentsPopupSoon(Node screen)
    {
        Enter(OneRound);
        Bg.C.popups.DisplayPopup(Client.Tournaments.TournamentsPopup.Create(), PopupDisplayMode.ShowAndRemove);
    }

    [Exhibit]
    public static void InfoTourney(Node screen)
    {
        Enter(OneRound);
        // Enter registers the table as 2001 only for type R. For type S it would be 2009, and this
        // lookup would not find it.
        Show(InfoTournamentPopup.Create(Bg.M.lobby.GetTableById(2001)!));
    }

    [Exhibit]
    public static void InfoTourneyWithoutSecondPrize(Node screen)
    {
        Enter(OneRound);
        var table = Bg.M.lobby.GetTableById(2001)!;
        // Table gives each table a second prize of 200, so it has to be taken away before the
        // popup is created.
        table.secondPlacePrize = 0;
        Show(InfoTournamentPopup.Create(table));
    }

    [Exhibit]
    public static void TourneyLobby(Node screen)
    {
        Enter(OneRound);
        TourneyLobbyView.Create(Bg.M.tournament, Bg.V.backLayer);
    }

    [Exhibit]
    public static void TourneyLobbyRounds(Node screen)
    {
        Enter(ThreeRounds);
        TourneyLobbyView.Create(Bg.M.tournament, Bg.V.backLayer);
    }

    [Exhibit]
    public static void TourneyLobbyRound(Node screen) =>
        TourneyLobbyRoundView.Create(Enter(ThreeRounds), Bg.V.backLayer);

    [Exhibit]
    public static void WaitingRoom(Node screen)
    {
        var round = Enter(OneRound);
        round.roundState = "W";
        round.SetWaitingPlayers(Group(Waiting));
        // This overload of Show opens nothing. It puts pictures on the models, here before the
        // view is created from them.
        Show(round.waitingPlayers!);
        WaitingRoomView.Create(round, Bg.V.backLayer);
    }

    [Exhibit]
    public static void WaitingRoomOfEight(Node screen)
    {
        // The third group in ThreeRounds has an 8 where the first two have a 4. Only three people
        // are in Waiting, so the room is not yet full.
        var round = Enter(ThreeRounds, active: 3);
        round.roundState = "W";
        round.SetWaitingPlayers(Group(Waiting));
        Show(round.waitingPlayers!);
        WaitingRoomView.Create(round, Bg.V.backLayer);
    }

    [Exhibit]
    public static void TourneyPyramid(Node screen)
    {
        var round = Enter(OneRound);
        (round.roundState, round.gameSetInterval) = ("R", 10);
        // Turns the closing braces into a fourth group and closes the list again, so that all four
        // people of the pyramid below are known.
        round.SetWaitingPlayers(Group(Waiting.Replace("}}", "},{0,Captain Marisol,ES,6,0,a12.png,12}}")));
        // The places form a tree written row by row: place i, counted from 0, stands above 2i+1
        // and 2i+2. Place 0 is the empty top, 1 and 2 are the final, 3 to 6 the first games. Here
        // 1001 has moved up from 3 to 1, while 13 at 4 is out, and the G group at 2 stands above
        // 14 and 12.
        round.SetPyramidPos(
            Group("{,{P,1001,0,a3.png},{G,77,84},{P,1001,0,a3.png},{P,13,0,a7.png},{P,14,0,a8.png},{P,12,0,a12.png}}")
        );
        // The G group carries no picture file, and Show needs one for each model it gets. OfType
        // also drops empty places.
        Show(round.pyramidPos!.OfType<TourneyPyramidPosModel>().Where(place => place.type == "P"));
        TourneyPyramidView.Create(round, true, Bg.V.backLayer);
    }

    /// <summary>The player waits for the final, and asks what leaving would cost.</summary>
    [Exhibit(After = 2)]
    public static void ExitTournamentBeforeFinal(Node screen)
    {
        Bg.M.gameCollection.tableType = TableGameType.Tournament;
        // Place 1 holds the player, who came up from place 3, and place 2 beside it is empty, so
        // the other finalist isn't known yet.
        Enter(OneRound).SetPyramidPos(Group("{,{P,1001,0,a3.png},,{P,1001,0,a3.png}}"));
        // The popup is created in Done, after the pyramid has been shown, so that it lies on top.
        Bg.V.ShowTournamentPyramid(isWinnerMiddleOfRound: true).Done(() => Show(ExitGamePopup.Create(0, 0, 0)));
    }

    [Exhibit]
    public static void TourneyPyramidOfEight(Node screen)
    {
        var round = Enter(ThreeRounds, active: 3);
        (round.roundState, round.gameSetInterval) = ("F", 10);
        // Faces run from 3 to 10, names from index 0 to 7 and ids from 1001 to 1008. Face 4 gives
        // {0,Emre,PT,9,0,a4.png,1002}, and face 3 gives the player's own id and picture.
        var names = Enumerable.Range(3, 8).Select(face => $"{{0,{Names[face - 3]},PT,9,0,a{face}.png,{998 + face}}}");
        round.SetWaitingPlayers(Group($"{{{string.Join(',', names)}}}"));
        var players = string.Join(',', Enumerable.Range(3, 8).Select(face => $"{{P,{998 + face},0,a{face}.png}}"));
        // Seven empty places come first, for the top, the final and the semi-finals, so the eight
        // people fill places 7 to 14, the lowest row of the tree.
        round.SetPyramidPos(Group($"{{,,,,,,,{players}}}"));
        Show(round.pyramidPos!.OfType<TourneyPyramidPosModel>().Where(place => place.type == "P"));
        TourneyPyramidView.Create(round, false, Bg.V.backLayer);
    }

    /// <summary>The board names the cup, the round and the game.</summary>
    [Exhibit]
    public static void TourneyGame(Node screen)
    {
        // Places 0 to 2 are empty, so the four people stand in the first row of games and the
        // player, at place 5, meets 13 at place 6.
        Enter(ThreeRounds)
            .SetPyramidPos(Group("{,,,{P,12,0,a12.png},{P,14,0,a8.png},{P,1001,0,a3.png},{P,13,0,a7.png}}"));
        Games.Open(_ => { }, change: () => Bg.M.gameCollection.tableType = TableGameType.Tournament);
    }

    /// <summary>Somebody has begun to watch the game.</summary>
    [Exhibit]
    public static void TourneyGameWatched(Node screen)
    {
        Enter(ThreeRounds);
        Games.Open(
            _ => Answers.Receive("G7{1,0,1000,{1,1,Leandro}}"),
            change: () => Bg.M.gameCollection.tableType = TableGameType.Tournament
        );
    }

    /// <summary>The warning about the time has taken the place of the cup's name and round on the board.</summary>
    [Exhibit]
    public static void TourneyGameHurry(Node screen)
    {
        Enter(Series, type: "S");
        Games.Open(
            view =>
            {
                view.StartTurn(false, false);
                Games.Hurry(view);
            },
            change: () => Bg.M.gameCollection.tableType = TableGameType.Tournament
        );
    }

    [Exhibit]
    public static void TourneyGameFirstDouble(Node screen)
    {
        Enter(Series, type: "S");
        Games.Open(
            view =>
            {
                view.StartTurn(true, false);
                Bg.C.game.ShowButtonsOnStartTurn();
            },
            change: () => Bg.M.gameCollection.tableType = TableGameType.Tournament
        );
    }

    [Exhibit]
    public static void TourneyGameDoubleOffered(Node screen)
    {
        Enter(Series, type: "S");
        Games.Open(
            _ =>
            {
                (Bg.M.game.doubleValue, Bg.M.game.turnColor) = (4, BgColor.Black);
                // The stake and the colour on turn are set first, so that the doubler finds them
                // in the game when the request reaches it.
                Bg.C.doubler.OnDoubleRequestRecieved(false);
            },
            change: () => Bg.M.gameCollection.tableType = TableGameType.Tournament
        );
    }

    [Exhibit(After = 5)]
    public static void TourneyWin(Node screen)
    {
        Enter(OneRound);
        // Steps has to come after Enter, which loads its data into the same tournament model, so
        // that the numbers set here are the ones that stay.
        Steps(1);
        // Enter adds this table with level 12, which a sample player of a lower level would find
        // locked. Unlocking it makes the outcome independent of that level.
        Bg.M.lobby.GetTableById(2002)!.unLocked = true;
        // The 600 repeats the winnerPrize that Table sets.
        End(() => TournamentWinPopup.Create(600, 24));
    }

    /// <summary>The third win brings a ring. After the dearest tournament, no next one is offered.</summary>
    [Exhibit(After = 3, IsMoving = true)]
    public static void TourneyWinRing(Node screen)
    {
        // After Enter the tournament is renamed to 2002, the table with the higher level and stake
        // of the two that Enter adds, so that none dearer follows it.
        Enter(Series, type: "S");
        Steps(0);
        (Bg.M.tournament.name, Bg.M.tournament.id) = ("ATHENS~MASTERS", 2002);
        Score(Bg.M.tournament.activeRound!, 5, 1);
        End(() => SeriesEndRoundPopup.Create(isWinner: true, isFinal: true, xp: 48, coins: 4000));
    }

    /// <summary>The player has lost the last game of the cup.</summary>
    [Exhibit(After = 5)]
    public static void TourneyLoose(Node screen)
    {
        // The two stand at places 1 and 2, which is the final. The loser's 200 below equals the
        // secondPlacePrize from Table.
        Enter(OneRound).SetPyramidPos(Group("{,{P,1001,0,a3.png},{P,12,0,a12.png}}"));
        Steps(2);
        End(() => Explain(TournamentLooseLastRoundPopup.Create(200, 12), EndGameCommand.LOSS_TYPE_TIMER));
    }

    [Exhibit(After = 5)]
    public static void TourneyLooseEarly(Node screen)
    {
        // Here the two are at places 3 and 4, a game of the first row, so the popup gets 0 and not
        // the second prize.
        Enter(OneRound).SetPyramidPos(Group("{,,,{P,1001,0,a3.png},{P,12,0,a12.png}}"));
        Steps(0);
        End(() => TournamentLooseLastRoundPopup.Create(0, 12));
    }

    /// <summary>The player has left between two games.</summary>
    [Exhibit(After = 5)]
    public static void TourneyLeft(Node screen)
    {
        // The player has reached place 1 and the place beside it is empty. As no game is open, the
        // popup goes through Show and not through End.
        Enter(OneRound).SetPyramidPos(Group("{,{P,1001,0,a3.png},,{P,1001,0,a3.png}}"));
        Steps(1);
        Show(TournamentLooseLastRoundPopup.Create(200, 0));
    }

    [Exhibit(After = 5)]
    public static void TourneyWinRound(Node screen)
    {
        Enter(ThreeRounds);
        End(() => TournamentWinRoundPopup.Create(500, 24));
    }

    [Exhibit]
    public static void TourneyWinGame(Node screen)
    {
        var round = Enter(OneRound);
        round.gameSetInterval = 10;
        // Create takes no arguments here, so the round must hold its pyramid and interval before
        // the popup is made.
        round.SetPyramidPos(Group("{,{P,1001,0,a3.png},,{P,1001,0,a3.png}}"));
        Show(TournamentWinGamePopup.Create());
    }

    [Exhibit]
    public static void TourneyWatchEnd(Node screen)
    {
        var round = Enter(OneRound);
        round.gameSetInterval = 10;
        round.SetPyramidPos(Group("{,,{P,13,0,a7.png},,,{P,13,0,a7.png},{P,14,0,a8.png}}"));
        // The id and picture are those of the person at place 2, who won the game between places 5
        // and 6. The same file name leads Show to the same face on the popup and in the pyramid.
        var winner = new OpponentModel { internalUserId = 13, avatarId = "a7.png" };
        Show([winner]);
        Show(TournamentWatchEndGamePopup.Create(winner, ""));
    }

    [Exhibit]
    public static void SeriesLobby(Node screen)
    {
        Enter(Series, type: "S");
        SeriesLobbyView.Create(Bg.M.tournament, Bg.V.backLayer);
    }

    /// <summary>The player has won the first match for the first time, and a ticket with it.</summary>
    [Exhibit]
    public static void SeriesLobbyWithTicket(Node screen)
    {
        Bg.C.tournament.SetInfoTooltipFlag();
        TooltipId.BUYIN_TOOLTIP.SetWasShown(true);
        // Changes the second group to T,0,1,0,4000 and leaves the first alone. If Series no longer
        // held the searched piece, Replace would silently return it unchanged and the ticket would
        // be missing.
        Enter(Series.Replace("T,0,0", "T,0,1"), type: "S");
        SeriesLobbyView.Create(Bg.M.tournament, Bg.V.backLayer);
    }

    [Exhibit]
    public static void SeriesLobbyRound(Node screen) =>
        SeriesLobbyRoundView.Create(Enter(Series, type: "S"), Bg.V.backLayer);

    [Exhibit]
    public static void SeriesFindPlayer(Node screen)
    {
        // The view is created while the round has no waiting players, and the list comes 0.2
        // seconds later. It holds only the player, so the search for an opponent goes on.
        var round = Enter(Series, type: "S");
        SeriesFindPlayerView.Create(Bg.M.tournament, Bg.V.backLayer);
        Timer.Delay(
            0.2f,
            () =>
            {
                round.SetWaitingPlayers(Group("{{0,Ines,PT,9,0,a3.png,1001}}"));
                Show(round.waitingPlayers!);
            }
        );
    }

    /// <summary>The program was started anew between two games.</summary>
    [Exhibit]
    public static void SeriesReturn(Node screen)
    {
        // Unlike in SeriesFindPlayer, both people are in the round before the view is created, so
        // it starts with the opponent already found.
        var round = Enter(Series, type: "S");
        round.SetWaitingPlayers(Group("{{0,Ines,PT,9,0,a3.png,1001},{0,Priya,IN,4,0,a7.png,13}}"));
        Show(round.waitingPlayers!);
        SeriesFindPlayerView.Create(Bg.M.tournament, Bg.V.backLayer);
    }

    [Exhibit]
    public static void SeriesEndGame(Node screen)
    {
        var round = Enter(Series, type: "S");
        round.gameSetInterval = 10;
        Score(round, 4, 1);
        Show(SeriesEndGamePopup.Create(isWinner: true, winType: 2, points: 4, EndGameCommand.LOSS_TYPE_QUIT));
    }

    [Exhibit]
    public static void SeriesEndGameLost(Node screen)
    {
        var round = Enter(Series, type: "S");
        Score(round, 2, 4);
        Show(SeriesEndGamePopup.Create(isWinner: false, winType: 2, points: 4));
    }

    [Exhibit(After = 5)]
    public static void SeriesEndRound(Node screen)
    {
        // Enter runs first, as the argument, and so Score writes the wins and the opponent over
        // whatever Enter has loaded.
        Score(Enter(Series, type: "S"), 5, 1);
        End(() => SeriesEndRoundPopup.Create(isWinner: true, isFinal: false, xp: 24, coins: 0));
    }

    [Exhibit(After = 5)]
    public static void SeriesEndRoundLost(Node screen)
    {
        Score(Enter(Series, type: "S"), 2, 5);
        Steps(2);
        End(() =>
            Explain(
                SeriesEndRoundPopup.Create(isWinner: false, isFinal: false, xp: 12, coins: 0),
                EndGameCommand.LOSS_TYPE_DECLINE
            )
        );
    }

    [Exhibit]
    public static void SeriesExitGame(Node screen)
    {
        Enter(Series, type: "S");
        Bg.M.game.doubleValue = 2;
        Show(SeriesExitGamePopup.Create("G"));
    }

    /// <summary>Sets how many of the three wins for a ring the player has.</summary>
    private static void Steps(int made) =>
        (Bg.M.tournament.trophySteps, Bg.M.tournament.trophyCurrSteps, Bg.M.tournament.trophyNum) = (3, made, 0);

    /// <summary>
    /// Works for TournamentLooseLastRoundPopup and types derived from it, and the cast throws for
    /// others. It returns the popup so that the callers can set the reason within the expression
    /// that they pass to End.
    /// </summary>
    private static BgPopupBase Explain(BgPopupBase popup, string lossType)
    {
        ((TournamentLooseLastRoundPopup)popup).LossType = lossType;
        return popup;
    }

    /// <summary>Shows a popup over the board of a tournament, where a game has just ended.</summary>
    private static void End(Func<BgPopupBase> popup) =>
        Games.Open(
            _ =>
            {
                (Bg.M.game.lastLevel, Bg.M.game.lastXpProgressRatio) = (Bg.M.player.level, 0.6);
                // The popup is made only now, with the board open and the level written to the
                // game model. The callers therefore pass a function and not a finished popup. As
                // lastLevel equals the present level, the game has brought no new one.
                Show(popup());
            },
            change: () => Bg.M.gameCollection.tableType = TableGameType.Tournament
        );

    /// <summary>
    /// Sets the score of the round and also names the opponent, since Enter gives the opponent
    /// model neither a name nor a picture.
    /// </summary>
    private static void Score(TournamentRoundModel round, int own, int their)
    {
        (round.playerWinsCount, round.opponentWinsCount) = (own, their);
        (Bg.M.opponent.nickname, Bg.M.opponent.profilePicture) = ("Kostas", Bg.assets.content.Sprite("bear"));
    }

    /// <summary>Gives players the profile pictures that a server would send; the player's own is a fox.</summary>
    private static void Show(IEnumerable<UserModelBase> players)
    {
        foreach (var player in players)
        {
            // The sum of the character codes, modulo the eight faces, gives a file the same face
            // in every exhibit. For a7.png the sum is 523, and 523 % 8 = 3 is the koala; a8.png
            // gives 4, the tiger. Two files can share a face.
            var face =
                player.GetAvatarId() == "a3.png"
                    ? "fox"
                    : Faces[player.GetAvatarId()!.Sum(letter => letter) % Faces.Length];
            player.profilePicture = Bg.assets.content.Sprite(face);
        }
    }

    private static void Show(BgPopupBase popup) => Bg.C.popups.DisplayPopup(popup, PopupDisplayMode.ShowAndRemove);

    /// <summary>
    /// Makes a tournament ready and returns its active round. The parameter active counts from 1
    /// and must be a round that the text in rounds describes; type is R for a cup or S for a series
    /// and also decides the table.
    /// </summary>
    private static TournamentRoundModel Enter(string rounds, int active = 1, string type = "R")
    {
        SampleLobby.Fill();
        // The id that the waiting lists and pyramid texts use for the player.
        Bg.M.player.SetUserId(1001);
        var (id, name) = type == "S" ? (2009, "CAPE TOWN~MASTERS") : (2001, "LISBON~CUP");
        Bg.M.lobby.AddTournamentTable(Table(id, name, 1));
        Bg.M.lobby.AddTournamentTable(Table(2002, "ATHENS~MASTERS", 12));
        var tournament = Bg.M.tournament;
        tournament.room = Bg.M.lobby.GetRoomById(LobbyModel.TOURNAMENTS_ROOM_ID);
        // The first and last pieces are interpolated, so a doubled brace there means one, while in
        // the plain pieces between them it means two. The result begins T1{2001,LISBON~CUP, and
        // ends {3,1,0},800,R}.
        var message = BgMessages.FromString(
            $"T1{{{id},{name},{rounds},"
                + "{{1,0,Emre,TR,6,0,a4.png,1,3},{2,0,Ingrid,NO,5,0,a11.png,0,3},{3,0,Yuki,JP,4,0,a12.png,2,3},"
                + "{4,0,Marisol,ES,3,0,a5.png,0,3},{5,0,Anton,AT,2,0,a8.png,1,3},{6,0,Priya,IN,1,0,a7.png,2,3},"
                + "{7,0,Old Tom,IE,1,0,a3.png,0,3},{8,0,Kofi,GH,0,0,a10.png,2,3},{9,0,Ines,PT,0,1,a3.png,1,3}},"
                + $"{{3,1,0}},800,{type}}}"
        );
        new GetTournamentDataCommand().ProcessTournamentData(message!, tournament);
        foreach (var (entry, face) in tournament.leaderboardEntries!.Zip(Faces.Concat(Faces)))
            entry.profilePicture = Bg.assets.content.Sprite(face);
        (Bg.M.gameCollection.roomId, Bg.M.gameCollection.tableId) = (LobbyModel.TOURNAMENTS_ROOM_ID, id);
        // The rounds come from the message, so one can be made active only after it has been
        // processed.
        tournament.SetActiveRound(active);
        return tournament.activeRound!;
    }

    /// <summary>
    /// The lobby must be filled first, because unLocked is worked out here once from the player's
    /// level and does not follow later changes. The stake is 200 at level 1 and 1000 at any other
    /// level.
    /// </summary>
    private static TableModel Table(int id, string name, int level) =>
        new()
        {
            id = id,
            gameType = TableGameType.Tournament,
            level = level,
            unLocked = Bg.M.player.level >= level,
            bet = level == 1 ? 200 : 1000,
            touramentName = TournamentName.Shown(name),
            touramentImageName = TournamentName.Picture(TournamentName.Shown(name)),
            numOfPlayers = 4,
            winnerPrize = 600,
            secondPlacePrize = 200,
            turnTime = 30,
            globalTime = 120,
            trophyId = 1,
        };

    /// <summary>
    /// Wraps the text as the only parameter of a message, so that the client's own parser reads it,
    /// and takes that parameter out again. The text must bring its own outer braces: {,{P,12}}
    /// becomes XX{{,{P,12}}}.
    /// </summary>
    private static CompositeParam Group(string text) => BgMessages.FromString($"XX{{{text}}}")!.GetComp(0);
}
