/*
 * Shows a lobby for a player of level 22, or of a lower one where the level matters, and changes
 * what surrounds its rooms: the menu, the rooms with other rules, the marks of new content, the
 * wheel, the adverts and the booster's timer. Place stands in for the message service by parsing a
 * zone and adding it at its location. Tests of the footer's rooms do this before the lobby is
 * shown, and the one for wheel and adverts while it is visible.
 */
using System.Text.Json.Nodes;
using Kestrune.Gallery;

namespace Kestrune.Client.Tests.Lobby;

/// <summary>The lobby's menu, and what messages and boosters add to the lobby for a while.</summary>
public sealed class LobbyExtrasTests : IDisposable
{
    private readonly ClientStage _client = new();

    public void Dispose()
    {
        _client.Dispose();
        Assert.Empty(_client.Problems);
    }

    [Theory]
    [InlineData("", "Settings Social Leaderboards Tournaments")]
    [InlineData("5 77 1", "Settings VipClub")]
    public void The_menu_shows_what_is_configured_and_leads_on(string configured, string items)
    {
        // An empty text gives no ids, and the menu falls back on its four usual items. Of the
        // three ids in the other case one has no item, and it is skipped without leaving a gap.
        Bg.M.lobby.hamburgerMenuItemIds = [.. configured.Split(' ').Where(id => id != "").Select(int.Parse)];
        var lobby = Show();
        var menu = lobby.Node.Find<HamburgerMenuPopup>(includeInactive: true)!;
        _client.Click(lobby.header.settingsButton.Node);
        var shown = menu.Node.FindAll<HamburgerMenuItemBase>();
        Assert.Equal(items, string.Join(' ', shown.Select(item => item.itemId)));

        Assert.True(menu.CloseIfOpen());
        // The result says whether there was anything to close, so the second call returns false.
        Assert.False(menu.CloseIfOpen());
        Assert.Equal(1, TurnRight());
        // With the menu open, the same key must not turn the room: the number stays 1.
        _client.Click(lobby.header.settingsButton.Node);
        // The room behind the menu stays, and the menu goes with the lobby.
        Assert.Equal(1, TurnRight());
        // A lobby that is hidden and shown again must not come back with its menu open.
        lobby.Node.Active = false;
        lobby.Node.Active = true;
        Assert.False(menu.Node.Active);
        _client.Click(lobby.header.settingsButton.Node);
        // The items found at the first opening are used again, so the menu has to keep them when
        // it closes.
        _client.Click(shown[0].Node);
        _client.Run(0.5);
        Assert.IsType<SettingsPopupNew>(Bg.C.popups.activePopup);
        Assert.False(menu.Node.Active);

        int TurnRight()
        {
            _client.Stage.Scene.System<Keyboard>().Down(Key.Right);
            _client.Run(1);
            return lobby.roomGroupView.currentRoomId;
        }
    }

    [Fact]
    public void Rooms_with_other_rules_can_be_turned_and_open_once()
    {
        string[] views = ["points", "luckySeven", "wild", "short", "wilder", "quick"];
        // The six rooms get the locations L11 to L16, which sets their order in the popup.
        foreach (var (i, view) in views.Index())
            Place($"L{11 + i}", $"rooms/{view}");
        Place("L9", "gift");
        var button = Show().footerView.Node.Find<FooterButton_Variant>()!;
        Assert.Equal("gift", $"{button.Node.Descendant("icon")!.Get<Picture>()!.Sprite}");
        VariantRoomPopup.OpenPopup(showImmediate: true).Done();
        _client.Run(1);
        var popup = Assert.IsType<VariantRoomPopup>(Bg.C.popups.activePopup);
        Assert.Equal("POINTS LUCKY SEVEN WILD", Names());
        popup.RotateRight();
        popup.RotateRight();
        _client.Run(0.6);
        // Two calls in a row turn the circle by one place, because the second comes while the
        // cards still move. Had both counted, the first name would be WILDER.
        Assert.Equal("QUICK POINTS LUCKY SEVEN", Names());
        popup.RotateLeft();
        _client.Run(0.6);
        Assert.Equal("POINTS LUCKY SEVEN WILD", Names());
        // The player swipes on a card, which doesn't open.
        var place = popup
            .Node.FindAll<VariantRoomRoom>()
            .OrderBy(room => room.Node.Position.X)
            .First()
            .Node.WorldCenter;
        _client.Pointer.Press(place);
        // The finger moves in three steps with a frame before each, so that the popup sees a swipe
        // and not a click. Going 180 to the right has the same effect as RotateRight, and the
        // popup stays open.
        foreach (var way in new[] { 40, 110, 180 })
        {
            _client.Run();
            _client.Pointer.Move(new(place.X + way, place.Y));
        }
        _client.Pointer.Release(new(place.X + 180, place.Y));
        _client.Run(0.6);
        Assert.Equal("QUICK POINTS LUCKY SEVEN", Names());
        Assert.Same(popup, Bg.C.popups.activePopup);

        // The cards are sorted by their place on the screen, since the order of the nodes need not
        // follow a turn.
        string Names() =>
            string.Join(
                ' ',
                popup
                    .Node.FindAll<VariantRoomRoom>()
                    .OrderBy(room => room.Node.Position.X)
                    .Select(room => room.Node.Descendant("name")!.Get<Label>()!.Text)
            );
    }

    /// <summary>The lobby's news only tell of the album, which opens at the same level.</summary>
    [Fact]
    public void What_a_new_level_opens_is_marked_until_the_player_has_looked_at_it()
    {
        const int AthensRoom = 1;
        foreach (var (i, view) in new[] { "points", "luckySeven", "wild" }.Index())
            Place($"L{11 + i}", $"rooms/{view}");
        SampleLobby.Fill(level: 7);
        (Bg.M.lobby.variantMinLevel, Bg.M.player.currentRoom) = (8, AthensRoom);
        var lobby = SampleLobby.Show();
        _client.Run(0.2);
        var mark = lobby.footerView.Node.Find<FooterButton_Variant>()!.Node.Child("newIcon")!;
        Assert.False(mark.Active);
        // The lobby is hidden while the message of level 8 arrives, as it would be during a match,
        // and has to show the news when it returns.
        lobby.Node.Active = false;
        Bg.C.commander.ExecuteCommand(QuillmarMessages.Create("LB", QuillmarMessages.Group(8, 0, 100), 0, 0, 0, 0));
        lobby.Node.Active = true;
        Assert.True(_client.Stage.RunUntil(() => IsAnyTableGlowing()));
        // The news name the album alone. The mark on this button therefore can't come from them
        // and has to follow from the level itself.
        Assert.Equal("AL", Bg.M.levelUp.unlockedContentType);
        Assert.True(mark.Active);
        _client.Click(mark.Parent!.Child("btn")!);
        // Six seconds are enough for the table's glow to end too, while the mark goes because of
        // the click.
        _client.Run(6);
        Assert.Equal((false, false), (mark.Active, IsAnyTableGlowing()));

        bool IsAnyTableGlowing() =>
            lobby
                .roomGroupView.rooms[AthensRoom]
                .Node.FindAll<Panel>()
                .Exists(panel => panel.Node is { Name: "unlockHighlight", Active: true });
    }

    /// <summary>The button hears of the other account before the account's level is known.</summary>
    [Fact]
    public void Nothing_is_marked_for_a_beginner_who_signs_in_to_an_account_of_a_high_level()
    {
        SampleLobby.Fill(level: 3);
        Bg.M.player.SetUserId(1);
        var album = SampleLobby.Show().footerView.Node.Find<FooterButton_Collectibles>()!;
        _client.Run(0.2);
        Bg.M.player.SetUserId(2);
        // An entry under this key would mark the album as new. The change of user from 1 to 2 must
        // not write one while the level on hand is still that of the beginner.
        Assert.Null(Bg.M.localData.LoadForPlayer<string>($"unvisited {album.Node.Name}"));
    }

    [Fact]
    public void Messages_bring_a_wheel_and_adverts_only_while_there_are_any()
    {
        var lobby = Show();
        Assert.Equal((false, false), Seen());
        Place("H5", "lobbyWheel");
        Place("H4", "clapper");
        // The zones are in place before the event is cleared, and the lobby is read a moment
        // later. The other changes of zones here keep the same order.
        Bg.C.ims.imsHandler.ClearEvent("");
        _client.Run(0.2);
        // A zone for the advert exists already, but the button waits for showVideoButton as well.
        Assert.Equal((true, false), Seen());
        Bg.M.lobby.showVideoButton = true;
        _client.Run(0.2);
        Assert.Equal((true, true), Seen());
        Bg.M.lobby.showVideoButton = false;
        Bg.C.ims.imsHandler.RemoveIzoneFromMap("H5");
        Bg.C.ims.imsHandler.ClearEvent("");
        _client.Run(0.2);
        Assert.Equal((false, false), Seen());

        // The zone expires after 3 seconds. It is there after about 2 and gone after about 4,
        // though nothing removes it by hand.
        Place("H5", "lobbyWheel", seconds: 3);
        Bg.C.ims.imsHandler.ClearEvent("");
        _client.Run(2);
        Assert.Equal((true, false), Seen());
        _client.Run(2);
        Assert.Equal((false, false), Seen());

        (bool Wheel, bool Video) Seen() => (IsSeen<HeaderWheelView>(), IsSeen<LobbyVideoButtonView>());

        // The component itself stays in the lobby, and its container tells whether the player sees
        // anything. That is why inactive nodes are searched too.
        bool IsSeen<T>()
            where T : Component => lobby.Node.Find<T>(includeInactive: true)!.Node.Child("container")!.Active;
    }

    [Fact]
    public void A_booster_counts_down_and_goes()
    {
        var lobby = Show();
        var timer = lobby.Node.Find<BoosterTimerView>()!.Node;
        // The timer that ran out 5 seconds ago must be passed over. The other has 90,061 seconds,
        // which is 1 day, 1 hour, 1 minute and 1 second. The test compares just the beginning, so
        // a second that passes does no harm.
        Bg.M.booster.boosterTimers = [new(0, Now.Seconds - 5), new(0, Now.Seconds + 90_061)];
        _client.Run(0.1);
        Assert.StartsWith("1D 01:0", timer.Descendant("timerTxt")!.Get<Label>()!.Text);
        Bg.M.booster.boosterTimers = [new(0, Now.Seconds + 2)];
        Assert.True(timer.Descendant("boosterTimerContainer")!.Active);
        _client.Run(3);
        Assert.False(timer.Descendant("boosterTimerContainer")!.Active);
    }

    private LobbyView Show()
    {
        SampleLobby.Fill(level: 22);
        var lobby = SampleLobby.Show();
        _client.Run(0.2);
        return lobby;
    }

    /// <param name="seconds">The seconds until the message expires; 0 for never.</param>
    private static void Place(string location, string source, int seconds = 0)
    {
        // The zone is parsed from the same kind of JSON that a message holds. An expiry of 0 means
        // that it stays; otherwise it is a point in time, not a duration.
        var zone = IMSModelParser.ParseInteractionZone(
            location,
            new()
            {
                ["lon"] = location,
                ["mTe"] = "B",
                ["src"] = source,
                ["iBe"] = 1,
                ["vLt"] = new JsonObject { ["exs"] = seconds == 0 ? 0 : Now.Seconds + seconds },
                ["acs"] = new JsonArray(new JsonObject { ["aId"] = 1 }),
            }
        )!;
        Bg.C.ims.imsHandler.AddIZone(location, zone);
        Bg.C.ims.imsHandler.AddBannerByLocation(zone);
    }
}
