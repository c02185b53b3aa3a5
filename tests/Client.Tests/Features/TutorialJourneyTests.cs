/*
 * Plays the tutorial with a real client and the local server, from the newcomer's question to the
 * lessons, the lounge and the chest. A test that needs a certain lesson has `SetPupil` write it
 * into the server's store, mostly by way of `Begin`, which can also lead into the game. `Attend`
 * then lets a `Pupil` do what is lit until a condition holds, while `_room` moves the time on. The
 * popup, the game and the models are shared through `Bg` and change under way, so they are read
 * anew, and a view is kept just to see that another has replaced it.
 */
using Kestrune.LocalServer;
using Kestrune.LocalServer.Features;
using SkiaSharp;
using Room = Kestrune.Client.Tests.Game.Room;
using Seat = Kestrune.Client.Tests.Game.Seat;

namespace Kestrune.Client.Tests.Features;

/// <summary>
/// A new player with a whole client and the local server: from the first question through the lessons to the chest.
/// </summary>
public sealed class TutorialJourneyTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new object of the class for each test, so each has a room, a server and a
    /// newcomer of its own. `Teaching.Choice` makes the client start with the question what the
    /// player knows.
    /// </summary>
    private readonly Room _room = new(Pace.Instant, newcomers: Teaching.Choice);

    private static SchoolingController Schooling => Bg.C.schooling;

    /// <summary>
    /// Read anew at each use. A condition such as `Popup is SignInPopup &amp;&amp; Seat.Press(...)`
    /// therefore presses nothing until the right popup is there, and an `Await` around it tries
    /// again until the press succeeds.
    /// </summary>
    private static BgPopupBase? Popup => Bg.C.popups.activePopup;

    private Sounds Sounds => _room.First.Client.Stage.Scene.System<Sounds>();

    /// <summary>
    /// Runs after each test, so a problem that the client has noted makes a test fail even if its
    /// own checks went well.
    /// </summary>
    public void Dispose()
    {
        Assert.Empty(_room.First.Client.Problems);
        _room.Dispose();
    }

    /// <summary>
    /// What each lesson says and which checker it lights, with one tap for a move and with two. The pupil does what is lit, and
    /// finds that nothing else can be done.
    /// </summary>
    [Theory]
    [InlineData(
        Teaching.Onboarding,
        1,
        true,
        "TURN_1_MOVE_1_SINGLE_CLICK_CHECKER:12 TURN_1_MOVE_2:12 CLICK_DONE ADVANCE_ALL_YOUR_CHECKERS:12 BEAR_OFF:6"
    )]
    [InlineData(
        Teaching.Onboarding,
        1,
        false,
        "TURN_1_MOVE_1_DOUBLE_CLICK_CHECKER_PART_1:12 TURN_1_MOVE_1_DOUBLE_CLICK_CHECKER_PART_2 TURN_1_MOVE_2:12 CLICK_DONE ADVANCE_ALL_YOUR_CHECKERS:12 BEAR_OFF:6"
    )]
    [InlineData(Teaching.Onboarding, 2, true, "DOUBLE")]
    [InlineData(Teaching.Onboarding, 3, true, "TURN_1_MOVE_1:13 OPPONENT_BAR OPPONENT_BAR_2 TURN_1_MOVE_2:9")]
    [InlineData(Teaching.Onboarding, 3, false, "TURN_1_MOVE_1:13 OPPONENT_BAR OPPONENT_BAR_2 TURN_1_MOVE_2:9")]
    [InlineData(
        Teaching.Onboarding,
        4,
        true,
        "TURN_1_MOVE_1_DRAG_CHECKER TURN_1_MOVE_2_PLAY_HAND PLAYER_BEING_EATEN:bar"
    )]
    [InlineData(
        Teaching.Onboarding,
        4,
        false,
        "TURN_1_MOVE_1_DRAG_CHECKER TURN_1_MOVE_2_PLAY_HAND PLAYER_BEING_EATEN:bar"
    )]
    [InlineData(Teaching.Onboarding, 5, true, "BRENNIC_MESSAGE TURN_1_MOVE_1:8 TURN_1_MOVE_2:6")]
    [InlineData(Teaching.Short, 1, true, "TURN_1_MOVE_1_SINGLE_CLICK_CHECKER:13 TURN_1_MOVE_2:8 CLICK_DONE")]
    [InlineData(
        Teaching.Alternative,
        1,
        false,
        "TURN_1_MOVE_1_DOUBLE_CLICK_CHECKER_PART_1:13 TURN_1_MOVE_1_DOUBLE_CLICK_CHECKER_PART_2 TURN_1_MOVE_2:8 CLICK_DONE"
    )]
    [InlineData(Teaching.TwoGames, 1, true, "TURN_1_MOVE_1:13 TURN_1_MOVE_2:8 AFTER_FIRST_DONE")]
    [InlineData(Teaching.TwoGames, 1, false, "TURN_1_MOVE_1:13 TURN_1_MOVE_2:8 AFTER_FIRST_DONE")]
    public void Each_lesson_says_its_texts_in_order(Teaching teaching, int stage, bool isSingleTap, string speeches)
    {
        // The way of tapping is stored for each player, so the player must be logged in. It also has to be set before the first
        // text.
        _room.Await(_ => Popup is SchoolingFirstTimeLoadPopup);
        Bg.M.tapMethod.isSingleTap = isSingleTap;
        Begin(stage, teaching: teaching);
        // Each word is the key of a text, followed by a colon and the place of the lit checker if
        // there is one. "OPPONENT_BAR" lights none, "TURN_1_MOVE_2:9" lights the one on point 9,
        // and "PLAYER_BEING_EATEN:bar" the one on the bar.
        var expected = speeches.Split(' ');
        // A move before the first text would switch the player to two taps, and so change the texts.
        var pupil = new Pupil(_room.First, waits: speeches.StartsWith("TURN_1", StringComparison.Ordinal));
        Attend(pupil, () => pupil.Heard.Count >= expected.Length);
        Assert.Equal(expected, pupil.Heard);
        var turn = Bg.M.game.globalTurnsCount;
        // A checker that has entered from the bar can be taken back, like the next one.
        if (speeches.EndsWith("bar", StringComparison.Ordinal))
            Attend(
                pupil,
                () =>
                    Bg.M.game.globalTurnsCount > turn
                    || Bg.V.game!.Node.Descendant("undoButton") is { IsActiveInTree: true }
            );
        // The count must be the same as when the last text was heard. In a lesson that ends at the
        // bar, the pupil has made a move since then, and the turn must still be open, or nothing
        // could be taken back.
        Assert.Equal(turn, Bg.M.game.globalTurnsCount);
        // After the last text, the game can be played on.
        Attend(pupil, () => Bg.M.game.globalTurnsCount > turn + 2 || Popup is SchoolingEndGameSummaryPopup);
    }

    [Fact]
    public void A_won_lesson_leads_through_the_lounge_to_the_next_one()
    {
        // The first lesson begins without the lounge, so the lounge can come up here for the first
        // time after the win.
        Begin(1);
        var pupil = new Pupil(_room.First);
        Attend(pupil, () => Popup is SchoolingEndGameSummaryPopup);
        Assert.Equal(1, Schooling.currentTierOrder);
        _room.Live(1);
        Assert.True(Seat.Press(Popup!.Node, "nextBtn"));
        // One click is enough to get to the next lesson.
        Attend(pupil, () => Bg.M.game.tutorialModel?.tierOrderId == 2 && Bg.V.HasGame());
        // The sounds run from the summary through the lounge to the opponent of the next game.
        // They must follow one another without a gap, so a second click on the way would be heard
        // here.
        AssertHeard(
            "WIN player_step_progress NEW_BUTTON_CLICK curtain_open tower_slide player_step_progress tooltip_appear tooltip_appear play_button_clicked OPPONENT_FOUND"
        );
    }

    [Fact]
    public void The_chest_is_paid_once_and_then_the_tutorial_is_over()
    {
        // The coins are noted before the chest is opened, as the client may count its content at
        // any time after that.
        var coins = Bg.M.player.balance;
        // Music is turned on so that its name can tell when the lounge's music gives way to that
        // of the lobby.
        Bg.C.sound.bgMusicOn = true;
        var pupil = OpenChest();
        Assert.Equal("tutorial-schooling_ambient", Sounds.MusicName);
        Attend(pupil, () => Popup is SchoolingPopup && Seat.Press(Popup.Node, "exitButton"));
        Attend(pupil, () => Popup == null);
        _room.Live(4);
        Assert.Equal(coins + 2500, Bg.M.player.balance);
        // The server's account is checked as well as the client's number. A chest paid twice would
        // show 5000 more on the side that counted it twice.
        Assert.Equal(coins + 2500, _room.Keep(work => LocalServer.Accounts.Read(work, Bg.M.player.user_id)).Coins);
        _room.Await(_ => Bg.V.lobby is { isDisplayed: true } && !Schooling.isTutorialActive);
        Assert.False(Bg.V.schoolingLayer.Active);
        Assert.Equal("BG_MUSIC", Sounds.MusicName);
        AssertHeard(
            "tooltip_appear tooltip_appear win_view_chest_appear NEW_BUTTON_CLICK win_view_chest_open play_button_clicked"
        );
    }

    [Fact]
    public void The_content_of_the_chest_counts_though_the_lounge_closes_too_soon()
    {
        var coins = Bg.M.player.balance;
        OpenChest();
        _room.Await(_ => Popup!.Node.Descendant("exitButton")!.IsActiveInTree);
        // The lounge is closed from outside as soon as its exit button can be seen, and that
        // button isn't pressed. The 2500 coins have to be counted all the same.
        Bg.C.popups.ClearSeenPopups();
        _room.Await(_ => Popup == null);
        _room.Live(1);
        Assert.Equal(coins + 2500, Bg.M.player.balance);
    }

    [Fact]
    public void Won_lessons_can_be_played_again_but_bring_nothing_more()
    {
        SetPupil(
            new()
            {
                Teaching = Teaching.Onboarding,
                Stage = 5,
                Status = "A",
            }
        );
        // The lobby must have come to rest and its button to the lessons must be hidden. That
        // leaves the way through the settings and the help, which the test takes next.
        _room.Await(_ =>
            Popup == null
            && Bg.V.lobby is { isDisplayed: true } lobby
            && !lobby.Node.Find<MetaSchoolingButton>()!.isShown
        );
        var coins = Bg.M.player.balance;
        // Replaces what opens pages in a browser, so that the help can't open one on the machine
        // that runs the tests.
        Browser.Opener = _ => true;
        Bg.C.popups.ShowPopup(SettingsPopupNew.Create(), true, true);
        _room.Await(_ => Popup is SettingsPopupNew { isDisplayed: true });
        Popup!.Node.Find<FAQButtonView>()!.Node.Get<Button>()!.Click();
        _room.Await(_ => Popup is HelpPopup && Seat.Press(Popup.Node, "lessons"));
        _room.Await(_ => Popup is SchoolingPopup);
        _room.Live(1);
        // The third button, at index 2, belongs to the third lesson, which is checked after the
        // game by its order of 3.
        Popup!.Node.Descendant("againButtons")!.Children[2].Get<Button>()!.Click();
        Attend(new Pupil(_room.First), () => Popup is SchoolingEndGameSummaryPopup);
        Assert.Equal((3, coins), (Bg.M.game.tutorialModel!.tierOrderId, Bg.M.player.balance));
        _room.Await(_ => Seat.Press(Popup!.Node, "nextBtn"));
        _room.Await(_ => Popup is SchoolingPopup);
        Schooling.OnBackClick();
        _room.Await(_ => Popup == null && Bg.V.lobby is { isDisplayed: true });
        Assert.False(Bg.V.schoolingLayer.Active);
        // The server's account is read too, since a payment there might not have reached the
        // client yet.
        Assert.Equal(coins, _room.Keep(work => LocalServer.Accounts.Read(work, Bg.M.player.user_id)).Coins);
    }

    [Fact]
    public void A_first_lesson_that_doesnt_open_can_be_asked_for_again()
    {
        _room.Await(_ => Popup is SchoolingFirstTimeLoadPopup);
        // The answer is held back before the button is pressed. After twelve seconds without a
        // game, the same popup must still take a press, and the second request is answered as
        // usual.
        _room.Server.Mischief.Instead["LZ"] = "silent";
        Assert.True(Seat.Press(Popup!.Node, "newPlayerBtn"));
        _room.Live(12);
        Assert.False(Bg.V.HasGame());
        _room.Server.Mischief.Instead.Remove("LZ", out _);
        Assert.True(Seat.Press(Popup!.Node, "newPlayerBtn"));
        _room.Await(_ => Bg.V.HasGame());
    }

    [Fact]
    public void Who_knows_the_game_needs_one_click_and_is_never_asked_again()
    {
        _room.Await(_ => Popup is SchoolingFirstTimeLoadPopup);
        Assert.True(Seat.Press(Popup!.Node, "proPlayerBtn"));
        _room.Await(_ => Bg.V.HasGame());
        // The player gets a usual game, and no lesson.
        Assert.False(Bg.C.game.IsTutorial());
        // The quick way in leads to the first table of the lobby, which is also where the
        // tutorial's last game leads.
        Assert.Equal(Bg.M.lobby.GetFirstTable()!.id, Bg.M.gameCollection.tableId);
        _room.PlayShortGame(() => Bg.C.game.IsSummaryDisplayed());
        Bg.C.popups.ClosePopUp();
        _room.Await(_ => Bg.V.lobby is { isDisplayed: true });
        Assert.False(Schooling.isTutorialActive);
        // The new level could make the lobby show something, but it mustn't be the tutorial.
        Assert.False(Popup is SchoolingPopup or SchoolingFirstTimeLoadPopup);
        // The lessons can still be opened from the lobby.
        Assert.True(Bg.V.lobby!.Node.Find<MetaSchoolingButton>()!.isShown);
        Schooling.OpenPopup();
        _room.Await(_ => Bg.M.game.tutorialModel?.tierOrderId == 1 && Bg.C.game.IsTutorial());
    }

    /// <summary>The player's clock runs out while the connection is lost.</summary>
    [Fact]
    public void Who_knows_the_game_and_loses_it_from_afar_reads_so_and_gets_no_lesson()
    {
        _room.Await(_ => Popup is SchoolingFirstTimeLoadPopup && Seat.Press(Popup.Node, "proPlayerBtn"));
        // The game has to stand at the player's turn with dice on the board, or it would be the
        // opponent's clock that runs out.
        _room.Play(_ => Bg.V.HasGame() && Bg.M.game is { isPlayersTurn: true, dices.Count: > 0 });
        // Coins and bet are noted while the connection still holds. If the player has 1000 coins
        // and the bet is 100, the summary must leave 900 and show a balance of -100.
        var (coins, bet) = (Bg.M.player.balance, Bg.M.game.gameBet);
        _room.LoseConnection(seconds: 300);
        _room.Await(_ => Popup is SummaryLosePopup { isDisplayed: true });
        Assert.Equal((coins - bet, -bet), (Bg.M.player.balance, Bg.M.game.gameBalance));
        // Nobody knows whether the opponent still waits for another game.
        Assert.False(Popup!.Node.Descendant("rematchBtn")!.Get<Button>()!.Interactable);
        Popup.OnCloseClick();
        _room.Await(_ => Bg.V.lobby is { isDisplayed: true });
        _room.Live(5);
        Assert.False(Bg.V.HasGame() || Schooling.isTutorialActive || Bg.V.schoolingLayer.Active);
    }

    /// <summary>The lesson has begun on the server, but the client hears of it only after the next login.</summary>
    [Fact]
    public void A_lesson_that_began_unheard_is_shown_without_the_lounge()
    {
        // The pupil is put at the second lesson without starting it, because the server's odd
        // answer must be in place before the play button is pressed.
        Begin(2, isPlaying: false);
        _room.Server.Mischief.Instead["L2"] = "unheard";
        Attend(new Pupil(_room.First), () => Popup is SchoolingPopup && Seat.Press(Popup.Node, "playButton"));
        _room.Await(_ => !Bg.M.player.userLogedIn);
        // The mischief ends once the client has lost its login. The next login can then tell it of
        // the game that has already begun.
        _room.Server.Mischief.Stop();
        _room.Await(_ => Bg.V.HasGame());
        // Five seconds give a late lounge the time to lay itself over the game, which is checked
        // next.
        _room.Live(5);
        Assert.True(Bg.V.HasGame() && Popup is not SchoolingPopup && !Bg.V.schoolingLayer.Active);
    }

    [Fact]
    public void Who_has_played_before_may_sign_in_or_think_better_of_it()
    {
        // Signing in could open a browser, so the opener is replaced before the first button is
        // pressed.
        Browser.Opener = _ => true;
        _room.Await(_ => Popup is SchoolingFirstTimeLoadPopup && Seat.Press(Popup.Node, "alreadyHaveUserBtn"));
        Assert.True(Seat.Press(Popup!.Node, "facebookConnectButton"));
        _room.Await(_ => Popup is SignInPopup && Seat.Press(Popup.Node, "cancel"));
        _room.Await(_ => Popup is SchoolingFirstTimeLoadPopup && Seat.Press(Popup.Node, "continueAsGuestButton"));
        Assert.True(Seat.Press(Popup!.Node, "newPlayerBtn"));
        _room.Await(_ => Bg.C.game.IsTutorial());
    }

    /// <summary>Whoever deletes their only account goes on as a newcomer.</summary>
    [Fact]
    public void Whoever_has_deleted_their_account_reads_so_before_they_are_asked_what_they_know()
    {
        // The id is noted before the account goes, since a different id is what shows that the
        // client has become a newcomer.
        var player = Bg.M.player.user_id;
        _room.Await(_ => Popup is SchoolingFirstTimeLoadPopup);
        Bg.C.popups.DisplayPopup(DeleteAccountPopup.Create(), PopupDisplayMode.ShowAndRemove);
        _room.Await(_ => Popup is DeleteAccountPopup && Seat.Press(Popup.Node, "deleteBtn"));
        // The popup asks for a code that it shows itself, so the code is read from there and typed
        // in. The same button is then pressed a second time, as soon as it can be.
        Popup!.Node.Find<TextInput>()!.OnText(Popup.Node.Descendant("code")!.Get<TextField>()!.text);
        _room.Await(_ => Seat.Press(Popup.Node, "deleteBtn"));
        _room.Await(_ => Bg.M.player.user_id != player && Popup is MessagePopup { isDisplayed: true });
        _room.Live(3);
        Popup!.OnCloseClick();
        _room.Await(_ => Popup is SchoolingFirstTimeLoadPopup && Seat.Press(Popup.Node, "newPlayerBtn"));
        _room.Await(_ => Bg.C.game.IsTutorial());
    }

    [Fact]
    public void The_second_game_waits_in_the_lobby_and_leads_to_the_others()
    {
        SetPupil(new() { Teaching = Teaching.TwoGames, Stage = 2 });
        var table = Bg.V.lobby!.roomGroupView.rooms[0].roomTables.Values.First();
        var playNow = Bg.M.text.GetText("schooling new alternative lobby play now");
        // The first table carries a text of the tutorial in the place of its bet. The wait for it
        // shows that the lobby has taken the second lesson in.
        _room.Await(_ => table.Node.Descendant("betAmountTxt")!.Get<TextField>()!.text == playNow);
        _room.Await(_ => !Bg.V.schoolingLayer.Active);
        Assert.True(Seat.Press(table.Node, "playButton"));
        _room.Await(_ => Bg.M.game.tutorialModel?.tierOrderId == 2 && Bg.V.HasGame());
        _room.PlayShortGame(() => Bg.C.game.IsSummaryDisplayed());
        _room.Live(5);
        Assert.True(Seat.Press(Bg.C.game.GetSummary()!.Node, "newGameBtn"));
        // The lesson and its summary can still be there just after the click, and `HasGame` alone
        // would be true for them. The three conditions together hold when the usual game has taken
        // their place.
        _room.Await(_ => Bg.M.game.tutorialModel == null && Bg.V.HasGame() && !Bg.C.game.IsSummaryDisplayed());
        Assert.Equal(Bg.M.lobby.GetFirstTable()!.id, Bg.M.gameCollection.tableId);
        // Lessons are played with the light checkers, and so is the first usual game.
        Assert.Equal(BgColor.White, Bg.M.game.playerColor);
    }

    [Fact]
    public void Whoever_doesnt_want_to_learn_on_comes_to_the_lobby_and_may_change_his_mind()
    {
        // The lesson isn't started, so the lounge stays open with the teacher's words.
        Begin(2, isPlaying: false);
        _room.Await(_ => Popup?.Node.Find<SchoolingLoungeSequenceView>() is { isDisplayed: true });
        // Nothing begins before the player has read what the teacher says.
        _room.Live(10);
        Assert.True(Popup!.Node.Find<SchoolingLoungeSequenceView>()!.isDisplayed);
        Schooling.OnClickSkipTutorial(false);
        _room.Await(_ => Popup == null && Bg.V.lobby is { isDisplayed: true });
        Assert.False(Bg.V.schoolingLayer.Active);
        // The lobby shows the player a first table, but the way back to the lessons stays open.
        var introduction = Bg.V.lobby!.Node.Find<FtueLobbyView>(includeInactive: true)!.Node;
        _room.Await(_ => introduction.Active);
        // It still does at a higher level, at which events would otherwise stand where the teacher is.
        var player = Bg.M.player.user_id;
        // The experience is changed in the server's account, and the test then waits until the
        // client has level 9 by itself.
        _room.Keep(work => LocalServer.Accounts.Change(work, player, account => account.Experience = Levels.Start(9)));
        _room.Await(_ => Popup == null && Bg.V.lobby is { isDisplayed: true } && Bg.M.player.level == 9);
        var events = Bg.V.lobby!.sideGamesContainer;
        // The events are in place when the topical one hangs under "right". Before that, a press
        // could hit the tutorial's button while the lobby is still being arranged.
        _room.Await(_ => events.Descendant("topical")!.Parent!.Name == "right");
        Assert.True(Seat.Press(events.Descendant("tutorial")!, "btn"));
        _room.Await(_ => Popup is SchoolingPopup);
    }

    [Fact]
    public void Whoever_clicks_what_has_to_be_dragged_or_can_t_go_is_shown_how()
    {
        Begin(4);
        Bg.M.tapMethod.isSingleTap = true;
        var pupil = new Pupil(_room.First);
        _room.Await(_ => Pupil.IsTold("TURN_1_MOVE_1_DRAG_CHECKER"));
        var (board, lesson) = (Bg.V.game!.board, Bg.V.game.Node.Find<SchoolingTooltipGameView>()!.Node);
        var (ghost, hand) = (lesson.Descendant("ghostChecker")!, lesson.Descendant("hand")!);
        // The last checker of point 13 is where the ghost sets out, so its centre serves as the
        // start for both distances.
        var start = board.GetTriangle(13)!.area.GetLast()!.WorldCenter;
        // After this time, the ghost checker rests at the end of its way.
        _room.Live(2.5);
        Assert.True(SKPoint.Distance(start, ghost.WorldCenter) > 100);
        _room.First.Tap(start);
        // A tap on the checker begins the ghost's way anew: it was more than 100 away from the
        // start and must now be within 20.
        Assert.True(SKPoint.Distance(start, ghost.WorldCenter) < 20);

        Attend(pupil, () => Pupil.IsTold("TURN_1_MOVE_2_PLAY_HAND"));
        _room.Live(1);
        // A tap beside the checkers takes the hand away, so that its return after the next tap can
        // be seen.
        _room.First.Tap(new(400, 300));
        _room.Live(1);
        Assert.False(hand.IsActiveInTree);
        // Looks for a point with the player's checkers from which none can be dragged now. A tap
        // on such a checker must bring the hand back.
        var stuck = board
            .GetTriangles()
            .First(point => point.GetCheckerColor() == Bg.M.game.playerColor && !point.area.CanDrag());
        _room.First.Tap(stuck.area.GetLast()!.WorldCenter);
        _room.Live(0.5);
        Assert.True(hand.IsActiveInTree);
    }

    [Fact]
    public void After_the_first_checker_off_the_board_a_hand_shows_what_else_can_go()
    {
        // The popup shows that the player is logged in, and the way of tapping is stored for each
        // player. It is set before `Begin`, so the first text already follows it.
        _room.Await(_ => Popup is SchoolingFirstTimeLoadPopup);
        Bg.M.tapMethod.isSingleTap = true;
        Begin(1);
        var pupil = new Pupil(_room.First);
        // The text alone isn't enough: one valid die left means that the other has been used and
        // the first checker is off.
        Attend(pupil, () => pupil.Heard.LastOrDefault() == "BEAR_OFF:6" && Bg.M.game.validDices.Count == 1);
        _room.Live(0.5);
        var (board, lesson) = (Bg.V.game!.board, Bg.V.game.Node.Find<SchoolingTooltipGameView>()!.Node);
        var (ring, hand) = (lesson.Descendant("checkerRing")!, lesson.Descendant("hand")!);
        Assert.True(hand.IsActiveInTree);
        // The other die also takes a checker off, though it could move one on the board instead.
        Assert.Equal(4, board.GetTriangles().First(point => point.area.Contains(ring.WorldCenter)).id);
    }

    [Fact]
    public void The_moves_of_a_double_are_counted_down_to_the_last_also_when_it_leads_off_the_board()
    {
        // The dice are played by hand here, as the pupil would give no time to count the moves
        // that are left.
        Begin(2);
        var pupil = new Pupil(_room.First);
        _room.Await(
            _ =>
            {
                // The pupil would play the throw as soon as the introduction has left.
                if (
                    Bg.M.game is { isPlayersTurn: true, dices.Count: > 0 }
                    && Bg.V.game is { isDisplayed: true } table
                    && table.Node.Find<InGameStartingSequenceView>() == null
                )
                    return true;
                pupil.Act();
                return false;
            },
            300
        );
        _room.Live(2);
        // With two taps, a move is the checker and then its target, which is how `Move` plays.
        Bg.M.tapMethod.isSingleTap = false;
        // The first throw is played with a four, from 10 to 6, and a two, from 8 to 6. The pupil
        // then goes on until the double is explained.
        Move(10, 6);
        Move(8, 6);
        Attend(pupil, () => pupil.Heard.Contains("DOUBLE"));
        // The double is four moves of five points. Three are made here, so one mark must still be
        // lit before the last checker leaves from point 5.
        Move(10, 5);
        Move(7, 2);
        Move(7, 2);
        var left = Bg.V.game!.Node.Descendant("remainingMovesOn")!;
        Assert.Equal(1, left.Children.Count(move => move.Active));
        Move(5, 0);
        _room.Await(_ => left.Children.All(move => !move.Active));
        Assert.Empty(Bg.M.game.validDices);

        // Moves one checker of the player from one point to another, where 0 stands for the place
        // beside the board. The number of checkers on the first point tells whether it worked, so
        // that point mustn't be empty.
        void Move(int from, int to)
        {
            _room.Live(1);
            var board = Bg.V.game!.board;
            var start = board.GetTriangle(from)!.area;
            var target = to == 0 ? board.bearing.player.area : board.GetTriangle(to)!.area;
            var before = start.elementCount;
            // On a busy machine, the server's answer that lets the pupil move may come later.
            _room.Await(_ =>
            {
                // Both taps are repeated every half second until a checker has left the point. The
                // loop ends at the first success, so no second checker is sent after it.
                _room.First.Tap(start.GetLast()!.WorldCenter);
                _room.First.Tap(target.container.WorldCenter);
                _room.First.Client.Stage.Run(0.5);
                return start.elementCount < before;
            });
            _room.Live(1);
        }
    }

    [Theory]
    [InlineData(true, true)]
    [InlineData(true, false)]
    [InlineData(false, true)]
    [InlineData(false, false)]
    public void While_the_teacher_explains_no_clock_is_seen_and_the_lesson_can_be_left(bool isIntroduction, bool hasKey)
    {
        Begin(1);
        // The clock is looked at in two moments: while the introduction is shown, which needs no
        // pupil, and while a text is open, to which a pupil has to play.
        if (isIntroduction)
            _room.Await(_ => IsIntroduced());
        else
            Attend(
                new Pupil(_room.First),
                () => Bg.V.game!.Node.Find<SchoolingTooltipGameView>()?.hasActiveTooltip == true
            );
        _room.Live(1);
        Assert.False(Bg.V.game!.headerBar.playerTimer.horizontalTimer.Node.Descendant("timerText")!.IsActiveInTree);
        // The key and the button must lead to the same question, so the steps after this are
        // shared.
        if (hasKey)
            _room.First.Client.Stage.Scene.System<Keyboard>().Down(Key.Escape);
        else
            _room.First.Tap(Bg.V.game.footer.Node.Descendant("resignButton")!.WorldCenter);
        _room.Await(_ => Popup is ExitGamePopup && Seat.Press(Popup.Node, "resignBtn"));
        _room.Await(_ => Popup is SchoolingEndGameSummaryPopup && Seat.Press(Popup.Node, "quitTutorialBtn"));
        // A player who has resigned isn't asked once more.
        _room.Await(_ => !Bg.V.HasGame() && Schooling.tutorialStatus == SchoolingLounge.STATE_SKIP);
    }

    [Fact]
    public void Settings_and_sound_can_be_changed_while_the_teacher_speaks()
    {
        Begin(3);
        // The pupil acts no more once this text is there. Otherwise it would tap the text away
        // before the buttons are tried.
        Attend(new Pupil(_room.First), () => Pupil.IsTold("OPPONENT_BAR"));
        _room.Live(1);
        var isMuted = Bg.C.sound.isMuted;
        Tap("muteBtn");
        Assert.NotEqual(isMuted, Bg.C.sound.isMuted);
        Tap("settingBtn");
        Assert.IsType<SettingsPopupNew>(Popup);
        Popup.OnCloseClick();
        _room.Await(_ => Popup == null);
        // The taps on the buttons and the closed settings mustn't count as taps on the text. A tap
        // on the board then leads to the next one.
        Assert.True(Pupil.IsTold("OPPONENT_BAR"));
        _room.First.Tap(new(400, 300));
        _room.Await(_ => Pupil.IsTold("OPPONENT_BAR_2"), 2);

        void Tap(string button)
        {
            _room.First.Tap(Bg.V.game!.footer.Node.Descendant(button)!.WorldCenter);
            _room.Live(0.3);
        }
    }

    /// <summary>
    /// The window was minimised, the connection lost, or the program started anew, which then knows no throws. Before the
    /// introduction, the first throw hasn't even been asked for.
    /// </summary>
    [Theory]
    [InlineData("drop before")]
    [InlineData("minimise")]
    [InlineData("drop")]
    [InlineData("start")]
    public void Whoever_was_away_before_the_first_move_sees_the_introduction_again(string how)
    {
        Begin(1);
        // In the first case the test goes on as soon as there is a game, and in the others when
        // the introduction is seen.
        _room.Await(_ => how == "drop before" ? Bg.V.HasGame() : IsIntroduced());
        _room.Live(1);
        // The view is kept to tell the new one from it, since a game that is merely displayed
        // could still be the old one.
        var view = Bg.V.game;
        if (how == "minimise")
        {
            var scene = _room.First.Client.Stage.Scene;
            // While the scene is paused, the room lives on for seven seconds, so the client comes
            // back to a game that has moved on without it.
            scene.Pause(true);
            _room.Live(7);
            scene.Pause(false);
        }
        else
        {
            // A program started anew knows no throws, so the list is emptied before the connection
            // breaks. The client then has to get them from the server.
            if (how == "start")
                Bg.M.game.fullDiceArr = [];
            _room.Server.Mischief.Play("drop");
        }
        _room.Await(_ => Bg.V.game is { isDisplayed: true } shown && shown != view && Popup == null);
        _room.Await(_ => IsIntroduced());
        _room.Await(_ => Bg.M.game.dices.Count > 0);
        // This pupil waits for the first text before it moves. A quick move would hide whether the
        // lesson begins at its first text again.
        var pupil = new Pupil(_room.First, waits: true);
        Attend(pupil, () => Bg.M.game.globalTurnsCount > 2);
        Assert.StartsWith("TURN_1_MOVE_1", pupil.Heard[0]);
    }

    /// <summary>The connection breaks, and the client comes back into the lesson at the same place.</summary>
    [Theory]
    [InlineData(1, "TURN_1_MOVE_2")]
    [InlineData(3, "OPPONENT_BAR")]
    [InlineData(4, "TURN_1_MOVE_2_PLAY_HAND")]
    [InlineData(5, "TURN_1_MOVE_1")]
    public void A_broken_connection_takes_up_the_lesson_where_it_was(int stage, string speech)
    {
        Begin(stage);
        Bg.M.tapMethod.isSingleTap = true;
        var pupil = new Pupil(_room.First);
        Attend(pupil, () => Pupil.IsTold(speech));
        _room.Live(0.5);
        // On a busy machine, the server may not yet have heard of the last move, which would be lost.
        Thread.Sleep(200);
        // The old view would still show the same text. The new one must be there before the text
        // is looked for, or the test would pass without a return.
        var view = Bg.V.game;
        _room.Server.Mischief.Play("drop");
        _room.Await(_ => Bg.V.game is { isDisplayed: true } shown && shown != view && Popup == null);
        _room.Await(_ => Pupil.IsTold(speech));
        // Two more turns must begin after the return, which shows that the lesson can be played on
        // and isn't merely displayed.
        var turn = Bg.M.game.globalTurnsCount;
        Attend(pupil, () => Bg.M.game.globalTurnsCount > turn + 1);
    }

    /// <summary>That the explanations were skipped isn't stored, so the first moves are explained again.</summary>
    [Fact]
    public void Explanations_can_be_skipped_again_after_a_broken_connection()
    {
        // The lesson is begun, its texts are skipped, and after the break the first text has to be
        // there again, for `Skip` waits for it.
        Begin(1, teaching: Teaching.TwoGames);
        Skip();
        var view = Bg.V.game;
        _room.Server.Mischief.Play("drop");
        _room.Await(_ => Bg.V.game is { isDisplayed: true } shown && shown != view && Popup == null);
        Skip();

        // Waits for the first text, presses the button that skips, and checks a second later that
        // no text is open.
        void Skip()
        {
            _room.Await(_ => Pupil.IsTold("TURN_1_MOVE_1"));
            _room.Live(1);
            Assert.True(Seat.Press(Bg.V.game!.Node.Find<SchoolingTooltipGameView>()!.Node, "skipButton"));
            _room.Live(1);
            Assert.False(Bg.V.game.Node.Find<SchoolingTooltipGameView>()!.hasActiveTooltip);
        }
    }

    /// <summary>Lets a pupil who has won all lessons open the chest.</summary>
    private Pupil OpenChest()
    {
        // Stage 5 and this status are what makes the lounge offer the chest. The pupil is
        // returned, so that the test can go on with the same one.
        SetPupil(
            new()
            {
                Teaching = Teaching.Onboarding,
                Stage = 5,
                Status = "C",
            }
        );
        var pupil = new Pupil(_room.First);
        Attend(pupil, () => Popup is SchoolingPopup && Seat.Press(Popup.Node, "collectButton"));
        return pupil;
    }

    /// <summary>Checks that the given sounds were heard one after another, with no other between them.</summary>
    private void AssertHeard(string sounds)
    {
        // The prefix of the tutorial's sounds is cut off, which keeps the expected lists short.
        // All names are then joined with spaces, so the given list must appear in them as one
        // piece. When it doesn't, the whole list is the message of the failed check.
        var names = ((SilentOutput)Sounds.Output).Names.Select(name => name.Replace("tutorial-schooling_", ""));
        var heard = string.Join(' ', names);
        Assert.True(heard.Contains(sounds, StringComparison.Ordinal), heard);
    }

    private static bool IsIntroduced() => Bg.V.game?.Node.Find<InGameStartingSequenceView>() is { isDisplayed: true };

    /// <summary>Makes the player a pupil at the given lesson.</summary>
    private void Begin(int stage, bool isPlaying = true, Teaching teaching = Teaching.Onboarding)
    {
        SetPupil(new() { Teaching = teaching, Stage = stage });
        // The first lesson opens by itself, while the later ones wait in the lounge for the play
        // button. With `isPlaying` false, the method returns after the store was written, and the
        // test decides what comes next.
        if (isPlaying && stage > 1)
            Attend(
                new Pupil(_room.First),
                () => Popup is SchoolingPopup lounge && Seat.Press(lounge.Node, "playButton")
            );
        if (isPlaying)
            _room.Await(_ => Bg.V.HasGame());
    }

    /// <summary>
    /// Writes the pupil's record under the player's id. The full name of the type is needed because
    /// `Pupil` alone means the one who plays at the table here.
    /// </summary>
    private void SetPupil(Kestrune.LocalServer.Features.Pupil pupil)
    {
        // The question must be there first: by then the player has logged in and has the id under
        // which the record is kept.
        _room.Await(_ => Popup is SchoolingFirstTimeLoadPopup);
        var player = Bg.M.player.user_id;
        _room.Keep(work =>
        {
            work.Write("pupil", player, pupil);
            return true;
        });
    }

    /// <summary>
    /// The pupil acts before the condition is tested, in every step. A condition may therefore
    /// press a button itself, and it sees what the pupil has just done. The limit of 300 leaves
    /// room for a whole game.
    /// </summary>
    private void Attend(Pupil pupil, Func<bool> until) =>
        _room.Await(
            _ =>
            {
                pupil.Act();
                return until();
            },
            300
        );
}
