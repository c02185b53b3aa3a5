/*
 * Starts a local server and a whole client for each test, waits until the lobby stands without its
 * splash screen, and then plays through it by clicks, keys and model calls. Client and server
 * share a manual clock and a temporary folder, so long waits pass quickly and a second client
 * finds what the first has kept. Await lets the client go on until a condition holds. The server's
 * Mischief swallows answers, delays them, drops the connection or fills the disk, and is stopped
 * again before a test checks that the lobby has recovered.
 */
using Kestrune.LocalServer;

namespace Kestrune.Client.Tests.Lobby;

/// <summary>The whole client against the local server: into the lobby, through its rooms, to a table and back.</summary>
public sealed class LobbyJourneyTests : IAsyncLifetime
{
    /// <summary>
    /// The server keeps its data in a subfolder of the client's folder. Both must outlive a restart
    /// of the client inside a test.
    /// </summary>
    private readonly string _folder = Directory.CreateTempSubdirectory("kestrune").FullName;
    private readonly ManualTime _time = new();
    private GameServer _server = null!;
    private WholeClient _client = null!;

    private static LobbyView Lobby => Bg.V.lobby!;

    /// <summary>
    /// Looked up anew at each use, because the lobby and its tables are replaced when the client
    /// starts again.
    /// </summary>
    private static LobbyTableView FirstTable => (LobbyTableView)Lobby.roomGroupView.rooms[0].roomTables[0];

    public async ValueTask InitializeAsync()
    {
        // The server has to be running before the client is made, since the client connects to it
        // on its way to the lobby.
        _server = await GameServer.StartAsync(
            new ServerOptions
            {
                DataFolder = Path.Combine(_folder, "server"),
                Debug = true,
                Time = _time,
            }
        );
        _client = new WholeClient(_folder, _server, time: _time);
        _client.AwaitLobby();
        _client.Await(() => Bg.V.splash == null);
    }

    public async ValueTask DisposeAsync()
    {
        // The client goes first, then the server, and last the folder that both write to.
        _client.Dispose();
        await _server.DisposeAsync();
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public void The_first_bonus_waits_for_the_player_and_the_next_one_takes_its_time()
    {
        var button = Lobby.hourlyBonus.Node.Descendant("btnCollect")!.Get<Button>()!;
        _client.Await(() => button.IsUsable);
        var before = Bg.M.player.balance;
        button.Click();
        // The second click comes before the server can have answered, and the bonus of 100 must
        // still be paid once.
        button.Click();
        _client.Await(() => Bg.M.player.balance > before);
        Assert.Equal((100, 1), (Bg.M.player.balance - before, Bg.M.bonus.hourlyBonusStage));
        // Waits until the countdown to the next bonus is seen to run, and the button must then be
        // locked.
        _client.Await(() => Bg.M.bonus.hourlyBonusTimeForNextStage == 3598);
        Assert.False(button.Interactable);
        Assert.Empty(_client.Problems);
    }

    [Fact]
    public void A_table_that_a_new_level_opens_is_announced_to_who_can_pay_it_and_glows()
    {
        // Puts the dice out of reach, so that the new level has the table to tell of.
        Bg.M.lobby.diceMinLevel = 99;
        Bg.C.commander.ExecuteCommand(
            QuillmarMessages.Create("LB", QuillmarMessages.Group(6, 1500, 2100), 1500, 0, 0, 0)
        );
        Bg.M.player.balance = 10;
        Bg.C.lobby.OnLobbyAdded(new SummaryPopupBase.PostGameData());
        // With 10 coins the player can't pay for the new table. The news must be kept for a later
        // return to the lobby, not dropped or shown.
        Assert.True(Bg.M.levelUp.isNewContentUnlocked);
        Bg.M.player.balance = 1_000_000;
        Bg.C.lobby.OnLobbyAdded(new SummaryPopupBase.PostGameData());
        _client.Await(() => Bg.C.popups.activePopup is NewContentPopup { isAddedToHierarchy: true });
        Bg.C.popups.activePopup!.OnCloseClick();
        _client.Await(() => Bg.V.backLayer.FindAll<Panel>().Exists(panel => panel.Node.Name == "unlockHighlight"));
        // The table that opened is in the second room, but the lobby must stay in the first one.
        Assert.Equal(0, Lobby.roomGroupView.currentRoomId);
        Assert.True(Bg.M.lobby.rooms[1].tables[1].unLocked);
        Assert.Empty(_client.Problems);
    }

    [Fact]
    public void The_settings_lead_to_the_leaderboards_where_the_opponents_are_ahead()
    {
        Bg.C.popups.ShowPopup(SettingsPopupNew.Create(), true, true);
        // The popup comes in by animation, so the test waits until the button is part of the tree
        // before it clicks.
        _client.Await(() => Find<LeaderboardButtonView>() is { isAddedToHierarchy: true });
        Find<LeaderboardButtonView>()!.Node.Get<Button>()!.Click();
        _client.Await(() => Bg.C.popups.activePopup is LeaderboardsPopup { isAddedToHierarchy: true });
        Find<LeaderboardsPopup>()!.SetTab(LeaderboardsPopup.Tab.Global);
        _client.Await(() => Bg.M.leaderboard.currentLeaderBoardData.Count > 0);

        var rows = Bg.M.leaderboard.currentLeaderBoardData;
        // The player's own row is the last, behind the opponents, and its rank must agree with the
        // one in the menu, which comes by another message.
        Assert.Equal((true, Bg.M.player.nickname), (rows[^1].isMe, rows[^1].nickname));
        Assert.Equal(rows[^1].rank, Bg.M.leaderboard.newLeaderBoards.Find(board => board.name == "Global")!.rank);
        Assert.Empty(_client.Problems);

        static T? Find<T>()
            where T : Component => Bg.C.popups.activePopup?.Node.Find<T>();
    }

    [Fact]
    public void The_player_walks_through_the_rooms_and_changes_his_mind_about_a_game()
    {
        var rooms = Lobby.roomGroupView;
        Assert.Equal(8, rooms.rooms.Count);
        Assert.Equal(0, rooms.currentRoomId);
        var pointer = _client.Stage.Scene.System<Pointer>();
        pointer.Move(new(640, 300));
        pointer.Wheel(new(640, 300), new(0, 1));
        _client.Await(() => rooms.currentRoomId == 1);
        // Settling on the page is what writes the room to the player's data. The step back
        // afterwards returns to the room of the first table.
        rooms.ChangePageToCurrent(false);
        Assert.Equal(1, Bg.M.player.currentRoom);
        rooms.horGroupList.ChangePage(-1, false);

        Tap(FirstTable);
        // Escape can close the search only once its close button exists, so the test waits for
        // that and not just for the popup.
        _client.Await(() => Bg.C.popups.activePopup is FindGamePopup { closeButton: not null });
        Assert.True(Bg.M.lobby.gameInProcces);
        _client.Stage.Scene.System<Keyboard>().Down(Key.Escape);
        _client.Await(() => Bg.C.popups.activePopup == null);
        // If this flag stayed set after the search was given up, the client would still believe
        // that a game is being entered.
        Assert.False(Bg.M.lobby.gameInProcces);
        Assert.Empty(_client.Problems);
    }

    [Fact]
    public void The_lobby_speaks_another_language_at_once()
    {
        Lobby.header.settingsButton.Click();
        var settings = Lobby.header.Node.Find<HamburgerItem_Settings>()!;
        _client.Await(() => settings.isAddedToHierarchy);
        settings.Node.Find<Button>()!.Click();
        _client.Await(() => Bg.C.popups.activePopup is SettingsPopupNew);
        var window = LanguageSelectWindow.Create();
        Bg.C.popups.ShowPopup(window, true, false);
        _client.Stage.Run(1);
        window.Node.Descendant("ar")!.Get<Button>()!.Click();
        _client.Await(() => Bg.C.popups.activePopup == null);
        _client.Stage.Run(0.5);
        Save("journey-arabic");
        var texts = FirstTable.Node.FindAll<Label>().Select(label => label.Text);
        // The first check alone would also pass if neither the labels nor the text model had
        // changed language. The word written out below rules that out.
        Assert.Contains(Bg.M.text.GetText("table play"), texts);
        Assert.Contains("العب", texts);
        Assert.Equal(
            "لشبونة",
            Lobby.roomGroupView.GetCurrentRoom()!.Node.Descendant("roomTitleText")!.Get<Label>()!.Text
        );
    }

    [Fact]
    public void A_click_on_the_face_leads_to_the_profile_and_the_level_explains_itself()
    {
        var pointer = _client.Stage.Scene.System<Pointer>();
        pointer.Move(Lobby.header.Node.Descendant("levelIcon")!.WorldCenter);
        _client.Stage.Run(0.5);
        Save("journey-level");
        Assert.Contains(Bg.V.tooltips.Node.Children, tooltip => tooltip.IsActiveInTree);

        // If the profile doesn't come, the player may click again.
        _server.Mischief.Instead["LA"] = "silent";
        ClickFace();
        // The condition can't come true, so this just lets 12 seconds pass, long enough for the
        // client to give up on the profile.
        _client.TryAwait(() => false, 12);
        Assert.Empty(_client.Problems);
        _server.Mischief.Stop();
        ClickFace();
        _client.Await(() => Bg.C.popups.activePopup is UserProfilePopup);
        // The pointer has left the level for the face, so the explanation must be gone as well.
        Assert.DoesNotContain(Bg.V.tooltips.Node.Children, tooltip => tooltip.IsActiveInTree);

        void ClickFace()
        {
            var face = Lobby.header.profilePicture.Node.WorldCenter;
            pointer.Press(face);
            // A frame between press and release lets the client see both, as with a real click.
            _client.Stage.Run();
            pointer.Release(face);
        }
    }

    [Fact]
    public void A_new_name_and_picture_are_seen_at_once_and_kept_by_the_server()
    {
        Bg.C.popups.DisplayPopup(AvatarShopPopup.Create(), PopupDisplayMode.ShowAndRemove);
        _client.Await(() => Bg.C.popups.activePopup is AvatarShopPopup { isAddedToHierarchy: true });
        var shop = Bg.C.popups.GetActivePopup<AvatarShopPopup>()!;
        // Takes a face that is not chosen yet, or saving would change nothing.
        var choice = shop.Node.FindAll<Toggle>().First(toggle => !toggle.IsOn);
        var face = choice.Node.Find<AvatarView>()!.model!;
        // The picture loads later than the toggle appears, and the header can only be compared
        // with it once it is there.
        _client.Await(() => face.profilePicture != null);
        choice.IsOn = true;
        shop.Node.Descendant("inputTextField")!.Get<TextInput>()!.Text = "Mia";
        shop.Node.Descendant("saveBtn")!.Get<Button>()!.Click();
        _client.Await(() => shop.state == AvatarShopPopup.State.UpdateMessage);
        Save("journey-renamed");

        Assert.Equal(AvatarShopPopup.Status.OK, shop.status);
        Assert.Equal("Mia", Lobby.header.Node.Descendant("nameTxt")!.Get<Label>()!.Text);
        Assert.Equal(face.profilePicture, Lobby.header.profilePicture.image.Sprite);
        (Bg.M.player.nickname, Bg.M.player.avatarId) = ("", "");
        // The name and the picture were just emptied in the client, so what the new login brings
        // back can only come from the server.
        Bg.C.lobby.LoginRequest(true);
        _client.Await(() => Bg.M.player.nickname == "Mia" && Bg.M.player.avatarId == face.GetAvatarId());
        Assert.Empty(_client.Problems);
    }

    [Fact]
    public void With_a_refused_name_the_picture_stays_as_it_was()
    {
        var (shop, before) = (AvatarShopPopup.Create(), Bg.M.player.avatarId);
        Bg.C.popups.DisplayPopup(shop, PopupDisplayMode.ShowAndRemove);
        _client.Await(() => shop.isAddedToHierarchy);
        var choice = shop.Node.FindAll<Toggle>().First(toggle => !toggle.IsOn);
        var face = choice.Node.Find<AvatarView>()!.model!;
        _client.Await(() => face.profilePicture != null);
        choice.IsOn = true;
        shop.Node.Descendant("inputTextField")!.Get<TextInput>()!.Text = "Idiot";
        shop.Node.Descendant("saveBtn")!.Get<Button>()!.Click();
        _client.Await(() => shop.state == AvatarShopPopup.State.UpdateMessage);
        // Name and picture are saved together. A refused name must therefore leave the picture
        // alone in the header and in the player's data too.
        Assert.Equal(AvatarShopPopup.Status.OFFENSIVE_WORD, shop.status);
        Assert.NotEqual(face.profilePicture, Lobby.header.profilePicture.image.Sprite);
        Assert.NotEqual("Idiot", Bg.M.player.nickname);
        Assert.Equal(before, Bg.M.player.avatarId);
    }

    /// <summary>A new table is announced only when the player can pay for it, which may be after a reconnection.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_a_level_has_opened_is_told_once_also_after_a_lost_connection_or_a_new_start(bool isNewStart)
    {
        var (level, room) = (Bg.M.levelUp, Bg.M.lobby.rooms[1]);
        (level.isNewContentUnlocked, level.unlockedContentType) = (true, TableGameType.Cash.name);
        (level.unlockedContentId, level.unlockedContentTableId) = (room.id, room.tables[0].id);
        // The news are set by hand for the first table of the second room, and keeping them is
        // what lets a newly started client find them.
        level.KeepNews();
        if (isNewStart)
            Restart();
        else
            Bg.C.lobby.LoginRequest(true);
        _client.Await(() => Bg.C.popups.activePopup is NewContentPopup { isDisplayed: true });
        // The popup must show the bet of this very table, which proves that room and table were
        // found again from their kept ids.
        Assert.Equal(
            Currency.Format(room.tables[0].bet, "", CurrencyFormat.SHORT_GROUP),
            ((NewContentPopup)Bg.C.popups.activePopup!).topVal.text
        );

        // If the connection is lost while the player reads it, the popup stays.
        var news = Bg.C.popups.activePopup!;
        _client.TryAwait(() => false, 1);
        LoseConnection();
        // The same instance is expected after the new login, not a second popup with the same
        // news.
        _client.Await(() => Bg.C.popups.activePopup == news);
        news.OnCloseClick();
        _client.Await(() => news.IsDestroyed);
        if (isNewStart)
            Restart();
        else
            LoseConnection();
        // Gives the client 5 seconds in which it could announce the news again. Once closed, they
        // must not return by either way.
        _client.TryAwait(() => false, 5);
        Assert.False(Bg.C.popups.IsPopupInQueue<NewContentPopup>());

        // The new client gets the same folder, server and clock. It replaces the field, so the
        // cleanup at the end disposes of the one that is running.
        void Restart()
        {
            _client.Dispose();
            _client = new WholeClient(_folder, _server, time: _time);
            _client.AwaitLobby();
        }

        void LoseConnection()
        {
            _server.Mischief.Play("drop");
            // The login has to be seen to go before it is awaited, as otherwise the next condition
            // would hold at once with the old one.
            _client.Await(() => !Bg.M.player.userLogedIn);
            _client.Await(() => Bg.M.player.userLogedIn);
        }
    }

    [Fact]
    public void A_name_that_gets_no_answer_can_be_saved_again()
    {
        _server.Mischief.Instead["L4"] = "silent";
        var (shop, before) = (AvatarShopPopup.Create(), Bg.M.player.avatarId);
        Bg.C.popups.DisplayPopup(shop, PopupDisplayMode.ShowAndRemove);
        _client.Await(() => shop.isAddedToHierarchy);
        shop.Node.FindAll<Toggle>().First(toggle => !toggle.IsOn).IsOn = true;
        var save = shop.Node.Descendant("saveBtn")!.Get<Button>()!;
        save.Click();
        // While the answer is due, the button is locked against a second request.
        Assert.False(save.Interactable);
        // The client must give up within 90 seconds and free both ways out: saving again and
        // closing the shop.
        _client.Await(() => save.IsUsable && shop.closeButton!.button.Node.Hittable, 90);
        Assert.Equal(before, Bg.M.player.avatarId);

        _server.Mischief.Stop();
        save.Click();
        _client.Await(() => shop.state == AvatarShopPopup.State.UpdateMessage);
        Assert.NotEqual(before, Bg.M.player.avatarId);
    }

    [Fact]
    public void A_picture_is_seen_though_the_connection_was_lost_before_the_server_could_confirm_it()
    {
        _server.Mischief.Instead["L4"] = "unheard";
        var shop = AvatarShopPopup.Create();
        Bg.C.popups.DisplayPopup(shop, PopupDisplayMode.ShowAndRemove);
        _client.Await(() => shop.isAddedToHierarchy);
        var choice = shop.Node.FindAll<Toggle>().First(toggle => !toggle.IsOn);
        var face = choice.Node.Find<AvatarView>()!.model!;
        _client.Await(() => face.profilePicture != null);
        choice.IsOn = true;
        shop.Node.Descendant("saveBtn")!.Get<Button>()!.Click();
        _client.Await(() => !Bg.M.player.userLogedIn);
        // The new login brings the choice to the header, though the shop was given no confirmation
        // before the connection went.
        _client.Await(() => Bg.M.player.userLogedIn && Lobby.header.profilePicture.image.Sprite == face.profilePicture);
    }

    [Fact]
    public void Escape_asks_before_it_ends_the_game()
    {
        _client.Stage.Scene.System<Keyboard>().Down(Key.Escape);
        _client.Await(() => Bg.C.popups.activePopup is MessagePopup);
        // The popup gets a second to come in before the next key, which must close the question
        // and not end the game.
        _client.Stage.Run(1);
        Save("journey-quit");
        _client.Stage.Scene.System<Keyboard>().Down(Key.Escape);
        _client.Await(() => Bg.C.popups.activePopup == null);
        Assert.True(Lobby.isDisplayed);
    }

    [Fact]
    public void A_lobby_that_nobody_touches_draws_nothing_and_seldom_wakes()
    {
        // Time runs ahead of the server's answers here, which would look like a slow connection and be drawn.
        Lobby.Node.Descendant("connectionQualityLevel")!.Active = false;
        // On some days, a table has a badge that moves.
        Lobby.Node.FindAll<TableBadge>().ForEach(badge => badge.Node.Active = false);
        // The last answers to the login arrive meanwhile.
        _client.TryAwait(() => false, 6);
        // The first second lets what is still moving settle, and its result is ignored.
        _client.Stage.Doze(1);
        var (frames, drawn) = _client.Stage.Doze(10);
        Assert.Equal(0, drawn);
        // Up to 25 frames in 10 seconds are allowed, about 2.5 a second. At least one is expected,
        // so a client that has stopped altogether fails too.
        Assert.InRange(frames, 1, 25);
    }

    [Theory]
    [InlineData("silent")]
    [InlineData("drop")]
    public void A_search_that_leads_nowhere_leaves_the_lobby_usable(string trouble)
    {
        _server.Mischief.Instead["L2"] = trouble;
        Tap(FirstTable);
        _client.Await(() => Bg.C.popups.activePopup is FindGamePopup);
        // The search has to end by itself, with no key or click, whether the answer is missing or
        // the connection breaks.
        _client.Await(() => Bg.C.popups.activePopup == null, 90);
        Assert.False(Bg.M.lobby.gameInProcces);

        _server.Mischief.Stop();
        // After a drop the client must be connected and logged in again before the second try.
        // With a silent server this holds already.
        _client.Await(() => Bg.C.comms.isConnected && Bg.M.player.userLogedIn);
        Tap(FirstTable);
        _client.Await(() => Bg.C.popups.activePopup is FindGamePopup);
    }

    /// <summary>A popup can cover the search at any moment, for example when goods arrive that were paid for.</summary>
    [Fact]
    public void A_search_that_something_has_covered_ends_when_the_game_begins()
    {
        Tap(FirstTable);
        // Catches the short time in which the game is already shown but the search has not closed
        // yet.
        _client.Await(() => Bg.V.game is { isDisplayed: true } && Bg.C.popups.activePopup is FindGamePopup);
        Bg.C.popups.DisplayPopup(MessagePopup.Create("lobby quit msg", 1), PopupDisplayMode.ShowAndKeep);
        // A count of 1 with the message on top means that the search beneath has gone from the
        // queue, so it can't reappear when the message is closed.
        _client.Await(() => Bg.C.popups is { activePopup: MessagePopup, queueCount: 1 });
    }

    [Theory]
    [InlineData("a game")]
    [InlineData("a bonus")]
    public void A_server_that_can_save_nothing_says_so_and_keeps_nobody_waiting(string wish)
    {
        _server.Mischief.FillDisk(true);
        if (wish == "a game")
            Tap(FirstTable);
        else
            Lobby.hourlyBonus.Collect();
        // The refusal must arrive within 15 seconds as an error the player can see, and must
        // release the lobby as well.
        _client.Await(() => Bg.C.popups.activePopup is ErrorPopup, 15);
        Assert.False(Bg.M.lobby.gameInProcces);

        _server.Mischief.FillDisk(false);
        Bg.C.popups.activePopup!.Close();
        _client.Await(() => Bg.C.popups.activePopup == null);
        // Taken after the failure, so that the bonus of the second try can be told from anything
        // that came before.
        var coins = Bg.M.player.balance;
        if (wish == "a game")
            Tap(FirstTable);
        else
            Lobby.hourlyBonus.Collect();
        // A game satisfies the one wish, more coins the other.
        _client.Await(() => Bg.V.HasGame() || Bg.M.player.balance > coins);
    }

    /// <summary>After a lost connection, the lobby can be used before the player is logged in again.</summary>
    [Theory]
    [InlineData(0.05)]
    [InlineData(1)]
    [InlineData(4)]
    public void A_table_that_is_chosen_before_the_login_opens(double secondsOfLogin)
    {
        _server.Mischief.Delay = TimeSpan.FromSeconds(secondsOfLogin);
        _server.Mischief.Play("drop");
        // This is the gap the test is about: the connection stands, but the login is held up by
        // the delay. The tap has to fall into it.
        _client.Await(() => Bg.C.comms.isConnected && !Bg.M.player.userLogedIn);
        Tap(FirstTable);
        _client.Await(() => Bg.M.player.userLogedIn);
        // The delay ends with the login, so that it doesn't slow down the opening of the table.
        _server.Mischief.Stop();
        _client.Await(Bg.V.HasGame);
    }

    [Fact]
    public void A_table_that_the_server_never_sends_keeps_nobody_from_another_one()
    {
        _server.Mischief.Instead["LZ"] = "silent";
        // The flag is set by hand, as if the player were on the way into a game. It must fall by
        // itself when no table comes, or no other could be opened.
        Bg.M.lobby.gameInProcces = true;
        Bg.C.tables.OnPlayClick(0, 999, TableGameType.Cash, true, OpenTableRequestOrigin.Quest);
        _client.Await(() => !Bg.M.lobby.gameInProcces);
    }

    private void Save(string name)
    {
        // Pictures are written only when the variable PICTURES names a folder, so a usual run
        // leaves no files behind.
        if (Environment.GetEnvironmentVariable("PICTURES") is { Length: > 0 } folder)
            _client.Stage.Save(Path.Combine(folder, name + ".png"));
    }

    private void Tap(BaseTableView table)
    {
        // Clicks the button directly, without the pointer, so it works for a table in a room that
        // is not in view.
        table.Node.Descendant("playButton")!.Get<Button>()!.Click();
        _client.Stage.Run();
    }
}
