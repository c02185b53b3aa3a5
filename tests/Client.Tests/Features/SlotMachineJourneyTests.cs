using Kestrune.LocalServer;
using Kestrune.LocalServer.Features;

namespace Kestrune.Client.Tests.Features;

/// <summary>The whole client and the local server: from a banner in the lobby to spins that are paid.</summary>
public sealed class SlotMachineJourneyTests() : FeatureJourney(Levels.Start(22), luck: 4)
{
    [Fact]
    public void Spins_cost_their_stake_and_pay_what_the_lines_show()
    {
        var game = Open();
        Assert.True(Bg.V.lobby!.sideGameStage.IsActiveInTree);
        Assert.Null(Bg.V.lobby.Node.Find<IMSRotatingBannerView>());
        var balance = Bg.M.player.balance;
        Assert.Equal(balance, game.MyCoinBalance);

        var won = 0L;
        while (won == 0)
        {
            game.StartSlots(false);
            Assert.Equal(balance - game.Bet, Bg.M.player.balance);
            var bet = game.Bet;
            Await(() => !game.IsSpinning);
            balance += game.SpinData!.tPt - bet;
            won += game.SpinData.tPt;
            Assert.Equal(balance, Bg.M.player.balance);
            Assert.Equal(game.SpinData.tPt, game.SpinData.lPts.Sum());
        }
        Assert.Equal(balance, Own(goods => goods.Count(Good.Coins)));
    }

    [Fact]
    public void The_highest_stake_is_chosen_with_one_click_and_spun_for_with_another()
    {
        var game = Open();
        Press(game.Node, "maxBet");
        Assert.Equal((game.Bets.Last(bet => bet <= Bg.M.player.balance), false), (game.Bet, game.IsSpinning));
        Press(game.Node, "maxBet");
        Assert.True(game.IsSpinning);
    }

    [Fact]
    public void A_held_button_spins_until_the_way_back_is_pressed_which_then_leads_to_the_lobby()
    {
        var game = Open();
        game.StartSlots(true);
        Await(() => Bg.C.sideGames.spinId == 3);
        Press(game.Node, "backButton");
        Await(() => !game.IsSpinning);
        Live(3);
        Assert.Equal(3, Bg.C.sideGames.spinId);

        Press(game.Node, "backButton");
        Await(() => !Bg.C.sideGames.IsMiniGameOpen());
        Assert.False(Bg.V.lobby!.sideGameStage.Active);
        // The second time, the machine is read from disk.
        Assert.NotNull(Open());
    }

    [Fact]
    public void Who_cannot_pay_the_highest_stake_again_can_raise_the_next_one()
    {
        Give(new Good(Good.Coins, 2000));
        var game = Open();
        Press(game.Node, "maxBet");
        var highest = game.Bet;
        Assert.Equal(game.Bets[^1], highest);
        Press(game.Node, "maxBet");
        Await(() => !game.IsSpinning);
        Assert.True(game.Bet < highest);
        Assert.True(game.Node.Descendant("raiseBet")!.Get<Button>()!.Interactable);
    }

    [Fact]
    public void It_spins_on_by_itself_only_before_the_players_eyes()
    {
        var game = Open();
        game.StartSlots(true);
        Live(1);
        Bg.C.ims.ShowCashier();
        Live(12);
        Assert.Equal(1, Bg.C.sideGames.spinId);
        Bg.C.popups.activePopup!.OnCloseClick();
        Await(() => Bg.C.sideGames.spinId > 1, most: 5);
        game.EndAutoSpin();
    }

    /// <summary>Spinning ends by a press between two spins, or because there are no coins left.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_spins_no_more_by_himself_can_choose_another_stake(bool hasCoins)
    {
        var game = Open();
        game.StartSlots(true);
        Await(() => game is { IsSpinning: false, SpinData: not null });
        if (hasCoins)
            game.EndAutoSpin();
        else
            Bg.M.player.SetBalanceImmediately(10);
        Live(1);
        Assert.Equal((1, false), (Bg.C.sideGames.spinId, game.AutoSpin));
        Assert.True(game.Node.Descendant("raiseBet")!.Get<Button>()!.Interactable);
    }

    [Fact]
    public void A_spin_whose_answer_is_lost_costs_only_what_the_server_has_taken()
    {
        var game = Open();
        var stake = game.Bets[game.SelectedBetIndex = 0];
        var balance = Bg.M.player.balance;
        Room.StopServer();
        game.StartSlots(true);
        Await(() => !game.IsSpinning);
        Assert.False(game.AutoSpin);
        Assert.Equal(balance, Bg.M.player.balance);

        // Without a connection, a press leaves the button as it was.
        game.StartSlots(false);
        Live(3);
        var button = game.Node.Find<SpinButtonScript>()!;
        Assert.Equal(button.ActiveColour, button.Node.Get<Panel>()!.Painter);

        // Meanwhile the player has become rich, so that the server suggests higher stakes.
        var player = Bg.M.player.user_id;
        Room.Keep(work =>
            LocalServer.Accounts.Change(
                work,
                player,
                account => (account.Coins, account.Games.HighestBet) = (1_000_000, 4_000)
            )
        );
        // The first press only asks for the player's balance.
        Insist(
            () =>
            {
                game.StartSlots(false);
                return true;
            },
            () => game is { IsSpinning: false, SpinData: not null }
        );
        Assert.Equal(stake, game.Bet);
        balance = Bg.M.player.balance;
        Assert.Equal(Own(goods => goods.Count(Good.Coins)), balance);
    }

    [Fact]
    public void Coins_that_come_while_the_reels_turn_are_kept()
    {
        var game = Open();
        Bg.M.player.SetBalanceImmediately(50_000);
        Assert.Equal(50_000, game.MyCoinBalance);
        var bet = game.Bet;
        game.StartSlots(false);
        Live(0.5);
        Bg.M.player.balance += 700;
        Await(() => !game.IsSpinning);
        Assert.Equal(50_700 - bet + game.SpinData!.tPt, Bg.M.player.balance);
    }

    /// <summary>The server may tell the balance during a spin, for example because an invited friend has come.</summary>
    [Fact]
    public void A_win_that_is_told_while_the_reels_turn_counts_once()
    {
        var game = Open();
        do
        {
            var last = game.SpinData;
            game.StartSlots(false);
            Await(() => game.SpinData != last);
            Bg.M.player.SetTotalBalance(game.SpinData!.cBe);
            Await(() => !game.IsSpinning);
            Assert.Equal(game.SpinData.cBe, Bg.M.player.balance);
        } while (game.SpinData.tPt == 0);
    }

    [Fact]
    public void Who_leaves_after_a_lost_answer_sees_what_he_has()
    {
        var game = Open();
        // The server gets the request, and only its answer is lost.
        Once(game, ask => ask().Then(new Func<string, string>(_ => throw new IOException("lost"))));
        game.StartSlots(false);
        Await(() => !game.IsSpinning);
        Press(game.Node, "backButton");
        Live(3);
        var balance = Bg.M.player.balance;
        Assert.Equal(Own(goods => goods.Count(Good.Coins)), balance);
    }

    [Fact]
    public void A_table_that_opens_ends_the_game()
    {
        var game = Open();
        game.StartSlots(true);
        Live(0.5);
        Room.First.SitDown(Bg.M.lobby.rooms[0].tables[0].id);
        Await(() => Bg.V.HasGame());
        Live(0.1);
        Assert.True(game.IsDestroyed);
        Assert.False(Bg.C.sideGames.IsMiniGameOpen());

        // The machine may also have been loaded only when the table was open.
        Bg.C.sideGames.StartMiniGame(BgSideGamesController.SideGames.Slots3);
        Live(5);
        Assert.False(Bg.C.sideGames.IsMiniGameOpen());
    }

    [Fact]
    public void Another_language_ends_the_game_and_the_player_has_what_the_spin_has_brought()
    {
        var game = Open();
        // The server gets the request only after the machine is gone.
        Once(game, ask => Promise.Delay(1).Then(ask));
        game.StartSlots(false);
        TextTester.ChangeLanguage(BgLang.German.id);
        Await(() => game.IsDestroyed);
        Live(3);
        var balance = Bg.M.player.balance;
        Assert.Equal(Own(goods => goods.Count(Good.Coins)), balance);
    }

    [Fact]
    public void Whoever_cant_get_the_machine_is_told_so()
    {
        Bg.C.sideGames.Init();
        Bg.C.sideGames.drovik.GameAssetNames = ["nothing"];
        Bg.C.sideGames.StartMiniGame(BgSideGamesController.SideGames.Slots3);
        Await(() => Bg.C.popups.activePopup is MessagePopup { isDisplayed: true });
    }

    [Fact]
    public void Free_games_follow_one_another_and_wait_for_who_leaves()
    {
        var player = Bg.M.player.user_id;
        Room.Keep(work =>
        {
            work.Write(SlotsDesk.FreeGames, player, new SlotFreeGames(3, 3, 200));
            return true;
        });
        Live(3);
        var balance = Bg.M.player.balance;
        var game = Open("slots5");
        Assert.Equal(200, game.Bet);
        Await(() => game is { IsSpinning: false, SpinData: not null });
        Press(game.Node, "backButton");
        Await(() => !Bg.C.sideGames.IsMiniGameOpen());

        game = Open("slots5");
        Assert.Equal(2, game.FreeSpins);
        Assert.Equal(
            Bg.M.text.GetText("slots free games left", 2, 3),
            game.Node.Descendant("PaylineResultText")!.Get<TextField>()!.text
        );
        Await(() => game is { IsSpinning: false, FreeSpins: 0 });
        Assert.True(Bg.M.player.balance >= balance);
        Assert.Equal(Own(goods => goods.Count(Good.Coins)), Bg.M.player.balance);
    }

    [Fact]
    public void Five_reels_stop_together_when_the_button_is_pressed_again()
    {
        var game = Open("slots5");
        var button = game.Node.Find<SpinButtonScript>()!;
        button.Click();
        Live(0.5);
        button.Click();
        Live(2.5);
        Assert.False(game.IsSpinning);
        Assert.Equal(1, Bg.C.sideGames.spinId);

        // The next spin takes its usual time again.
        button.Click();
        Assert.Equal(SlotGameManager.ReelPause, game.DefaultWaitTime);
    }

    [Fact]
    public void Whoever_stops_five_reels_with_a_long_press_pays_for_no_other_spin()
    {
        var game = Open("slots5");
        // The introduction to the leagues would otherwise catch the press.
        Bg.V.lobby!.leaguesFtue.TryClose();
        var button = game.Node.Find<SpinButtonScript>()!;
        button.Click();
        Live(0.5);
        var pointer = Room.First.Client.Stage.Scene.System<Pointer>();
        pointer.Move(button.Node.WorldCenter);
        Live(0.1);
        pointer.Press(button.Node.WorldCenter);
        Live(2.5);
        pointer.Release(button.Node.WorldCenter);
        Live(2);
        Assert.Equal((false, false, 1), (game.IsSpinning, game.AutoSpin, Bg.C.sideGames.spinId));
    }

    [Theory]
    [InlineData("")]
    [InlineData("while the reels turn")]
    [InlineData("when the win is shown")]
    public void A_pull_at_the_stores_reels_is_given_once_a_week_and_seen_to_its_end(string cut)
    {
        Run("reels");
        Await(() => Bg.C.popups.activePopup is SlotMachinePopup { isDisplayed: true });
        var popup = Bg.C.popups.activePopup!;
        Live(1);
        Press(popup.Node, "spinBtn");
        var logins = Bg.M.player.logins;
        if (cut == "while the reels turn")
        {
            Await(() => Bg.M.player.coinsOnShow > 0);
            Room.Server.Mischief.Play("drop");
            Await(() => Bg.M.player.logins != logins);
        }
        Await(() => popup.Node.Descendant("summaryContainer")!.IsActiveInTree);
        Live(1);
        if (cut == "when the win is shown")
        {
            Room.StopServer();
            Await(() => Bg.C.popups.activePopup != popup);
            Room.StartServer();
            Await(() => Bg.M.player.logins != logins && Bg.C.popups.activePopup == popup);
        }
        Press(popup.Node, "collectBtn");
        Await(() => popup.IsDestroyed);
        AssertPaid();
        Assert.Null(Bg.C.ims.imsHandler.GetIZone("reels-banner"));
    }

    /// <summary>Decides how the machine's next request is sent.</summary>
    private static void Once(SlotGameManager game, Func<Func<IPromise<string>>, IPromise<string>> go)
    {
        var api = game.Node.Get<SlotsAPIManager>()!;
        api.Answerer = (address, json) =>
        {
            api.Answerer = null;
            var player = new Dictionary<string, string> { ["Auth-Token"] = Bg.M.player.token };
            return go(() => PostTools.PostJson(address, json, player));
        };
    }

    private SlotGameManager Open(string message = "slots")
    {
        Run(message);
        Await(() => Bg.C.sideGames.GetInstance() is { Bet: > 0 });
        return Bg.C.sideGames.GetInstance()!;
    }

    private void Run(string message)
    {
        var messages = Bg.C.ims.imsHandler;
        Await(() => messages.GetIZone($"{message}-banner") != null);
        messages.ExecuteAction(messages.GetIZone($"{message}-banner")!, 0);
    }
}
