/*
 * Feeds server messages as text through the client's parser and commander, then checks the
 * leaderboard and gift models and the popup drawn from them. No server answers, so rows come
 * either from such a message or are put straight into the model with a fresh date. Players have
 * level 9 unless a test changes it, which leaves the board that needs level 12 locked. The popup
 * is opened through the popup controller and read by the names of its nodes.
 */
using Kestrune.Gallery;
using Tab = Kestrune.Client.Lobby.LeaderboardsPopup.Tab;

namespace Kestrune.Client.Tests.Lobby;

/// <summary>The leaderboards without a server: what is shown, what is asked for, and what is kept.</summary>
public sealed class LeaderboardTests : IDisposable
{
    /// <summary>
    /// A row holds the board's id, its name, the player's rank and the level that opens it. Europe
    /// needs level 12, so it is locked for the player of level 9.
    /// </summary>
    private const string Menu = "L8{0,{{1,Global,7,1},{2,Friends,3,1},{3,Local,2,5},{4,Europe,4,12}}}";

    private readonly ClientStage _client = new();

    public LeaderboardTests() => SampleLobby.Fill(level: 9);

    private static LeaderBoardModel Model => Bg.M.leaderboard;

    /// <summary>
    /// The cast fails unless a leaderboards popup is the active one, so a test has to open it
    /// first.
    /// </summary>
    private static LeaderboardsPopup Popup => (LeaderboardsPopup)Bg.C.popups.activePopup!;

    public void Dispose()
    {
        _client.Dispose();
        // The problems are read after the disposal, so one that is noted while the client shuts
        // down counts too.
        Assert.Empty(_client.Problems);
    }

    [Fact]
    public void The_menu_has_a_place_for_friends_and_says_how_ranks_have_moved()
    {
        Receive(Menu);
        // Without a Facebook account the friends come first and have rank 1, not the 3 of the
        // message. The other ranks are taken over as sent.
        Assert.Equal(
            [(2, 1, false), (1, 7, false), (3, 2, false), (4, 4, true)],
            Boards(b => (b.id, b.rank, b.locked))
        );
        Receive(Menu.Replace("Local,2", "Local,6"));
        // The change is the old rank minus the new one: Local goes from 2 to 6, which is -4, a
        // fall.
        Assert.Equal([(2, 0), (1, 0), (3, -4), (4, 0)], Boards(b => (b.id, b.rankDelta)));

        Bg.M.player.fbUserData = new FacebookData { user_id = "7" };
        Receive(Menu);
        Receive(Menu.Replace("Global,7", "Global,5"));
        // With an account the friends lose the first place and the boards keep the order of the
        // message. Global rises from 7 to 5, which is 2.
        Assert.Equal([(1, 2), (2, 0), (3, 0), (4, 0)], Boards(b => (b.id, b.rankDelta)));
    }

    [Fact]
    public void The_tabs_of_open_boards_show_how_ranks_have_moved_and_go_on_counting()
    {
        Receive(Menu);
        // Europe changes from 4 to 9 as well, but its board is locked and its tab must stay
        // without an arrow.
        Receive(Menu.Replace("Global,7", "Global,5").Replace("Europe,4", "Europe,9"));
        Open(null);
        Assert.Equal(["", "rise 2", "", ""], Tabs().Select(Change));

        // The rows of a board carry the player's new rank too. Global ends at 9 and is compared
        // with the 7 of the first menu, so the tab says "fall 2" and not the 4 places since the
        // last message. Local goes from 2 to 1, which is "rise 1".
        foreach (var (board, rank) in new[] { (1, 9), (2, 3), (3, 1) })
            Receive($"L9{{{board},{{{{{rank},0,Mia,PT,900.5,1,a3.png}}}}}}");
        // Friends are only ranked for players who are signed in.
        Assert.Equal(["", "fall 2", "rise 1", ""], Tabs().Select(Change));

        // A tab on which no change is visible gives an empty text, which sets "no arrow" apart
        // from an arrow with a number.
        static string Change(Button tab) =>
            tab.Node.Find<RankDeltaView>() is { Node: var view }
                ? $"{(view.Child("rise")!.Active ? "rise" : "fall")} {view.Child("places")!.Get<Label>()!.Text}"
                : "";
    }

    [Theory]
    [InlineData(29, false)]
    [InlineData(30, true)]
    public void Rows_are_kept_for_half_a_minute(int age, bool isAsked)
    {
        // Tom's row has two more fields than Mia's. The first of them is his prize of 50, and a
        // row without them must give 0 rather than fail.
        Receive("L9{1,{{1,0,Mia,PT,900.5,1,a3.png},{2,0,Tom,IE,20,0,a4.png,50,3}}}");
        Assert.Equal(
            [("Mia", 0L), ("Tom", 50L)],
            Model.allLeaderboardsDataArr[1].Select(r => (r.nickname!, r.prizeAmount))
        );
        // The date of the last request is moved back instead of waiting: after 29 seconds the kept
        // rows still do, after 30 they are asked for again.
        Model.leaderboardsSendDates[1] = Now.Seconds - age;
        Assert.Equal(isAsked, Bg.C.leaderboard.GetLeaderboard(1));
        // Without a connection, the old rows are better than none.
        _client.Run();
        Assert.Equal(2, Model.currentLeaderBoardData.Count);
    }

    [Fact]
    public void A_late_answer_does_not_take_the_place_of_another_board()
    {
        Receive(Menu);
        // This makes board 2 the current one. The rows of board 1 that follow must not appear in
        // its place, though their rank still reaches the menu, where 7 becomes 3.
        Assert.False(Bg.C.leaderboard.GetLeaderboard(2));
        Receive("L9{1,{{3,0,Mia,PT,900.5,1,a3.png}}}");
        Assert.Empty(Model.currentLeaderBoardData);
        Assert.Equal(3, Model.newLeaderBoards.Find(board => board.id == 1)!.rank);
    }

    [Fact]
    public void The_popup_begins_with_the_friends_and_leads_to_open_boards_only()
    {
        Receive(Menu);
        Keep(Tab.Global, me: 20);
        Open(null);
        Assert.True(Find("noFacebookView").Active);
        Assert.Equal(["FRIENDS", "GLOBAL", "LOCAL", "EUROPE"], Tabs().Select(tab => tab.GetText()));
        Assert.Equal("12", Find("regionTab").Descendant("lockTxt")!.Get<Label>()!.Text);

        // The locked tab must not react, so the friends' view stays until an open tab is clicked.
        _client.Click(Find("regionTab"));
        Assert.True(Find("noFacebookView").Active);
        _client.Click(Find("globalTab"));
        Assert.Equal((false, true), (Find("noFacebookView").Active, Find("leaderboardsContainer").Active));
    }

    [Fact]
    public void An_empty_board_speaks_of_friends_only_when_it_is_theirs()
    {
        Open(null);
        Assert.Equal(Bg.M.text.GetText("nf title"), Title());
        _client.Click(Find("globalTab"));
        // The same view serves for friends and for a board without rows. Only its title tells the
        // two apart, so the title has to change with the tab.
        Assert.True(Find("noFacebookView").Active);
        Assert.Equal(Bg.M.text.GetText("feature error title"), Title());

        static string Title() => Find("noFacebookView").Descendant("titleTxt")!.Get<TextField>()!.text;
    }

    [Fact]
    public void Whoever_was_asked_to_invite_friends_sees_the_boards_afterwards()
    {
        Bg.M.player.level = 3;
        Bg.V.ShowLobby();
        _client.Run(1);
        Bg.C.leaderboard.OpenLeaderboardsPopup(Tab.Friends);
        _client.Run(2);
        // Closing the invitation, not accepting it, is what must lead on to the boards.
        Assert.IsType<LeaderboardInviteFriendsPopup>(Bg.C.popups.activePopup).OnCloseClick();
        _client.Run(2);
        Assert.IsType<LeaderboardsPopup>(Bg.C.popups.activePopup);
    }

    /// <summary>The leaderboard of the player's part of the world opens at level 3.</summary>
    [Fact]
    public void Whoever_first_sees_their_rank_is_told_how_to_climb()
    {
        Bg.M.player.level = 3;
        Keep(Tab.Region, me: 20);
        Open(Tab.Region);
        Assert.True(Bg.V.tooltips.IsShown(TooltipId.LEADERBOARD_TOOLTIP));
        Popup.OnCloseClick();
        _client.Run(1);
        Assert.False(Bg.V.tooltips.IsShown(TooltipId.LEADERBOARD_TOOLTIP));
        // The same tab is opened a second time, because the hint may be given just once.
        Open(Tab.Region);
        Assert.False(Bg.V.tooltips.IsShown(TooltipId.LEADERBOARD_TOOLTIP));
    }

    [Fact]
    public void The_first_three_have_medals()
    {
        Keep(Tab.Global, me: 2);
        Open(Tab.Global);
        var rows = Find("list").FindAll<LeaderboardsItemView>();
        // Without a row beyond third place, the next assertion would hold even if each row had a
        // medal.
        Assert.Contains(rows, row => row.place == 4);
        Assert.All(rows, row => Assert.Equal(row.place <= 3, row.Node.Descendant("placeMedal")!.Active));
    }

    [Fact]
    public void The_players_row_stays_at_the_edge_behind_which_it_has_gone()
    {
        Keep(Tab.Global, me: 20);
        Open(Tab.Global);
        var list = Find("list").Get<RecyclingList>()!;
        Assert.Equal("20", Pinned()!.Descendant("placeText")!.Get<Label>()!.Text);
        var below = Pinned()!.WorldCenter.Y;

        // Index 19 is rank 20, the player's own row. While it is in view the pinned copy must go.
        list.Show(19);
        _client.Run();
        Assert.Null(Pinned());
        list.Show(39);
        _client.Run();
        // At the end of the list the player's row lies above the view, so the copy has changed to
        // the upper edge, where Y is smaller.
        Assert.True(Pinned()!.WorldCenter.Y < below - 200);

        // The next board has a single row, and stays hidden until that has arrived.
        Find("leaderboardsContainer").Active = false;
        Receive("L9{1,{{3,0,Mia,PT,900.5,1,a3.png}}}");
        _client.Run();
        Assert.Null(Pinned());

        // A pinned row that exists but is inactive counts as none.
        Node? Pinned() => list.Node.Child("list_PlayerItemView") is { Active: true } row ? row : null;
    }

    [Fact]
    public void Gifts_are_kept_until_they_are_paid()
    {
        // The ids and names are matched by position. Friend 8 has an empty name, and that request
        // is left out.
        Receive("LS{0,{7,8,9},{Mia,,Tom}}");
        Assert.Equal(["7", "9"], Bg.M.gifts.requests.Select(gift => gift.fromId));
        // The message brings the new balance of 5,000 and the ids 7 and 9 that were paid, and
        // these two leave the list.
        Receive("B2{7,200,0,0,1,5000,12,{7,9}}");
        Assert.Empty(Bg.M.gifts.requests);
        Assert.Equal(5000, Bg.M.player.balance);
    }

    [Fact]
    public void Friends_whose_gift_cannot_leave_are_offered_again()
    {
        var failed = new List<string>();
        Bg.C.gifts.SendGifts([]).Catch(error => failed.Add(error.Message));
        Bg.C.gifts.SendGifts(["7"]).Catch(error => failed.Add(error.Message));
        _client.Run();
        Assert.Equal(["Send Gifts to ids are empty", "There is no connection"], failed);
        // Friend 7 would be excluded from the next offer if the failed gift had left a trace. Only
        // the LC message may do that.
        Assert.Empty(Bg.M.gifts.excludeFriendList);
        Receive("LC{{7,8}}");
        Assert.Equal(["7", "8"], Bg.M.gifts.excludeFriendList);
    }

    private static IEnumerable<T> Boards<T>(Func<LeaderBoardLeftMenuRowModel, T> part) =>
        Model.newLeaderBoards.Select(part);

    private static Node Find(string name) => Popup.Node.Descendant(name)!;

    private static IEnumerable<Button> Tabs() =>
        ((string[])["friendsTab", "globalTab", "localTab", "regionTab"]).Select(name => Find(name).Get<Button>()!);

    /// <summary>
    /// Fills a board with ranks 1 to 40 and dates it now, so that the popup takes the rows as fresh
    /// and doesn't wait for a server.
    /// </summary>
    private static void Keep(Tab tab, int me)
    {
        Model.allLeaderboardsDataArr[(int)tab] =
        [
            .. Enumerable.Range(1, 40).Select(rank => new LeaderBoardRowModel { rank = rank, isMe = rank == me }),
        ];
        Model.leaderboardsSendDates[(int)tab] = Now.Seconds;
    }

    /// <summary>
    /// With null the popup chooses its first tab itself. The second that follows gives it time to
    /// be created and to come in.
    /// </summary>
    private void Open(Tab? tab)
    {
        Bg.C.popups.DisplayPopup(() => LeaderboardsPopup.CreateAsync(tab), PopupDisplayMode.ShowAndRemove).Done();
        _client.Run(1);
    }

    /// <summary>
    /// Takes the way of a message from the server, parser included, and runs the stage once so that
    /// the views can follow.
    /// </summary>
    private void Receive(string message)
    {
        Bg.C.comms.commander.ExecuteCommand(BgMessages.FromString(message)!);
        _client.Run();
    }
}
