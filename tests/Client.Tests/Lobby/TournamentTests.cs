/*
 * Plays tournaments from the buy-in to the prize and checks what the client shows, pays and
 * remembers, also when the connection breaks or the program is closed. Some tests use a Room,
 * where clients play against a local server on a shared clock; the others hang an Exhibit on a
 * Headless stage and hand it the server's messages as text. A Room test enters with BuyIn or
 * SitDown, waits for a state with Await, and ends games with Win, PlayShortGame or a lost
 * connection. The state under Bg is static and belongs to the client whose scene is current, which
 * matters when two seats play.
 */
using Kestrune.Client.Tests.Game;
using Kestrune.Gallery;
using Kestrune.LocalServer;
using Kestrune.LocalServer.Tournaments;
using Board = Kestrune.LocalServer.Board;
using Room = Kestrune.Client.Tests.Game.Room;
using Seat = Kestrune.Client.Tests.Game.Seat;

namespace Kestrune.Client.Tests.Lobby;

/// <summary>Tournaments from the table in the lobby to the prize, against the server's own opponents.</summary>
public sealed class TournamentTests
{
    private const int Table = 101;
    /// <summary>
    /// A cup for four: a semi-final and a final. It costs Price, and pays 600 coins to the winner
    /// and 200 to the player who loses the final.
    /// </summary>
    private const int Cup = 2001;
    /// <summary>
    /// A match against one opponent that is played to three points. It costs 400 coins and pays
    /// 800.
    /// </summary>
    private const int Duel = 2008;
    /// <summary>
    /// A match of two rounds, where winning the first gives the ticket to the second.
    /// </summary>
    private const int Masters = 2009;

    /// <summary>A tournament of two rounds, of which the second takes a ticket.</summary>
    private const int Tickets = 2002;
    /// <summary>
    /// What Cup costs. It equals the prize for the second place, so whoever loses the final ends
    /// with the balance he began with.
    /// </summary>
    private const int Price = 200;

    /// <summary>The player's experience at the start, from which no test reaches a new level and its coins.</summary>
    private const int Experience = 3100;

    /// <summary>The most seconds that a test waits, on the clock that the client shares with the server.</summary>
    private const double Patience = 3000;

    /// <summary>A pace with short pauses before a tournament's draw and between its games.</summary>
    private static readonly Pace Quick = new() { Countdown = 1, BetweenSets = 2 };

    /// <summary>Opponents who play slowly enough that others can watch them.</summary>
    private static readonly Thinking Thoughtful = new()
    {
        Roll = new(1, 1),
        EasyMove = new(1, 1),
        HardMove = new(1, 1),
    };

    [Fact]
    public void Whoever_buys_in_plays_until_he_has_lost_or_won_and_is_paid_for_his_place_once()
    {
        using var room = new Room(Quick, experience: Experience);
        var before = Bg.M.player.balance;

        BuyIn(room);
        Assert.Equal(before - Price, Bg.M.player.balance);
        Assert.Equal(Cup, Bg.M.gameCollection.tableId);
        Assert.Equal(4, Bg.M.tournament.rounds![0].bestOf);

        // The games are really played, so the test can't know how the cup ends. It stops at
        // whichever summary appears and works out the prize from that.
        room.PlayShortGame(() => Bg.C.popups.activePopup is TournamentSummaryPopupBase);
        var isWinner = Bg.C.popups.activePopup is TournamentWinPopup;
        // CurrentSet counts down to the final: 1 is the semi-final and 0 the final. A player who
        // lost while it was 0 has therefore come second.
        var isFinalist = isWinner || Bg.M.tournament.activeRound!.CurrentSet(0) == 0;
        var prize =
            isWinner ? 600
            : isFinalist ? 200
            : 0;
        // A prize that was paid twice, or not at all, would show here. A lost semi-final leaves
        // the balance 200 below the start, a lost final leaves it unchanged, and a win leaves it
        // 400 above.
        Assert.Equal(before - Price + prize, Bg.M.player.balance);

        Bg.C.popups.activePopup!.OnCloseClick();
        room.Await(_ => Bg.V.tourneyLobby is { isDisplayed: true });
        Bg.V.tourneyLobby!.OnBackButtonClick();
        room.Await(_ => Bg.V.lobby is { isDisplayed: true });
        Assert.Empty(room.First.Client.Problems);
    }

    [Theory]
    [InlineData("en", "LISBON", "CUP")]
    [InlineData("de", "LISSABON", "CUP")]
    [InlineData("ar", "لشبونة", "كأس")]
    public void The_board_names_the_cup_as_the_player_reads_it(string lang, string left, string right)
    {
        using var stage = new Headless();
        Exhibit
            .All.Single(e => e.Name == "TourneyGame")
            .Hang(stage.Scene, Enumeration.GetAll<BgLang>().Single(l => l.iso == lang));
        stage.Run(0.5);
        // The two halves of the name are the first two children, with the city first in every
        // language. Further children aren't looked at.
        var names = stage.Root.Descendant("tournamentNames")!.Children.Select(name => name.Get<Label>()!.Text);
        Assert.Equal([left, right], names.Take(2));
    }

    [Fact]
    public void The_names_on_the_board_make_room_for_the_notice_of_who_starts()
    {
        using var stage = new Headless();
        Exhibit.All.Single(e => e.Name == "TourneyGame").Hang(stage.Scene);
        var board = Bg.V.game!.board;
        // The opening throw has to be in the model before the lottery starts. Its two dice differ,
        // since equal dice would decide nothing about who begins.
        Bg.M.game.fullDiceArr =
        [
            [5, 2],
        ];
        board.Node.Find<FirstTurnLotteryView>()!.StartRoll();
        Assert.True(stage.RunUntil(() => Bg.C.popups.activePopup is StartGameTurnPopup, most: 6));
        var names = stage.Root.Descendant("tournamentNames")!;
        Assert.Equal(0, names.Alpha);
        // The first throw of the game is what brings the names back, so the dice are set and
        // rolled as at the start of a turn.
        Bg.M.game.dices = [5, 2];
        board.dice.Roll();
        stage.Run(0.5);
        Assert.Equal(1, names.Alpha);
    }

    /// <summary>
    /// The pyramid is numbered row by row from the top: 1 is the winner, 2 and 3 play the final, 4
    /// to 7 the semi-finals, and 8 to 15 the quarter-finals. The rows take the last place of two
    /// stages and the first of the next, where a wrong border would show.
    /// </summary>
    [Theory]
    // The player's place in the pyramid, where the winner's is 1, and the game of the last round in which they play.
    [InlineData(3, "final")]
    [InlineData(7, "semifinal")]
    [InlineData(8, "quarterfinal")]
    public void A_place_in_the_pyramid_belongs_to_a_stage(int place, string stage)
    {
        using var client = new Headless();
        Exhibit.All.Single(e => e.Name == "TourneyLobby").Hang(client.Scene);
        var round = Bg.M.tournament.activeRound!;
        // Each comma skips one place, so the player lands at the wanted one. Place 3 gives two
        // commas, and the whole message becomes T4{{,,{P,1001,0,a3.png}}}, of which the first
        // component is the list of places.
        var places = new string(',', place - 1) + "{P,1001,0,a3.png}";
        round.SetPyramidPos(BgMessages.FromString($"T4{{{{{places}}}}}")!.GetComp(0));
        Assert.Equal($"tournaments {stage} title", TournamentRoundModel.KeyOfStage(round.CurrentSet(0)));
    }

    [Fact]
    public void The_first_tournament_of_two_rounds_explains_them()
    {
        using var stage = new Headless();
        Exhibit.All.Single(e => e.Name == "TourneyLobbyRounds").Hang(stage.Scene);
        stage.Run(0.5);
        Assert.Null(Bg.V.tooltips.Node.Find<TextField>());
        // Taking out the third round leaves the two that need explaining. The lobby is then
        // created anew, because the explanation is given when the view is built; with more rounds
        // the first one showed no text.
        Bg.M.tournament.rounds!.RemoveAt(2);
        TourneyLobbyView.Create(Bg.M.tournament, Bg.V.backLayer);
        stage.Run();
        Assert.NotNull(Bg.V.tooltips.Node.Find<TextField>());
    }

    [Fact]
    public void The_name_on_the_board_is_parted_between_words()
    {
        using var stage = new Headless();
        Exhibit.All.Single(e => e.Name == "TourneyGame").Hang(stage.Scene, BgLang.Hebrew);
        // The tilde parts the name, and each half is translated into the language that the exhibit
        // was hung with. The second half has a hyphen of its own in Hebrew, at which it must stay
        // whole.
        Assert.Equal(["אתונה", "דו-קרב"], TournamentName.Halves("ATHENS~DUEL"));
    }

    [Fact]
    public void A_line_across_the_list_of_winners_shows_that_ranks_are_left_out()
    {
        using var stage = new Headless();
        Exhibit.All.Single(e => e.Name == "TourneyLobby").Hang(stage.Scene);
        stage.Run(0.5);
        // The ranks run from 1 to 20 and then jump to 35, the player's own. This gap is what the
        // line has to mark.
        Bg.M.tournament.leaderboardEntries =
        [
            .. Enumerable
                .Range(1, 20)
                .Append(35)
                .Select(rank => new TourneyPlayerModel
                {
                    rank = rank,
                    nickname = "Ann",
                    isUser = rank == 35,
                }),
        ];
        var winners = stage.Root.Find<TourneyLeaderboardView>()!;
        winners.ShowLeaderboard(-1);
        // Scrolls to the last entry, rank 35. Its index is 20 because the list counts from zero.
        winners.Node.Find<RecyclingList>()!.Show(20);
        stage.Run(0.5);

        var line = stage.Root.Descendant("seperator")!;
        Assert.True(line.IsActiveInTree);
        using var picture = Portrait.Of(line).At(new((int)line.Width, (int)line.Height))!;
        using var pixels = picture.PeekPixels();
        // An active node could still draw nothing, so the line is rendered at its own size and the
        // drawn pixels of its middle row are counted. At least half of them must have some colour,
        // which lets a line with gaps pass but not an empty one.
        var colored = Enumerable
            .Range(0, picture.Width)
            .Where(x => pixels.GetPixelColor(x, picture.Height / 2).Alpha > 0);
        Assert.InRange(colored.Count(), picture.Width / 2, picture.Width);
    }

    [Fact]
    public void Who_waits_for_the_others_sees_how_they_come_on_and_can_still_leave()
    {
        using var stage = new Headless();
        Exhibit.All.Single(e => e.Name == "TourneyPyramid").Hang(stage.Scene);
        stage.Run(0.5);
        var (wait, before) = (stage.Root.Descendant("countdownText")!.Get<Label>()!, "");
        // Each message gives all seven places the same pip count, first high and then low. The
        // waiting text has to change both times, first from what the exhibit showed and then as
        // the others come closer to the end.
        foreach (var pips in new[] { 150, 20 })
        {
            before = wait.Text;
            Answers.Receive($"T5{{0,{{{pips},{pips},{pips},{pips},{pips},{pips},{pips}}}}}");
            Assert.NotEqual(before, wait.Text);
        }

        var close = stage.Root.Find<TourneyFrameView>()!.closeBtn;
        close.Click();
        stage.Run(0.5);
        Assert.IsType<ExitGamePopup>(Bg.C.popups.activePopup);
        Bg.C.popups.ClearAllPopups();
        stage.Run(0.5);
        // The button must really be reachable again once the question about leaving is gone, with
        // nothing left lying over it.
        Assert.True(close.Node.Hittable);
    }

    [Fact]
    public void Whoever_comes_back_to_a_match_sees_himself_and_his_opponent()
    {
        using var stage = new Headless();
        Exhibit.All.Single(e => e.Name == "SeriesReturn").Hang(stage.Scene);
        stage.Run(0.5);
        var players = stage.Root.FindAll<WaitingPlayerView>();
        Assert.Equal(2, players.Count);
        // It isn't enough that both views exist: each must show its filled container, or one side
        // would still look as if a player were being sought.
        Assert.All(players, player => Assert.True(player.Node.Child("fullPlayerContainer")!.Active));
    }

    [Fact]
    public void Whoever_comes_back_after_the_end_of_a_game_sees_who_plays_the_next()
    {
        using var stage = new Headless();
        Exhibit.All.Single(e => e.Name == "SeriesReturn").Hang(stage.Scene);
        // Opens a game over the waiting screen, so that the client is on a board when the
        // tournament is loaded again.
        Games.Open(_ => { });
        Assert.True(stage.RunUntil(Bg.V.HasGame));
        // Calls the command directly, as for a tournament that was loaded after a reconnect while
        // the player isn't waiting. It has to lead away from the finished board to the screen with
        // the next pair.
        new TournamentReconnectCommand().OnTournamentLoaded(inWaiting: false);
        Assert.True(stage.RunUntil(() => Bg.V.seriesFindPlayer is { isDisplayed: true }));
    }

    [Fact]
    public void The_countdown_goes_on_when_somebody_leaves()
    {
        using var stage = new Headless();
        Exhibit.All.Single(e => e.Name == "TourneyPyramid").Hang(stage.Scene);
        Bg.M.tournament.activeRound!.gameSetInterval = 10;
        // The first three places, the winner's and the finalists', are still empty, and the four
        // semi-finalists follow. The player has the first of these four.
        const string Drawn = "T4{1,F,{,,,{P,1001,0,a3.png},{P,2,0,a4.png},{P,3,0,a5.png},{P,4,0,a6.png}}}";
        Answers.Receive(Drawn);
        Assert.True(stage.RunUntil(() => Bg.V.tourneytPyramid is { isDisplayed: true }));
        // Lets the countdown move away from its start. Without this a restart by the second
        // message would give the same text and go unnoticed.
        stage.Run(4);
        var pyramid = Bg.V.tourneytPyramid!;
        var countdown = pyramid.Node.Descendant("countdownText")!.Get<Label>()!;
        var before = countdown.Text;
        // The last semi-finalist is replaced by another player. The check comes before any time is
        // run, so the text must be exactly the same.
        Answers.Receive(Drawn.Replace("{P,4,0,a6.png}", "{P,5,0,a7.png}"));
        Assert.Equal(before, countdown.Text);
        stage.Run(0.5);
        // The view must be the same object as before: a rebuilt pyramid would flicker and begin
        // its countdown anew.
        Assert.Same(pyramid, Bg.V.tourneytPyramid);
    }

    [Theory]
    [InlineData("SeriesEndRoundLost")]
    [InlineData("TourneyWin")]
    public void At_the_end_the_level_only_rises(string exhibit)
    {
        using var stage = new Headless();
        Exhibit.All.Single(e => e.Name == exhibit).Hang(stage.Scene);
        Assert.True(stage.RunUntil(() => Bg.C.popups.activePopup is TournamentSummaryPopupBase));
        var chip = Bg.C.popups.activePopup!.Node.Descendant("levelChip")!;
        var seen = new List<string>();
        // Takes a hundred samples over five seconds, to catch values that appear only for a
        // moment. Samples are left out while the chip is transparent, since the player can't see
        // them.
        for (var i = 0; i < 100; i++)
        {
            stage.Run(0.05);
            if (chip.Alpha > 0)
                seen.Add(chip.Descendant("progressPercentageTxt")!.Get<Label>()!.Text);
        }
        Assert.Equal(("60%", "64%"), (seen[0], seen[^1]));
        // A sequence that equals its own sorted copy never falls. Sorting the texts works like
        // sorting the numbers here, because the percentages all have two digits.
        Assert.Equal(seen.Order(), seen);
    }

    [Fact]
    public void A_screen_that_is_still_loading_leaves_a_game_alone_that_has_begun()
    {
        using var stage = new Headless();
        Exhibit.All.Single(e => e.Name == "SeriesReturn").Hang(stage.Scene);
        stage.Run(0.5);
        var loading = Bg.V.ShowSeriesFindPlayerView();
        Games.Open(_ => { });
        Assert.True(stage.RunUntil(Bg.V.HasGame));
        // The screen must still be loading once the game is there, or the test wouldn't cover the
        // overlap it is about.
        Assert.Equal(PromiseState.Pending, loading.State);
        Assert.True(stage.RunUntil(() => loading.State != PromiseState.Pending));
        // The promise has been settled by now, either way. The late screen must neither have
        // replaced the game nor been left behind as a view.
        Assert.Equal((true, null), (Bg.V.HasGame(), Bg.V.seriesFindPlayer));
    }

    [Fact]
    public void A_tournament_that_doesnt_open_leaves_a_game_alone_that_has_begun()
    {
        using var room = new Room(Quick);
        // Keeps the tournament that is asked for next from opening, while the ordinary table below
        // still works.
        room.Server.Mischief.Instead["T1"] = "silent";
        Bg.C.tournament.GetTournamentData(Cup);
        room.First.SitDown(Table);
        room.Await(_ => Bg.V.HasGame());
        // Twelve seconds pass within the game, so that anything the client does about the
        // unanswered request falls into this time and would be noticed.
        room.Live(12);
        Assert.Equal((true, BgViewState.Game), (Bg.M.lobby.gameInProcces, Bg.V.currentViewState));
    }

    [Fact]
    public void Whoever_has_looked_on_stays_in_his_own_game_when_the_answer_comes_late()
    {
        using var stage = new Headless();
        Exhibit.All.Single(e => e.Name == "TourneyGame").Hang(stage.Scene);
        Assert.True(stage.RunUntil(Bg.V.HasGame));
        // The same message comes to a watched game in the test about looking on. Here the player
        // is on his own board, so it must not take him away from it.
        Answers.Receive("G9{1,0,0}");
        stage.Run(1);
        Assert.True(Bg.V.HasGame());
    }

    [Fact]
    public void Whoever_gives_up_as_the_next_game_begins_is_told_once_what_he_has_won()
    {
        using var stage = new Headless();
        Exhibit.All.Single(e => e.Name == "TourneyLoose").Hang(stage.Scene);
        Assert.True(stage.RunUntil(() => Bg.C.popups.activePopup is TournamentLooseLastRoundPopup));
        var end = Bg.C.popups.activePopup;
        // A second message about the end arrives while the popup of the first is still open. The
        // same popup object must stay in front, so it is neither replaced nor covered by another
        // result.
        Answers.Receive("T8{0,{0,0,0,3144,0,0,1001,2000}}");
        stage.Run(1);
        Assert.Same(end, Bg.C.popups.activePopup);
    }

    [Theory]
    [InlineData("TourneyGame", "TournamentWinGamePopup")]
    [InlineData("TourneyGameHurry", "SeriesEndGamePopup")]
    public void A_new_level_is_celebrated_between_two_games_and_leaves_time_for_the_result(
        string exhibit,
        string result
    )
    {
        using var stage = new Headless();
        Exhibit.All.Single(e => e.Name == exhibit).Hang(stage.Scene);
        Assert.True(stage.RunUntil(Bg.V.HasGame));
        stage.Run(1);
        // Ten seconds until the next game, which the celebration and the result have to share.
        Bg.M.tournament.activeRound!.gameSetInterval = 10;
        Answers.Receive("T4{1,B,{,{P,1001,0,a3.png},{P,13,0,a7.png},{P,1001,0,a3.png}}}");
        Answers.Receive("LB{{10,4000,5000},150,0,0,4050}");
        // The end of the game follows directly on the news of the level, whose last value, 4050,
        // is the player's new experience. The celebration is shown first, and the result has to
        // wait behind it.
        Answers.Receive("T6{1,1,{0,0,9,4050,0,0,0,0,0},{1,0,9,50,0,0,0,0,0},,0,{1,3},{0}}");
        stage.Run(2);
        Assert.IsType<LevelUpLobbyPopup>(Bg.C.popups.activePopup);
        stage.Run(3);
        Assert.Equal(result, Bg.C.popups.activePopup?.GetType().Name);
        Assert.Equal(4050, Bg.M.player.xp);
        var countdown = Bg.C.popups.activePopup!.Node.Descendant("countdownTxt")?.Get<TextField>()?.text;
        // About five of the ten seconds are gone when the result is read. A text with 10 in it
        // would mean that the countdown began only with this popup and promised time that isn't
        // left. A popup without a countdown passes as well.
        Assert.DoesNotContain("10", countdown ?? "");
    }

    [Fact]
    public void Whoever_looks_on_can_read_who_has_won()
    {
        using var stage = new Headless();
        Exhibit.All.Single(e => e.Name == "TourneyGame").Hang(stage.Scene);
        Assert.True(stage.RunUntil(Bg.V.HasGame));
        (Bg.M.game.isWatchGame, Bg.M.leftWatch) = (true, Bg.M.opponent);
        Bg.M.tournament.activeRound!.gameSetInterval = 10;
        Answers.Receive("T6{1,1,{0,0,0,0,0,0,0,0,0},{1,0,0,0,0,0,0,0,0},,0,{0,3},{0}}");
        // The order to leave the watched game comes right after its result. The result still has
        // to be on the screen three seconds later, and only then may the pyramid follow, which is
        // there after seven.
        Answers.Receive("G9{1,0,0}");
        stage.Run(3);
        Assert.IsType<TournamentWatchEndGamePopup>(Bg.C.popups.activePopup);
        stage.Run(4);
        Assert.True(Bg.V.tourneytPyramid is { isDisplayed: true });
    }

    [Fact]
    public void After_a_broken_connection_the_player_is_back_where_his_tournament_stands()
    {
        // The opponents join one after another and the countdown lasts five seconds instead of
        // one, so that both states in the loop below last long enough for the connection to break
        // in them.
        using var room = new Room(Quick with { Join = new(0.4, 0.6), Countdown = 5 });
        BuyIn(room);
        // The connection breaks twice: while players still join, and before the pairs are drawn.
        foreach (var state in new[] { "W", "C" })
        {
            room.Await(_ => Bg.M.tournament.activeRound!.roundState == state);
            // The old view still counts as displayed just after the break. Only a different object
            // proves that the client has come back and built the waiting room again.
            var waiting = Bg.V.tourneyWaitingRoom;
            room.Server.Mischief.Play("drop");
            room.Await(_ => Bg.V.tourneyWaitingRoom is { isDisplayed: true } shown && shown != waiting);
        }

        room.Await(_ => Bg.V.HasGame() && Bg.C.popups.activePopup == null, Patience);
        // A later game that can't be resumed would otherwise lead to this tournament.
        Assert.False(Bg.M.game.reconnectToTournament);
        var game = Bg.V.game;
        room.Server.Mischief.Play("drop");
        room.Await(_ => Bg.V.game is { isDisplayed: true } shown && shown != game);
        room.PlayShortGame(() => Bg.C.popups.activePopup is TournamentSummaryPopupBase);

        // Remembers the result and the number of logins before the server stops. The popup has to
        // outlive a full restart of the server, and the changed number shows that the client has
        // really logged in again.
        var (result, logins) = (Bg.C.popups.activePopup, Bg.M.player.logins);
        room.StopServer();
        room.Await(_ => Bg.C.popups.activePopup is DisconnectPopup);
        room.StartServer();
        room.Await(_ => Bg.M.player.logins != logins);
        // Leaves time for what the server sends after the login, which could wrongly close the
        // result or show it again.
        room.Live(2);
        Assert.Same(result, Bg.C.popups.activePopup);
        result!.OnCloseClick();
        room.Await(_ => Bg.V.tourneyLobby is { isDisplayed: true });
        Assert.Empty(room.First.Client.Problems);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_was_away_for_long_plays_on_in_the_tournament(bool hasClosed)
    {
        using var room = new Room(Quick, experience: Experience);
        BuyIn(room);
        // Goes on until the player has dice that he can still use, so that he is away in the
        // middle of his own turn.
        room.Play(_ => Bg.V.HasGame() && Bg.M.game is { isPlayersTurn: true, validDices.Count: > 0 }, Patience);
        room.Live(1);
        var (game, balance) = (Bg.M.game.gameId, Bg.M.player.balance);
        // The two ways of being away differ in what the client remembers. A reopened program has
        // to learn everything from the server, while a minimised one still holds the old state.
        if (hasClosed)
            room.ReopenProgram();
        else
            room.Minimise(400);
        // The id proves that it is the same game and not a new one, and the unchanged balance
        // below that coming back hasn't cost a second buy-in.
        room.Await(_ => Bg.V.HasGame() && Bg.M.game.gameId == game && Bg.C.popups.activePopup == null);
        Assert.Equal(balance, Bg.M.player.balance);
        room.PlayShortGame(() => Bg.M.game.gameId != game || Bg.C.popups.activePopup is TournamentSummaryPopupBase);
        Assert.Empty(room.First.Client.Problems);
    }

    [Fact]
    public void Whoever_has_come_back_to_a_tournament_may_be_away_for_long_before_its_next_game()
    {
        // Nobody else joins for ten minutes, so the tournament can't begin and the player has to
        // be in the waiting room throughout.
        using var room = new Room(Quick with { Join = new(600, 600) });
        BuyIn(room);
        var waiting = Bg.V.tourneyWaitingRoom;
        room.Server.Mischief.Play("drop");
        room.Await(_ => Bg.V.tourneyWaitingRoom is { isDisplayed: true } shown && shown != waiting);
        // The long absence comes only after a first reconnect, because the client must keep its
        // place in the tournament over a second one too.
        room.Minimise(200);
        room.Live(2);
        Assert.True(Bg.V.tourneyWaitingRoom is { isDisplayed: true });
    }

    [Fact]
    public void Whoever_is_away_when_his_last_game_ends_is_told_how()
    {
        using var room = new Room(Quick);
        BuyIn(room);
        // The player has to be on his own turn with dice on the board, since it is his clock that
        // must run out. No popup may be open, so that the one found at the end is the result.
        room.Await(
            _ =>
                Bg.M.game is { isPlayersTurn: true, dices.Count: > 0 } && Bg.V.HasGame() && Bg.C.popups.popupCount == 0,
            Patience
        );
        room.Live(1);
        // The player's clock runs out before the connection is back.
        room.LoseConnection(seconds: 300);
        var end = Assert.IsType<TournamentLooseLastRoundPopup>(Bg.C.popups.activePopup);
        Assert.Equal("Your connection was lost", end.Node.Descendant("why")!.Get<Label>()!.Text);
        Assert.Empty(room.First.Client.Problems);
    }

    [Theory]
    [InlineData(Cup)]
    [InlineData(Duel)]
    public void Whoever_starts_the_program_after_his_last_game_has_ended_is_told_how(int tournament)
    {
        using var room = new Room(Quick, experience: Experience);
        room.First.SitDown(tournament);
        // The condition itself presses the button, so it is tried again until the press succeeds.
        // Searching the whole back layer finds the button in the lobby of a cup as well as in that
        // of a match.
        room.Await(_ => Bg.V.backLayer.Descendant("buyInBtn") != null && Seat.Press(Bg.V.backLayer, "buyInBtn"));
        room.Await(_ => Bg.V.HasGame() && Bg.M.game is { isPlayersTurn: true, dices.Count: > 0 }, Patience);
        room.ReopenProgram(() =>
        {
            // Twenty minutes pass for the server while the program is closed. They pass second by
            // second, with the server working after each, so that clocks and moves run out in
            // their proper order and not all in one jump.
            for (var second = 0; second < 1200; second++)
            {
                ((ManualTime)room.Time).Advance(TimeSpan.FromSeconds(1));
                RealTime.Pass(room.Server);
            }
        });
        room.Await(_ => Bg.C.popups.activePopup is TournamentSummaryPopupBase);
        room.Live(5);
        // Accepts derived popups too, unlike IsType, because the match may end in a more special
        // one than the cup.
        Assert.IsAssignableFrom<TournamentLooseLastRoundPopup>(Bg.C.popups.activePopup).OnCloseClick();
        room.Await(_ => Bg.V.tourneyLobby is { isDisplayed: true } || Bg.V.seriesLobby is { isDisplayed: true });
        // Starts the program once more after the result was closed. This time the player has to
        // land in the lobby with no result waiting, or he would be told twice.
        room.ReopenProgram();
        room.Await(_ => Bg.V.lobby is { isDisplayed: true });
        room.Live(2);
        Assert.False(Bg.C.popups.IsPopupInQueue<TournamentSummaryPopupBase>());
        Assert.Empty(room.First.Client.Problems);
    }

    /// <summary>The result waits behind the celebration of a new level.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_is_cut_off_in_the_celebration_still_reads_once_what_the_match_has_brought(bool hasClosed)
    {
        // One point short of level 6, so that the win is sure to bring the new level whose
        // celebration comes before the result.
        using var room = new Room(Quick, experience: Levels.Start(6) - 1, purse: 3000);
        room.First.SitDown(Duel);
        room.Await(_ => Bg.V.backLayer.Descendant("buyInBtn") != null && Seat.Press(Bg.V.backLayer, "buyInBtn"));
        Win(room);
        room.Await(_ => Bg.C.popups.activePopup is LevelUpLobbyPopup);
        room.Live(1);
        // The break falls into the celebration, when the result hasn't been seen yet. Both a
        // restarted program and a reconnected one have to show it afterwards.
        if (hasClosed)
            room.ReopenProgram();
        else
            room.Server.Mischief.Play("drop");
        room.Await(_ => Bg.C.popups.activePopup is TournamentWinPopup);
        room.Live(5);
        Bg.C.popups.activePopup!.OnCloseClick();
        // With the result closed, no second one may be waiting, neither from before the break nor
        // from after it.
        Assert.False(Bg.C.popups.IsPopupInQueue<TournamentSummaryPopupBase>());
        room.Await(_ => Bg.V.seriesLobby is { isDisplayed: true });
        Assert.Empty(room.First.Client.Problems);
    }

    /// <summary>
    /// The states say when the player goes away: C before the first pairs are drawn, F and B with
    /// the pyramid on the screen. For B he has won a game first, so he loses the final and gets 200
    /// for the second place.
    /// </summary>
    [Theory]
    [InlineData("C", 0)]
    [InlineData("F", 0)]
    [InlineData("B", 200)]
    public void Whoever_is_away_for_a_whole_game_is_told_that_he_has_lost_it(string state, int prize)
    {
        // Twenty seconds between games instead of two, so that the pyramid stays long enough to be
        // found in the wanted state before the next game begins.
        using var room = new Room(Quick with { BetweenSets = 20 }, experience: Experience);
        var before = Bg.M.player.balance;
        BuyIn(room);
        if (state == "B")
            Win(room);
        // State C comes while the player is still in the waiting room, so only the other two ask
        // for the pyramid. A popup left from the last game must be gone, because the one checked
        // later has to be new.
        room.Await(
            _ =>
                (Bg.V.tourneytPyramid is { isDisplayed: true } || state == "C")
                && Bg.C.popups.activePopup == null
                && Bg.M.tournament.activeRound!.roundState == state,
            Patience
        );
        // The game begins, and the player's clock runs out.
        room.LoseConnection(seconds: 300);
        Assert.IsType<TournamentLooseLastRoundPopup>(Bg.C.popups.activePopup);
        // For B this is the starting balance, as 200 paid and 200 won cancel out. For the others
        // 200 coins are gone.
        Assert.Equal(before - Price + prize, Bg.M.player.balance);
        Bg.C.popups.activePopup!.OnCloseClick();
        room.Await(_ => Bg.V.tourneyLobby is { isDisplayed: true });
        Assert.Empty(room.First.Client.Problems);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_match_that_is_lost_while_the_player_is_away_ends_with_its_result(bool hasEnded)
    {
        using var room = new Room(Quick, experience: Experience);
        room.First.SitDown(Duel);
        room.Await(_ => Bg.V.backLayer.Descendant("buyInBtn") != null && Seat.Press(Bg.V.backLayer, "buyInBtn"));
        // A plain win gives one point of the three that are needed, so the connection is lost
        // between two games. In the other case it is lost during the player's own turn in the
        // first game. Either way the absence must end in the result of the whole match.
        if (hasEnded)
            Win(room, isPlain: true);
        else
            room.Await(_ => Bg.V.HasGame() && Bg.M.game is { isPlayersTurn: true, dices.Count: > 0 }, Patience);
        room.LoseConnection(seconds: 1200);
        Assert.IsType<SeriesEndRoundPopup>(Bg.C.popups.activePopup);
        Bg.C.popups.activePopup!.OnCloseClick();
        room.Await(_ => Bg.V.seriesLobby is { isDisplayed: true });
        Assert.Empty(room.First.Client.Problems);
    }

    /// <summary>The opponent on the board belongs to another game than the one that was lost.</summary>
    [Fact]
    public void A_cup_that_is_lost_after_watching_ends_with_its_result_without_the_watched_players()
    {
        // The opponents need a second for each throw and move, so that the other semi-final is
        // still running when the player has won his own and wants to watch.
        using var room = new Room(Quick with { Thinking = Thoughtful }, experience: Experience);
        BuyIn(room);
        Win(room);
        room.Await(_ => Bg.V.tourneytPyramid is { isDisplayed: true } && Bg.C.popups.activePopup == null);
        // The only place of type G is the game still in progress, and only it can be watched.
        Assert.True(
            Seat.Press(Bg.V.tourneytPyramid!.pipsViews.Single(view => view.model?.type == "G").Node, "watchBtn")
        );
        room.Await(_ => Bg.V.HasGame() && Bg.M.game.isWatchGame);
        room.LoseConnection(seconds: 1200);
        var end = Assert.IsType<TournamentLooseLastRoundPopup>(Bg.C.popups.activePopup);
        // The board last showed two strangers. Naming one of them as the opponent of the lost
        // final would be wrong, so the popup has to hide that part.
        Assert.False(end.Node.Descendant("opponent")!.Active);
        end.OnCloseClick();
        room.Await(_ => Bg.V.tourneyLobby is { isDisplayed: true });
        Assert.Empty(room.First.Client.Problems);
    }

    /// <summary>Between the login and the answer about the tournament, the client isn't told that the game has begun.</summary>
    [Theory]
    [InlineData(Cup)]
    [InlineData(Duel)]
    public void A_game_that_begins_while_the_player_comes_back_is_his(int tournament)
    {
        using var room = new Room(Quick, experience: Experience);
        room.First.SitDown(tournament);
        room.Await(_ => Bg.V.backLayer.Descendant("buyInBtn") != null && Seat.Press(Bg.V.backLayer, "buyInBtn"));
        // A cup waits in its waiting room and a match on the screen that seeks an opponent, so
        // either one will do.
        room.Await(_ => Bg.V.tourneyWaitingRoom != null || Bg.V.seriesFindPlayer != null);
        // The delay is set before the break and stretches the time between the login and the
        // answer about the tournament, so that the game can begin within it.
        room.Server.Mischief.Delay = TimeSpan.FromSeconds(2);
        room.Server.Mischief.Play("drop");
        room.Await(_ => !Bg.M.player.userLogedIn);
        var back = room.Time.GetUtcNow();
        // Being logged in isn't enough. The game has to be on the screen, although its start was
        // announced while the client couldn't take it in.
        room.Await(_ => Bg.M.player.userLogedIn && Bg.V.HasGame());
        // If it took longer, the player would have lost a game by a clock that was never shown.
        Assert.InRange((room.Time.GetUtcNow() - back).TotalSeconds, 0, 80);
        Assert.Empty(room.First.Client.Problems);
    }

    [Fact]
    public void Who_wins_all_his_games_takes_the_prize()
    {
        using var room = new Room(Quick with { Countdown = 5 }, experience: Experience);
        var before = Bg.M.player.balance;
        BuyIn(room);
        Win(room);
        room.Await(_ => Bg.C.popups.activePopup is TournamentWinGamePopup);
        // The popup names the stage that was just won, not the one that comes next.
        Assert.Equal("SEMI-FINAL", Bg.C.popups.activePopup!.Node.Descendant("mainTitle")!.Get<Label>()!.Text);
        Win(room);
        room.Await(_ => Bg.C.popups.activePopup is TournamentWinPopup);
        Assert.Equal(before - Price + 600, Bg.M.player.balance);

        // The player can enter the same tournament again at once, before the lobby's news.
        room.Live(1);
        // Another message is put behind the result. The button has to lead into the new tournament
        // all the same, without this message staying in front of the waiting room.
        Bg.C.popups.AddPopUp(MessagePopup.Create("lobby quit msg"), fifo: true);
        Assert.True(Seat.Press(Bg.C.popups.activePopup!.Node, "actionButton"));
        room.Await(_ => Bg.V.tourneyWaitingRoom is { isDisplayed: true } && Bg.C.popups.activePopup == null);
        // Two buy-ins and one prize: 600 - 400 leaves 200 more than at the start. Leaving the
        // waiting room gives the second buy-in back, so the check below expects 400 more.
        Assert.Equal(before - 2 * Price + 600, Bg.M.player.balance);
        // Nothing is left of the final that was won.
        Assert.Equal(1, Bg.M.tournament.activeRound!.CurrentSet(0));
        Bg.V.tourneyWaitingRoom!.OnBackButtonClick();
        room.Await(_ => Bg.V.tourneyLobby is { isDisplayed: true });
        Assert.Equal(before - Price + 600, Bg.M.player.balance);
        Assert.Empty(room.First.Client.Problems);
    }

    [Fact]
    public void Who_waits_for_the_others_can_look_on_and_leave()
    {
        using var room = new Room(Quick with { Thinking = Thoughtful });
        BuyIn(room);
        Win(room);
        room.Await(_ => Bg.V.tourneytPyramid is { isDisplayed: true } && Bg.C.popups.activePopup == null);
        var places = Bg.V.tourneytPyramid!.pipsViews.ToList();
        // Skips the winner's place and the two finalists', which may still be empty. The
        // semi-finalists are known from the draw, so each must have a name.
        Assert.DoesNotContain("", places[3..].Select(view => view.Node.Descendant("nameTxt")!.Get<TextField>()!.text));
        var other = places.Single(view => view.model?.type == "G");
        // Checkers that were hit can raise the pip count above that of the start.
        Assert.InRange(other.model!.pips, 1, 15 * 25);
        Assert.EndsWith("more min.", Bg.V.tourneytPyramid.Node.Descendant("countdownText")!.Get<Label>()!.Text);

        Assert.True(Seat.Press(other.Node, "watchBtn"));
        room.Await(_ => Bg.V.HasGame() && Bg.M.game.isWatchGame);
        room.Live(5);
        Bg.V.game!.OnBackButtonClick();
        room.Await(_ => Bg.V.tourneytPyramid is { isDisplayed: true });

        Bg.V.tourneytPyramid!.OnBackButtonClick();
        room.Await(_ => Bg.C.popups.activePopup is ExitGamePopup);
        room.Live(1);
        var exit = Bg.C.popups.activePopup!.Node;
        // Reads the promise and the balance before resigning, because the popup goes away and the
        // coins arrive with that.
        var (cost, before) = (exit.Descendant("popupText0")!.Get<TextField>()!.text, Bg.M.player.balance);
        Assert.True(Seat.Press(exit, "resignBtn"));
        room.Await(_ => Bg.C.popups.activePopup is TournamentLooseLastRoundPopup);
        room.Await(_ => Bg.M.player.balance > before);
        // The amount in the warning is compared with what was really paid, so the text can't
        // promise another sum than the server gives.
        Assert.Contains($"come second and get {Bg.M.player.balance - before} coins", cost);
        Bg.C.popups.activePopup!.OnCloseClick();
        room.Await(_ => Bg.V.lobby is { isDisplayed: true });
        Assert.Empty(room.First.Client.Problems);
    }

    [Fact]
    public void A_match_goes_on_until_somebody_has_the_points()
    {
        using var room = new Room(Quick, experience: Experience);
        room.First.SitDown(Duel);
        room.Await(_ => Bg.V.seriesLobby is { isDisplayed: true, roundsViews.Count: 1 });
        // The first visit shows the rules, which no tooltip may cover.
        room.Live(0.5);
        Assert.DoesNotContain(Bg.V.tooltips.Node.Children, tooltip => tooltip.Active);
        var before = Bg.M.player.balance;
        Assert.True(Seat.Press(Bg.V.seriesLobby!.Node, "buyInBtn"));
        room.Await(_ => Bg.V.seriesFindPlayer is { isDisplayed: true });
        // A plain win is worth one point, which keeps the match open for the games that follow.
        Win(room, isPlain: true);
        room.Await(_ => Bg.C.popups.activePopup is SeriesEndGamePopup);
        var countdown = Bg.C.popups.activePopup!.Node.Descendant("countdownTxt")!.Get<Label>()!;
        // Quick leaves two seconds between games, so the countdown can only be at 2 or 1 when it
        // is read.
        Assert.Matches("The next game starts in [12]", countdown.Text);
        Bg.C.popups.activePopup!.OnCloseClick();
        room.Await(_ => Bg.C.popups.activePopup == null);
        // Between two games the back button must not take the player off the board.
        Bg.V.game!.OnBackButtonClick();
        Assert.True(Bg.V.HasGame());
        var (score, colour) = (Bg.M.tournament.activeRound!.playerWinsCount, Bg.M.game.playerColor);
        room.Server.Mischief.Play("drop");
        room.Await(_ => !Bg.M.player.userLogedIn);
        // As after a restart of the program, the client has to learn the score from the server.
        Bg.M.tournament.activeRound!.playerWinsCount = 0;
        room.Await(_ => Bg.M.player.userLogedIn && Bg.V.HasGame() && !Bg.C.game.gameEnded, Patience);
        // A score of zero couldn't be told from the reset above, and the next check would then
        // prove nothing.
        Assert.True(score > 0);
        Assert.Equal(score, Bg.M.tournament.activeRound!.playerWinsCount);
        // Each of these wins leaves the opponent with no checker borne off, so it counts more than
        // one point and the loop soon ends. The player has to keep his colour through the whole
        // match.
        while (Bg.C.popups.activePopup is not TournamentWinPopup)
        {
            Win(room);
            Assert.Equal(colour, Bg.M.game.playerColor);
            room.Await(_ => Bg.C.popups.activePopup is SeriesEndGamePopup or TournamentWinPopup);
        }
        // The last game may have brought more points than were missing, but the score stops at three.
        Assert.Equal(3, Bg.M.tournament.activeRound!.playerWinsCount);
        Assert.Equal(before - 400 + 800, Bg.M.player.balance);
        Assert.Empty(room.First.Client.Problems);
    }

    /// <summary>The news that the opponent has resigned, and the result, wait behind what the player has opened.</summary>
    [Fact]
    public void The_next_game_of_a_match_begins_without_the_end_of_the_last()
    {
        // Other opponents would join only after a minute, which leaves both persons time to buy in
        // and meet each other.
        using var room = new Room(Quick with { Join = new Span(60, 60) }, persons: 2, experience: Experience);
        foreach (var seat in new[] { room.First, room.Second })
        {
            seat.SitDown(Duel);
            // Waits for this seat alone, as the condition is asked for each client in turn. Its
            // scene is then made current again, because Bg would otherwise give the view of
            // whichever client ran last.
            room.Await(one => one == seat && Bg.V.seriesLobby is { isDisplayed: true });
            room.Live(0.5);
            seat.Client.Stage.Scene.MakeCurrent();
            Assert.True(Seat.Press(Bg.V.seriesLobby!.Node, "buyInBtn"));
        }
        room.Await(seat => seat == room.First && Bg.V.HasGame() && Bg.M.game.dices.Count > 0);
        var last = Bg.M.game.gameId;
        // The first player opens a message of his own, behind which the news about the opponent
        // and the result have to queue.
        Bg.C.popups.ShowPopup(MessagePopup.Create("lobby quit msg"), true, true);
        // Waits until the second player is in the same game. The condition holds for his client,
        // so the resignation that follows comes from him.
        room.Await(seat => seat == room.Second && Bg.V.HasGame() && Bg.M.game.gameId == last);
        Bg.C.game.QuitGame(0, TableGameType.Tournament);
        // A new id and dice on the board show that the next game has begun. By then his own
        // message and all that waited behind it must be gone.
        room.Await(seat => seat == room.First && Bg.M.game.gameId != last && Bg.M.game.dices.Count > 0);
        Assert.Null(Bg.C.popups.activePopup);
        // Another eight seconds, in which a late result of the last game would still come up or
        // throw the player off the board.
        room.Live(8);
        Assert.Equal((0, BgViewState.Game), (Bg.C.popups.queueCount, Bg.V.currentViewState));
    }

    [Fact]
    public void A_won_match_leads_with_a_ticket_to_the_next_round()
    {
        using var room = new Room(Quick, experience: Levels.Start(13), purse: 15_000);
        room.First.SitDown(Masters);
        room.Await(_ => Bg.V.seriesLobby is { isDisplayed: true, roundsViews.Count: 2 });
        room.Live(0.5);
        Assert.True(Seat.Press(Bg.V.seriesLobby!.Node, "buyInBtn"));
        WinMatch(room);
        Assert.IsType<TournamentWinRoundPopup>(Bg.C.popups.activePopup);
        room.Live(1);
        // The button of the popup uses the ticket that was won and leads straight to the search
        // for the next opponent, with no way back through the lobby.
        Assert.True(Seat.Press(Bg.C.popups.activePopup!.Node, "actionButton"));
        room.Await(_ => Bg.V.seriesFindPlayer is { isDisplayed: true });
        WinMatch(room);
        Assert.IsType<TournamentWinPopup>(Bg.C.popups.activePopup);
        // Only a lower limit, since new levels may bring coins on top of the prize. The purse of
        // 15,000 is far below it, so the prize must have been paid.
        Assert.True(Bg.M.player.balance >= 60_000);
        Assert.Empty(room.First.Client.Problems);
    }

    [Fact]
    public void A_used_ticket_doesnt_come_back_when_another_try_is_cancelled()
    {
        // The key under which the server's record keeps the tickets for the second round.
        const int finalRound = 4;
        using var room = new Room(Quick with { Countdown = 5 }, experience: Levels.Start(4), purse: 3000);
        var player = Bg.M.player.user_id;
        // Puts one ticket into the record before the player sits down, so that he can enter the
        // second round without winning the first.
        room.Keep(work => TournamentRecord.Change(work, player, record => record.Tickets[finalRound] = 1));
        room.First.SitDown(Tickets);
        room.Await(_ => Bg.V.tourneyLobby is { isDisplayed: true });
        room.Live(0.5);
        Assert.True(Seat.Press(Bg.V.tourneyLobby!.roundsViews[1].Node, "buyInBtn"));
        room.Await(_ => Bg.V.HasGame() && Bg.C.popups.activePopup == null, Patience);
        Bg.C.game.QuitGame(0, TableGameType.Tournament);
        room.Await(_ => Bg.C.popups.activePopup is TournamentLooseLastRoundPopup);
        room.Live(1);
        // Starts another try from the result. The ticket was used up by the game that was just
        // given up, so this try must not count as paid with it.
        Assert.True(Seat.Press(Bg.C.popups.activePopup!.Node, "actionButton"));
        room.Await(_ => Bg.V.tourneyWaitingRoom is { isDisplayed: true } && Bg.C.popups.activePopup == null);
        Bg.V.tourneyWaitingRoom!.OnBackButtonClick();
        room.Await(_ => Bg.V.tourneyLobby is { isDisplayed: true });
        room.Live(0.5);
        // Cancelling gives back what the try had cost, but a ticket must not appear again. The
        // second round therefore can't be entered, while the first, which takes coins, still can.
        Assert.False(Seat.Press(Bg.V.tourneyLobby!.roundsViews[1].Node, "buyInBtn"));
        Assert.True(Seat.Press(Bg.V.tourneyLobby.roundsViews[0].Node, "buyInBtn"));
    }

    [Fact]
    public void A_place_that_nobody_grants_leaves_a_way_on_from_the_finished_game()
    {
        using var room = new Room(Quick);
        BuyIn(room);
        room.Await(_ => Bg.V.HasGame() && Bg.C.popups.activePopup == null, Patience);
        Bg.C.game.QuitGame(0, TableGameType.Tournament);
        room.Await(_ => Bg.C.popups.activePopup is TournamentLooseLastRoundPopup);
        // Set only now, since the buy-in at the start has to succeed. From here on the server
        // grants no place, and the button of the result must still lead somewhere.
        room.Server.Mischief.Instead["T2"] = "silent";
        room.Live(1);
        Assert.True(Seat.Press(Bg.C.popups.activePopup!.Node, "actionButton"));
        room.Await(_ => Bg.V.tourneyLobby is { isDisplayed: true });
    }

    [Fact]
    public void All_tournaments_are_listed_and_one_that_is_closed_says_what_opens_it()
    {
        using var room = new Room(Quick);
        var popup = TournamentsPopup.Create();
        Bg.C.popups.DisplayPopup(popup, PopupDisplayMode.ShowAndRemove);
        room.Live(1);
        var tables = popup.Node.FindAll<TournamentTableView>(includeInactive: true);
        // Places that are only announced are in the list too, so they are left out of the count.
        Assert.Equal(9, tables.Count(table => !table.tableModel.IsComingSoon()));
        Assert.Equal("LISBON CUP", tables[0].tableModel.touramentName);
        // Four players, a match to 3 points, and a final round for the winners of four.
        Assert.Equal([4, 3, 16], tables.Take(3).Select(table => table.tableModel.numOfPlayers));
        Assert.Equal([false, true], tables.Take(2).Select(table => table.IsLevelLocked()));

        // A new level opens the second one, which glows when the list is next shown.
        popup.Close();
        // Hands the client the news of level 2 as if the server had sent it. The first list is
        // closed before that, and a new one is created, because the glow belongs to the next
        // showing.
        Bg.C.commander.ExecuteCommand(QuillmarMessages.Create("LB", QuillmarMessages.Group(2, 40, 82), 150, 0, 0, 50));
        room.Live(1);
        popup = TournamentsPopup.Create();
        Bg.C.popups.DisplayPopup(popup, PopupDisplayMode.ShowAndRemove);
        room.Live(1);
        tables = popup.Node.FindAll<TournamentTableView>(includeInactive: true);
        // Only the second tournament may glow. The first was open before, and the later ones stay
        // closed.
        Assert.Equal([1], tables.Index().Where(one => IsGlowing(one.Item)).Select(one => one.Index));
        Assert.Empty(room.First.Client.Problems);

        // A table without this node counts as not glowing, just like one whose node is inactive.
        static bool IsGlowing(TournamentTableView table) =>
            table.Node.Descendant("unlockHighlight") is { Active: true };
    }

    /// <summary>Lets the player win games until the match is won.</summary>
    private static void WinMatch(Room room)
    {
        // A match takes at least one game, so the condition is checked afterwards. The celebration
        // of a new level may cover the result and is closed first; the loop then goes on while the
        // popup only announces another game. On return the popup of the won round or match is in
        // front.
        do
        {
            Win(room);
            room.Await(_ => Bg.C.popups.activePopup is SeriesEndGamePopup or CupWonPopupBase or LevelUpLobbyPopup);
            if (Bg.C.popups.activePopup is LevelUpLobbyPopup level)
            {
                level.OnCloseClick();
                room.Await(_ => Bg.C.popups.activePopup is SeriesEndGamePopup or CupWonPopupBase);
            }
        } while (Bg.C.popups.activePopup is SeriesEndGamePopup);
    }

    /// <summary>Lets the player win the current game, by leaving only one checker that is then borne off.</summary>
    private static void Win(Room room, bool isPlain = false)
    {
        // The last game may still be on the screen, so the wait is for one that hasn't ended. This
        // lets callers win game after game without waiting in between.
        room.Await(_ => Bg.V.HasGame() && !Bg.C.game.gameEnded, Patience);
        var game = Bg.M.game;
        // Waits for the moment before the player's dice are thrown. The first turn of a game has none, since it uses the opening
        // throw, so it is played first.
        room.Await(
            seat =>
            {
                // Having no dice on his own turn means that the player has yet to throw, so the
                // board can be changed without leaving dice that were meant for the old position.
                if (game is { isPlayersTurn: true, dices.Count: 0, globalTurnsCount: > 1 })
                    return true;
                seat.Act();
                return false;
            },
            Patience
        );
        // Both sides keep their fifteen checkers. The player has one left on his last point, so
        // any throw bears it off. The opponent has all fifteen on the board, which counts more
        // than a single game; a plain win moves one of them off, so that it counts just one point.
        var (own, their) = (new Checkers(), new Checkers());
        (own[1], own[Checkers.Off], their[20]) = (1, 14, 15);
        if (isPlain)
            (their[20], their[Checkers.Off]) = (14, 1);
        var side = game.playerColor == BgColor.White ? Side.White : Side.Black;
        // Both counts are written from their owner's view and have to be turned into the one board
        // that the client knows, which depends on the player's colour.
        var board = BoardCounts.Of(new Board { Own = own, Their = their }, side);
        Bg.C.comms.Send(BgMessages.Create<SetBoardCommand>(1000, board));
        // The board goes to the server and comes back from there. Playing on before the client
        // shows it would make moves from the old position.
        room.Await(_ => game.checkers.SequenceEqual(board));
        room.Play(_ => Bg.C.game.gameEnded);
    }

    /// <summary>
    /// Enters the cup and returns in the waiting room, with the price paid and no game begun. Tests
    /// that need the balance from before have to read it before this call.
    /// </summary>
    private static void BuyIn(Room room)
    {
        room.First.SitDown(Cup);
        room.Await(_ => Bg.V.tourneyLobby is { isDisplayed: true, roundsViews.Count: 1 });
        Assert.True(Seat.Press(Bg.V.tourneyLobby!.Node, "buyInBtn"));
        room.Await(_ => Bg.V.tourneyWaitingRoom is { isDisplayed: true });
    }
}
