/*
 * Checks how lobby tables lock, what they show, and which room or table the lobby picks. The tests
 * change the shared model under Bg.M and then either read the views built from it or ask the model
 * and controllers directly. Tests that need a table on the screen go through ShowFirstTable, which
 * shows the lobby and runs the clock briefly. What is set before that call is therefore there when
 * the view is built, and what is set after it tests that an open view follows the model.
 */
using Kestrune.Gallery;
using Kestrune.LocalServer.Features;

namespace Kestrune.Client.Tests.Lobby;

/// <summary>What keeps a table closed, what it shows, and which one the lobby recommends.</summary>
public sealed class TableTests : IDisposable
{
    /// <summary>
    /// The field is initialised before the constructor's body runs, so the stage already exists
    /// when SampleLobby.Fill writes the model. The test framework creates a new instance for each
    /// test and each row, so every one starts with its own stage and a newly filled lobby.
    /// </summary>
    private readonly ClientStage _client = new();

    public TableTests() => SampleLobby.Fill(level: 5, balance: 3_000);

    public void Dispose() => _client.Dispose();

    /// <summary>
    /// The rows give the order of the locks. Mode 1 shows its container even though the table isn't
    /// unlocked either, and with mode 2 the missing unlock comes first: the same mode shows
    /// lockTextContainer while unLocked is false and lockContainer once it is true.
    /// </summary>
    [Theory]
    [InlineData(1, false, "comingSoonContainer")]
    [InlineData(2, false, "lockTextContainer")]
    [InlineData(2, true, "lockContainer")]
    [InlineData(0, true, "playButton")]
    public void The_first_lock_that_holds_is_shown(int lockMode, bool isUnlocked, string shown)
    {
        var table = Bg.M.lobby.rooms[0].tables[0];
        (table.lockMode, table.unLocked) = ((ServerLockMode)lockMode, isUnlocked);
        var view = ShowFirstTable();

        Assert.True(view.Node.Descendant(shown)!.IsActiveInTree);
        // The button may be usable only in the row that expects it, so the rows with a lock also
        // fail if a locked table can still be played.
        Assert.Equal(shown == "playButton", PlayButton(view).IsUsable);
    }

    [Fact]
    public void A_table_opens_while_it_is_looked_at()
    {
        var table = Bg.M.lobby.rooms[0].tables[0];
        table.unLocked = false;
        table.lockMode = ServerLockMode.LIQUIDITY;
        // The table starts with both locks on, and they are lifted one at a time. Lifting the
        // first must not be enough. No time is run between the changes and the checks, so the
        // button has to follow the model without waiting for a frame.
        var view = ShowFirstTable();
        table.unLocked = true;
        Assert.False(PlayButton(view).IsUsable);
        table.lockMode = ServerLockMode.OPEN;
        Assert.True(PlayButton(view).IsUsable);
    }

    /// <summary>
    /// One table is named by its stake and room, and three tables of one room by the room alone. A
    /// longer run that starts at the second table is named by its lowest stake, 250, with no room.
    /// </summary>
    [Theory]
    // The place of the first table that counts, from the lobby's first one on, and the number of those that count.
    [InlineData(1, 1, "250 · Lisbon")]
    [InlineData(0, 3, "Lisbon")]
    [InlineData(1, 20, "250 OR HIGHER")]
    public void A_challenge_says_at_which_tables_it_counts(int first, int count, string place)
    {
        var tables = Bg.M.lobby.rooms.SelectMany(room => room.tables).Skip(first).Take(count);
        var challenge = new ChallengeModel { tableList = [.. tables.Select(table => table.id)] };
        Assert.Equal(place, challenge.DescribePlace());
    }

    /// <summary>A table doesn't open, for example, when a game with a friend has just begun.</summary>
    [Fact]
    public void A_table_that_doesn_t_open_can_be_chosen_again()
    {
        var view = Bg.assets.templates.specialTable.Instantiate<SpecialTableView>(Bg.V.backLayer);
        view.Init(Bg.M.lobby.rooms[0].tables[0], OpenTableRequestOrigin.Quest);
        // Both ways to a game are prepared before the model says that a friend's game has begun:
        // the special table itself, and a popup whose button starts the next game.
        var next = SchoolingNewAlternativeEndGamePopup.Create(win: true);
        Bg.C.popups.DisplayPopup(next, PopupDisplayMode.ShowAndRemove);
        _client.Run(1);
        Bg.M.gameCollection.tableId = Bg.M.lobby.rooms[0].tables[0].id;
        Bg.C.playWithFriends.playWithFriendGameStarted = true;
        // Takes the first button that is active in the tree, because the view may also hold
        // buttons that are hidden at the moment.
        var table = view.Node.FindAll<Button>().Find(button => button.Node.IsActiveInTree)!;
        foreach (var button in new[] { table, next.Node.Descendant("playNextGameBtn")!.Get<Button>()! })
        {
            button.Click();
            _client.Run(0.1);
            // A click may block the button for a moment, but after a tenth of a second without a
            // game it has to be usable again, or the player would be stuck.
            Assert.True(button.IsUsable, button.Node.Name);
        }
    }

    [Fact]
    public void A_table_that_is_too_dear_says_how_much_is_missing_unless_a_voucher_pays()
    {
        Bg.M.player.SetBalanceImmediately(30);
        var view = ShowFirstTable();
        // The ten coins are added to the model at once, while their arrival is still to be shown.
        // The balance is then 30 + 10 = 40, and a stake of 100 leaves 60 missing, which is the
        // amount the popup must name.
        Bg.C.goods.DeliverCoins(10, default, null, updateModel: true);
        PlayButton(view).Click();
        _client.Run();
        var popup = Assert.IsType<InsufficientFundsPopup>(Bg.C.popups.activePopup);
        Assert.Equal("60", popup.Node.Descendant("amountToBuyVal")!.Get<Label>()!.Text);
        _client.Run(3);
        // Coins that were already counted don't close the popup when they arrive.
        Assert.Equal((40, popup), (Bg.M.player.balance, Bg.C.popups.activePopup));
        Assert.False(Bg.M.lobby.gameInProcces);

        // The voucher is worth exactly the stake of 100, so the same click now starts a game
        // although the balance is still 40.
        Bg.M.voucherGroup.AddVoucher(
            new VoucherModel
            {
                id = 1,
                value = 100,
                quantity = 1,
                expirationDate = Now.Seconds + 60,
            }
        );
        PlayButton(view).Click();
        Assert.True(Bg.M.lobby.gameInProcces);
    }

    [Fact]
    public void A_table_shows_a_voucher_until_it_expires()
    {
        // The 70 seconds are chosen for the rounding and the end. After ShowFirstTable 69.9 are
        // left, which is rounded up to 2m; 11 seconds later 58.9 are left, shown as 1m. Another 58
        // leave 0.9, so the voucher is still there, and the last 3 take it past its end.
        Bg.M.voucherGroup.AddVoucher(
            new VoucherModel
            {
                id = 1,
                value = 100,
                quantity = 1,
                expirationDate = Now.Seconds + 70,
            }
        );
        var voucher = ShowFirstTable().Node.Find<TableVoucherView>()!.Node;
        foreach (var left in new[] { "2m", "1m" })
        {
            Assert.Equal(left, voucher.Descendant("expiryTxt")!.Get<TextField>()!.text);
            _client.Run(left == "2m" ? 11 : 58);
        }
        Assert.True(voucher.Descendant("vouchersContainer")!.Active);
        _client.Run(3);
        Assert.False(voucher.Descendant("vouchersContainer")!.Active);
    }

    /// <summary>
    /// The first three rows keep gpsLevel at zero and change only which rooms are open, so they
    /// show what is chosen without a known stake. The last two keep both rooms open and change only
    /// the stake.
    /// </summary>
    [Theory]
    [InlineData(0, true, true, 1)]
    [InlineData(0, true, false, 0)]
    [InlineData(0, false, false, 1)]
    [InlineData(3_000, true, true, 1)]
    [InlineData(1e12f, true, true, 0)]
    public void The_lobby_opens_near_the_stakes_that_the_player_is_used_to(
        float gpsLevel,
        bool isFirstOpen,
        bool isSecondOpen,
        int room
    )
    {
        Bg.M.player.gpsLevel = gpsLevel;
        // Closes every table first, so that only the first tables of the first two rooms, set
        // below, can decide the result.
        foreach (var table in Bg.M.lobby.rooms.SelectMany(r => r.tables))
            table.unLocked = false;
        Bg.M.lobby.rooms[0].tables[0].unLocked = isFirstOpen;
        Bg.M.lobby.rooms[1].tables[0].unLocked = isSecondOpen;
        Assert.Equal(room, Bg.C.tables.ResolveCurrentRoomIndexByGpsLevel());
    }

    /// <summary>The server tells the stake that a player is used to, by which the lobby finds the room.</summary>
    [Fact]
    public void The_lobby_can_open_with_each_room_that_is_open()
    {
        SampleLobby.Fill(level: 100);
        var tables = Kestrune.LocalServer.Tables.Load();
        foreach (var (index, room) in tables.Rooms.Index())
        {
            var (level, coins) = (room.Tables[0].Level, room.Tables[0].Bet * 20L);
            // Makes sure that the server would seat such a player in this very room. Otherwise the
            // comparison below would ask the client for a room that the server itself doesn't
            // mean.
            Assert.Contains(tables.Suiting(level, coins), room.Tables);
            Bg.M.player.gpsLevel = tables.UsualStake(level, coins);
            Assert.Equal(index, Bg.C.tables.ResolveCurrentRoomIndexByGpsLevel());
        }
    }

    /// <summary>The stake that a player is used to is only told with the login, but coins can be bought or lost since.</summary>
    [Theory]
    [InlineData(1_000, 0)]
    [InlineData(1_000_000, 1)]
    public void A_task_leads_to_the_room_that_suits_the_player_s_present_coins(long balance, int room)
    {
        (Bg.M.player.gpsLevel, Bg.M.player.currentRoom) = (room == 0 ? 3_000 : 1e12f, 1 - room);
        // Both values set above point away from the expected room: currentRoom is the other one,
        // and so is the room that gpsLevel leads to in the theory about stakes. Only a choice by
        // the balance can give the right answer.
        Bg.M.player.SetBalanceImmediately(balance);
        Bg.C.achievements.CallTaskAction((int)TaskAction.GoToLoginRoom);
        Assert.Equal(room, Bg.M.player.currentRoom);
    }

    /// <summary>
    /// A stake is recommended from twenty times its amount on: 10,000 / 500 = 20, while 9,999 falls
    /// back to 250. A coin in flight counts, so 9,999 + 1 gives 500 again. With 400 coins no stake
    /// reaches that ratio, and the cheapest one that can be paid is taken; 99 can't pay even 100,
    /// so there is none.
    /// </summary>
    [Theory]
    // The balance, the coins that are still flying to it, and the stake.
    [InlineData(10_000, 0, 500)]
    [InlineData(9_999, 0, 250)]
    [InlineData(9_999, 1, 500)]
    [InlineData(400, 0, 100)]
    [InlineData(99, 0, null)]
    public void The_dearest_table_that_a_player_can_well_afford_is_recommended(long balance, long flying, int? bet)
    {
        Bg.M.player.SetBalanceImmediately(balance);
        Bg.M.player.goodsOnShow.Add(new([new GoodCoins(flying)]));
        Assert.Equal(bet, (int?)Bg.M.lobby.rooms[0].GetRecommendedTable()?.bet);
    }

    /// <summary>The player's vouchers arrive after the lobby, and neighbours open and close.</summary>
    [Fact]
    public void The_recommended_table_follows_vouchers_and_neighbours()
    {
        var tables = Bg.M.lobby.rooms[0].tables;
        // Without coins only a voucher can pay for a table, so the recommendation has to come from
        // the vouchers. The lobby is shown before they are set, which makes the open view catch
        // up.
        Bg.M.player.SetBalanceImmediately(0);
        SampleLobby.Show();
        _client.Run(0.1);
        Bg.M.voucherGroup.UpdateVouchers([
            .. tables.Select(
                (table, i) =>
                    new VoucherModel
                    {
                        id = i,
                        value = table.bet,
                        quantity = 1,
                        expirationDate = Now.Seconds + 60,
                    }
            ),
        ]);
        Assert.Equal([tables[0]], Recommended());
        tables[0].lockMode = ServerLockMode.LOCKED;
        Assert.Equal([tables[1]], Recommended());

        // A recommended table is recognised by being drawn larger than its normal size. The
        // model's roomIndex counts from one, so 1 stands for rooms[0]. The query runs anew on each
        // call and sees the current state of the views.
        static IEnumerable<TableModel> Recommended() =>
            Bg
                .V.backLayer.FindAll<LobbyTableView>()
                .Where(view => view.tableModel.roomIndex == 1 && view.Node.Scale.X > 1)
                .Select(view => view.tableModel);
    }

    [Fact]
    public void A_race_stands_beside_the_times_of_a_table_and_a_picker_takes_their_place()
    {
        Races.Prepare([0, 0, 0, 0, 0]).Ask("R3");
        var table = ShowFirstTable().Node;
        Assert.True(IsShown("cashInfoContainer"));
        Assert.True(table.Find<RaceTableView>()!.isShown);

        Pickers.Prepare().Ask("P3");
        _client.Run(0.1);
        // The picker takes the place of the times only; the race has to stay visible beside it.
        Assert.False(IsShown("cashInfoContainer"));
        Assert.True(table.Find<RaceTableView>()!.isShown);

        bool IsShown(string name) => table.Descendant(name)!.IsActiveInTree;
    }

    /// <summary>The server also tells what tables give for a race that the player hasn't joined, or that is over.</summary>
    [Theory]
    [InlineData(RacePlanModel.RACE_STATUS_IN_PROGRESS, true)]
    [InlineData(RacePlanModel.RACE_STATUS_COMPLETED, false)]
    [InlineData(RacePlanModel.RACE_STATUS_PENDING_OR_NOT_REGISTERED, false)]
    public void The_rules_of_a_table_name_a_race_only_while_games_count_for_it(string status, bool isNamed)
    {
        Races.Prepare([0, 0, 0, 0, 0]).Ask("R3");
        // The status is overwritten after the race has been loaded, so the rows differ in nothing
        // else.
        Bg.C.raceEvolution.activePlan!.raceStatus = status;
        Bg.C.popups.ShowPopup(InfoCashPopup.Create(ShowFirstTable().tableModel), true, true);
        _client.Run(0.1);
        Assert.Equal(isNamed, Bg.C.popups.activePopup!.Node.Descendant("indicators")!.Child("race") != null);
    }

    /// <summary>Of a special day, players learn even where games also count for achievements.</summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(3600, true)]
    public void The_badge_of_a_special_day_comes_before_the_stars(int secondsLeft, bool isFirst)
    {
        var achievements = Answers.From(host => new AchievementsDesk(
            host,
            AchievementsPlan.Load() with
            {
                Types = ["B"],
            }
        ));
        achievements.LogIn();
        achievements.Ask("AB");
        var table = Bg.M.lobby.rooms[0].tables[0];
        (table.bet, table.badgeIdsArr) = (1000, [TableBadge.DOUBLE_XP_BADGE]);
        // An end date of zero means that no special day is running. The badge id stays on the
        // table in both rows, so only the date decides whether it is shown.
        table.promoEndDate = secondsLeft == 0 ? 0 : Client.Util.Now.Seconds + secondsLeft;
        ShowFirstTable();
        // The badge is looked up even when it is inactive, since it is hidden in the row that
        // expects stars. Its parent holds both kinds, and IsShown below leaves out inactive ones,
        // so exactly one kind may be found.
        var badges = Bg.V.lobby!.Node.FindAll<TableBadge>(includeInactive: true)[0].Node.Parent!;
        Assert.Equal((isFirst, !isFirst), (IsShown<TableBadge>(), IsShown<TableAchievementsBadgeView>()));

        bool IsShown<T>()
            where T : class => badges.FindAll<T>().Count > 0;
    }

    /// <summary>
    /// Runs a tenth of a second after showing the lobby, so that the views are in place before a
    /// test reads them. It shows the lobby again on each call, so a test that follows changes has
    /// to keep the view it got.
    /// </summary>
    private LobbyTableView ShowFirstTable()
    {
        var lobby = SampleLobby.Show();
        _client.Run(0.1);
        return (LobbyTableView)lobby.roomGroupView.rooms[0].roomTables[0];
    }

    private static Button PlayButton(BaseTableView table) => table.Node.Descendant("playButton")!.Get<Button>()!;
}
