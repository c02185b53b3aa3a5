/*
 * Follows the news of unlocked content from the level-up model through the promise of
 * Bg.C.newContent to the popup the player sees, and checks which badge a table wears. Tests either
 * write the news straight into the model with Mark or let ReachLevel send a level-up message
 * through the commander. Everything goes through the static Bg state, which the constructor fills
 * for a player of level 9. Popups and badges need the client to run for a while before they can be
 * checked.
 */
using Kestrune.Gallery;
using SkiaSharp;

namespace Kestrune.Client.Tests.Lobby;

/// <summary>What a new level opens, and the badges on tables.</summary>
public sealed class NewContentTests : IDisposable
{
    /// <summary>
    /// Field initialisers run before the constructor's body, so the stage is there when the sample
    /// lobby is filled.
    /// </summary>
    private readonly ClientStage _client = new();

    public NewContentTests() => SampleLobby.Fill(level: 9);

    private static LevelUpModel levelUp => Bg.M.levelUp;

    /// <summary>
    /// Looked up anew at each use, so after a change to the room's list this is whichever table
    /// then stands second.
    /// </summary>
    private static TableModel Table => Bg.M.lobby.rooms[0].tables[1];

    public void Dispose()
    {
        // The problems are read after the stage is disposed, so a test whose body passed can still
        // fail here.
        _client.Dispose();
        Assert.Empty(_client.Problems);
    }

    /// <summary>
    /// A null popup means that the promise is expected to be rejected. The two LIQUIDITY rows
    /// differ only in the number waiting: 3 brings the liquidity popup, -1 the usual one.
    /// </summary>
    [Theory]
    [InlineData("C", ServerLockMode.OPEN, 0, typeof(NewContentPopup))]
    [InlineData("CH", ServerLockMode.OPEN, 0, typeof(NewContentPopup))]
    [InlineData("CH", ServerLockMode.LIQUIDITY, 3, typeof(LiquidityPopup))]
    [InlineData("CH", ServerLockMode.LIQUIDITY, -1, typeof(NewContentPopup))]
    [InlineData("CH", ServerLockMode.LOCKED, 0, null)]
    [InlineData("DQ", ServerLockMode.OPEN, 0, typeof(NewContent_Dice))]
    [InlineData("AL", ServerLockMode.OPEN, 0, null)]
    public void Each_kind_is_announced_in_its_own_way(string type, ServerLockMode mode, int waiting, Type? popup)
    {
        Mark(type);
        (Table.lockMode, Table.numWaitingLock) = (mode, waiting);
        Type? shown = null;
        var isRefused = false;
        // The out value is known as soon as the call returns, whereas the popup arrives through
        // the promise and is queued only then.
        Bg.C.newContent.UpdateNewContent(out var isNew)
            .Then(p =>
            {
                shown = p.GetType();
                Bg.C.popups.AddPopUp(p, fifo: true);
            })
            .Catch(_ => isRefused = true);
        _client.Run(1);
        Assert.Equal((true, popup, popup == null), (isNew, shown, isRefused));
        Bg.C.newContent.UpdateNewContent(out isNew).DoneQuietly();
        // The album's data hasn't come yet.
        Assert.Equal(type == "AL", isNew);
    }

    /// <summary>
    /// The server tells of a new level only once. After a game that has ended without the player, the login has brought the level
    /// before, and unlocked what it opens.
    /// </summary>
    [Theory]
    [InlineData("C", false)]
    [InlineData("C", true)]
    [InlineData("L", true)]
    public void What_a_level_has_opened_is_news_until_the_player_has_seen_it(string type, bool isUnlocked)
    {
        (Bg.M.player.userLogedIn, Table.lockMode) = (true, ServerLockMode.OPEN);
        (Table.level, Table.unLocked) = (type == "C" ? 9 : 1, isUnlocked);
        // Just one thing fits level 9 in each case: for "C" the table has level 9 and the board
        // 20, for "L" the table has 1 and the board 9.
        Bg.M.leaderboard.newLeaderBoards = [new(4, "Europe", 7, type == "L" ? 9 : 20, !isUnlocked, 0)];
        LogIn(1001);
        ReachLevel(9);
        Assert.Equal((true, type), News);
        // A game begins before the player can see the popup.
        Announce();
        // The popup is cleared before the client runs, so the player hasn't seen it and the news
        // must survive.
        Bg.C.popups.ClearForGame();
        _client.Run(1);
        // Another player logs in and must not inherit the news of the first.
        LogIn(1002);
        Assert.False(levelUp.isNewContentUnlocked);
        Assert.Empty(levelUp.unlockedTableIds);
        // The ids are wiped by hand, so the checks after the next login can pass only if the news
        // is really restored.
        levelUp.unlockedContentId = levelUp.unlockedContentTableId = 0;
        LogIn(1001);
        Assert.Equal((true, type), News);
        Assert.Equal(type == "C" ? Table : null, Bg.C.newContent.GetUnlockedTable().Table);
        Assert.Equal(type == "C" ? [Table.id] : [], levelUp.unlockedTableIds);
        // This time the client runs with the popup in place, which counts as seen. Logging out and
        // in again must then bring nothing back.
        Announce();
        _client.Run(1);
        LogIn(1002);
        LogIn(1001);
        Assert.False(levelUp.isNewContentUnlocked);

        static void LogIn(long player) => Bg.M.player.SetUserId(player);

        static void Announce() =>
            Bg.C.popups.DisplayPopup(() => Bg.C.newContent.UpdateNewContent(out _), PopupDisplayMode.AddLast).Done();
    }

    /// <summary>The player comes back to the lobby only after several games.</summary>
    [Fact]
    public void Of_several_levels_the_last_feature_is_news_rather_than_a_table()
    {
        Mark("AL");
        (Table.level, Table.lockMode) = (9, ServerLockMode.OPEN);
        // Level 9 also opens the table, yet the feature marked before has to remain the news.
        ReachLevel(9);
        Assert.Equal((true, "AL"), News);
    }

    /// <summary>A table that waits for players opens when they come, and then the level mustn't keep it closed.</summary>
    [Fact]
    public void A_new_level_unlocks_all_its_tables_and_announces_a_leaderboard_though_a_tournament_opens()
    {
        (Table.lockMode, Table.unLocked) = (ServerLockMode.LIQUIDITY, false);
        // The tournament has the level that is about to be reached, so it competes with the
        // leaderboard for the one announcement.
        var tournament = new TableModel { level = 9, gameType = TableGameType.Tournament };
        Bg.M.lobby.AddTournamentTable(tournament);
        Bg.M.leaderboard.newLeaderBoards = [new(4, "Europe", 7, 9, true, 0)];
        ReachLevel(9);
        // Unlocking doesn't depend on being announced: both tables are open although the news
        // speaks of board 4 alone.
        Assert.True(Table.unLocked && tournament.unLocked);
        Assert.Equal(
            (true, "L", 4),
            (levelUp.isNewContentUnlocked, levelUp.unlockedContentType, levelUp.unlockedContentId)
        );
    }

    [Fact]
    public void The_news_of_a_leaderboard_leads_to_it()
    {
        Mark("L");
        // Mark has put a room's id here, which must be replaced by the id of the "Europe" board.
        levelUp.unlockedContentId = 4;
        Bg.M.player.userLogedIn = true;
        Bg.M.leaderboard.newLeaderBoards =
        [
            new(1, "Global", 7, 1, false, 0),
            new(2, "Friends", 1, 1, false, 0),
            new(3, "Local", 7, 2, false, 0),
            new(4, "Europe", 7, 9, true, 0),
        ];
        Bg.V.ShowLobby();
        // The lobby needs this time to bring up the popup by itself, as the cast below relies on
        // its being the active one.
        _client.Run(1.5);
        ((NewContentPopup)Bg.C.popups.activePopup!).actionButton.Click();
        _client.Run(1);
        Assert.IsType<LeaderboardsPopup>(Bg.C.popups.activePopup);
        Assert.Equal(4, Bg.M.leaderboard.currentBoardId);
    }

    /// <summary>The button starts a game at once, so it must say the stake.</summary>
    [Fact]
    public void Whoever_plays_at_a_new_table_sees_for_how_much()
    {
        Mark("C");
        Table.bet = 7_000;
        Bg.C.popups.DisplayPopup(Bg.C.newContent.DisplayNewContentUnlocked, PopupDisplayMode.ShowAndRemove).Done();
        _client.Run(1);
        var button = ((NewContentPopup)Bg.C.popups.activePopup!).actionButton;
        // Labels with no text are left out, and the bet of 7000 has to appear with its separator.
        Assert.Equal(["PLAY NOW", "7,000"], button.Node.FindAll<Label>().Select(l => l.Text).Where(text => text != ""));
    }

    [Fact]
    public void The_rules_of_a_table_go_with_a_click_beside_them()
    {
        Bg.C.popups.ShowPopup(InfoCashPopup.Create(Table), true, true);
        _client.Run(1);
        var rules = Bg.C.popups.activePopup!;
        // A click on the popup itself must leave it open; only the press outside its area closes
        // it.
        _client.Click(rules.Node);
        _client.Run(1);
        Assert.True(rules.isDisplayed);
        var beside = new SKPoint(40, 600);
        _client.Pointer.Press(beside);
        // The press gets a run of its own before the release follows.
        _client.Run();
        _client.Pointer.Release(beside);
        _client.Run(1);
        Assert.Null(Bg.C.popups.activePopup);
    }

    [Theory]
    [InlineData("C")]
    [InlineData("T")]
    public void A_table_that_is_gone_is_not_announced(string type)
    {
        Mark(type);
        // The news still holds the id of the table that is removed here, so the lookup has nothing
        // to find.
        Bg.M.lobby.rooms[0].tables.Remove(Table);
        var popup = Bg.C.newContent.UpdateNewContent(out _);
        popup.DoneQuietly();
        // The rejection is there at once, without running the client.
        Assert.Equal(PromiseState.Rejected, popup.State);
    }

    [Fact]
    public void Nothing_is_announced_to_a_player_who_wants_to_go_on()
    {
        Mark("C");
        Bg.M.levelUp.newgameRequest = true;
        Bg.C.newContent.UpdateNewContent(out var isNew).DoneQuietly();
        // The call reports nothing new but leaves the news in the model, so it isn't lost.
        Assert.Equal((false, true), (isNew, Bg.M.levelUp.isNewContentUnlocked));
    }

    [Theory]
    [InlineData("", 0, false, "")]
    [InlineData("1", 0, false, "tableBadge")]
    [InlineData("0,1", 0, false, "")]
    [InlineData("1", -5, false, "")]
    [InlineData("1", 60, false, "tableBadge")]
    [InlineData("1", 0, true, "tableAchievementsBadgeView")]
    public void A_table_wears_one_badge_at_most(string badges, int endsIn, bool isAchievement, string expected)
    {
        if (isAchievement)
        {
            var stars = new AchievementsTablePlanConfigModel();
            stars.Add(new() { maxBet = long.MaxValue, tableList = [Table.id] });
            Bg.C.achievements.OnPlanTablesRecieved(stars);
        }
        // Empty entries are dropped before parsing, so "" gives an empty list instead of an
        // exception.
        Table.badgeIdsArr = [.. badges.Split(',', StringSplitOptions.RemoveEmptyEntries).Select(int.Parse)];
        // An end of 0 stands for no end at all and is passed on as it is, while -5 becomes a time
        // already past.
        Table.promoEndDate = endsIn == 0 ? 0 : Now.Seconds + endsIn;
        SampleLobby.Show();
        _client.Run(0.1);
        Assert.Equal(expected, Badges());
        // Locking the table must take the badge off at once, with no run in between.
        Table.lockMode = ServerLockMode.LOCKED;
        Assert.Equal("", Badges());
    }

    [Fact]
    public void A_badge_says_one_thing_after_the_other_until_the_promotion_ends()
    {
        (Table.badgeIdsArr, Table.promoEndDate) = ([1, 4], Now.Seconds + 30);
        SampleLobby.Show();
        _client.Run(0.1);
        var badge = Bg.V.backLayer.FindAll<TableBadge>().Single();
        // The server's list of tables comes twice at the start.
        badge.SetModel(Table);
        badge.SetModel(Table);
        var seen = new List<string>();
        // Labels are sampled once a second and cut to six characters, so a countdown such as
        // 00:00:29 reads the same at each step.
        for (var time = 0; time < 24; time++)
        {
            _client.Run(1);
            seen.AddRange(
                badge.Node.FindAll<Label>().Select(label => label.Text.Length > 6 ? label.Text[..6] : label.Text)
            );
        }
        // Repeats in a row are merged, and the second "NEW" proves that the texts start over.
        Assert.Equal(
            ["NEW", "FROM L", "00:00:", "NEW"],
            seen.Where((text, i) => i == 0 || seen[i - 1] != text).Take(4)
        );
        // With the 24 seconds above this makes 34, which is past the end at 30.
        _client.Run(10);
        Assert.False(badge.isDisplayed);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_promotion_that_ends_out_of_sight_takes_its_badge_along(bool isInGame)
    {
        (Table.badgeIdsArr, Table.promoEndDate) = ([1, 4], Now.Seconds + 30);
        SampleLobby.Show();
        _client.Run(0.1);
        var badge = Bg.V.backLayer.FindAll<TableBadge>().Single();
        var table = Bg.V.backLayer.FindAll<LobbyTableView>().Single(view => view.tableModel == Table);
        Show(false);
        // The end comes at 30, while the badge is out of sight, and it must be gone within a tenth
        // of a second of coming back.
        _client.Run(40);
        Show(true);
        _client.Run(0.1);
        Assert.False(badge.isDisplayed);

        // In a game the whole back layer is switched off; otherwise only the table's view is told
        // that its room has changed.
        void Show(bool isShown)
        {
            if (isInGame)
                Bg.V.backLayer.Active = isShown;
            else
                table.HandleRoomStateChange(isShown);
        }
    }

    private static (bool, string?) News => (levelUp.isNewContentUnlocked, levelUp.unlockedContentType);

    private static void ReachLevel(int level) =>
        Bg.C.commander.ExecuteCommand(
            QuillmarMessages.Create("LB", QuillmarMessages.Group(level, 100, 200), 250, 0, 7, 120)
        );

    /// <summary>
    /// Two badges at once would give two names with a comma between them, and so fail the
    /// comparison.
    /// </summary>
    private static string Badges() =>
        string.Join(
            ',',
            Bg.V.backLayer.FindAll<BgViewBehaviour>()
                .Where(view => view is TableBadge or TableAchievementsBadgeView)
                .Select(view => view.Node.Name)
        );

    /// <summary>
    /// The indices 0 and 1 name the same room and table as the ids, and have to stay in step with
    /// Table.
    /// </summary>
    private static void Mark(string type)
    {
        (levelUp.isNewContentUnlocked, levelUp.unlockedContentType) = (true, type);
        (levelUp.unlockedContentIndex, levelUp.unlockedContentCurrentTableIndex) = (0, 1);
        (levelUp.unlockedContentId, levelUp.unlockedContentTableId) = (Bg.M.lobby.rooms[0].id, Table.id);
    }
}
