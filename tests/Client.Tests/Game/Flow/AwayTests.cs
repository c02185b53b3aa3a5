using Kestrune.LocalServer;

namespace Kestrune.Client.Tests.Game;

/// <summary>
/// What players find who were away from the window: they had minimised it, used another program, closed the game, or the machine
/// slept.
/// </summary>
public sealed class AwayTests
{
    private const int Plain = 101;
    private const int ForPoints = 971;
    private const int Short = 981;

    /// <summary>The seconds that the server's own opponents need for whatever they do.</summary>
    private static readonly Span Thought = new(3, 3);

    private static readonly Pace Slow = Pace.Instant with
    {
        Search = Thought,
        Thinking = new()
        {
            EasyMove = Thought,
            HardMove = Thought,
            AnswerDouble = Thought,
        },
    };

    /// <summary>Moments before the first turn. The opening isn't shown again to players who come back, so a game has only one.</summary>
    private static readonly Moment[] Openings =
    [
        new("before the search", () => Bg.C.popups.activePopup is FindGamePopup),
        new("search", () => Bg.C.popups.activePopup is FindGamePopup, After: 3),
        new("both players", () => Bg.V.HasGame()),
        new("opening throws", () => Bg.C.popups.activePopup is StartGameTurnPopup),
    ];

    /// <summary>The other moments in which the player goes away, in the order in which they come.</summary>
    private static readonly Moment[] Moments =
    [
        new("own throw", () => IsToThrow, Stays: true),
        new("own move", () => Game is { isPlayersTurn: true, validDices.Count: 1 }, Stays: true),
        new("their move", () => Game is { isPlayersTurn: false, dices.Count: > 0 }),
        new("their double", () => Bg.C.popups.activePopup is DoubleRequestPopupBase, Stays: true),
        new("own double", () => Bg.C.popups.activePopup is WaitForDoubleRequestPopup),
    ];

    private static GameModel Game => Bg.M.game;

    /// <summary>
    /// Whether the player can go on with the game. After an absence, the game is locked until the server has sent its state.
    /// </summary>
    private static bool IsBack =>
        Bg.V.HasGame()
        && !Bg.C.commander.isLocked
        && Bg.V.game?.buttons.Node.Get<ControlGroup>() is not { Interactable: false };

    private static bool IsToThrow =>
        Game.globalTurnsCount > 1
        && Bg.V.game?.buttons.Node.Descendant("rollButton")?.Get<Button>() is { IsUsable: true };

    /// <summary>
    /// Against the server's own opponents, the player finds every game as they left it, with all of their time, and plays it to
    /// its end.
    /// </summary>
    [Theory]
    [InlineData(Plain, "minimise", "opening throws")]
    [InlineData(Plain, "close", "search")]
    [InlineData(Short, "cover", "search")]
    [InlineData(Short, "glance", "both players")]
    [InlineData(ForPoints, "sleep", "before the search")]
    [InlineData(ForPoints, "close", "opening throws")]
    public void Against_the_computer_no_absence_costs_anything(int table, string how, string opening)
    {
        using var room = new Room(Slow, experience: Levels.Start(20), purse: 100_000);
        room.First.SitDown(table);
        foreach (var moment in Moments.Prepend(Openings.Single(moment => moment.Name == opening)))
        {
            room.First.Doubles = moment.Name == "own double" ? 1 : 0;
            room.First.Answer = moment.Name == "their double" ? "none" : "acceptButton";
            if (moment.Name == "own double")
                BoardTester.SetNextDice(2, 1);
            if (moment.Name == "their double")
            {
                var hasDoubled = room.First.Answers > 0;
                FallBehind(room);
                if (hasDoubled)
                    continue;
            }
            Reach(room, moment);
            var (isFound, game, time) = (Bg.V.HasGame(), Game.gameId, TimeLeft);
            Leave(room, how);
            if (!isFound && how == "close")
            {
                room.Await(_ => Bg.V.lobby is { isDisplayed: true } && Bg.C.popups.activePopup == null);
                room.First.SitDown(table);
            }
            room.Await(_ => IsBack, most: 20, what: $"back: {moment.Name}");
            if (!moment.Stays)
                continue;
            room.Await(_ => moment.IsReached(), most: 5, what: $"still: {moment.Name}");
            room.Live(0.5);
            Assert.Equal(game, Game.gameId);
            Assert.InRange(TimeLeft, time - 5, time + 2);
        }
        room.Play(_ => Bg.C.game.IsSummaryDisplayed());
        Assert.Empty(room.First.Client.Problems);
    }

    /// <summary>
    /// Against another person the clocks run on, since that person would have to wait. Whoever is back in time plays on, and
    /// whoever isn't reads why the game is over.
    /// </summary>
    [Theory]
    [InlineData("minimise")]
    [InlineData("cover")]
    [InlineData("close")]
    [InlineData("load")]
    public void Against_a_person_an_absence_costs_the_time_that_it_takes(string how)
    {
        const double seconds = 12;
        using var room = new Room(Pace.Instant with { Search = new(60, 60) }, persons: 2);
        room.First.SitDown(Plain);
        room.Second.SitDown(Plain);
        foreach (var moment in Moments.Where(moment => moment.Name is "own throw" or "own move"))
        {
            Reach(room, moment);
            var (game, time) = (Game.gameId, TimeLeft);
            Leave(room, how, seconds);
            room.Await(seat => seat == room.First && IsBack, most: 20);
            room.Await(seat => seat == room.First && moment.IsReached(), most: 5);
            room.Live(0.5);
            Assert.Equal(game, Game.gameId);
            Assert.InRange(TimeLeft, time - seconds - 5, time - (how == "close" ? 0 : seconds) + 1);
            Assert.InRange(TimeLeft - TimeSeenBy(room.Second), -2, 2);
        }
        if (how == "minimise")
        {
            Leave(room, how, seconds: 200);
            room.Await(seat => seat == room.First && Bg.C.game.IsSummaryDisplayed());
            var why = Bg.C.popups.activePopup!.Node.Find<SummaryReason>()!.Node.Descendant("reason")!;
            Assert.Equal("Your time ran out", why.Get<TextField>()!.text);
        }
        Assert.Empty(room.First.Client.Problems);
        Assert.Empty(room.Second.Client.Problems);
    }

    /// <summary>Turns are counted from the game's beginning, and the quest's place in the tray shows that a bag was found.</summary>
    [Fact]
    public void A_game_that_goes_on_after_a_restart_still_counts_what_was_before()
    {
        using var room = new Room(Pace.Instant, experience: Levels.Start(4));
        room.First.SitDown(Plain);
        room.Play(_ => IsToThrow);
        BoardTester.SetNextDice(3, 3);
        room.Play(_ => IsToThrow && Seen().Quest != "");
        var before = Seen();
        room.ReopenProgram();
        room.Await(_ => IsBack);
        Assert.Equal(before, Seen());

        static (string Quest, int Turns) Seen() =>
            (Bg.V.game!.Node.Descendant("quest")!.Descendant("foundText")!.Get<Label>()!.Text, Game.playerTurnsCount);
    }

    /// <summary>
    /// The opponent gives up while the player's program is closed. The server is started again before the player is back. The result
    /// waits behind the celebration of a new level, during which the program is closed once more, and then the connection breaks.
    /// </summary>
    [Theory]
    [InlineData(Plain, 4)]
    [InlineData(ForPoints, 21)]
    public void Whoever_opens_the_program_after_the_game_has_ended_sees_level_and_result_once(int table, int level)
    {
        using var room = new Room(
            Pace.Instant with
            {
                Search = new(60, 60),
            },
            persons: 2,
            experience: Levels.Start(level) - 1,
            purse: 100_000
        );
        room.First.SitDown(table);
        room.Second.SitDown(table);
        room.Play(seat => seat == room.First && Game.globalTurnsCount > 12);
        BoardTester.SetBoard(QABoard.LastCheckers);
        room.Await(seat => seat == room.First && BorneOff > 0);
        var (game, balance) = (Game.gameId, Bg.M.player.balance);
        room.ReopenProgram(() =>
        {
            room.Second.Client.Stage.Scene.MakeCurrent();
            room.Second.Client.Await(() => Bg.C.popups.activePopup is OpponentDisconnectPopup);
            Bg.C.comms.Send(BgMessages.Create("G6"));
            room.Second.Client.Await(() => Bg.C.game.IsSummaryDisplayed(), 60);
            room.StopServer();
            room.StartServer();
        });
        AwaitCelebration();
        room.ReopenProgram();
        AwaitCelebration();
        var logins = Bg.M.player.logins;
        room.Server.Mischief.Play("drop");
        room.Await(seat => seat == room.First && Bg.M.player.logins != logins);
        AwaitCelebration();
        Assert.Equal((level, level - 1), (Bg.M.player.level, Bg.M.levelUp.previousLevel));
        Bg.C.popups.activePopup!.OnCloseClick();
        room.Await(seat => seat == room.First && Bg.C.popups.activePopup is SummaryWinPopup);
        room.Live(3);
        room.First.Client.Stage.Scene.MakeCurrent();
        var summary = Bg.C.popups.activePopup!;
        Assert.Equal(
            (game, Bg.M.opponent.nickname),
            (Game.gameId, summary.Node.Descendant("txtOpponentName")!.Get<TextField>()!.text)
        );
        Assert.True(Bg.M.player.balance > balance);
        Assert.Equal(BorneOff, Bg.V.game!.bearing.player.checkerCount);
        // Another game can begin from here.
        Assert.Equal(TableGameType.Cash, Bg.M.lobby.GetTableById(table)?.gameType);
        Assert.Equal(TableGameType.Cash, Bg.M.gameCollection.tableType);
        Assert.False(summary.Node.Descendant("rematchBtn")!.Get<Button>()!.Interactable);
        summary.OnCloseClick();
        room.Await(seat => seat == room.First && Bg.V.lobby is { isDisplayed: true });

        room.ReopenProgram();
        room.Await(seat => seat == room.First && Bg.V.lobby is { isDisplayed: true });
        Assert.Empty(room.First.Client.Problems);

        void AwaitCelebration()
        {
            room.Await(seat => seat == room.First && Bg.C.popups.activePopup is LevelUpLobbyPopup);
            room.Live(1);
            room.First.Client.Stage.Scene.MakeCurrent();
        }
    }

    private static int BorneOff => Math.Abs(Game.checkers[GameModel.TrayOf(Game.playerColor)]);

    /// <summary>The seconds that the player's clock shows, or that of an offered double.</summary>
    private static int TimeLeft =>
        Read(
            Bg.C.popups.activePopup is DoubleRequestPopupBase asked
                ? asked.view.progressText
                : ClockOf(Bg.V.game?.headerBar.playerTimer)
        );

    /// <summary>The seconds that the player's clock shows on the opponent's screen.</summary>
    private static int TimeSeenBy(Seat opponent)
    {
        var own = Scene.Current;
        opponent.Client.Stage.Scene.MakeCurrent();
        var seen = Read(ClockOf(Bg.V.game!.headerBar.opponentTimer));
        own.MakeCurrent();
        return seen;
    }

    private static TextField? ClockOf(TimerView? timer) => timer?.Node.Descendant("timerText")!.Get<TextField>();

    private static int Read(TextField? clock) => clock is { text: not "" } ? int.Parse(clock.text.Split(':')[^1]) : 0;

    private static void Reach(Room room, Moment moment)
    {
        do
        {
            room.Play(
                seat => seat == room.First && (moment.IsReached() || Bg.C.game.IsSummaryDisplayed()),
                what: moment.Name
            );
            Assert.False(Bg.C.game.IsSummaryDisplayed(), $"The game was over before: {moment.Name}");
            room.Live(moment.After);
            // A move without a choice is played at once.
        } while (moment.Stays && !moment.IsReached());
    }

    private static void Leave(Room room, string how, double seconds = 200)
    {
        var scene = Scene.Current;
        switch (how)
        {
            case "minimise":
                room.Minimise(seconds);
                break;
            case "glance":
                room.Minimise(4);
                break;
            case "cover":
                scene.IsWatched = false;
                room.Live(Math.Min(seconds, 20));
                Assert.Equal(room.IsAlone && Bg.V.HasGame(), Game.isUntimed);
                scene.IsWatched = true;
                break;
            case "sleep":
                room.Sleep(TimeSpan.FromHours(9));
                break;
            case "close":
                room.ReopenProgram();
                break;
            case "load":
                // At the program's start, the game waits until the lobby is loaded.
                ReconnectGameCommand.Ask(Game.gameId);
                Bg.C.commander.Lock();
                room.Live(seconds);
                Bg.C.commander.Unlock();
                break;
        }
    }

    /// <summary>Brings the game near its end, with the opponent so far ahead that they double in their next turn.</summary>
    private static void FallBehind(Room room)
    {
        room.Play(_ => IsToThrow);
        var total = Bg.M.gameCollection.tableId == Short ? 3 : 15;
        var checkers = new int[GameModel.BEARING_IDX + 2];
        Put(Game.playerColor, 8, 6);
        Put(Game.opponentColor, 2, 1, 1);
        BoardTester.SetNextDice(2, 1);
        BoardTester.SetCustomBoard(checkers);

        void Put(BgColor side, params int[] points)
        {
            var sign = side == BgColor.White ? 1 : -1;
            foreach (var point in points)
                checkers[side == BgColor.White ? point - 1 : 24 - point] += sign;
            checkers[GameModel.TrayOf(side)] = sign * (total - points.Length);
        }
    }

    /// <param name="IsReached">Whether the moment has come.</param>
    /// <param name="After">The seconds after that until the player goes away.</param>
    /// <param name="Stays">Whether the game waits for the player, so that the moment lasts until they are back.</param>
    private sealed record Moment(string Name, Func<bool> IsReached, double After = 1, bool Stays = false);
}
