/*
 * Checks how bonus coins, gifts and news of them reach the player, and above all that coins still
 * being shown are held back from the balance and then counted once. The constructor shows a sample
 * lobby with 1,000 coins; each test then feeds in server answers as text, through Answers.Receive
 * or straight into a command with Execute, and moves time on with _client.Run(seconds). Models,
 * views and controllers are reached through the static Bg, so the tests share no fields but the
 * client and the bonus view. A new login is imitated by clearing Player.goodsOnShow and then
 * setting the balance that the server would tell.
 */
using Kestrune.Gallery;

namespace Kestrune.Client.Tests.Economy;

/// <summary>The hourly bonus and its wheel, bonus codes, gifts, and what invited friends bring.</summary>
public sealed class BonusTests : IDisposable
{
    /// <summary>
    /// The answer carries a purse of 900 coins and a balance of 1900 that already includes it, so
    /// 1000 is what the player may see before opening the purse. The double braces are literal
    /// here, since the string isn't interpolated.
    /// </summary>
    private const string NewPurse = "{},0,{{200}},1,0,{{500}},0,60,{purse,-1,900,0,1900},,,0,,,,,0,0";

    private readonly ClientStage _client = new();
    private readonly HourlyBonusView _view;

    private static BonusModel Bonus => Bg.M.bonus;

    private static PlayerModel Player => Bg.M.player;

    public BonusTests()
    {
        // The balance of 1000 is the base of nearly all sums below. The lobby has to be filled
        // before it is shown, and must run a moment before its bonus view is taken.
        SampleLobby.Fill(balance: 1000);
        Bg.V.ShowLobby();
        _client.Run(0.2);
        _view = Bg.V.lobby!.hourlyBonus;
    }

    public void Dispose()
    {
        // The client is disposed before the check, so a failing check can't leave it alive, and
        // problems that disposal itself reports count too.
        _client.Dispose();
        Assert.Empty(_client.Problems);
    }

    [Fact]
    public void The_clock_of_the_bonus_runs_rests_with_the_connection_and_ends_with_a_button()
    {
        // 3725 seconds are 1 hour, 2 minutes and 5 seconds.
        Show(stage: 2, wait: 3725);
        Assert.Equal("01:02:05", Text("bonusTimerText"));
        Assert.Equal(2, Lit);
        // Only whole seconds are expected: 3.9 has become exactly 2 after 1.05 seconds, not 2.85.
        Show(stage: 2, wait: 3.9f);
        _client.Run(1.05);
        Assert.Equal(2, Bonus.hourlyBonusTimeForNextStage);
        // Without a connection the clock must stand still, so three more seconds leave the 2 as it
        // was. Once the connection is back, the same 2 seconds run out and only then is the button
        // enabled.
        Bg.C.bonus.OnTimeStateChange(false);
        _client.Run(3);
        Assert.Equal(2, Bonus.hourlyBonusTimeForNextStage);
        Bg.C.bonus.OnTimeStateChange(true);
        Assert.False(Collect.Interactable);
        _client.Run(2.05);
        Assert.Equal(0, Bonus.hourlyBonusTimeForNextStage);
        Assert.True(Collect.Interactable);
    }

    [Fact]
    public void The_clock_of_the_bonus_runs_on_while_the_machine_sleeps()
    {
        Show(stage: 2, wait: 3600);
        // 50 minutes are 3000 of the 3600 seconds, which leaves 600, less the 5 that run
        // afterwards. The range leaves room for how the sleep is noticed.
        _client.Stage.Time.Slept = TimeSpan.FromMinutes(50);
        _client.Run(5);
        Assert.InRange(Bonus.hourlyBonusTimeForNextStage, 560, 600);
        // Sleeping past the end must finish the wait and enable the button, not leave a negative
        // time.
        _client.Stage.Time.Slept = TimeSpan.FromHours(8);
        _client.Run(5);
        Assert.True(Collect.Interactable);
    }

    [Fact]
    public void What_a_friend_has_brought_is_told_only_to_the_player_and_after_another_start_too()
    {
        Player.SetUserId(77);
        // Another popup takes the place, so the news that arrives next has to wait unread.
        Bg.C.popups.AddPopUp(MessagePopup.Create("lobby quit msg"), fifo: true);
        _client.Run(1);
        Answers.Receive("B2{13,1000,0,0,1,3000,900,{21}}");
        // As when the player signs in from that popup.
        Bg.C.popups.ClearAllPopups();
        Assert.NotNull(Bonus.invitedFriendsNews);
        // The news belongs to user 77: it is gone for 78, and returns with 77. Zeroing the total
        // in between proves that the 1000 comes from what was kept for that user, not from a value
        // left in the model.
        Player.SetUserId(78);
        Assert.Null(Bonus.invitedFriendsNews);
        Bonus.invitedFriendsTotalBonusAmount = 0;
        Player.SetUserId(77);
        Assert.Equal(1000, Bonus.invitedFriendsTotalBonusAmount);
        Bg.C.popups.AddPopUp(InvitedFriendsBonusPopup.CreateNews(), fifo: true);
        _client.Run(1);
        // The news has been shown by now, so leaving and returning must not bring it back.
        Player.SetUserId(78);
        Player.SetUserId(77);
        Assert.Null(Bonus.invitedFriendsNews);
    }

    /// <summary>
    /// Invited friends bring coins twice while the player is in a game, or reads another popup, from which a game may begin. The
    /// second time, it may be the same friend.
    /// </summary>
    [Theory]
    [InlineData("game", 22, "1,500 for 2")]
    [InlineData("game", 21, "1,500 for 1")]
    [InlineData("popup", 22, "1,500 for 2")]
    [InlineData("popup before a game", 22, "1,500 for 2")]
    public void The_player_hears_of_each_friend_and_of_all_their_coins(string during, int second, string expected)
    {
        // Both places keep the player from reading the news at once, so the two answers below have
        // to be gathered into one.
        if (during == "game")
            Games.Open(_ => { });
        else
            Bg.C.popups.AddPopUp(MessagePopup.Create("lobby quit msg"), fifo: true);
        _client.Run(1);
        Answers.Receive("B2{13,1000,0,0,1,3000,900,{21}}");
        // After interpolation the answer ends in {22}} or {21}}. Coins add up in either case, 1000
        // + 500, but a friend who comes twice is counted once: 21 and 21 give "1,500 for 1".
        Answers.Receive($"B2{{13,500,0,0,1,3500,900,{{{second}}}}}");
        if (during == "popup before a game")
            Bg.C.popups.ClearForGame();
        // Closing the message is enough to bring up the news that waits behind it. In the other
        // cases the waiting popup is not relied upon, and the test adds one made from the gathered
        // news.
        if (during == "popup")
            Bg.C.popups.ClosePopUp<MessagePopup>();
        else
            Bg.C.popups.AddPopUp(InvitedFriendsBonusPopup.CreateNews(), fifo: true);
        // A second popup would add another part after a comma, so this also proves that the news
        // comes in one piece.
        Assert.Equal(expected, ReadFriendsNews());
    }

    /// <summary>Another friend brings coins while the player reads what the lobby tells before the news of the first one.</summary>
    [Fact]
    public void The_player_hears_once_of_friends_who_come_while_the_lobby_tells_its_news()
    {
        Bonus.AddInvitedFriendsNews(InvitedFriendsBonusPopup.InviteType.Facebook, 1000, ["21"]);
        // The claimed code gives the lobby something to tell before the news of friend 21, so that
        // the popup of the code is open when friend 22 arrives.
        Bonus.codesForLobby.Add(new() { status = BonusCodeModel.BONUS_STATUS_ALLREADY_CLAIMED });
        Bg.C.lobby.OnLobbyAdded(null);
        _client.Run(8);
        var code = Assert.IsType<BonusCodePopup>(Bg.C.popups.activePopup);
        Answers.Receive("B2{13,500,0,0,1,3500,900,{22}}");
        _client.Run(1);
        code.Close();
        // The later coins must join the news that is still waiting. Two popups, or a repeated one,
        // would give a longer text.
        Assert.Equal("1,500 for 2", ReadFriendsNews());
    }

    /// <summary>An event ends while the player signs in to another account, in front of which its notice would come.</summary>
    [Fact]
    public void Nobody_is_told_what_another_account_has_won()
    {
        Bg.C.goods.LoadCommonBundle();
        Bg.M.player.SetUserId(1);
        // The message keeps the notice of the ended event in the queue, so it is still unread when
        // the account changes.
        Bg.C.popups.AddPopUp(MessagePopup.Create("lobby quit msg"), fifo: true);
        _client.Run(1);
        Answers.Receive("B2{22,2500,0,0,1,0,0,{},5,topical,{{C,2500,0},{G,5,0}},0}");
        _client.Run(3);
        Assert.True(Bg.C.popups.IsPopupInQueue<EndedPlansPopup>());
        // The notice was queued for user 1. After the change to user 2 and the clearing of popups,
        // nothing may come up.
        Bg.M.player.SetUserId(2);
        Bg.C.popups.ClearSeenPopups();
        _client.Run(2);
        Assert.Null(Bg.C.popups.activePopup);
    }

    /// <summary>The first notice waits behind another popup, and the second event ends while the player reads the first notice.</summary>
    [Fact]
    public void The_player_hears_of_every_event_that_has_ended()
    {
        Bg.C.goods.LoadCommonBundle();
        var other = MessagePopup.Create("lobby quit msg");
        Bg.C.popups.AddPopUp(other, fifo: true);
        _client.Run(1);
        Answers.Receive("B2{22,2500,0,0,1,0,0,{},5,topical,{{C,2500,0},{G,5,0}},0}");
        _client.Run(3);
        // Closing the message lets the waiting first notice come up, and the second event then
        // ends while that notice is open.
        other.Close();
        _client.Run(2);
        var first = Assert.IsType<EndedPlansPopup>(Bg.C.popups.activePopup);
        Answers.Receive("B2{22,1500,0,0,1,0,0,{},0,milestone,{{C,1500,0}},0}");
        _client.Run(3);
        first.Close();
        _client.Run(2);
        var second = Assert.IsType<EndedPlansPopup>(Bg.C.popups.activePopup);
        // The name shows that this is the second event and not the first notice again.
        Assert.Equal(
            Bg.M.text.GetText("milestone lobby name"),
            second.Node.Descendant("namesText")!.Get<TextField>()!.text
        );
        second.Close();
        // Entering the lobby anew must not repeat notices that were read.
        Bg.C.lobby.OnLobbyAdded(null);
        _client.Run(8);
        Assert.Null(Bg.C.popups.activePopup);
    }

    [Theory]
    [InlineData(2, 10, 2)]
    [InlineData(2, 0, 2)]
    [InlineData(4, 0, 5)]
    public void Steps_lead_to_the_wheel(int stage, float wait, int lit)
    {
        // Stage 2 lights two steps whether its wait is over or not. Stage 4 lights five and
        // changes the icon to the mega bonus.
        Show(stage, wait);
        Assert.Equal(lit, Lit);
        Assert.Equal(stage == 4, _view.activeBonusIcon.Name == "bonusIconMega");
    }

    [Theory]
    [InlineData("timer")]
    [InlineData("bag")]
    public void A_click_while_it_waits_says_what_the_steps_lead_to(string place)
    {
        // With prizes of 400 and 2500, the tooltip has to name 2,500. It may say more around the
        // number, but must have a single label.
        Bonus.megaBonusSegmentsMatrix =
        [
            [400],
            [2500],
        ];
        Show(stage: 2, wait: 60);
        _client.Click(_view.Node.Descendant(place)!);
        Assert.Contains("2,500", Bg.V.lobby!.Node.Find<ToolTipBase>()!.Node.FindAll<Label>().Single().Text);
    }

    [Fact]
    public void A_claim_that_cannot_be_sent_leaves_the_bonus_ready()
    {
        Show(stage: 1, wait: 0);
        // No answer follows this click, so the button must not stay locked in expectation of one.
        Collect.Click();
        _client.Run();
        Assert.True(Collect.Interactable);
    }

    [Fact]
    public void An_award_begins_the_next_wait_and_counts_when_its_coins_arrive()
    {
        Show(stage: 1, wait: 0);
        // The answer brings 250 coins and tells the balance after them, 1250.
        Execute<AwardBonusCommand>("2,250,0,2,3,1250,5");
        var table = new TableModel
        {
            bet = 1250,
            minBalance = 5000,
            gameType = TableGameType.Cash,
        };
        // The balance still shows 1000 while 250 coins fly, yet entry and the highest risk at the
        // table already reckon with 1250. Otherwise the player would be turned away from a bet of
        // 1250 just because of an animation.
        Assert.Equal((1000, true, 1250), (Player.balance, table.CanEnter(), Risk.MostAt(table)));
        // 14400 seconds are a wait of four hours, and it begins with the award, not with the
        // arrival of the coins.
        Assert.Equal((2, 14400), (Bonus.hourlyBonusStage, (int)Bonus.hourlyBonusTimeForNextStage));
        Assert.False(Collect.Interactable);
        _client.Run(1.5);
        // Another bonus arrives while the coins of the first still fly.
        Execute<AwardBonusCommand>("7,50,0,0,1,1300,5");
        // The second answer tells 1300, of which the first 250 are still in flight: 1300 - 250 =
        // 1050. Taking over the told balance as it stands would count them too early.
        Assert.Equal((1050, null), (Player.balance, Bg.C.popups.activePopup));
        _client.Run(0.3);
        Assert.Equal(1300, Player.balance);
        _client.Run(1);
        Assert.IsType<MessagePopup>(Bg.C.popups.activePopup);
    }

    [Fact]
    public void Coins_that_nobody_sees_fly_count_at_once()
    {
        Execute<AwardBonusCommand>("2,250,0,2,3,1250,5");
        _client.Run(0.5);
        // Hiding the lobby breaks off the flight, so its coins must be counted then. The later
        // check makes sure that the end of the flight doesn't add them again, which would give
        // 1500.
        Bg.V.lobby!.Node.Active = false;
        Assert.Equal(1250, Player.balance);
        _client.Run(2);
        Assert.Equal(1250, Player.balance);
    }

    [Fact]
    public void Nothing_bursts_out_of_a_button_that_is_not_there()
    {
        // Here the lobby is hidden before the award, so no flight may begin at all and the 250
        // coins count immediately.
        Bg.V.lobby!.Node.Active = false;
        Execute<AwardBonusCommand>("2,250,0,2,3,1250,5");
        Assert.Equal(1250, Player.balance);
        _client.Run(0.5);
        Assert.DoesNotContain(Bg.V.effectsLayer.Children, coin => coin.Active);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_wheel_stops_at_what_the_server_drew_and_pays_when_it_is_collected(bool isCovered)
    {
        Show(stage: 4, wait: 0);
        Collect.Click();
        _client.Run(0.5);
        var popup = Bg.C.popups.GetActivePopup<MegaBonusPopup>()!;
        // A popup on top of the wheel must change nothing in the outcome, so both cases share all
        // the checks below.
        if (isCovered)
            Bg.C.popups.DisplayPopup(MessagePopup.Create("lobby quit msg", 1), PopupDisplayMode.ShowAndKeep);
        // The server already tells 3500, but the 2500 of the wheel stay out of the balance until
        // the player collects them.
        Execute<AwardBonusCommand>("3,2500,0,0,1,3500,5");
        Assert.Equal(1000, Player.balance);
        // The client claims again when an answer is late. The refusal of this second claim changes nothing.
        Execute<ClaimBonusCommand>("2,1");
        Assert.False(popup.closeButton!.button.Interactable);
        _client.Run(1);
        // This is called in both cases, and does its work only where the message covers the wheel.
        Bg.C.popups.ClosePopUp<MessagePopup>();
        _client.Run(6);

        // The wheel's rotation and that of the winning segment within it must add up to a full
        // turn, which brings the segment to the top. A segment at 90 degrees, for example, needs
        // the wheel at 270.
        var wheel = popup.Node.Find<MegaBonusWheel>()!;
        var stopped = wheel.Node.FindAll<MegaBonusWheelSegment>().Single(s => s.value == 2500).Node.Rotation;
        Assert.Equal(0, (wheel.Node.Child("wheel")!.Rotation + stopped) % 360, 0.01);
        Assert.Equal("2,500", popup.Node.Descendant("bonusAmountAmount")!.Get<Label>()!.Text);
        // The next bonus doesn't wait until the player has collected this one.
        Assert.InRange(Bonus.hourlyBonusTimeForNextStage, 1, Bonus.hourlyBonusInterval - 5);
        // Another bonus and an expense change the balance, while the wheel's prize still isn't counted.
        Execute<AwardBonusCommand>("7,50,0,0,1,3550,5");
        // 1000 + 50 - 20 = 1030: the prize of 2500 stays held back although the server's 3550
        // includes it.
        Player.balance -= 20;
        Assert.Equal(1030, Player.balance);
        popup.Node.Descendant("collectButton")!.Get<Button>()!.Click();
        // Collecting adds the prize to the current balance, 1030 + 2500 = 3530. Setting the 3500
        // told with the prize would lose what happened since.
        Assert.Equal((3530, 0), (Player.balance, Bonus.hourlyBonusStage));
        _client.Run(4);
        // The popup asks whether the player wants to be notified of the next bonus.
        Assert.IsType<MessagePopup>(Bg.C.popups.activePopup);
    }

    [Fact]
    public void The_wheel_turns_on_after_another_login_which_has_counted_its_prize()
    {
        Show(stage: 4, wait: 0);
        Collect.Click();
        _client.Run(0.5);
        var popup = Bg.C.popups.GetActivePopup<MegaBonusPopup>()!;
        Execute<AwardBonusCommand>("3,2500,0,0,1,3500,5");
        _client.Run(1);
        // The login's balance of 3500 includes the prize, so the record of goods on show is
        // cleared first. Were it kept, the prize would still count as held back.
        Player.goodsOnShow.Clear();
        Player.SetBalanceImmediately(3500);
        Bg.C.popups.ClearSeenPopups();
        _client.Run(6);
        // The wheel has outlived the clearing of popups and can be collected, but adds nothing:
        // the balance stays 3500 instead of 6000.
        popup.Node.Descendant("collectButton")!.Get<Button>()!.Click();
        _client.Run(4);
        Assert.Equal((3500, true), (Player.balance, popup.IsDestroyed));
    }

    [Fact]
    public void A_refused_spin_can_be_tried_again_and_a_closed_wheel_comes_back()
    {
        Show(stage: 4, wait: 0);
        Collect.Click();
        _client.Run(0.5);
        var popup = Bg.C.popups.GetActivePopup<MegaBonusPopup>()!;
        var spin = popup.Node.Descendant("spinBtn")!.Get<Button>()!;
        // Without an answer to the spin, both buttons must remain usable at once. The refusal that
        // follows must not lock them either.
        spin.Click();
        Assert.True(spin.Interactable && popup.closeButton!.button.Interactable);
        Execute<ClaimBonusCommand>("2,1");
        popup.OnCloseClick();
        _client.Run(1);
        // The wheel was closed without a prize, so the lobby has to offer it again.
        Assert.True(Collect.Interactable);
    }

    [Fact]
    public void A_prize_that_another_login_tells_on_its_way_counts_once()
    {
        FrameHooks.StartRoutine(Bg.C.goods.CollectRewards(new(new GoodCoins(500)), _view.Node));
        _client.Run(0.3);
        Assert.Equal(1000, Player.balance);
        // The login tells 1500, with the 500 that are still flying. Their arrival must then leave
        // the balance alone, not make it 2000.
        Player.goodsOnShow.Clear();
        Player.SetBalanceImmediately(1500);
        _client.Run(4);
        Assert.Equal(1500, Player.balance);
    }

    /// <summary>
    /// Coins that friends have brought are counted with the wheel's prize. If the server refuses the prize, they are counted at
    /// once, unless a login has already counted them.
    /// </summary>
    [Theory]
    [InlineData(false, 1000, 1050)]
    [InlineData(true, 1050, 1050)]
    public void What_friends_add_counts_once_without_the_prize(bool isLoggedInAnew, long before, long after)
    {
        Show(stage: 4, wait: 0);
        Collect.Click();
        _client.Run(0.5);
        // With the wheel open, the 50 coins of the friends are held back together with the prize
        // to come.
        Execute<AwardBonusCommand>("11,50,0,0,0,1050,5");
        if (isLoggedInAnew)
        {
            Player.goodsOnShow.Clear();
            // In this case the login has counted the 50 coins, so the refusal below must not
            // release them a second time.
            Player.SetBalanceImmediately(1050);
        }
        Assert.Equal(before, Player.balance);
        // The refusal means that no prize will be collected, so whatever waited for it has to be
        // counted now: 1000 + 50, or the 1050 of the login unchanged.
        Execute<ClaimBonusCommand>("2,1");
        Assert.Equal(after, Player.balance);
    }

    [Theory]
    [InlineData("-1", 500, 1500)]
    [InlineData("-1", 0, 1000)]
    public void A_code_that_is_paid_already_counts_once(string status, int coins, long balance)
    {
        // With 500 coins the click pays them once. With none, the balance stays 1000 and the popup
        // must close all the same, though nothing flies.
        var popup = BonusCodePopup.Create(new BonusCodeModel { status = status, coins = coins });
        Bg.C.popups.ShowPopup(popup, true, true);
        _client.Run(0.5);
        popup.Node.Descendant("btn")!.Get<Button>()!.Click();
        _client.Run(4);
        Assert.Equal(balance, Player.balance);
        Assert.True(popup.IsDestroyed);
    }

    [Fact]
    public void A_gift_of_coins_and_gems_counts_once()
    {
        // The 600 coins stand both in the goods and in the model's own coins field. Adding both
        // would give 1200.
        var goods = new QuillmarGoodsList(new GoodCoins(600), new GoodGem { Quantity = 5 });
        var (coins, gems) = (Player.balance, Player.gemBalance);
        var popup = BonusCodePopup.Create(
            new BonusCodeModel
            {
                status = BonusCodeModel.BONUS_STATUS_AWARDED,
                coins = 600,
                goods = goods,
            }
        );
        Bg.C.popups.ShowPopup(popup, true, true);
        _client.Run(0.5);
        popup.Node.Descendant("btn")!.Get<Button>()!.Click();
        _client.Run(8);
        Assert.Equal((coins + 600, gems + 5), (Player.balance, Player.gemBalance));
        Assert.True(popup.IsDestroyed);
    }

    /// <summary>The server answers the claim of a bonus code in the lobby, or during a game.</summary>
    [Theory]
    [InlineData("B2{4,700,0,0,1,1700,5}", false, BonusCodePopup.SUCCESSFUL_BONUS_MESSAGE, 1700)]
    [InlineData("B2{4,700,0,0,1,1700,5}", true, BonusCodePopup.SUCCESSFUL_BONUS_MESSAGE, 1700)]
    [InlineData("B3{4,2}", false, BonusCodePopup.ERROR_ALREADY_COLLECTED, 1000)]
    [InlineData("B3{4,2}", true, BonusCodePopup.ERROR_ALREADY_COLLECTED, 1000)]
    public void The_lobby_tells_what_a_code_has_brought(string answer, bool isPlaying, string message, long balance)
    {
        Player.bonusCodeSent = "GIFT";
        if (isPlaying)
            Games.Open(_ => { });
        // The balance is set after the game has opened, so that each case starts from 1000
        // whatever the opening did to it.
        Player.SetBalanceImmediately(1000);
        Answers.Receive(answer);
        _client.Run(1);
        if (isPlaying)
        {
            // The result isn't shown over a game. It waits for the lobby, and the coins wait with
            // it.
            Assert.Null(Bg.C.popups.activePopup);
            Bg.V.ShowLobby();
            _client.Run(1);
        }
        var popup = Bg.C.popups.GetActivePopup<BonusCodePopup>()!;
        Assert.Equal(Bg.M.text.GetText(message), popup.Node.Descendant("msgTxt")!.Get<TextField>()!.text);
        Assert.Equal(("", 1000), (Player.bonusCodeSent, Player.balance));
        // Closing the popup is what releases the 700 coins. For a refused code there are none, and
        // the balance stays 1000.
        popup.OnCloseClick();
        _client.Run(4);
        Assert.Equal(balance, Player.balance);
    }

    [Fact]
    public void The_wheel_turns_on_though_the_player_was_away_for_long()
    {
        Player.userLogedIn = Bg.M.lobby.isLobbyShown = true;
        Show(stage: 4, wait: 0);
        Collect.Click();
        _client.Run(0.5);
        var popup = Bg.C.popups.GetActivePopup<MegaBonusPopup>()!;
        Execute<AwardBonusCommand>("3,2500,0,0,1,3500,5");
        _client.Run(1);
        // The hour passes between pause and resumption, so the game meets it as one jump and not
        // as frames that the wheel could turn in.
        _client.Stage.Scene.Pause(true);
        _client.Stage.Time.Advance(TimeSpan.FromHours(1));
        _client.Stage.Scene.Pause(false);
        _client.Run(6);
        // The same popup must still be there, not a new one in its place, and its prize must be
        // ready to collect.
        Assert.Same(popup, Bg.C.popups.activePopup);
        Assert.True(popup.Node.Descendant("collectButton")!.Get<Button>()!.IsUsable);
    }

    /// <summary>A login closes popups, but not one with coins that the player still has to collect.</summary>
    [Fact]
    public void A_new_purse_is_seen_to_come_though_the_way_into_the_lobby_is_long()
    {
        Player.SetBalanceImmediately(1900);
        Execute<BonusDataCommand>(NewPurse);
        // The header shows 1900 - 900 = 1000, so that the purse can be seen to add its coins
        // later.
        _client.Run(0.1);
        Assert.Equal(
            "1,000",
            Bg.V.lobby!.header.Node.Find<BalanceItemView>()!.Node.Descendant("balance")!.Get<Label>()!.Text
        );
        _client.Run(0.4);
        // The purse hasn't been opened yet, so it has to come up again after the clearing, with
        // its 900 coins still held back.
        Bg.C.popups.ClearSeenPopups();
        _client.Run(1);
        Assert.IsType<BonusCodePopup>(Bg.C.popups.activePopup);
        Assert.Equal(1000, Player.balance);
        // The next login tells a balance that includes the purse.
        Player.goodsOnShow.Clear();
        Player.SetBalanceImmediately(1900);
        Bg.C.popups.ClearSeenPopups();
        _client.Run(1);
        // The view is moved away from the first room, so the room id of 0 at the end proves that
        // it went back.
        Bg.V.lobby.roomGroupView.GoToRoom(Bg.M.lobby.rooms[2]).Done();
        // The login has counted the purse already, so opening it keeps the balance at 1900 instead
        // of raising it to 2800.
        Bg.C.popups.activePopup!.Node.Descendant("btn")!.Get<Button>()!.Click();
        _client.Run(4);
        Assert.Null(Bg.C.popups.activePopup);
        // The room where the coins were lost is too dear now.
        Assert.Equal((1900, 0), (Player.balance, Bg.V.lobby.roomGroupView.currentRoomId));
    }

    [Fact]
    public void A_new_purse_is_seen_to_come_later_when_a_game_begins_before_its_turn()
    {
        // The lobby is hidden while the answer arrives, so the purse can't be shown at once and
        // has to wait for the next entry.
        Bg.V.lobby!.Node.Active = false;
        Execute<BonusDataCommand>(NewPurse);
        Bg.V.lobby.Node.Active = true;
        var queue = Bg.V.GetLobbyQueue();
        // The queue is stopped before the lobby fills it, so that it can be emptied before
        // anything in it runs, as when a game begins.
        queue.SetAutoStart(false);
        Bg.C.lobby.OnLobbyAdded(null);
        queue.ClearCommandQueue();
        queue.SetAutoStart(true);
        Assert.Null(Bg.C.popups.activePopup);
        // Queuing the purse must not mark it as shown. If it did, this second entry into the lobby
        // would bring nothing.
        Bg.C.lobby.OnLobbyAdded(null);
        _client.Run(1);
        Assert.IsType<BonusCodePopup>(Bg.C.popups.activePopup);
    }

    private Button Collect => _view.Node.Descendant("btnCollect")!.Get<Button>()!;

    /// <summary>
    /// Each step has a child named "on", whose active state tells whether the step is lit.
    /// </summary>
    private int Lit => _view.Node.Descendant("steps")!.Children.Count(step => step.Child("on")!.Active);

    private string Text(string name) => _view.Node.Descendant(name)!.Get<Label>()!.Text;

    [Fact]
    public void What_has_come_to_goods_that_are_still_shown_counts_once()
    {
        // The goods grow to 500 coins after they were put on show. What is held back must follow
        // the list as it is now, not the 100 it had when added.
        var (bought, owed) = (new QuillmarGoodsList(new GoodCoins(100)), new GoodsOnShow());
        owed.Add(bought);
        bought.AccumulateGoods(new(new GoodCoins(400)), stack: true);
        Execute<AwardBonusCommand>("7,50,0,0,1,1550,5");
        // 1550 - 500 = 1050. Holding back just the first 100 would give 1450.
        Assert.Equal(1050, Player.balance);
        // Ending the show releases the 500 coins, after which the next award is taken over in
        // full.
        owed.End();
        Assert.Equal(1550, Player.balance);
        Execute<AwardBonusCommand>("7,50,0,0,1,1600,5");
        Assert.Equal(1600, Player.balance);
    }

    private void Show(int stage, float wait)
    {
        // The running timer is stopped before the new stage and wait are set, so it can't count on
        // beside them. The view is updated last, because it reads both.
        Bg.C.bonus.StopTimer();
        SampleLobby.SetBonus(stage, wait);
        _view.UpdateView();
    }

    /// <summary>Closes the popups about invited friends, and returns what each has told.</summary>
    private string ReadFriendsNews()
    {
        _client.Run(1);
        var told = new List<string>();
        // Closing one popup may bring up the next, so the loop goes on until something else, or
        // nothing, is active.
        while (Bg.C.popups.activePopup is InvitedFriendsBonusPopup popup)
        {
            var friends = popup.Node.Descendant("subTitleTxt")!.Get<TextField>()!.text;
            // The number of friends is read from the last character of the text alone, so this
            // works for up to nine friends.
            told.Add($"{popup.Node.Descendant("totalAmountTxt")!.Get<TextField>()!.text} for {friends[^1]}");
            popup.Close();
            _client.Run(1);
        }
        return string.Join(", ", told);
    }

    /// <summary>
    /// Wraps the parameters as B0{...} and runs the command directly, without the dispatch by
    /// prefix that Answers.Receive needs. Braces inside the parameters are kept, because
    /// interpolation doesn't touch inserted text.
    /// </summary>
    private static void Execute<T>(string parameters)
        where T : CommandBase, new() => new T().Execute(new StringDecoder().Decode($"B0{{{parameters}}}"));
}
