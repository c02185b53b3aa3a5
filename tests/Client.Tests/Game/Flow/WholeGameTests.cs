/*
 * Plays whole games against the local server and checks that they survive broken connections,
 * restarts, pauses and slow or silent answers. Most tests sit down at a table, let Room.Play reach
 * a chosen moment, cause a disturbance, wait for a new game view, and let GoOn play some more
 * turns. What is to be compared, such as the game's id, view and board, must be read before the
 * disturbance. Bg is static and shows the client whose scene was made current last, so with two
 * clients a condition has to name its seat, and code between waits may have to call MakeCurrent.
 */
using Kestrune.LocalServer;

namespace Kestrune.Client.Tests.Game;

/// <summary>Whole clients play over real sockets, against the local server's opponents and each other.</summary>
public sealed class WholeGameTests
{
    private const int LisbonTable = 101;

    private static GameModel Game => Bg.M.game;

    /// <summary>
    /// Remains true once reached, because Seat.Act does nothing more when the game's end is shown.
    /// </summary>
    private static bool IsOver => Bg.C.game.IsSummaryDisplayed();

    /// <summary>
    /// The keys are the arguments of the theory below. The values are functions, so that Room.Play
    /// can evaluate them anew after each frame. The turn count keeps the opening throw out of the
    /// last two, and a board that isn't free yet tells dice that still roll from dice that may be
    /// played.
    /// </summary>
    private static readonly Dictionary<string, Func<bool>> Moments = new()
    {
        ["the opening throws"] = () => Bg.C.popups.activePopup is StartGameTurnPopup,
        ["dice that roll"] = () =>
            Game.globalTurnsCount > 1 && Game is { isPlayersTurn: true, dices.Count: > 0 } && !IsBoardFree,
        ["the opponent's move"] = () => Game.globalTurnsCount > 1 && Game is { isPlayersTurn: false, dices.Count: > 0 },
    };

    /// <summary>
    /// Whether the server has confirmed all that the player did in this turn. Anything else would be lost with the connection.
    /// </summary>
    private static bool IsConfirmed => Game.playCommandCount == Game.playCommandProcessed;

    /// <summary>
    /// Needs a game view. In Moments it therefore comes last, after the checks that a game is under
    /// way.
    /// </summary>
    private static bool IsBoardFree => Bg.V.game!.board.controller.isInteractable;

    [Fact]
    public void A_game_is_played_to_its_end_with_a_double()
    {
        using var room = new Room(Pace.Instant);
        var (before, level) = (Bg.M.player.balance, Bg.M.player.level);
        // Seat.Act presses the double button instead of rolling as soon as it is usable, and
        // counts down only when the press succeeded.
        room.First.Doubles = 1;
        room.First.SitDown(LisbonTable);
        room.Play(_ => IsOver);

        Assert.True(room.First.Steps > 10, $"only {room.First.Steps} checkers were moved");
        Assert.True(Game.doubleValue > 1);
        Assert.NotEqual(0, Game.gameBalance);
        // The coins that were won may come with those for a new level.
        var bonus = Bg.M.player.level > level ? Levels.Bonus(Bg.M.player.level, Levels.Stake(1)) : 0;
        Assert.Equal(before + Game.gameBalance + bonus, Bg.M.player.balance);
        // Seat.Act leaves the result open, so the way back to the lobby needs this.
        Bg.C.popups.ClosePopUp();
        room.Await(_ => Bg.V.lobby is { isDisplayed: true });
        Check(room.First);
    }

    [Fact]
    public void A_tester_throws_what_he_likes_and_the_game_goes_on()
    {
        using var room = new Room(Pace.Instant);
        room.First.SitDown(LisbonTable);
        // The condition is checked after the frame in which the button becomes usable, and so
        // before Seat.Act could press it in the next one.
        room.Play(_ => Bg.V.game?.buttons.Node.Descendant("rollButton")?.Get<Button>() is { IsUsable: true });
        SchoolingTester.SetRollDiceCheat(5, 5);
        // Nobody presses the roll button during Await, so the dice can only come from the call
        // above.
        room.Await(_ => Game.dices.Count > 0);
        // Only the first two are compared, since a double is played four times and the list may
        // hold more than two dice.
        Assert.Equal([5, 5], Game.dices.Take(2));
        GoOn(room);
    }

    [Fact]
    public void Dice_that_are_chosen_in_a_game_are_thrown_next()
    {
        using var room = new Room(Pace.Instant);
        room.First.SitDown(LisbonTable);
        room.Play(_ => Bg.V.game?.buttons.Node.Descendant("rollButton")?.Get<Button>() is { IsUsable: true });
        var (view, before) = (Bg.V.game!, Bg.M.player.diceSkinId);
        Assert.True(Seat.Press(view.Node, "diceButton"));
        var other = view.Node.FindAll<SelectDiceView>().First(dice => !dice.isSelectedDice);
        Assert.True(Seat.Press(other.Node, "selectButton"));
        // The next throw must wait for the new id, or it might still show the old dice.
        room.Await(_ => Bg.M.player.diceSkinId != before);
        room.Play(_ => Game is { isPlayersTurn: true, dices.Count: > 0 });
        Assert.Equal(Bg.M.player.diceSkinId, view.dice.GetDiceInfo().currentDice);
        Check(room.First);
    }

    /// <summary>Players would otherwise take the notice for news about their own dice.</summary>
    [Fact]
    public void That_the_opponent_has_no_move_is_told_before_the_players_turn()
    {
        using var room = new Room(Pace.Load());
        room.First.SitDown(LisbonTable);
        // The position below leaves the side on the bar without a move, so it must be the
        // opponent's turn when it is set.
        room.Play(_ => Game is { globalTurnsCount: > 1, isPlayersTurn: false });
        // The player holds all points at which the opponent's checker on the bar could enter.
        var checkers = new int[GameModel.BEARING_IDX + 2];
        var (isWhite, one) = Game.playerColor.IsWhite() ? (true, 1) : (false, -1);
        // For black the points are mirrored: 0 becomes 23, and 6 becomes 17. Two checkers on each
        // of six points and three on the seventh make 15.
        for (var point = 0; point < 7; point++)
            checkers[isWhite ? point : 23 - point] = one * (point == 6 ? 3 : 2);
        // These 14 and the one on the bar make the opponent's 15.
        checkers[isWhite ? 18 : 5] = -one * 14;
        checkers[GameModel.BarOf(Game.opponentColor)] = -one;
        BoardTester.SetCustomBoard(checkers);

        room.Await(_ => Bg.C.popups.activePopup is NoMovesPossiblePopup);
        // The notice must be gone by the very frame in which the turn changes, so nothing may pass
        // between this wait and the assertion.
        room.Await(_ => Game.isPlayersTurn);
        Assert.Null(Bg.C.popups.activePopup);
    }

    [Fact]
    public void After_a_broken_connection_the_turn_goes_on_where_it_was()
    {
        using var room = new Room(Pace.Instant);
        room.First.SitDown(LisbonTable);
        room.Play(_ => IsInMidTurn());
        room.Await(_ => IsConfirmed);
        room.Live(0.5);
        // The board and the dice are copied, as the model's own lists may change when the game is
        // loaded again.
        var (id, view, board, left) = (Game.gameId, Bg.V.game, Game.checkers.ToArray(), Game.validDices.ToArray());

        room.Server.Mischief.Play("drop");
        room.Await(_ => Bg.V.game is { isDisplayed: true } shown && shown != view);
        var opponent = Bg.V.game!.Node.Descendant("opponentSidePanel")!;
        // The new view must have been filled with the opponent's data as well, not just with the
        // board.
        Assert.Equal($"{Game.opponentPointsToWin}", opponent.Descendant("opponentPoints")!.Get<Label>()!.Text);
        Assert.NotNull(Bg.M.opponent.profilePicture);
        Assert.Same(Bg.M.opponent.profilePicture, Bg.V.game!.headerBar.opponentPic.image.Sprite);
        room.Await(_ => Bg.C.popups.activePopup == null);
        Assert.Equal(id, Game.gameId);
        Assert.Equal(board, Game.checkers);
        Assert.Equal(left, Game.validDices);
        GoOn(room);
    }

    [Fact]
    public void After_a_broken_connection_a_move_can_still_be_shown()
    {
        using var room = new Room(Pace.Instant);
        room.First.SitDown(LisbonTable);
        // HasGame comes first because CanShowMove relies on a game view.
        room.Play(_ => Bg.V.HasGame() && CanShowMove());
        var view = Bg.V.game;

        room.Server.Mischief.Play("drop");
        room.Await(_ => Bg.V.game is { isDisplayed: true } shown && shown != view && Bg.C.popups.activePopup == null);
        room.Await(_ => CanShowMove());
        Seat.Press(Bg.V.game!.Node, "hintsButton");
        Assert.NotEmpty(Bg.V.game.moveHintsView.Node.Child("container")!.Children);

        static bool CanShowMove() => Bg.V.game!.Node.Descendant("hintsButton")?.Get<Button>() is { IsUsable: true };
    }

    [Fact]
    public void After_a_broken_connection_the_last_step_can_be_taken_back()
    {
        using var room = new Room(Pace.Instant);
        room.First.SitDown(LisbonTable);
        // Stops when two steps are played and the later one used the first die. With a throw of 6
        // and 3, the steps 3, 6 match and 6, 3 don't. The order of play thus differs from the
        // order of the throw, and an undo that followed the throw would give back the 3 instead of
        // the 6. A double never matches, since both dice equal the step's.
        room.Play(_ => Game is { isPlayersTurn: true, globalTurnsCount: > 3, undoDices: [_, var die] } && IsFirst(die));
        room.Await(_ => IsConfirmed);
        room.Live(0.5);
        var (view, last) = (Bg.V.game, Game.undoDices[1]);

        room.Server.Mischief.Play("drop");
        room.Await(_ => Bg.V.game is { isDisplayed: true } shown && shown != view && Bg.C.popups.activePopup == null);
        // Await lets nobody play, so the turn isn't finished by the done button before the step is
        // taken back.
        room.Await(_ => Seat.Press(Bg.V.game!.Node, "undoButton"));
        room.Await(_ => Game.validDices.Count > 0);
        Assert.Equal([last], Game.validDices);
        // With all dice free again, the suggested move can be shown.
        room.Await(_ => Seat.Press(Bg.V.game!.Node, "undoButton"));
        // Room.Run gives up only when both these two seconds and its own span of real time have
        // passed.
        room.Await(_ => Bg.V.game!.Node.Descendant("hintsButton")!.Get<Button>()!.IsUsable, most: 2);
        GoOn(room);

        static bool IsFirst(int die) => Game.dices is [var first, var second] && first == die && second != die;
    }

    [Theory]
    [InlineData("the opening throws")]
    [InlineData("dice that roll")]
    [InlineData("the opponent's move")]
    public void The_connection_may_break_at_any_moment_of_a_game(string moment)
    {
        using var room = new Room(Pace.Instant);
        room.First.SitDown(LisbonTable);
        room.Play(_ => Moments[moment]());
        var (id, view) = (Game.gameId, Bg.V.game);
        room.Server.Mischief.Play("drop");
        // The connection may be back within the frame in which it was lost, so only the new view shows that it was.
        room.Await(_ => Bg.V.game != view);
        GoOn(room);
        // Checked after more turns, so that a new game begun in place of the old one would be
        // noticed.
        Assert.Equal(id, Game.gameId);
    }

    [Fact]
    public void A_server_that_comes_back_has_the_game_still()
    {
        using var room = new Room(Pace.Instant);
        room.First.SitDown(LisbonTable);
        // No dice are thrown yet, so no half-played turn can make the boards differ.
        room.Play(_ => Game.globalTurnsCount >= 5 && Game.isPlayersTurn && Game.dices.Count == 0);
        var (id, view, board) = (Game.gameId, Bg.V.game, Game.checkers.ToArray());

        room.StopServer();
        // The client must notice the loss before the server is back. StartServer then uses the
        // same options, and with them the same ports and data folder, where the game is found
        // again.
        room.Await(_ => !Bg.C.comms.isConnected);
        room.StartServer();
        room.Await(_ => Bg.V.game is { isDisplayed: true } shown && shown != view && Bg.C.popups.activePopup == null);
        Assert.Equal(id, Game.gameId);
        Assert.Equal(board, Game.checkers);
        GoOn(room);
    }

    [Fact]
    public void After_a_maintenance_the_game_goes_on_by_itself()
    {
        using var room = new Room(Pace.Instant);
        room.First.SitDown(LisbonTable);
        room.Play(_ => IsInMidTurn());
        var (id, view) = (Game.gameId, Bg.V.game);
        room.Server.AnnounceStop();
        // Lets the announcement reach the client before the connection ends, so that it takes the
        // loss for a maintenance.
        room.Live(0.1);
        room.StopServer();
        room.Await(_ => Bg.C.popups.activePopup is MaintenancePopup);
        room.StartServer();
        room.Await(_ => Bg.V.game is { isDisplayed: true } shown && shown != view && Bg.C.popups.activePopup == null);
        Assert.Equal(id, Game.gameId);
        GoOn(room);
    }

    [Fact]
    public void A_table_that_is_chosen_without_a_connection_opens_when_it_is_back()
    {
        using var room = new Room(Pace.Instant);
        room.StopServer();
        room.Await(_ => !Bg.C.comms.isConnected);
        // The player is told half a second after the loss, while the table is loaded.
        room.Live(0.4);
        // At 0.4 seconds the notice of the loss is still to come, so it meets a table that is just
        // being opened.
        room.First.SitDown(LisbonTable);
        room.Live(3);
        Assert.IsType<DisconnectPopup>(Bg.C.popups.activePopup);
        room.StartServer();
        // Nobody clicks again: the earlier choice alone must lead to a game.
        room.Await(_ => Bg.V.HasGame());
    }

    [Fact]
    public void A_game_that_has_ended_while_another_device_was_connected_leads_to_its_result_and_no_other()
    {
        using var room = new Room(Pace.Instant);
        room.First.SitDown(LisbonTable);
        room.Play(_ => IsInMidTurn());
        // From here on nobody plays, so the turn stays unfinished. Only the server's clock then
        // jumps by five minutes, and the game ends while this client is away.
        room.Server.Mischief.Play("other-device");
        room.Await(_ => Bg.C.popups.activePopup is OtherDeviceConnectedPopup);
        // The player's clock runs out.
        ((ManualTime)room.Time).Advance(TimeSpan.FromMinutes(5));
        room.Await(_ => Seat.Press(Bg.C.popups.activePopup!.Node, "button"));
        room.Await(_ => Bg.C.popups.activePopup is SummaryLosePopup);
        Bg.C.popups.activePopup!.OnCloseClick();
        room.Await(_ => Bg.V.lobby is { isDisplayed: true });
        // Gives a search that was started by mistake the time to show its popup.
        room.Live(1);
        Assert.Null(Bg.C.popups.Find<FindGamePopup>());
    }

    [Fact]
    public void A_game_is_taken_up_again_though_the_server_never_tells_of_its_table()
    {
        using var room = new Room(Pace.Instant);
        room.First.SitDown(LisbonTable);
        room.Play(_ => IsInMidTurn());
        var view = Bg.V.game;
        room.Server.Mischief.Instead["LZ"] = "silent";
        // Without its rooms the client doesn't know the game's table, and the silent server won't
        // tell it. The game must open all the same.
        Bg.M.lobby.rooms.Clear();
        ReconnectGameCommand.Ask(Game.gameId);
        room.Await(_ => Bg.V.game is { isDisplayed: true } shown && shown != view);
    }

    /// <summary>After two seconds, the server searches, too, and may just have found an opponent.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(6)]
    public void A_search_can_be_ended_until_an_opponent_is_found(double seconds)
    {
        // A search takes ten seconds, so both 1 and 6 seconds end it before an opponent is found.
        using var room = new Room(Pace.Instant with { Search = new(10, 10) });
        room.First.SitDown(LisbonTable);
        room.Await(_ => Bg.C.popups.activePopup is FindGamePopup);
        room.Live(seconds);
        Scene.Current.System<Keyboard>().Down(Key.Escape);
        room.Await(_ => Bg.C.popups.activePopup == null, most: 3);
        Assert.False(Bg.M.lobby.gameInProcces);
        // Outlasts the ten seconds, so that a search which still went on would have led to a game
        // by now.
        room.Live(15);
        Assert.False(Bg.V.HasGame());
    }

    [Fact]
    public void A_game_that_isnt_given_back_leads_to_the_lobby()
    {
        using var room = new Room(Pace.Instant);
        room.First.SitDown(LisbonTable);
        room.Play(_ => IsInMidTurn());
        // Has to be set before the connection breaks, since the client asks for its game as soon
        // as it is back.
        room.Server.Mischief.Instead["G1"] = "silent";
        room.Server.Mischief.Play("drop");
        room.Await(_ => Bg.V.lobby is { isDisplayed: true } && Bg.C.popups.activePopup == null);
        Assert.False(Bg.M.lobby.gameInProcces);
    }

    [Theory]
    [InlineData("drop")]
    [InlineData("silent")]
    public void Whoever_was_away_for_long_comes_back_into_the_game(string meanwhile)
    {
        using var room = new Room(Pace.Instant);
        room.First.SitDown(LisbonTable);
        room.Play(_ => IsInMidTurn());
        var (id, view, stage) = (Game.gameId, Bg.V.game, room.First.Client.Stage);

        // A paused scene counts as minimised: Room.Run then gives it no frames and moves the
        // clocks in steps of 0.25 seconds.
        stage.Scene.Pause(true);
        room.Live(2);
        room.Server.Mischief.Play(meanwhile);
        // Only the client's clock jumps, to a minute beyond its limit for the background. The
        // server's doesn't, so the player's turn can't run out there.
        stage.Time.Advance(TimeSpan.FromSeconds(Bg.initParams.app.backgroundSessionTimeoutSec + 60));
        room.Live(2);
        stage.Scene.Pause(false);
        room.Await(_ => Bg.V.game is { isDisplayed: true } shown && shown != view && Bg.C.popups.activePopup == null);
        Assert.Equal(id, Game.gameId);
        GoOn(room);
    }

    [Theory]
    [InlineData("")]
    [InlineData("drop")]
    public void Whoever_comes_back_may_play_before_a_slow_server_has_told_how_the_game_stands(string meanwhile)
    {
        using var room = new Room(Pace.Instant);
        room.First.SitDown(LisbonTable);
        room.Play(_ => IsInMidTurn());
        var (view, stage) = (Bg.V.game, room.First.Client.Stage);

        room.Server.Mischief.Delay = TimeSpan.FromMilliseconds(100);
        stage.Scene.Pause(true);
        stage.Time.Advance(TimeSpan.FromSeconds(10));
        // With an empty argument the connection isn't touched, and only the pause is tested.
        if (meanwhile != "")
            room.Server.Mischief.Play(meanwhile);
        stage.Scene.Pause(false);
        // Play rather than Await, so that the player already moves in the old view while the
        // server's delayed answer is on its way.
        room.Play(_ => Bg.V.game is { isDisplayed: true } shown && shown != view);
        GoOn(room);
    }

    [Fact]
    public void Two_persons_play_until_one_declines_a_double()
    {
        // The long search gives the two clients time to find each other before one of the server's
        // opponents steps in.
        using var room = new Room(Pace.Instant with { Search = new Span(60, 60) }, persons: 2);
        (room.First.Doubles, room.Second.Answer) = (1, "resignButton");
        room.First.SitDown(LisbonTable);
        room.Second.SitDown(LisbonTable);
        room.Play(seat => seat == room.Second && seat.Answers > 0);
        // Room.Run returns with the scene current at which the condition held, so the assertions
        // below read the first player's game, and after the next wait the second's.
        room.Play(seat => seat == room.First && IsOver);
        Assert.Equal(Game.playerColor, Game.winner);
        Assert.Equal(Game.gameBet, Game.gameBalance);
        room.Play(seat => seat == room.Second && IsOver);
        Assert.NotEqual(Game.playerColor, Game.winner);
        Check(room.First);
        Check(room.Second);
    }

    /// <summary>Either the player who is asked or the one who waits for the answer is away for a moment.</summary>
    [Theory]
    [InlineData(true, "drop")]
    [InlineData(false, "minimise")]
    public void A_double_is_answered_though_one_of_them_was_away(bool isAskedAway, string how)
    {
        using var room = new Room(Pace.Instant with { Search = new Span(60, 60) }, persons: 2);
        (room.First.Doubles, room.Second.Answer) = (1, "none");
        room.First.SitDown(LisbonTable);
        room.Second.SitDown(LisbonTable);
        // No button answers to the name "none", so the request stays open until Answer is changed.
        room.Play(seat => seat == room.Second && Bg.C.popups.activePopup is DoubleRequestPopup);
        room.Live(10);
        var away = isAskedAway ? room.Second : room.First;
        // Live may have left the other client's scene current, and the view must be that of the
        // one who goes away.
        away.Client.Stage.Scene.MakeCurrent();
        var view = Bg.V.game;
        // This cuts only the current client's connection, while the server's own "drop" would
        // break both.
        if (how == "drop")
            Bg.C.comms.Disconnect();
        else
        {
            away.Client.Stage.Scene.Pause(true);
            // The other client isn't minimised, so it still runs its frames meanwhile.
            room.Live(6);
            away.Client.Stage.Scene.MakeCurrent();
            away.Client.Stage.Scene.Pause(false);
        }
        room.Await(seat => seat == away && Bg.V.game is { isDisplayed: true } shown && shown != view);
        room.Live(1.5);
        away.Client.Stage.Scene.MakeCurrent();
        Assert.IsAssignableFrom(
            isAskedAway ? typeof(DoubleRequestPopup) : typeof(WaitForDoubleRequestPopup),
            Bg.C.popups.activePopup
        );
        // The popup from before the absence must not remain beside the new one.
        Assert.Equal(1, Bg.C.popups.popupCount);
        // The time for the answer has run on meanwhile.
        var clock = Bg.C.popups.activePopup!.Node.Descendant(isAskedAway ? "progressText" : "timerTxt")!;
        // Takes the seconds after the colon, so "0:12" gives 12. At least 11.5 seconds have passed
        // since the request appeared: the 10 and the 1.5 above.
        Assert.InRange(int.Parse(clock.Get<TextField>()!.text.Split(':')[1]), 5, 20);
        room.Second.Answer = "acceptButton";
        room.Play(seat => seat == room.First && Game.doubleValue == 2 && Bg.C.popups.activePopup == null);
        GoOn(room);
    }

    /// <summary>Whether the player has played one die in this turn, and has another one left.</summary>
    private static bool IsInMidTurn() =>
        Game.globalTurnsCount > 3 && Game.isPlayersTurn && Game.undoDices.Count == 1 && Game.validDices.Count > 0;

    /// <summary>Lets both sides play on for some turns, or to the end.</summary>
    private static void GoOn(Room room)
    {
        var turn = Game.globalTurnsCount;
        // From turn 6 this plays to turn 10. A game that ends sooner would never get there, so its
        // result is enough, too.
        room.Play(_ => Game.globalTurnsCount >= turn + 4 || IsOver);
        Check(room.First);
    }

    private static void Check(Seat seat)
    {
        // In games of two, the other client's scene may be the current one.
        seat.Client.Stage.Scene.MakeCurrent();
        Assert.Empty(seat.Client.Problems);
        // A game can go on in spite of a refused move, so the log is searched as well.
        Assert.DoesNotContain("The server refused", seat.Client.Log());
        Assert.DoesNotContain("sync triangle", seat.Client.Log());
    }
}
