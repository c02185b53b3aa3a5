/*
 * Runs a real GameServer on a temporary folder and a clock that moves by hand, and plays the
 * clients' part through Player connections that exchange wire messages with it. Many tests seat
 * two people with SitDown, send messages as one of them and check what the other hears. The
 * message XX serves as a barrier: its answer shows that the server has dealt with what the same
 * connection sent before, so a test can then advance the clock or claim that nothing else has
 * arrived. Tests of a restart dispose the server and start another on the same folder and clock,
 * which leaves stored accounts and games in place.
 */
using Kestrune.LocalServer.Tests;
using Kestrune.Wire;
using Microsoft.Data.Sqlite;
using Microsoft.Extensions.Time.Testing;

namespace Kestrune.LocalServer.Tests;

/// <summary>
/// Tests what the server does around the moves of a game: searches, rematches, clocks, talk and returns.
/// </summary>
public sealed class GameDeskTests : IAsyncLifetime
{
    private const int Table = 101;
    /// <summary>
    /// What a game at the first table costs: with 100 coins a search begins, with 99 it is refused.
    /// Results are checked against the same amount, as 2000 + 100 for the winner and 2000 - 100 for
    /// the loser.
    /// </summary>
    private const int Bet = 100;

    /// <summary>
    /// Outlives a single server within a test, so that a second one finds what the first has
    /// stored. Each test has its own, because xUnit creates a new instance of the class for each
    /// case.
    /// </summary>
    private readonly string _folder = Directory.CreateTempSubdirectory("kestrune").FullName;
    /// <summary>
    /// Stands still until a test calls Advance, so time limits can be crossed without waiting.
    /// Every server that a test starts gets this same clock, and a restart therefore doesn't turn
    /// time back.
    /// </summary>
    private readonly FakeTimeProvider _time = new(DateTimeOffset.Parse("2026-01-01T12:00:00Z"));
    /// <summary>
    /// Set by InitializeAsync before a test's body runs. Tests that restart the server must assign
    /// the new one here, since DisposeAsync stops whichever is held at the end.
    /// </summary>
    private GameServer _server = null!;

    public async ValueTask InitializeAsync() => _server = await StartServer();

    public async ValueTask DisposeAsync()
    {
        // The server goes first, because its database lies in the folder that is deleted next.
        await _server.DisposeAsync();
        Directory.Delete(_folder, recursive: true);
    }

    [Theory]
    // The table, the player's coins, and the answer.
    [InlineData(Table, Bet, 0)]
    [InlineData(Table, Bet - 1, 1)]
    [InlineData(103, 1000, 2)]
    [InlineData(7, 1000, 2)]
    public async Task A_search_is_answered_at_once(int table, int coins, int status)
    {
        using var player = new Player(_server.Port);
        var login = await player.Ask("L1", "seeker", 2, 1000000);
        // The answer to the login tells the call whose balance to set, so the login comes first.
        // The search must come after it, since it is judged by the new balance.
        await Player.AskApi(_server, login, "admin/inventory/setCoinsBalance", new() { ["quy"] = coins });
        Assert.Equal(status, (await player.Ask("L2", table)).GetInt(0));
        // L5 calls a search off and answers 0 if one was running. After a refused search there is
        // nothing to call off, hence 1.
        Assert.Equal(status == 0 ? 0 : 1, (await player.Ask("L5")).GetInt(0));
        // The first L5 has ended any search, so a second one finds none, whatever the case.
        Assert.Equal(1, (await player.Ask("L5")).GetInt(0));
    }

    [Fact]
    public async Task The_server_sends_an_opponent_of_its_own_after_a_while()
    {
        using var player = await Player.LogIn(_server, "lonely");
        await player.Ask("L2", Table);
        // The server has surely begun to search when it answers the next message.
        await player.Ask("XX");
        // StartServer sets the search to 2 seconds, so 3 are enough for the server's own opponent
        // to step in.
        _time.Advance(TimeSpan.FromSeconds(3));
        var start = await player.Receive("G2");
        // Groups 1 and 2 of G2 describe white and black, and their value 11 is "0" for a person
        // and "1" for the server's opponent. If white's is "0", the player is white (colour 0) and
        // group 2 must hold "1"; otherwise group 1 must.
        var colour = start.GetString(1, 11) == "0" ? 0 : 1;
        Assert.Equal("1", start.GetString(2 - colour, 11));
        Assert.InRange(start.GetLong(9), Bet, 1200);
        // Searching again during a game starts no other one: the answer names the running game in
        // value 3.
        Assert.Equal(start.GetLong(0), (await player.Ask("L2", Table)).GetLong(3));
    }

    [Fact]
    public async Task Resigning_costs_what_was_said_and_counts_in_the_statistics()
    {
        var (white, black, game) = await SitDown();
        // GA asks what resigning costs at present, without resigning.
        Assert.Equal(Bet, (await white.Ask("GA")).GetInt(1));
        // A player who was told another price hears the present one before paying.
        white.Send("G6", 0, "C", "G");
        var refusal = await white.Receive("GA");
        Assert.Equal(("R", true), (refusal.GetString(2), refusal.GetBool(5)));
        white.Send("G6", 0, "C", "R");
        var end = await black.Receive("G5");

        // Group 1 belongs to the one who gained, here black (side 1), and group 2 to the one who
        // paid.
        Assert.Equal((game, 1, "R", "Q"), (end.GetLong(0), end.GetInt(1, 0), end.GetString(3), end.GetString(4)));
        Assert.Equal((2000 + Bet, 2000 - Bet), (end.GetLong(1, 1), end.GetLong(2, 1)));
        Assert.Equal(end.ToString(), (await white.Receive("G5")).ToString());
        var statistics = await black.Ask("LA");
        Assert.Equal((1, 100, Bet), (statistics.GetInt(0), statistics.GetInt(1), statistics.GetInt(7)));

        foreach (var late in new[] { "G6", "GA" })
        {
            // Once the game is settled, neither resigning nor asking the price may touch the coins
            // again, so both are answered with E6.
            white.Send(late, 0, "C");
            await white.Receive("E6");
        }
        white.Send("G4", 4, "", 0);
        Assert.Equal(1, (await white.Receive("G4")).GetInt(3));
        // A player who asks for the game only after its end is told the balance.
        white.Send("G1", game);
        var balance = await white.Receive("B4");
        Assert.Equal((9, 2000 - Bet), (balance.GetInt(1), balance.GetInt(4)));
        Assert.Equal([game, 1], (await white.Receive("G1")).Select(value => long.Parse(value.Value!)));
    }

    [Theory]
    // Who says what; the status and action of what white hears last; whether another game follows.
    [InlineData("white 0, black 1", 0, 1, true)]
    [InlineData("white 0, black 0", 0, 1, true)]
    [InlineData("white 0, black 2", 0, 2, false)]
    [InlineData("white 0, white 4", 0, 4, false)]
    [InlineData("black 3, white 0", 1, 0, false)]
    public async Task A_rematch_takes_two(string talk, int status, int action, bool follows)
    {
        // Each entry of the talk is a name and a digit, and the digit is sent as the action of L6.
        // In "white 0, black 0" both ask, which counts as consent: white hears action 1, just as
        // when black accepts.
        var (white, black, game) = await SitDown();
        white.Send("G6", 0, "C");
        await white.Receive("G5");
        await black.Receive("G5");

        var last = QuillmarMessages.Create("L6");
        foreach (var words in talk.Split(", "))
        {
            (words.StartsWith("white", StringComparison.Ordinal) ? white : black).Send("L6", game, words[^1] - '0');
            // White hears its own words as well as black's, so one L6 is read for each entry and
            // the last one is left for the check.
            last = await white.Receive("L6");
        }
        Assert.Equal((status, action), (last.GetInt(1), last.GetInt(2)));
        if (follows)
            Assert.Equal(game + 1, (await black.Receive("G2")).GetLong(0));
        else
            Assert.Equal(0, (await black.Ask("L2", Table)).GetInt(0));
    }

    /// <summary>The news of a new level may cover the result for long.</summary>
    [Theory]
    [InlineData(60, 15, true)]
    [InlineData(60, 25, false)]
    [InlineData(150, 0, false)]
    public async Task The_time_to_answer_a_rematch_begins_when_the_player_sees_the_result(
        int unseen,
        int seconds,
        bool isPlayed
    )
    {
        // With 60 seconds unseen, an answer 15 seconds after black's G5 still counts, 75 after the
        // end, while one after 25 is too late. The wait for a player who hasn't seen the result
        // ends as well: after 150 seconds even an immediate answer is refused.
        var (white, black, game) = await SitDown();
        white.Send("G6", 0, "C");
        await black.Receive("G5");
        white.Send("L6", game, 0);
        await black.Receive("L6");
        _time.Advance(TimeSpan.FromSeconds(unseen));
        // Black's G5 says that the result is now on the screen. The answer to XX makes sure that
        // the server has noted this before the clock moves on; otherwise the seconds could be
        // counted from the wrong moment.
        black.Send("G5", game);
        await black.Ask("XX");
        _time.Advance(TimeSpan.FromSeconds(seconds));
        var answer = await black.Ask("L6", game, 1);
        Assert.Equal(isPlayed, (answer.GetInt(1), answer.GetInt(2)) == (0, 1));
    }

    [Fact]
    public async Task No_rematch_begins_without_who_asked_for_it()
    {
        var (white, black, game) = await SitDown();
        white.Send("G6", 0, "C");
        await black.Receive("G5");
        white.Send("L6", game, 0);
        await black.Receive("L6");
        // White's program connects anew before the server has lost the first connection.
        using var again = await Player.LogIn(_server, "white");
        // The new login withdraws white's request. Black is told so with status 1, and accepting
        // it afterwards gets the same status.
        Assert.Equal(1, (await black.Receive("L6")).GetInt(1));
        Assert.Equal(1, (await black.Ask("L6", game, 1)).GetInt(1));
        // White's new connection is bound neither to the old game nor to the request, and can
        // search.
        Assert.Equal(0, (await again.Ask("L2", Table)).GetInt(0));
    }

    [Fact]
    public async Task Of_two_logins_close_together_the_later_one_plays()
    {
        // How the end of the first connection and the second login interleave may differ from run
        // to run, so thirty rounds, each with a new name, give a wrong order more chances to show.
        for (var i = 0; i < 30; i++)
        {
            using var first = new Player(_server.Port);
            using var second = new Player(_server.Port);
            await first.Ask("L1", $"twin {i}", 2);
            await second.Ask("L1", $"twin {i}", 2);
            // The search must outlast whatever the server still does about the first connection:
            // it has to be accepted here and still lead to a game three seconds later.
            Assert.Equal(0, (await second.Ask("L2", Table)).GetInt(0));
            await second.Ask("XX");
            _time.Advance(TimeSpan.FromSeconds(3));
            await second.Receive("G2");
        }
    }

    [Fact]
    public async Task Who_enters_a_tournament_plays_no_rematch()
    {
        var (white, black, game) = await SitDown();
        white.Send("G6", 0, "C");
        await black.Receive("G5");
        white.Send("L6", game, 0);
        await black.Receive("L6");
        // Entering the tournament withdraws the request for a rematch, so black hears status 1 and
        // can no longer accept it.
        Assert.Equal(0, (await white.Ask("T2", 2001, 1)).GetInt(1));
        Assert.Equal(1, (await black.Receive("L6")).GetInt(1));
        Assert.Equal(1, (await black.Ask("L6", game, 1)).GetInt(1));
    }

    [Fact]
    public async Task On_a_full_disk_games_go_on_and_are_settled_when_there_is_room()
    {
        // The first server has already created the table that the trigger needs. It is stopped
        // while the trigger is added, and Pooling=False makes the connection let go of the file
        // before the next server opens it.
        await _server.DisposeAsync();
        using (var database = new SqliteConnection($"Data Source={Path.Combine(_folder, "server.db")};Pooling=False"))
        {
            database.Open();
            // The trigger imitates a full disk that a test can switch. As soon as a stored
            // document contains "Dust", every insert fails, except one whose body contains
            // "Broom"; when that has replaced the one with "Dust", inserts work again.
            new SqliteCommand(
                """
                CREATE TRIGGER full BEFORE INSERT ON documents
                WHEN NEW.body NOT LIKE '%"Broom"%' AND EXISTS (SELECT 1 FROM documents WHERE body LIKE '%"Dust"%')
                BEGIN SELECT RAISE(ABORT, 'the disk is full'); END
                """,
                database
            ).ExecuteNonQuery();
        }
        _server = await StartServer();
        var (white, black, game) = await SitDown();
        using var janitor = await Player.LogIn(_server, "janitor");
        // From here on nothing can be stored. Both players and the janitor had to log in before,
        // as the late one's login now fails with E1.
        await janitor.Ask("L4", "Dust", "");

        using var late = new Player(_server.Port);
        late.Send("L1", "late", 2);
        await late.Receive("E1");
        var mover = (await white.Receive("G3")).GetInt(1) == 0 ? white : black;
        // Rolling succeeds although it can't be stored, so a running game doesn't stop for the
        // disk.
        Assert.Equal(0, (await mover.Ask("G4", 0, 0, 0)).GetInt(3));
        white.Send("G6", 0, "C");
        // The result can't be stored yet, so black gets E1 and no G5. After there is room, five
        // seconds on the clock bring the settlement about without another message from white.
        await black.Receive("E1");
        await janitor.Ask("L4", "Broom", "");
        _time.Advance(TimeSpan.FromSeconds(5));
        var end = await black.Receive("G5");
        Assert.Equal((game, 2000 + Bet), (end.GetLong(0), end.GetLong(1, 1)));
    }

    [Fact]
    public async Task Who_logs_in_as_somebody_else_has_left_his_game()
    {
        var (white, black, _) = await SitDown();
        // The same connection changes its account, and for black that is the same as if white had
        // gone: G8 with 0.
        await white.Ask("L1", "another", 2, 1000000);
        Assert.Equal(0, (await black.Receive("G8")).GetInt(2));
        black.Send("G7", 101);
        // Black hears its own words once the server has passed them on. If white were still in the
        // game, its G7 would therefore come before the answer to XX.
        await black.Receive("G7");
        white.Send("XX");
        while (await white.Receive() is { Code: not "XX" } message)
            Assert.NotEqual("G7", message.Code);
    }

    /// <summary>A player who comes back isn't shown the two seconds that the server adds to each turn.</summary>
    [Fact]
    public async Task Whoever_comes_back_sees_the_clock_as_if_he_had_stayed()
    {
        // InitializeAsync has started a server without grace, so one with 2 seconds must take its
        // place.
        await _server.DisposeAsync();
        _server = await StartServer(grace: 2);
        var (white, _, game) = await SitDown();
        var mover = (await white.Receive("G3")).GetInt(1);
        await HaveToldBoth();
        _time.Advance(TimeSpan.FromSeconds(15));
        // A turn shows 45 seconds, and 15 have passed, which leaves 30. With the added 2 seconds
        // it would wrongly read 32. Groups 4 and 5 hold the clocks of white and black, hence 4 +
        // mover.
        Assert.Equal(30, (await white.Ask("G1", game)).GetInt(4 + mover, 2));
    }

    /// <summary>
    /// A client that was in the background asks how its game stands; the opponent isn't told that the player is back.
    /// </summary>
    [Fact]
    public async Task Who_only_asks_for_his_game_was_never_away()
    {
        var (white, black, game) = await SitDown();
        // White's connection was never lost, so this G1 is a question and no return. The G7 that
        // follows marks the point up to which black must not have heard a G8.
        await white.Ask("G1", game);
        white.Send("G7", 101);
        while (await black.Receive() is { Code: not "G7" } message)
            Assert.NotEqual("G8", message.Code);
    }

    [Fact]
    public async Task A_game_goes_on_after_the_server_was_started_again()
    {
        var (white, black, game) = await SitDown();
        var mover = (await white.Receive("G3")).GetInt(1) == 0 ? white : black;
        // Action 0 rolls. The answer holds the dice in value 4 and the possible steps in value 9,
        // and both must be the same after the restart.
        var roll = await mover.Ask("G4", 0, 0, 0);
        await _server.DisposeAsync();
        _server = await StartServer();

        using var again = new Player(_server.Port);
        // The login names the unfinished game in value 7, by which a client knows that it has one
        // to return to.
        Assert.Equal(game, (await again.Ask("L1", mover == white ? "white" : "black", 2)).GetLong(7));
        var running = await again.Ask("G1", game);
        Assert.Equal(35, running.Count);
        // In the first turn, the mover's own die stands last, which is the higher one.
        Assert.Equal(roll.GetComp(4).ToIntList(), running.GetComp(9).ToIntList().Order());
        Assert.Equal(roll.GetComp(5).ToIntList(), running.GetComp(18).ToIntList());
        Assert.Equal(roll.GetComp(9).ToIntMatrix(), running.GetComp(31).ToIntMatrix());
        Assert.False(running.GetBool(32));
        Assert.Equal(0, (await again.Receive("G8")).GetInt(2));
        // The roll was kept, so a second one is refused with status 1; a restart gives nobody new
        // dice.
        Assert.Equal(1, (await again.Ask("G4", 0, 0, 0)).GetInt(3));

        // The one who comes back first hears that the opponent is away, and then that the opponent is back.
        using var other = new Player(_server.Port);
        await other.Ask("L1", mover == white ? "black" : "white", 2);
        await other.Ask("G1", game);
        var notices = new List<int>();
        other.Send("G7", 101);
        while (await again.Receive() is { Code: not "G7" } message)
            if (message.Code == "G8")
                notices.Add(message.GetInt(2));
        Assert.Equal([1], notices);

        // A row of the possible steps begins with the action that G4 expects, followed by the two
        // numbers of the step. G1 lists steps already taken without the action, hence step[1..].
        var step = roll.GetComp(9).ToIntMatrix()[0];
        Assert.Equal(0, (await again.Ask("G4", step[0], QuillmarMessages.Group(step[1], step[2]), 0)).GetInt(3));
        Assert.Equal([step[1..]], (await again.Ask("G1", game)).GetComp(33).ToIntMatrix());
        again.Send("G6", 0, "C");
        Assert.Equal("Q", (await other.Receive("G5")).GetString(4));
    }

    [Fact]
    public async Task A_step_can_be_taken_back_after_the_server_was_started_again()
    {
        var (white, black, game) = await SitDown();
        var mover = (await white.Receive("G3")).GetInt(1) == 0 ? white : black;
        var step = (await mover.Ask("G4", 0, 0, 0)).GetComp(9).ToIntMatrix()[0];
        await mover.Ask("G4", step[0], QuillmarMessages.Group(step[1], step[2]), 0);
        await _server.DisposeAsync();
        _server = await StartServer();

        using var again = await Player.LogIn(_server, mover == white ? "white" : "black");
        Assert.Single((await again.Ask("G1", game)).GetComp(33).ToIntMatrix());
        // Action 5 takes the last step back. The server that answers has never seen the step being
        // made and must know it from what was stored.
        Assert.Equal(0, (await again.Ask("G4", 5, "", 0)).GetInt(3));
        again.Send("XX");
        // An error could follow the answer to the undo, so everything up to XX is read, and no
        // code with an E may be among it.
        while (await again.Receive() is { Code: not "XX" } message)
            Assert.DoesNotContain('E', message.Code);
        Assert.True((await again.Ask("G1", game)).IsEmpty(33));
    }

    [Theory]
    [InlineData(false, "T")]
    [InlineData(true, "L")]
    public async Task Who_uses_up_all_his_time_has_lost(bool isAway, string loss)
    {
        var (white, black, game) = await SitDown();
        var (mover, other) = (await white.Receive("G3")).GetInt(1) == 0 ? (white, black) : (black, white);
        if (isAway)
        {
            mover.Dispose();
            Assert.Equal(0, (await other.Receive("G8")).GetInt(2));
        }
        // The clocks start only when both have been told of the game, and time advanced earlier
        // wouldn't count against the mover.
        await HaveToldBoth();
        // This passes the 45 seconds of the turn, and the opponent hears G8 with 2. The next 241
        // seconds use up the rest of the mover's time. The loss is "T" for a player who is there
        // and "L" for one who is away.
        _time.Advance(TimeSpan.FromSeconds(46));
        Assert.Equal(2, (await other.Receive("G8")).GetInt(2));
        _time.Advance(TimeSpan.FromSeconds(241));
        Assert.Equal(loss, (await other.Receive("G5")).GetString(4));
    }

    /// <summary>The line may be cut, or the program closed, before the player sees the result.</summary>
    [Fact]
    public async Task Each_login_leads_to_a_result_until_the_client_has_confirmed_it()
    {
        var (player, opponent, game) = await SitDown();
        opponent.Send("G6", 0, "C");
        await player.Receive("G5");
        // Two logins, because having been sent the result once more isn't a confirmation: the
        // second must lead to it just like the first.
        for (var login = 0; login < 2; login++)
        {
            player = await Player.LogIn(_server, "white");
            player.Send("G1", game);
            Assert.Equal(game, (await player.Receive("G5")).GetLong(0));
            // Clients ask for much while the game is loaded.
            await player.Ask("XX");
        }
        // Only this G5 from the client confirms the result; the next login then names no game,
        // which is 0 in value 7.
        player.Send("G5", game);
        await player.Ask("XX");
        Assert.Equal(0, (await new Player(_server.Port).Ask("L1", "white", 2)).GetLong(7));
    }

    /// <summary>An earlier version has kept the results that players have seen, and has added the token of their login.</summary>
    [Theory]
    [InlineData(null, 12)]
    [InlineData("token", 0)]
    public void Only_unseen_results_of_an_earlier_version_are_told(string? token, long told)
    {
        // A folder of its own keeps this store apart from that of the running server.
        using var store = Store.Open(Path.Combine(_folder, "old"));
        string[] messages = [];
        var kept = new
        {
            Player = 7,
            Opponent = 8,
            Game = 12,
            SentTo = "token",
            Token = token,
            Messages = messages,
        };
        Assert.Equal(
            told,
            store.Do(work =>
            {
                // The key must be the player's number, under which FindGame looks. Without a token
                // the result counts as unseen and game 12 is told; with the token it was sent to,
                // it is done with and the answer is 0.
                work.Write("result", 7, kept);
                return KeptResult.FindGame(work, 7);
            })
        );
    }

    [Theory]
    // While the player's program is in the background, the clock stands still against the server's own opponent, but
    // runs on against a person.
    [InlineData(true, 0)]
    [InlineData(false, 1)]
    public async Task Out_of_sight_only_a_person_makes_the_player_lose_time(bool isAlone, int status)
    {
        var player = await Player.LogIn(_server, "black");
        await player.Ask("L2", Table);
        await player.Ask("XX");
        if (isAlone)
            _time.Advance(TimeSpan.FromSeconds(3));
        else
            await (await Player.LogIn(_server, "white")).Ask("L2", Table);
        var game = (await player.Receive("G2")).GetLong(0);
        await HaveToldBoth();
        _server.PauseClocks(true);
        // These 1000 seconds are far more than the 46 + 241 that lose a game, so against a person
        // it is over by now, while against the server's opponent it still runs.
        for (var i = 0; i < 100; i++)
            _time.Advance(TimeSpan.FromSeconds(10));
        _server.PauseClocks(false);
        Assert.Equal(status, (await player.Ask("G1", game)).GetInt(1));
        // With the clocks released, the same time as in an ordinary loss ends the game against the
        // server's opponent too, which shows that the clock was only held and not switched off.
        _time.Advance(TimeSpan.FromSeconds(46));
        _time.Advance(TimeSpan.FromSeconds(241));
        Assert.Equal(1, (await player.Ask("G1", game)).GetInt(1));
    }

    [Fact]
    public async Task Nobody_can_flood_his_opponent_with_words()
    {
        var (white, black, _) = await SitDown();
        for (var i = 0; i < 50; i++)
            white.Send("G7", 101);
        // All fifty are dealt with before black sends XX, so what black hears before its answer is
        // complete.
        await white.Ask("XX");
        black.Send("XX");
        var heard = 0;
        while (await black.Receive() is { Code: not "XX" } message)
            heard += message.Code == "G7" ? 1 : 0;
        Assert.Equal(5, heard);
        // Silence for five seconds gives white the right to speak again.
        _time.Advance(TimeSpan.FromSeconds(5));
        await white.Ask("G7", 102);
    }

    [Fact]
    public async Task Talk_and_test_boards_reach_both()
    {
        var (white, black, game) = await SitDown();
        white.Send("G7", 101);
        // The server adds the game and the speaker's side, 0 for white, to the number that white
        // sent.
        Assert.Equal($"[Message: code=G7, params={game},0,101]", (await black.Receive("G7")).ToString());
        white.Send("G7", 1000);
        // A number that stands for no phrase is refused with E3 and not passed on.
        await white.Receive("E3");

        // With no checker left, white would have won without a move, and nobody can play with more than there are.
        foreach (var wrong in new[] { " / 6:2", "1 / 6:16" })
        {
            white.Send("X1", 1000, BoardCounts.Of(Positions.Parse(wrong), Side.White));
            await white.Receive("E3");
        }
        var board = BoardCounts.Of(Positions.Parse("1 / 6:2"), Side.White);
        white.Send("X1", 1000, board);
        Assert.Equal(board, (await black.Receive("X1")).GetComp(0).ToIntList());
    }

    private Task<GameServer> StartServer(double grace = 0) =>
        GameServer.StartAsync(
            new()
            {
                DataFolder = _folder,
                Debug = true,
                Time = _time,
                Pace = Pace.Instant with { Search = new(2, 2), Grace = grace },
            }
        );

    /// <summary>Waits until the server has told the players of their game, since its clocks run only then.</summary>
    private async Task HaveToldBoth()
    {
        // Polls in real time, as the fake clock stands still meanwhile. The test's token ends the
        // loop if the run is cancelled.
        while (_server.IsAtWork)
            await Task.Delay(1, TestContext.Current.CancellationToken);
    }

    /// <summary>Brings two people together at the first table. The one who searched first plays black in odd games.</summary>
    private async Task<(Player White, Player Black, long Game)> SitDown()
    {
        var black = await Player.LogIn(_server, "black");
        var white = await Player.LogIn(_server, "white");
        // Black's search is answered before white's begins, which fixes who was first. The first
        // game in a fresh folder has an odd number, so the names agree with the colours; a second
        // call in the same test could turn them round.
        await black.Ask("L2", Table);
        await white.Ask("L2", Table);
        var start = await white.Receive("G2");
        Assert.Equal(start.ToString(), (await black.Receive("G2")).ToString());
        return (white, black, start.GetLong(0));
    }
}
