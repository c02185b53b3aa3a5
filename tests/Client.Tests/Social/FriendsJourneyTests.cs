using System.Runtime.CompilerServices;
using Kestrune.Client.Tests.Game;
using Kestrune.LocalServer;
using Room = Kestrune.Client.Tests.Game.Room;
using Seat = Kestrune.Client.Tests.Game.Seat;

namespace Kestrune.Client.Tests.Social;

/// <summary>Two whole clients at one server, whose players become friends, send gifts, and play with each other.</summary>
public sealed class FriendsJourneyTests : IDisposable
{
    private const int LisbonCup = 2001;

    private readonly Room _room = new(Pace.Instant, persons: 2);

    private Seat Ann => _room.First;

    private Seat Ben => _room.Second;

    public void Dispose()
    {
        var problems = _room.First.Client.Problems.Concat(_room.Second.Client.Problems).ToList();
        _room.Dispose();
        Assert.Empty(problems);
    }

    [Fact]
    public void Friends_find_each_other_by_a_code_and_give_each_other_something()
    {
        var before = At(Ann, () => Bg.M.player.balance);
        Open(Ann, SocialPopup.Tab.Invite);
        BecomeFriends();
        Assert.NotEqual("", At(Ann, () => Find("answerTxt").Get<TextField>()!.text));
        At(Ben, () => Bg.C.popups.GetActivePopup<SocialPopup>()!.SwitchTab(SocialPopup.Tab.SendGifts));
        Await(Ben, () => Press("sendToAllBtn"));
        Await(Ann, () => Bg.M.gifts.requests.Count == 1);
        Await(Ben, () => !Find("sendToAllBtn").Get<Button>()!.IsUsable);
        // There is nobody left to send a gift to, and the player is told so.
        Await(Ben, () => Bg.C.popups.activePopup!.Node.Find<SendGiftsSubPopup>() != null);

        Open(Ann, SocialPopup.Tab.CollectGifts);
        Await(Ann, () => Press("collectAllBtn"));
        Await(Ann, () => Bg.M.gifts.requests.Count == 0);
        // The coins are counted when they have flown to the balance.
        Await(Ann, () => Bg.M.player.balance == before + 100);
    }

    /// <summary>
    /// A link has a friend's code and a bonus code. The connection breaks before the server has read one of them, or before
    /// its answer. Then nobody reads that the gift was collected already.
    /// </summary>
    [Theory]
    [InlineData("LI", "drop")]
    [InlineData("B3", "drop")]
    [InlineData("B3", "unheard")]
    public void The_codes_of_a_link_outlast_a_lost_connection(string request, string trick)
    {
        var (code, before) = (At(Ann, () => Bg.M.playWithFriends.inviteCode), At(Ben, () => Bg.M.player.balance));
        _room.Server.Mischief.Instead[request] = trick;
        At(Ben, () => GeneralTester.OpenLaunchLink($"af_sub1={code}&bc=WELCOME"));
        Await(Ben, () => !Bg.M.player.userLogedIn);
        _room.Server.Mischief.Stop();
        if (trick == "drop")
        {
            Await(Ben, () => Bg.C.popups.activePopup is BonusCodePopup { isAddedToHierarchy: true });
            At(Ben, () => Bg.C.popups.activePopup!.OnCloseClick());
        }
        Await(Ben, () => Bg.M.player.balance == before + 1000);
        Await(Ben, () => Bg.M.playWithFriends.playWithFriendsList is [{ online: true }]);
        Await(Ben, () => Bg.M.player.bonusCodeSent == "" && Bg.M.gifts.invitingPlayerFbid == "");
        _room.Live(2);
        Assert.False(At(Ben, () => Bg.C.popups.IsPopupInQueue<BonusCodePopup>()));
    }

    /// <summary>Two gifts from the same friend are listed one by one, and can be collected together.</summary>
    [Fact]
    public void Each_gift_that_waits_is_shown_with_its_coins()
    {
        BecomeFriends();
        var (ann, ben) = (At(Ann, () => Bg.M.player.user_id), At(Ben, () => Bg.M.player.user_id));
        _room.Keep(work =>
        {
            work.Write("gifts", ann, new GiftBox { Waiting = [new(1001, ben), new(1002, ben)] });
            return true;
        });
        var before = At(Ann, () => Bg.M.player.balance);
        Open(Ann, SocialPopup.Tab.CollectGifts);
        Await(Ann, () => Bg.M.gifts.requests.Count > 0);
        _room.Live(1);
        var rows = At(Ann, () => Bg.C.popups.activePopup!.Node.FindAll<CollectGiftsItemView>());
        Assert.Equal(2, rows.Count);
        Assert.All(rows, row => Assert.Equal("100", row.Node.Descendant("giftAmt")!.Get<TextField>()!.text));
        Await(Ann, () => Press("collectAllBtn"));
        Await(Ann, () => Bg.M.gifts.requests.Count == 0);
        Await(Ann, () => Bg.M.player.balance == before + 200);
    }

    [Fact]
    public void An_accepted_invitation_leads_both_to_a_game_whose_stake_is_paid()
    {
        // New players aren't disturbed by invitations before their first game.
        At(Ben, () => Bg.M.player.numGames = 1);
        BecomeFriends();
        Invite();
        Await(Ben, () => Bg.C.playWithFriends.IsSliderDisplayed());
        // What comes meanwhile, such as the end of a pass, can cover Ann's invitation and the countdown to the game.
        CoverInvitation();
        Await(Ben, () => Seat.Press(Bg.C.playWithFriends.slider.Node, "acceptButton"));
        Await(Ann, () => Bg.V.HasGame() && Bg.C.popups.activePopup is PlayWithFriendsInvitaionPopup);
        CoverInvitation();
        At(Ann, () => Bg.C.popups.ClosePopUp<MessagePopup>());
        foreach (var seat in new[] { Ann, Ben })
            Await(seat, () => Bg.V.HasGame() && Bg.M.game.isPlayWithFriendGame && Bg.C.popups.activePopup == null);
        var (won, lost) = (At(Ann, () => Bg.M.player.balance), At(Ben, () => Bg.M.player.balance));
        Assert.Equal(100, At(Ben, () => Bg.M.game.gameBet));

        // Ben leaves in the middle of the game, while Ann looks at his profile.
        At(Ann, () => Bg.V.game!.headerBar.OnOpponentProfileOpen());
        At(Ben, () => Bg.C.comms.Send(BgMessages.Create("G6")));
        Await(Ann, () => Bg.C.game.IsSummaryDisplayed());
        Assert.DoesNotContain(
            true,
            At(Ann, () => Bg.V.game!.Node.FindAll<ILaidOver>().Select(view => view.CloseIfOpen()))
        );
        Assert.Equal(won + 100, At(Ann, () => Bg.M.player.balance));
        Assert.Equal(lost - 100, At(Ben, () => Bg.M.player.balance));
        Await(Ann, () => Press("shareBtn"));
        Await(Ann, () => Scene.Current.System<Clipboard>().Text.EndsWith("Wanna be next?!", StringComparison.Ordinal));
        Assert.Single(At(Ann, () => Directory.GetFiles(Scene.Current.Single<Folders>()!.Pictures, "*.png")));
        Await(Ben, () => Bg.C.game.IsSummaryDisplayed());
        At(Ben, () => Bg.C.popups.activePopup!.OnCloseClick());
        Await(Ben, () => Bg.V.lobby is { isDisplayed: true });
        Open(Ben, SocialPopup.Tab.PlayWithFriends);
        Await(Ben, () => Bg.M.playWithFriends.playWithFriendsList is [{ games: 1, score: -1, winLose: -100 }]);

        // Ann still looks at the result of the first game, and accepts the next one from there.
        Await(Ben, () => Press("playButton"));
        Await(Ben, () => Bg.C.popups.activePopup is PlayWithFriendsInvitaionPopup && Press("table1"));
        Await(Ann, () => Seat.Press(Bg.C.playWithFriends.slider.Node, "acceptButton"));
        Await(Ann, () => Bg.C.popups.activePopup is PlayWithFriendsInvitaionPopup);
        Await(Ann, () => Bg.M.game.playWithFriendScore == 1 && Bg.C.popups.activePopup == null);
        Assert.Equal(BgViewState.Game, At(Ann, () => Bg.V.currentViewState));
        GiveUp(Ann);
        Assert.Equal((1, 1), At(Ann, () => (Bg.M.game.winsCount, Bg.M.opponent.winsCount)));

        void CoverInvitation() =>
            At(Ann, () => Bg.C.popups.ShowPopup(MessagePopup.Create("News"), removeCurrent: false, fifo: false));
    }

    [Fact]
    public void Who_was_away_when_a_friend_gave_up_finds_the_win_counted_once()
    {
        At(Ben, () => Bg.M.player.numGames = 1);
        BecomeFriends();
        Invite();
        Await(Ben, () => Seat.Press(Bg.C.playWithFriends.slider.Node, "acceptButton"));
        foreach (var seat in new[] { Ann, Ben })
            Await(seat, () => Bg.V.HasGame() && Bg.M.game.isPlayWithFriendGame && Bg.C.popups.activePopup == null);
        _room.ReopenProgram(() =>
        {
            Ben.Client.Stage.Scene.MakeCurrent();
            Ben.Client.Await(() => Bg.C.popups.activePopup is OpponentDisconnectPopup);
            Bg.C.comms.Send(BgMessages.Create("G6"));
            Ben.Client.Await(() => Bg.C.game.IsSummaryDisplayed(), 60);
        });
        Await(Ann, () => Bg.C.game.IsSummaryDisplayed());
        Assert.Equal("1", At(Ann, () => Bg.V.game!.Node.Descendant("ownWins")!.Get<TextField>()!.text));
    }

    /// <summary>
    /// What a player can win from newcomers in a day is limited. Friends are told before the game that it brings nothing, and need
    /// no coins for it, nor for a rematch.
    /// </summary>
    [Theory]
    [InlineData(2000)]
    [InlineData(0)]
    public void Friends_who_have_won_enough_know_that_they_play_for_fun(long coins)
    {
        var (ann, ben) = (At(Ann, () => Bg.M.player.user_id), At(Ben, () => Bg.M.player.user_id));
        Meet(
            (work, today) =>
            {
                work.Write("spoils", ann, new { Day = today, Coins = 1_000_000 });
                foreach (var player in new[] { ann, ben })
                    LocalServer.Accounts.Change(work, player, account => account.Coins = coins);
            },
            "play with friends for fun txt"
        );
        At(Ben, () => Bg.C.comms.Send(BgMessages.Create("G6")));
        var first = At(Ann, () => Bg.M.game.gameId);
        foreach (var seat in new[] { Ben, Ann })
        {
            Await(seat, () => Bg.C.game.IsSummaryDisplayed());
            Assert.Equal(coins, At(seat, () => Bg.M.player.balance));
            Await(seat, () => Press("rematchBtn"));
        }
        Await(Ann, () => Bg.M.game.gameId != first && !Bg.C.game.IsSummaryDisplayed());
    }

    /// <summary>
    /// The invitation lies over everything else, so its button can be pressed again and again. A game's result leads to the lobby first,
    /// where the free coins can be taken.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_cant_pay_for_an_invitation_is_offered_coins_once(bool isAfterGame)
    {
        BecomeFriends();
        var ben = At(Ben, () => Bg.M.player.user_id);
        _room.Keep(work => LocalServer.Accounts.Change(work, ben, account => account.Coins = isAfterGame ? 120 : 20));
        foreach (var seat in new[] { Ann, Ben })
            Await(seat, () => Bg.M.player.userLogedIn && Bg.V.lobby is { isDisplayed: true });
        _room.Live(3);
        At(Ben, () => Bg.C.popups.ClearAllPopups());
        At(Ben, () => Bg.M.player.numGames = 1);
        if (isAfterGame)
        {
            BeginGame(Ben);
            GiveUp(Ben);
        }
        Invite();
        Await(Ben, () => Bg.C.playWithFriends.IsSliderDisplayed());
        for (var i = 0; i < 3; i++)
        {
            Await(Ben, () => Seat.Press(Bg.C.playWithFriends.slider.Node, "acceptButton"));
            _room.Live(1);
        }
        Await(Ben, () => Bg.C.popups.activePopup is OutOfPopup && Bg.V.lobby is { isDisplayed: true });
        At(Ben, () => Bg.C.popups.activePopup!.OnCloseClick());
        _room.Live(2);
        Assert.Equal(0, At(Ben, () => Bg.C.popups.queueCount));
        Assert.True(At(Ben, () => Bg.C.playWithFriends.IsSliderDisplayed()));
    }

    /// <summary>The next game can begin before the result shows an invitation that was put off.</summary>
    [Fact]
    public void Who_has_put_off_an_invitation_can_still_play_on()
    {
        At(Ben, () => Bg.M.player.numGames = 1);
        BecomeFriends();
        At(Ben, () => Bg.C.popups.ClearAllPopups());
        BeginGame(Ben);
        Invite();
        Await(Ben, () => Bg.C.playWithFriends.isAskedDuringGame);
        Await(Ben, () => Seat.Press(Bg.C.playWithFriends.slider.Node, "acceptButton"));
        Await(Ann, () => Find("wait").IsActiveInTree);
        // Ann minimises the window while she waits.
        At(Ann, () => Ann.Client.Stage.Scene.IsMinimised = true);
        Ann.Client.Stage.Time.Advance(TimeSpan.FromMinutes(4));
        At(Ann, () => Ann.Client.Stage.Scene.IsMinimised = false);
        GiveUp(Ben);
        Await(Ben, () => Press("newGameBtn"));
        Await(Ann, () => Find("unavailable").IsActiveInTree);
    }

    /// <summary>
    /// The result waits behind another popup, as behind the news of a new level. If the invitation could be accepted there, the next
    /// game would begin before the player has seen the result.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_invitation_that_is_not_answered_in_a_game_comes_with_the_result(bool isLate)
    {
        At(Ben, () => Bg.M.player.numGames = 1);
        BecomeFriends();
        At(Ben, () => Bg.C.popups.ClearAllPopups());
        BeginGame(Ben);
        if (!isLate)
        {
            Invite();
            Await(Ben, () => Bg.C.playWithFriends.isAskedDuringGame);
        }
        At(Ben, () => Bg.C.popups.ShowPopup(MessagePopup.Create("lobby quit msg"), true, true));
        At(Ben, () => Bg.C.comms.Send(BgMessages.Create("G6")));
        Await(Ben, () => Bg.C.popups.IsPopupInQueue<SummaryPopupBase>());
        if (isLate)
            Invite();
        _room.Live(2);
        Assert.False(At(Ben, () => Bg.C.playWithFriends.IsSliderDisplayed()));
        At(Ben, () => Bg.C.popups.ClosePopUp<MessagePopup>());
        Await(
            Ben,
            () =>
                Bg.C.playWithFriends.IsSliderDisplayed()
                && Bg.C.playWithFriends.slider.state == PlayWithFriendsSlider.State.IN_END_GAME_STATE
        );
    }

    [Fact]
    public void Who_waits_for_a_friend_learns_that_he_has_gone()
    {
        At(Ann, () => Bg.M.player.numGames = 1);
        BecomeFriends();
        Invite(Ben);
        Await(Ann, () => Bg.C.playWithFriends.IsSliderDisplayed());
        _room.ReopenProgram(() =>
        {
            Ben.Client.Stage.Scene.MakeCurrent();
            Ben.Client.Await(() => Find("shareButtons").IsActiveInTree);
        });
        Await(Ben, () => !Find("shareButtons").IsActiveInTree);
        Await(Ann, () => Bg.C.playWithFriends.IsSliderDisplayed());
    }

    /// <summary>The server withdraws the invitation of a player who is gone, however soon the player is back.</summary>
    [Fact]
    public void Who_loses_the_connection_while_a_friend_is_asked_learns_that_the_invitation_is_off()
    {
        At(Ben, () => Bg.M.player.numGames = 1);
        BecomeFriends();
        Invite();
        Await(Ben, () => Bg.C.playWithFriends.IsSliderDisplayed());
        _room.Server.Mischief.Play("drop");
        Await(
            Ann,
            () =>
                Bg.C.playWithFriends.IsSliderDisplayed()
                && Bg.C.playWithFriends.slider.state == PlayWithFriendsSlider.State.CANCELED_INVITATION_STATE
        );
    }

    /// <summary>The connection breaks before the server has read for which stake the friend is invited.</summary>
    [Fact]
    public void Who_loses_the_connection_before_a_friend_is_asked_learns_that_there_is_no_invitation()
    {
        BecomeFriends();
        Open(Ann, SocialPopup.Tab.PlayWithFriends);
        Await(Ann, () => Press("playButton"));
        Await(Ann, () => Bg.C.popups.activePopup is PlayWithFriendsInvitaionPopup && Find("table1").IsActiveInTree);
        _room.Server.Mischief.Instead["LK"] = "drop";
        Await(Ann, () => Press("table1"));
        Await(Ann, () => !Bg.M.player.userLogedIn || Bg.C.popups.activePopup == null);
        _room.Server.Mischief.Stop();
        Await(
            Ann,
            () =>
                Bg.C.playWithFriends.IsSliderDisplayed()
                && Bg.C.playWithFriends.slider.state == PlayWithFriendsSlider.State.CANCELED_INVITATION_STATE
        );
    }

    [Fact]
    public void Who_loses_the_connection_when_a_friend_has_accepted_reads_of_no_cancelled_invitation_after_the_game()
    {
        At(Ben, () => Bg.M.player.numGames = 1);
        BecomeFriends();
        Invite();
        Await(Ben, () => Bg.C.playWithFriends.IsSliderDisplayed());
        // Ann's program doesn't hear of the answer.
        Ben.Client.Stage.Scene.MakeCurrent();
        Ben.Client.Await(() => Seat.Press(Bg.C.playWithFriends.slider.Node, "acceptButton"));
        Ben.Client.Await(() => Bg.V.HasGame());
        At(Ann, () => Bg.C.comms.BeginReconnect());
        Await(Ann, () => Bg.V.HasGame() && Bg.M.game.isPlayWithFriendGame && Bg.C.popups.activePopup == null);
        GiveUp(Ann);
        At(Ann, () => Bg.C.popups.activePopup!.OnCloseClick());
        Await(Ann, () => Bg.V.lobby is { isDisplayed: true });
        _room.Live(2);
        Assert.False(At(Ann, () => Bg.C.playWithFriends.IsSliderDisplayed()));
    }

    /// <summary>Its buttons can do nothing until the next login, after which the server repeats it.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_invitation_leaves_the_screen_with_the_connection(bool isAccepted)
    {
        At(Ben, () => Bg.M.player.numGames = 1);
        BecomeFriends();
        Invite();
        Await(Ben, () => Bg.C.playWithFriends.IsSliderDisplayed());
        _room.Live(1);
        if (isAccepted)
            Await(Ben, () => Seat.Press(Bg.C.playWithFriends.slider.Node, "acceptButton"));
        _room.StopServer();
        _room.Live(1);
        Assert.False(At(Ben, () => Bg.C.playWithFriends.slider.sliderContent.IsActiveInTree));
        _room.StartServer();
    }

    private void BeginGame(Seat seat)
    {
        seat.SitDown(At(seat, () => Bg.M.lobby.rooms[0].tables[0].id));
        Await(seat, () => Bg.V.HasGame() && Bg.M.game.globalTurnsCount > 0 && Bg.C.popups.activePopup == null);
    }

    private void GiveUp(Seat seat)
    {
        At(seat, () => Bg.C.comms.Send(BgMessages.Create("G6")));
        Await(seat, () => Bg.C.game.IsSummaryDisplayed());
    }

    /// <summary>After many games against each other in a day, two players win only the stake.</summary>
    [Fact]
    public void Friends_who_have_played_enough_know_that_only_coins_count()
    {
        var (ann, ben) = (At(Ann, () => Bg.M.player.user_id), At(Ben, () => Bg.M.player.user_id));
        var games = new Dictionary<long, int> { [Math.Max(ann, ben)] = 20 };
        Meet(
            (work, today) => work.Write("encounters", Math.Min(ann, ben), new { Day = today, Games = games }),
            "play with friends stake alone txt"
        );
    }

    /// <summary>
    /// Changes what the server has stored about the friends. Then they begin a game, and both are told why it brings
    /// less than usual.
    /// </summary>
    private void Meet(Action<Transaction, DateOnly> keep, string text)
    {
        BecomeFriends();
        _room.Keep(work =>
        {
            keep(work, DateOnly.FromDateTime(_room.Time.GetUtcNow().UtcDateTime));
            return true;
        });
        foreach (var seat in new[] { Ann, Ben })
            Await(seat, () => Bg.M.player.userLogedIn && Bg.C.popups.activePopup == null);
        At(Ben, () => Bg.M.player.numGames = 1);
        Invite();
        Await(Ben, () => Bg.C.playWithFriends.IsSliderDisplayed());
        var isForFun = text.Contains("for fun");
        Assert.Equal(
            isForFun,
            At(Ben, () => Bg.C.playWithFriends.slider.Node.Descendant("betTxt")!.Get<TextField>()!.text) == "0"
        );
        Await(Ben, () => Seat.Press(Bg.C.playWithFriends.slider.Node, "acceptButton"));
        foreach (var seat in new[] { Ann, Ben })
            Await(
                seat,
                () =>
                    Bg.C.popups.activePopup is PlayForFunPopup { isDisplayed: true } notice
                    && notice.Node.FindAll<TextField>().Exists(field => field.text == Bg.M.text.GetText(text))
            );
        foreach (var seat in new[] { Ann, Ben })
            Await(seat, () => Bg.C.popups.activePopup == null);
    }

    /// <summary>A tournament's lobby isn't interrupted, and the friend learns at once that the player can't come.</summary>
    [Fact]
    public void Who_looks_at_a_tournament_is_invited_only_when_he_is_back()
    {
        At(Ben, () => Bg.M.player.numGames = 1);
        BecomeFriends();
        At(Ben, () => Bg.C.tournament.GetTournamentData(LisbonCup));
        Await(Ben, () => Bg.V.tourneyLobby is { isDisplayed: true });
        Invite();
        Await(Ann, () => Find("unavailable").IsActiveInTree);
        At(Ben, () => Bg.V.ShowLobby());
        Await(Ben, () => Bg.V.lobby is { isDisplayed: true });
        Invite();
        Await(Ben, () => Bg.C.playWithFriends.IsSliderDisplayed());
    }

    /// <summary>What a player still reads about the last invitation doesn't keep the friend's own one away.</summary>
    [Fact]
    public void Who_has_declined_can_invite_in_turn()
    {
        foreach (var seat in new[] { Ann, Ben })
            At(seat, () => Bg.M.player.numGames = 1);
        BecomeFriends();
        foreach (var (from, to) in new[] { (Ann, Ben), (Ben, Ann), (Ann, Ben) })
        {
            Invite(from);
            Await(to, () => Seat.Press(Bg.C.playWithFriends.slider.Node, "declineButton"));
            Await(from, () => Find("unavailable").IsActiveInTree);
        }
    }

    /// <summary>Ben is just choosing the stake when Ann's invitation comes, or has chosen it at the same moment.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Two_friends_who_invite_each_other_play(bool atOnce)
    {
        BecomeFriends();
        foreach (var seat in new[] { Ann, Ben })
        {
            Open(seat, SocialPopup.Tab.PlayWithFriends);
            Await(seat, () => Press("playButton"));
            Await(seat, () => Bg.C.popups.activePopup is PlayWithFriendsInvitaionPopup);
        }
        Await(Ann, () => Find("table1").Get<Button>()!.IsUsable);
        Await(Ben, () => Find("table1").Get<Button>()!.IsUsable);
        Press(Ann, "table1");
        var isListOverBoard = false;
        At(Ben, () => Bg.V.onBgViewStateChange += _ => isListOverBoard = Bg.V.floatLayer.Find<SocialPopup>() != null);
        if (atOnce)
            Press(Ben, "table1");
        else
            Await(Ben, () => Seat.Press(Bg.C.playWithFriends.slider.Node, "acceptButton"));
        foreach (var seat in new[] { Ann, Ben })
            Await(seat, () => Bg.V.HasGame() && Bg.M.game.isPlayWithFriendGame && Bg.C.popups.activePopup == null);
        Assert.False(At(Ben, () => Bg.C.playWithFriends.IsSliderDisplayed()));
        Assert.False(isListOverBoard);
    }

    [Fact]
    public void What_was_put_off_to_the_end_of_a_game_is_not_shown_again_in_the_lobby()
    {
        At(
            Ben,
            () =>
            {
                var friends = Bg.C.playWithFriends;
                Bg.M.player.numGames = 1;
                friends.InitSliderParams("7", "a3.png", "Ann", 101);
                // The player has returned to a game before the rooms were loaded.
                friends.showPlayWithFriendsInvitationInGameSlider = true;
                friends.ShowInvitationOfReconnect();
                friends.ShowLateInvitation();
                Assert.False(friends.IsSliderDisplayed());
                // Without a game to return to, the player sees the invitation in the lobby.
                friends.showPlayWithFriendsInvitationInGameSlider = true;
                friends.ShowLateInvitation();
                Assert.True(friends.IsSliderDisplayed());
            }
        );
    }

    private void BecomeFriends()
    {
        var code = At(Ann, () => Bg.M.playWithFriends.inviteCode);
        Open(Ben, SocialPopup.Tab.Invite);
        At(Ben, () => Find("codeInput").Get<TextInput>()!.OnText(code.ToLowerInvariant()));
        Press(Ben, "addBtn");
        Await(Ann, () => Bg.M.playWithFriends.playWithFriendsList is [{ online: true }]);
        Await(Ben, () => Bg.M.playWithFriends.playWithFriendsList is [{ online: true }]);
    }

    private void Invite() => Invite(Ann);

    private void Invite(Seat seat)
    {
        Open(seat, SocialPopup.Tab.PlayWithFriends);
        Await(seat, () => Press("playButton"));
        Await(seat, () => Bg.C.popups.activePopup is PlayWithFriendsInvitaionPopup && Press("table1"));
    }

    private void Open(Seat seat, SocialPopup.Tab tab)
    {
        // Offers may have opened in the meantime.
        At(seat, () => Bg.C.popups.ClearAllPopups());
        At(seat, () => Bg.C.popups.AddPopUp(SocialPopup.Create(tab), fifo: true));
        Await(seat, () => Bg.C.popups.activePopup is SocialPopup);
    }

    private static void Press(Seat seat, string name) => Assert.True(At(seat, () => Press(name)), name);

    private static bool Press(string name) => Seat.Press(Bg.C.popups.activePopup!.Node, name);

    private static Node Find(string name) => Bg.C.popups.activePopup!.Node.Descendant(name)!;

    private void Await(Seat seat, Func<bool> until, [CallerArgumentExpression(nameof(until))] string what = "") =>
        _room.Await(one => one == seat && until(), what: what);

    private static void At(Seat seat, Action act) =>
        At(
            seat,
            () =>
            {
                act();
                return true;
            }
        );

    private static T At<T>(Seat seat, Func<T> ask)
    {
        seat.Client.Stage.Scene.MakeCurrent();
        return ask();
    }
}
