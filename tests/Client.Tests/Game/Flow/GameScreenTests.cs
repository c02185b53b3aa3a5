/*
 * Checks what a player sees and sends during a game by driving the client's game screen with no
 * server behind it. A test opens a game with Open or OpenMatch, sets fields of the model in Bg.M,
 * and then calls the controllers in Bg.C or hands raw server text to Receive. Simulated time
 * passes while _client.Run is called, so clocks, popups and animations stand at a known moment
 * when the assertions read them. Sent commands show in Game.playCommandCount, which goes from -1
 * to 0 with the first one. Bg is static and holds the game opened last, so a game has to be open
 * before its fields are set.
 */
using Kestrune.Gallery;

namespace Kestrune.Client.Tests.Game;

/// <summary>The screen of a game without a server: clocks, doubles, leaving, and the variants.</summary>
public sealed class GameScreenTests : IDisposable
{
    /// <summary>
    /// xUnit creates a new instance of the class for each test case, so no two cases share a stage.
    /// </summary>
    private readonly ClientStage _client = new();

    /// <summary>
    /// Looked up on each access rather than kept, because some tests open a second game and must
    /// then see the model of that one.
    /// </summary>
    private static GameModel Game => Bg.M.game;

    private static GameView View => Bg.V.game!;

    public void Dispose()
    {
        // Runs after each test case, so a problem that the client recorded fails the test even if
        // its own assertions passed.
        Assert.Empty(_client.Problems);
        _client.Dispose();
    }

    /// <summary>
    /// The arguments are the seconds left for the turn, the seconds without connection, and the two
    /// readings. With 20 and 5, the clock runs 5.2 seconds, and the remaining 14.8 read as 14. With
    /// 20 and 25, the turn's time is used up and the other 5.2 seconds come off the reserve.
    /// </summary>
    [Theory]
    [InlineData(20, 5, "14", "")]
    [InlineData(20, 18, "1", "")]
    [InlineData(20, 25, "", "1:55")]
    public void A_clock_goes_on_while_the_connection_is_lost(int left, int away, string turn, string reserve)
    {
        Open();
        Game.turnTimeLeft = left;
        View.StartTurn(true, false);
        View.OnTimeStateChange(false);
        // The extra 0.2 seconds keep the reading clear of the moment at which a second changes.
        _client.Run(away + 0.2);

        var timer = View.headerBar.playerTimer;
        var ofTurn = timer.horizontalTimer.Node;
        // The label of the turn's clock is switched off once that time is over, so its text counts
        // only while it is active.
        Assert.Equal(turn, ofTurn.Descendant("timerText")!.Active ? Text(ofTurn) : "");
        Assert.Equal(reserve, Text(timer.radialTimer.Node));
    }

    /// <summary>The player has doubled, and needed some of the reserve to accept the opponent's redouble.</summary>
    [Theory]
    [InlineData(5)]
    [InlineData(0)]
    public void A_late_answer_shortens_the_reserve_of_the_turn_that_goes_on(int turn)
    {
        Open();
        (Game.turnTimeLeft, Game.globalTimeLeft) = (turn, 100);
        View.StartTurn(true, false);
        _client.Run(3);
        Bg.C.doubler.OnAcceptAndDoubleRequestRecieved(playerDoubled: false);
        _client.Run(3);
        // The message accepts the redouble at a cube of 4, and its last number, 60, is the reserve
        // from which the clock has to go on.
        Receive("G4{1,6,{77,136},0,{1,0,4,0,5000,5000,0,60},{},{},}");
        if (turn > 0)
            View.StartGlobalTimer(isPlayer: true);
        _client.Run(3);
        // The slice drops the "0:" of a reading such as "0:57". Three seconds after the message, a
        // reserve of 60 lies in this range, while one still counted from 100 would read about 1:30
        // and fail.
        Assert.InRange(int.Parse(Text(View.headerBar.playerTimer.radialTimer.Node)[2..]), 55, 59);
    }

    /// <summary>
    /// The first two rows differ only in the least stake: 1000 is just allowed, and 1001 is one too
    /// many. In the third the cube already stands at its highest value, and in the fourth the
    /// possible loss is 2000 instead of 64,000.
    /// </summary>
    [Theory]
    [InlineData(2, 64, 64_000, 1000, true)]
    [InlineData(2, 64, 64_000, 1001, false)]
    [InlineData(64, 64, 640_000, 1000, false)]
    [InlineData(2, 64, 2000, 1000, false)]
    public void A_double_may_be_raised_while_cube_and_coins_allow_it(
        int cube,
        int most,
        int mostLoss,
        int leastStake,
        bool expected
    )
    {
        Open();
        (Game.doubleValue, Game.maxDoubleValue, Game.actualMaxLoose) = (cube, most, mostLoss);
        Bg.M.lobby.minRedoubleTableStake = leastStake;
        Bg.C.doubler.OnDoubleRequestRecieved(false);
        _client.Run(1);
        var popup = Bg.C.popups.GetActivePopup<DoubleRequestPopup>()!;
        Assert.Equal(expected, popup.view.redoubleButton.Interactable);
        // An offer that nobody answers goes away by itself when its time is over, and the extra
        // second leaves room for closing.
        _client.Run(Game.doubeOfferTime + 1);
        Assert.Null(Bg.C.popups.activePopup);
    }

    /// <summary>The opponent answers the player's double with a redouble, which the player accepts.</summary>
    [Fact]
    public void The_stake_shows_what_declining_an_offered_double_costs()
    {
        Open();
        var bet = Game.gameBet;
        (Game.actualMaxLoose, Game.gameBet) = (bet * 64, bet);
        // The first number of a row is the kind of message: 0 offers a double, 2 answers with a
        // redouble, 1 accepts. An offered cube of 2 costs one bet to decline, and a redouble to 4
        // costs two. Only when the 4 is accepted does the stake become four bets.
        foreach (var (action, cube, stake) in new[] { (0, 2, bet), (2, 4, bet * 2), (1, 4, bet * 4) })
        {
            Receive($"G4{{1,6,{{77,136}},0,{{{action},0,{cube},0,5000,5000,30,60}},{{}},{{}},}}");
            _client.Run(2);
            Assert.Equal(Currency.Short(stake), View.betAmount.betText.text);
        }
    }

    /// <summary>
    /// The message G8 with a 5 halts the clocks and with a 6 lets them go on. The first wait is
    /// longer than the whole offer, so the popup survives it only if its own countdown halts too.
    /// </summary>
    [Fact]
    public void A_double_waits_for_its_answer_while_the_clocks_stand_still()
    {
        Open();
        Bg.C.doubler.OnDoubleRequestRecieved(false);
        Receive("G8{1,0,5}");
        _client.Run(Game.doubeOfferTime + 5);
        Assert.IsType<DoubleRequestPopup>(Bg.C.popups.activePopup);
        Receive("G8{1,0,6}");
        // This wait alone exceeds the offer's time, so the popup must be gone whether or not some
        // of that time had passed before the halt.
        _client.Run(Game.doubeOfferTime + 2);
        Assert.Null(Bg.C.popups.activePopup);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_buttons_beside_the_board_look_disabled_while_a_double_blocks_them(bool isOwn)
    {
        Open();
        string[] names = ["diceButton", "disableChatBtn", "resignButton", "settingBtn", "chatButton", "upButton"];
        // The query is lazy and reads the buttons anew whenever it is enumerated. Distinct reduces
        // it to a single entry if the buttons agree.
        var states = () => names.Select(name => View.Node.Descendant(name)!.Get<Button>()!.State).Distinct();
        // ToList fixes the states at this moment. Without it, the comparison at the end would set
        // the present states against themselves.
        var before = states().ToList();
        Bg.C.doubler.OnDoubleRequestRecieved(isOwn);
        _client.Run(1);
        Assert.Equal([ControlState.Disabled], states());
        Bg.C.doubler.OnAcceptAndDoubleRequestRecieved(!isOwn);
        _client.Run(1);
        Assert.Equal([ControlState.Disabled], states());
        Bg.C.popups.ClosePopUp();
        _client.Run(1);
        Assert.Equal(before, states());
        // Guards the test itself: if a button had been disabled from the start, the checks above
        // would prove nothing about the double.
        Assert.DoesNotContain(ControlState.Disabled, before);
    }

    /// <summary>
    /// Three things lie open at once: the panel for choosing dice, the chat menu, and a
    /// notification on the effects layer. The opponent's double has to close the first two and
    /// destroy the third.
    /// </summary>
    [Fact]
    public void Nothing_covers_the_board_or_the_answers_when_the_opponent_doubles()
    {
        Open();
        var dice = View.Node.Find<DiceSelectionPanelView>()!;
        dice.OnDiceBtnClick();
        View.chat.ShowChatMenu();
        var spins = Bg.assets.templates.craftingDoctor.Instantiate<CraftingSpinNotification>(Bg.V.effectsLayer);
        spins.PlayOpenAnim();
        _client.Run(1);
        Bg.C.doubler.OnDoubleRequestRecieved(false);
        _client.Run(1);
        Assert.Equal((false, false), (dice.Node.Child("container")!.Active, View.chat.sliderState));
        Assert.True(spins.IsDestroyed);
    }

    /// <summary>
    /// The opponent's double comes with 30 seconds to answer and 20 of reserve. After 36 seconds
    /// the first amount is used up and the popup counts the reserve, of which it shows 15. After 52
    /// seconds both are gone, 50 together, and the popup closes.
    /// </summary>
    [Fact]
    public void The_reserve_counts_for_answering_a_double()
    {
        Open();
        Bg.C.doubler.OnDoubleRequestRecieved(false, new AnswerTime(30, 20));
        _client.Run(36);
        var asked = Assert.IsType<DoubleRequestPopup>(Bg.C.popups.activePopup);
        Assert.Equal("00:15", asked.view.progressText.text);
        _client.Run(16);
        Assert.Null(Bg.C.popups.activePopup);
    }

    /// <summary>
    /// Declining the first double costs the bet of 1,000, even if that double is 8. Later it costs
    /// half the offered cube: 8 / 2 = 4 bets, or 4,000. Pips add to it only if the player is
    /// behind: 25 coins × 40 pips = 1,000 more. A voucher takes one bet off, so a cube of 4 costs
    /// 2,000 − 1,000.
    /// </summary>
    [Theory]
    // The value of the first double, the value that is offered now, the coins for a pip, the pips by which the player is behind,
    // whether a voucher has paid the stake, and the price of declining.
    [InlineData(2, 2, 0, 40, false, " −1,000")]
    [InlineData(2, 8, 0, 40, false, " −4,000")]
    [InlineData(8, 8, 0, 40, false, " −1,000")]
    [InlineData(8, 16, 0, 40, false, " −8,000")]
    [InlineData(2, 2, 25, 40, false, " −2,000")]
    [InlineData(2, 2, 25, -40, false, " −1,000")]
    [InlineData(2, 2, 0, 40, true, " 0")]
    [InlineData(2, 4, 0, 40, true, " −1,000")]
    public void Whoever_declines_a_double_reads_what_he_pays(
        int first,
        int cube,
        int rate,
        int behind,
        bool hasVoucher,
        string price
    )
    {
        Open();
        (Game.initialDouble, Game.doubleValue) = (first, cube);
        (Game.coinsForPointsRate, Game.usedVoucher) = (rate, hasVoucher);
        (Game.playerPointsToWin, Game.opponentPointsToWin) = (100 + behind, 100);
        Bg.C.doubler.OnDoubleRequestRecieved(false);
        _client.Run(1);
        // The space in front of the expected price matters: a bare "0" would also match the end of
        // "−1,000".
        Assert.EndsWith(price, Bg.C.popups.activePopup!.Node.Descendant("resignStake")!.Get<TextField>()!.text);
    }

    /// <summary>
    /// The settings are requested in two ways, by the button in the footer and by the queue of
    /// popups. Neither may hide the question, whose time is running, and they have to come up once
    /// it is closed.
    /// </summary>
    [Theory]
    // The settings were opened before the double came, or a moment later.
    [InlineData(false)]
    [InlineData(true)]
    public void What_the_player_has_opened_doesnt_cover_a_double(bool isLate)
    {
        Open();
        if (isLate)
            Bg.C.doubler.OnDoubleRequestRecieved(false);
        View.footer.OnSettingsClick();
        Bg.C.popups.AddPopUp(SettingsPopupNew.Create(), fifo: true);
        if (!isLate)
            Bg.C.doubler.OnDoubleRequestRecieved(false);
        _client.Run(2);
        Assert.IsType<DoubleRequestPopup>(Bg.C.popups.activePopup).Close();
        _client.Run(2);
        Assert.IsType<SettingsPopupNew>(Bg.C.popups.activePopup);
    }

    /// <summary>
    /// The message L2 takes the player out of the game: the cashier opens, and the lobby is
    /// displayed behind it.
    /// </summary>
    [Fact]
    public void Whoever_lacks_the_coins_for_another_game_can_buy_some()
    {
        Open();
        Purchases.Stock();
        Receive("L2{1,0,2,0,0}");
        // Waits for the condition instead of a fixed stretch of simulated time.
        _client.Stage.RunUntilReal(() => Bg.C.popups.activePopup is BgImsCashierPopup);
        Assert.True(Bg.V.lobby is { isDisplayed: true });
    }

    /// <summary>
    /// The reserve is started for the opponent before his card is opened, so the card has to join a
    /// countdown that is already running. The half second keeps the reading away from the change of
    /// a second.
    /// </summary>
    [Fact]
    public void The_opponents_card_counts_his_reserve_down()
    {
        Open();
        Game.turnColor = Game.opponentColor;
        View.StartGlobalTimer(false);
        View.headerBar.OnOpponentProfileOpen();
        _client.Run(10.5);
        Assert.EndsWith("01:50", View.miniProfile.Node.Descendant("penaltyTxt")!.Get<TextField>()!.text);
    }

    /// <summary>
    /// As the opponent owns the cube, the player can't double and has nothing to choose, so the
    /// dice are thrown for him. An open question about a redouble must hold that throw back.
    /// </summary>
    [Theory]
    [InlineData(false, 0)]
    [InlineData(true, -1)]
    public void Who_comes_back_throws_by_himself_unless_he_is_asked_for_a_double(bool isAsked, int sent)
    {
        Open();
        // The count is put back to -1 below, so that 0 afterwards means exactly one command was
        // sent.
        Bg.M.player.numGames = 5;
        (Game.dices, Game.doubleCubeOwner, Game.playCommandCount) = ([], Game.opponentColor, -1);
        Bg.C.game.StartGame(true, true, false);
        if (isAsked)
            Bg.C.doubler.OnAcceptAndDoubleRequestRecieved(false);
        _client.Run(1);
        Assert.Equal(sent, Game.playCommandCount);
    }

    /// <summary>
    /// Without the waiting double, the same state would offer the roll button in a plain game and
    /// throw at once in a lucky seven, as two tests further down show. Both ways have to be blocked
    /// until the opponent answers.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData(GameVariantHelper.VARIANT_LUCKY_SEVEN)]
    public void Who_comes_back_while_the_opponent_thinks_about_a_double_can_not_throw(string variant)
    {
        Open(variant);
        (Game.dices, Game.globalTurnsCount, Game.mayDouble, Game.playCommandCount) = ([], 5, false, -1);
        Bg.C.game.StartGame(true, true, false);
        Bg.C.doubler.OnDoubleRequestRecieved(true);
        _client.Run(1);
        Assert.Equal(-1, Game.playCommandCount);
        Assert.False(View.buttons.Node.Descendant("rollButton")!.IsActiveInTree);
    }

    /// <summary>
    /// In turn 1 the throw is made at once and the double button stays hidden. From turn 2 on there
    /// is a choice, so nothing is sent and the button is shown.
    /// </summary>
    [Theory]
    [InlineData(1, 0)]
    [InlineData(2, -1)]
    public void Who_comes_back_to_the_opening_throw_plays_it_and_can_not_double(int turns, int sent)
    {
        Open();
        (Game.dices, Game.globalTurnsCount, Game.playCommandCount) = ([], turns, -1);
        Bg.C.game.StartGame(true, true, false);
        _client.Run(1);
        Assert.Equal(sent, Game.playCommandCount);
        Assert.Equal(turns > 1, View.buttons.Node.Descendant("doubleButton")!.IsActiveInTree);
    }

    [Theory]
    [InlineData(true)]
    // The server may forbid a double, for example because the player has already doubled in this turn.
    [InlineData(false)]
    public void Who_comes_back_to_a_later_throw_can_double_if_the_server_allows_it(bool may)
    {
        Open();
        (Game.dices, Game.globalTurnsCount, Game.mayDouble) = ([], 5, may);
        Bg.C.game.StartGame(true, true, false);
        _client.Run(1);
        var buttons = View.buttons.Node;
        // The roll button is there in both cases: being forbidden to double doesn't make the
        // client throw by itself here.
        Assert.True(buttons.Descendant("rollButton")!.IsActiveInTree);
        Assert.Equal(may, buttons.Descendant("doubleButton")!.IsActiveInTree);
    }

    [Theory]
    [InlineData(0)]
    // The player who is watched can't move anything.
    [InlineData(1)]
    public void Whoever_only_watches_sends_nothing(int isStuck)
    {
        Open();
        (Game.isWatchGame, Game.dices, Game.playCommandCount) = (true, [], -1);
        // With the cube on the opponent's side, a player who takes part would have his dice thrown
        // at once, so this is the state in which a watcher could send something by mistake.
        Game.doubleCubeOwner = Game.opponentColor;
        Bg.C.game.StartGame(true, true, false);
        _client.Run(1);
        // The last number says whether the player is stuck. With 1, a participant would have his
        // turn ended by the client, which a watcher must not do.
        Receive($"G3{{1,0,{{{string.Join(',', Game.checkers)}}},120,1,{isStuck}}}");
        _client.Run(3);
        Bg.C.doubler.OnDoubleRequestRecieved(false);
        Assert.Null(Bg.C.popups.activePopup);
        Assert.Equal(-1, Game.playCommandCount);
    }

    /// <summary>
    /// White checkers count as positive numbers and black ones as negative, with a bar entry for
    /// each colour. The views show plain counts, so -2 becomes 2. No time runs before the check:
    /// the bar has to be right as soon as StartGame returns.
    /// </summary>
    [Fact]
    public void Who_comes_back_in_the_opponents_turn_sees_who_is_on_the_bar()
    {
        Open();
        Game.turnColor = Game.opponentColor;
        (Game.checkers[GameModel.BAR_IDX], Game.checkers[GameModel.BAR_IDX + 1]) = (1, -2);
        Bg.C.game.StartGame(true, true, false);
        Assert.Equal((1, 2), (View.bar.white.checkerCount, View.bar.black.checkerCount));
    }

    /// <summary>A game with a friend begins in the lobby, without a search.</summary>
    [Fact]
    public void Every_game_has_the_music_of_games()
    {
        Bg.C.sound.bgMusicOn = true;
        // Checked before the game opens, so that the other music below is known to come from
        // opening it.
        Assert.Equal("BG_MUSIC", _client.Stage.Scene.System<Sounds>().MusicName);
        Open();
        Assert.Equal("INGAME_BG_MUSIC", _client.Stage.Scene.System<Sounds>().MusicName);
    }

    /// <summary>
    /// The mute is set in one game and lifted in the next, so what was on before has to outlive the
    /// first screen. Unmuting must give back effects without music; simply switching both on would
    /// fail.
    /// </summary>
    [Fact]
    public void Sounds_that_were_muted_in_the_game_before_come_back_as_they_were()
    {
        Open();
        Mute(true);
        Open();
        Mute(false);
        Assert.Equal((true, false), (Bg.C.sound.fxSoundOn, Bg.C.sound.bgMusicOn));

        static void Mute(bool isMuted)
        {
            View.footer.Node.Descendant("muteBtn")!.Get<ToggleButton>()!.isOn = isMuted;
            // Makes sure that the toggle has reached the sound controller and hasn't only changed
            // its own look.
            Assert.Equal(isMuted, Bg.C.sound.isMuted);
        }
    }

    [Theory]
    [InlineData("rollButton")]
    [InlineData("doubleButton")]
    public void Where_the_cube_starts_is_said_until_the_player_throws_or_doubles(string button)
    {
        Open(GameVariantHelper.VARIANT_WILD);
        StartTurn();
        var hint = View.buttons.Node.Descendant("tooltipWild")!;
        Assert.True(hint.IsActiveInTree);
        // The press is asserted too, so that a button that can't be pressed fails here and not as
        // a hint that stays.
        Assert.True(Seat.Press(View.buttons.Node, button));
        Assert.False(hint.IsActiveInTree);
    }

    /// <summary>
    /// Turn 3 is the player's first chance to double after the opening, so the hint belongs there.
    /// By turn 5 that chance has passed, and a cube of 4 with an owner is no longer where it
    /// started.
    /// </summary>
    [Theory]
    // The number of the present turn, which is the player's, the cube, and its owner.
    [InlineData(3, 1, BgColor.NoOwner, true)]
    [InlineData(5, 1, BgColor.NoOwner, false)]
    [InlineData(3, 4, BgColor.Black, false)]
    public void Who_comes_back_reads_where_the_cube_starts_only_at_the_first_chance_to_double(
        int turn,
        int cube,
        BgColor owner,
        bool expected
    )
    {
        Open(GameVariantHelper.VARIANT_WILD);
        (Game.dices, Game.globalTurnsCount, Game.doubleValue, Game.doubleCubeOwner) = ([], turn, cube, owner);
        Game.turnColor = Game.playerColor;
        Bg.M.player.numGames = 1;
        Bg.C.game.StartGame(true, true, false);
        Assert.Equal(expected, View.buttons.Node.Descendant("tooltipWild")!.IsActiveInTree);
    }

    /// <summary>
    /// 5 and 2 make seven, so the next throw follows at once and the count goes to 0. 5 and 3 make
    /// eight, and a seven of the opponent gives the player nothing, so both leave it at -1.
    /// </summary>
    [Theory]
    // The dice of the turn before, and whether that turn was the player's own.
    [InlineData(5, 2, true, 0)]
    [InlineData(5, 3, true, -1)]
    [InlineData(5, 2, false, -1)]
    public void After_his_lucky_seven_the_player_throws_again_at_once(int first, int second, bool isOwn, int sent)
    {
        Open(GameVariantHelper.VARIANT_LUCKY_SEVEN);
        (Game.dices, Game.turnColor) = ([first, second], isOwn ? Game.playerColor : Game.opponentColor);
        // The dice and the colour are set before this message, because it begins a new turn and
        // the client has to judge by the turn before.
        StartTurn();
        Assert.Equal(sent, Game.playCommandCount);
    }

    /// <summary>
    /// Here the client can't see the first throw, as there are no dice in the model. In a plain
    /// game the same state waits for the roll button.
    /// </summary>
    [Fact]
    public void Who_comes_back_before_the_second_throw_of_a_lucky_seven_has_it_at_once()
    {
        Open(GameVariantHelper.VARIANT_LUCKY_SEVEN);
        (Game.dices, Game.globalTurnsCount, Game.playCommandCount, Game.mayDouble) = ([], 5, -1, false);
        Bg.C.game.StartGame(true, true, false);
        _client.Run(1);
        Assert.Equal(0, Game.playCommandCount);
    }

    /// <summary>
    /// The opening roll is handled with firstTurn set, and its 5 and 2 must bring up the same
    /// celebration as a seven in a later turn.
    /// </summary>
    [Fact]
    public void A_lucky_seven_that_decides_who_starts_is_celebrated_too()
    {
        Open(GameVariantHelper.VARIANT_LUCKY_SEVEN);
        Game.firstTurn = true;
        Receive("G4{1,0,{77,136},0,{5,2},{5,2},{},0,0,{}}");
        _client.Run(1.2);
        Assert.NotNull(Bg.V.gameEffectsLayer.Find<LuckySevenSevenView>());
    }

    /// <summary>
    /// Doubling helps only while the points and the present cube together stay below three. With 1
    /// point and a cube of 1, the game brings him to 2, so more is worth having. With 1 and 2 he
    /// already reaches 3.
    /// </summary>
    [Theory]
    // The player's points in a match to three, the cube, and whether the player may double.
    [InlineData(0, 1, true)]
    [InlineData(0, 2, true)]
    [InlineData(1, 1, true)]
    [InlineData(1, 2, false)]
    [InlineData(2, 1, false)]
    public void In_a_match_the_player_may_double_as_long_as_he_can_win_more_by_it(int points, int cube, bool may)
    {
        OpenMatch(points, 0);
        Game.doubleValue = cube;
        StartTurn();
        Assert.Equal(may, View.buttons.Node.Descendant("doubleButton")!.IsActiveInTree);
        // If the player can't double, the dice are thrown at once.
        Assert.Equal(may ? -1 : 0, Game.playCommandCount);

        // The same limit applies when the opponent offers a double: the redouble button is usable
        // in just the rows in which the player may double himself.
        Bg.C.doubler.OnDoubleRequestRecieved(false);
        _client.Run(1);
        var popup = Bg.C.popups.GetActivePopup<DoubleRequestPopup>()!;
        Assert.Equal(may, popup.view.redoubleButton.Interactable);
    }

    /// <summary>
    /// The loss is the cube, or twice the cube for a gammon. If it brings the opponent to three
    /// points, the match is over: 0 + 2 is only 2 points, while 0 + 2 × 2 = 4 and 2 + 1 = 3 both
    /// end it.
    /// </summary>
    [Theory]
    // The opponent's points in a match to three, the cube, whether a gammon is lost (G), and what the player reads.
    [InlineData(0, 1, "R", "1 point")]
    [InlineData(0, 2, "R", "2 points")]
    [InlineData(0, 2, "G", "You will be out of the tournament.")]
    [InlineData(2, 2, "R", "You will be out of the tournament.")]
    [InlineData(2, 1, "R", "You will be out of the tournament.")]
    public void Who_gives_up_the_deciding_game_reads_that_he_loses_the_match(
        int points,
        int cube,
        string height,
        string price
    )
    {
        OpenMatch(0, points);
        Game.doubleValue = cube;
        var popup = SeriesExitGamePopup.Create(height);
        Bg.C.popups.DisplayPopup(popup, PopupDisplayMode.ShowAndRemove);
        _client.Run(1);
        Assert.Equal(price, popup.Node.Descendant("popupText1")!.Get<Label>()!.Text);
    }

    [Theory]
    [InlineData(false, "stayBtn", false)]
    [InlineData(false, "resignBtn", false)]
    [InlineData(true, "stayBtn", false)]
    [InlineData(true, "resignGameBtn", false)]
    [InlineData(false, "resignBtn", true)]
    [InlineData(true, "resignGameBtn", true)]
    public void Who_has_answered_is_asked_again_only_if_the_resignation_was_refused(
        bool isMatch,
        string answer,
        bool isRefused
    )
    {
        if (isMatch)
            OpenMatch(0, 0);
        else
            Open();
        // The player wants to leave, and the server is still to tell what that costs.
        Bg.C.commander.OnNextExecution("GA", _ => { }, _ => { });
        // This first answer brings up the question with a cost of 1000 for a plain loss.
        Receive("GA{1,1000,R,0,0}");
        _client.Run(1);
        // Clicking only starts the closing of the popup. The next message has to arrive before
        // time runs on, or the case in question would not occur.
        _client.Click(Bg.C.popups.activePopup!.Node.Descendant(answer)!);
        // The opponent moves before the popup is gone, which changes the cost.
        Receive($"GA{{1,1000,G,0,0,{(isRefused ? 1 : 0)}}}");
        _client.Run(1);
        // The sixth value of the message, 1, says that the resignation was refused. Without it,
        // the new cost must not bring the question back. A game and a match have popups of their
        // own, so either type counts.
        Assert.Equal(isRefused, Bg.C.popups.activePopup is ExitGamePopup or SeriesExitGamePopup);
    }

    /// <summary>While a notice covers the question, the opponent plays on, and so the cost changes.</summary>
    [Fact]
    public void Whoever_is_asked_again_whether_to_leave_sees_what_it_costs_by_then()
    {
        Open();
        Bg.M.player.userLogedIn = true;
        // The mock answers the client's own GA requests. The popup starts with 1000, so the 2,000
        // at the end can only come from asking again once the notice is gone.
        var server = new LeavingDesk();
        Bg.C.comms.mocks.Add(server);
        var popup = ExitGamePopup.Create(1000, 0, 0, "R");
        Bg.C.popups.AddPopUp(popup, false);
        _client.Run(1);
        NoMovesPossiblePopup.Create().Show();
        server.Cost = 2000;
        _client.Run(3);
        Assert.Same(popup, Bg.C.popups.activePopup);
        Assert.Contains("2,000", popup.Node.Descendant("popupText1")!.Get<TextField>()!.text);
    }

    /// <summary>
    /// Winner 0 is the player and 1 the opponent, and the other seat is filled in as 1 - winner.
    /// The same D therefore reads differently depending on who declined.
    /// </summary>
    [Theory]
    [InlineData(0, "D", "Kostas declined the double")]
    [InlineData(1, "D", "You didn’t accept the double")]
    [InlineData(1, "T", "Your time ran out")]
    public void The_end_of_a_game_in_a_match_says_at_once_why(int winner, string how, string reason)
    {
        OpenMatch(0, 0);
        Receive($"T6{{1,0,{{{winner},0,0}},{{{1 - winner},0,0}},{how},0,{{1,3}},{{0}}}}");
        _client.Run(0.5);
        var popup = Assert.IsType<SeriesEndGamePopup>(Bg.C.popups.activePopup);
        Assert.Contains(popup.Node.FindAll<TextField>(), text => text.text == reason);
    }

    [Fact]
    public void The_checkers_of_a_resigned_game_cant_be_moved_while_the_match_waits_for_the_next_one()
    {
        OpenMatch(0, 0);
        // Sets up a player in the middle of his move, since the end of the game has to withdraw
        // both the board and the undo button.
        View.board.SetInteractable(true);
        View.buttons.ShowUndoButton();
        Receive("T6{1,0,{1,0,0},{0,0,0},Q,0,{1,3},{0}}");
        _client.Run(0.5);
        Assert.False(View.board.controller.isInteractable);
        Assert.False(View.buttons.Node.Descendant("undoButton")!.IsActiveInTree);
    }

    [Fact]
    public void The_stake_glows_while_somebody_watches()
    {
        OpenMatch(0, 0);
        var stake = View.betAmount.Node;
        var (glow, words) = (stake.Descendant("tournamentAnim")!.Get<Animator>()!, stake.Descendant("watchersTxt")!);
        // The second name shows that the glow can start again after it has gone back to idle. A
        // group beginning with 1 reports somebody who comes to watch, and one beginning with 0
        // somebody who leaves.
        foreach (var name in new[] { "Ann", "Ben" })
        {
            Receive($"G7{{1,0,1000,{{1,1,{name}}}}}");
            _client.Run(5);
            Assert.Equal(("watcher_active", 1), (glow.Layer().State!.Name, words.Alpha));
            Receive($"G7{{1,0,1000,{{0,0,{name}}}}}");
            _client.Run(5);
            Assert.Equal(("idle", 0), (glow.Layer().State!.Name, words.Alpha));
        }
    }

    /// <summary>
    /// With a highest value of 1, the cube can't be turned at all, and a click explains it with the
    /// least stake for doubling, here 500. With 2 the cube can be turned, and no such text may
    /// appear.
    /// </summary>
    [Theory]
    [InlineData(1, true)]
    [InlineData(2, false)]
    public void A_cube_that_nobody_can_turn_tells_why(int most, bool isExplained)
    {
        Open();
        (Game.maxDoubleValue, Bg.M.lobby.minDoubleTableStake) = (most, 500);
        _client.Click(View.board.Node.Find<DoubleCube>()!.Node.Child("rest")!);
        Assert.Equal(isExplained, Bg.V.tooltips.Node.FindAll<TextField>().Exists(text => text.text.Contains("500")));
    }

    [Fact]
    public void The_numbers_of_the_points_stay_for_the_next_game()
    {
        Open();
        Assert.Equal("", Numbers());
        Bg.C.game.SetTriangleDebugText(true);
        Assert.StartsWith("id:1 id:2 id:3 ", Numbers());
        // The second game has a board of its own, so the setting has to be kept outside the board
        // and applied again.
        Open();
        Assert.EndsWith(" id:23 id:24", Numbers());
        Bg.C.game.SetTriangleDebugText(false);
        Assert.Equal("", Numbers());
    }

    /// <summary>
    /// Works through the layers from the top: a single press closes the chat without opening
    /// anything, the next one the log view but not the settings beneath it, and the last one the
    /// settings.
    /// </summary>
    [Fact]
    public void Escape_closes_what_lies_on_top_and_only_that()
    {
        Open();
        View.chat.ShowChatMenu();
        _client.Run(1);
        Press(Key.Escape);
        Assert.False(View.chat.sliderState);
        Assert.Null(Bg.C.popups.activePopup);

        View.footer.OnSettingsClick();
        _client.Run(1);
        var settings = Bg.C.popups.activePopup!;
        settings.Node.Find<SendLogButtonView>()!.Node.Get<Button>()!.Click();
        _client.Run(0.5);
        Assert.NotNull(Bg.V.rootCanvas.Find<SendLogView>());
        Press(Key.Escape);
        Assert.Null(Bg.V.rootCanvas.Find<SendLogView>());
        Assert.Same(settings, Bg.C.popups.activePopup);
        Press(Key.Escape);
        Assert.Null(Bg.C.popups.activePopup);
    }

    [Theory]
    [InlineData(Key.Enter, false, 1)]
    [InlineData(Key.Space, false, 1)]
    [InlineData(Key.Enter, true, 0)]
    public void A_key_throws_the_dice_unless_a_popup_stands_before_them(Key key, bool hasPopup, int throws)
    {
        Open();
        Bg.C.game.ShowButtonsOnStartTurn();
        if (hasPopup)
            View.footer.OnSettingsClick();
        _client.Run(1);
        // The count is compared with its value just before the key, so commands sent earlier don't
        // matter.
        var before = Game.playCommandCount;
        Press(key);
        Assert.Equal(before + throws, Game.playCommandCount);
    }

    /// <summary>
    /// Gives the key to the scene's keyboard and lets a second pass, so that whatever it closes has
    /// time to disappear.
    /// </summary>
    private void Press(Key key)
    {
        _client.Stage.Scene.System<Keyboard>().Down(key);
        _client.Run(1);
    }

    /// <summary>
    /// Joins the labels in the order of the board's points and skips other texts there. The result
    /// is empty while the numbers are switched off.
    /// </summary>
    private static string Numbers() =>
        string.Join(
            ' ',
            View.board.GetTriangles()
                .SelectMany(point => point.Node.FindAll<TextField>())
                .Select(label => label.text)
                .Where(text => text.StartsWith("id", StringComparison.Ordinal))
        );

    private static string Text(Node clock) => clock.Descendant("timerText")!.Get<Label>()!.Text;

    /// <summary>Starts the player's turn, as a message of the server does.</summary>
    private void StartTurn()
    {
        // Sends back the checkers that the model already holds, so the turn changes and the
        // position doesn't.
        Receive($"G3{{1,0,{{{string.Join(',', Game.checkers)}}},120,2,0}}");
        _client.Run(1);
    }

    /// <summary>
    /// Starts from the raw text, so the decoder is tested along with the handling of the command.
    /// </summary>
    private static void Receive(string message) => Bg.C.commander.ExecuteCommand(new StringDecoder().Decode(message));

    /// <summary>
    /// Opens a game in a series in which both sides already have the given wins. The cube is
    /// limited to 4, so that the points, and not this limit, decide whether a double is allowed at
    /// cubes of 1 and 2.
    /// </summary>
    private void OpenMatch(int own, int their)
    {
        string[] round = ["1", "1", "2", "1", "C", "400", "0", "0", "800", "3", "4"];
        Games.Open(
            _ => { },
            change: () =>
            {
                Bg.M.gameCollection.tableType = TableGameType.Tournament;
                Bg.M.tournament.tournamentType = TournamentType.Series;
                Bg.M.tournament.activeRound = new(1, 0, true, round)
                {
                    playerWinsCount = own,
                    opponentWinsCount = their,
                };
                Game.maxDoubleValue = 4;
            }
        );
        _client.Run(0.5);
    }

    /// <summary>
    /// A 16:9 window, 1280 × 720, is filled by the game. The wider 1680 × 720 and the narrower 1280
    /// × 960 and 1080 × 720 leave part of the room visible, and then the background view must
    /// exist.
    /// </summary>
    [Theory]
    [InlineData(1280, 720, false)]
    [InlineData(1680, 720, true)]
    [InlineData(1280, 960, true)]
    [InlineData(1080, 720, true)]
    public void Whatever_is_seen_of_the_room_lies_in_the_shade(int width, int height, bool isSeen)
    {
        // The size is set before the game opens, since the background is expected to fit the
        // window as it is at that time.
        _client.Stage.Scene.Resize(new(width, height));
        Open();
        Assert.Equal(isSeen, Bg.V.room.Find<GameBackgroundView>() != null);
    }

    private void Open(string variant = "")
    {
        Games.Open(_ => { }, variant);
        // Half a second lets the screen finish opening before a test touches it.
        _client.Run(0.5);
    }

    private sealed class LeavingDesk : MockComms
    {
        public int Cost { get; set; } = 1000;

        /// <summary>
        /// Answers a GA request with the same order of values as the text messages above: status,
        /// cost, kind of loss, and two more numbers.
        /// </summary>
        [Answer("GA")]
        private object?[] Tell() => [1, Cost, "G", 0, 0];
    }
}
