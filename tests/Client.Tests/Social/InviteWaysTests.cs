/*
 * Drives a client through the ways of inviting friends and of being invited. A test makes its
 * stage first, because the controllers, models and views reached through Bg are shared and belong
 * to the running client. It then opens popups or feeds in server messages with Answers.Receive,
 * lets stage time pass with Run or RunUntil, and checks what is displayed, where it lies and what
 * was requested. Several tests send the same LK message, in which Ann, with id 7, invites the
 * player.
 */
using Kestrune.Gallery;

namespace Kestrune.Client.Tests.Social;

/// <summary>Ways to invite friends, and the picture of friends who have none of their own.</summary>
public sealed class InviteWaysTests
{
    /// <summary>
    /// Read anew at each use, so it gives the controller of the stage that is running now and must
    /// not be used before there is one.
    /// </summary>
    private static PlayWithFriendsController Friends => Bg.C.playWithFriends;

    [Fact]
    public void A_friend_without_a_picture_gets_the_usual_one()
    {
        using var client = new ClientStage(settings: new() { facebook = new() { default_facebook_image = "gem" } });
        // Neither user has a picture and only the ids differ: 7 gets the image named in the
        // settings, while 0 gets none.
        var (friend, nobody) = (
            new AvatarView.AnonymusUserModel("7", null),
            new AvatarView.AnonymusUserModel("0", null)
        );
        friend.DownloadImage().DoneQuietly();
        nobody.DownloadImage().DoneQuietly();
        // Interpolation turns null into an empty string, so the second value passes for a picture
        // that is null as well as for an empty one.
        Assert.Equal(("gem", ""), ($"{friend.profilePicture}", $"{nobody.profilePicture}"));
    }

    [Fact]
    public void What_was_only_copied_can_still_be_mailed()
    {
        using var client = new ClientStage();
        var popup = PlayWithFriendsInvitaionPopup.Create(
            new() { nickname = "Ben" },
            PlayWithFriendsInvitaionPopup.PopupState.INVITATION_SENT
        );
        Bg.C.popups.AddPopUp(popup, fifo: true);
        client.Run(1);
        // The click goes to the native way of inviting, which here ends in copying. Afterwards the
        // mail button must still be among the ways, beside the text that tells of the copy.
        popup.Node.FindAll<InviterBase>().First(way => way is NativeInviter).button.Click();
        client.Run(0.1);
        Assert.Contains(popup.Node.FindAll<InviterBase>(), way => way is MailInviter);
        Assert.Contains(
            popup.Node.FindAll<TextField>(),
            field => field.text == Bg.M.text.GetText("invite friends copied")
        );
    }

    [Fact]
    public void The_answer_beside_the_button_that_shares_a_new_level_covers_no_other() =>
        Exhibit
            .Find("LevelUp")!
            .Look(stage =>
            {
                ShareAnswer.Show(stage.Root.Descendant("shareBtn")!, null, isCopied: false);
                stage.Run(1);
                var tip = stage.Root.Find<ShareAnswer>()!.Node.Descendant("tip")!;
                var close = stage.Root.Find<LevelUpLobbyPopup>()!.Node.Descendant("closeButton")!;
                // The tip and the X hang below different nodes, so only their world bounds can be
                // compared.
                Assert.False(tip.WorldBounds.IntersectsWith(close.WorldBounds));
            });

    /// <summary>
    /// Ann (7) has invited the player in the lobby or at the end of a game. Back in the lobby, the player clicks on PLAY in the
    /// list of friends.
    /// </summary>
    [Theory]
    [InlineData("7", PlayWithFriendsSlider.State.IN_LOBBY_STATE, "3")]
    [InlineData("8", PlayWithFriendsSlider.State.IN_LOBBY_STATE, "4 0")]
    [InlineData("7", PlayWithFriendsSlider.State.IN_END_GAME_STATE, "3")]
    [InlineData("8", PlayWithFriendsSlider.State.IN_END_GAME_STATE, "4 0")]
    public void Whoever_is_invited_can_play_with_anybody_in_the_list(
        string friend,
        PlayWithFriendsSlider.State state,
        string requests
    )
    {
        using var client = new ClientStage();
        SampleLobby.Fill();
        Bg.M.player.numGames = 1;
        Bg.V.ShowLobby();
        client.Run(0.2);
        // Has to arrive before the list is opened: it makes Ann the one who invites, and so makes
        // friend 7 a different case from friend 8.
        Answers.Receive("LK{0,1,,{7,7,Ann,a3.png},{},{101,60,1}}");
        client.Run(1);
        Bg.C.playWithFriends.ShowSlider(state);
        client.Run(1);
        var desk = new InvitationDesk();
        // Joins only after the lobby and the invitation are done, so it notes nothing but the
        // requests that the click on PLAY causes.
        Bg.C.comms.mocks.Add(desk);
        Bg.C.playWithFriends.GetPlayWithFriendsTableOptions(
            new(int.Parse(friend), friend, "", "", "", "", 0, 0, 0, true)
        );
        client.Run(1);
        // Note appends in order of arrival. For Ann there is one request that starts with 3; for 8
        // there are two, first 4 and then 0.
        Assert.Equal(requests, string.Join(' ', desk.Requests));
        Assert.False(Bg.C.playWithFriends.IsSliderDisplayed());
    }

    /// <summary>The friend's game would otherwise begin before the player has seen how the tournament has ended.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void At_the_end_of_a_tournament_an_invitation_comes_with_the_result(bool isEarly)
    {
        using var stage = new Headless();
        Exhibit.Find("TourneyGame")!.Hang(stage.Scene);
        Assert.True(stage.RunUntil(Bg.V.HasGame));
        stage.Run(1);
        Bg.M.player.numGames = 1;
        // The message below names players by colour, 0 for White and 1 for the other, so 1 - own
        // is the opponent.
        var own = Bg.M.game.playerColor == BgColor.White ? 0 : 1;
        // Doubled braces stand for single ones. With own = 0 the text begins
        // T6{1,0,{0,0,9,4050,0,0,0,0,0},{1,0,9,50, and so on.
        Answers.Receive($"T6{{1,0,{{{own},0,9,4050,0,0,0,0,0}},{{{1 - own},0,9,50,0,0,0,0,0}},Q,1,{{1,3}},{{0}}}}");
        Assert.True(stage.RunUntil(() => Bg.C.popups.activePopup is OpponentResignPopup));
        // The early invitation arrives while the popup about the resignation is still open, the
        // late one a second after the summary has appeared.
        if (isEarly)
            Invite();
        // Waits for either of the two, so that a panel that comes before the summary ends the wait
        // and fails the next check instead of going unnoticed.
        Assert.True(
            stage.RunUntil(() => Bg.C.popups.activePopup is TournamentSummaryPopupBase || Friends.IsSliderDisplayed())
        );
        Assert.False(Friends.IsSliderDisplayed());
        stage.Run(1);
        if (!isEarly)
            Invite();
        Assert.True(stage.RunUntil(() => Friends.IsSliderDisplayed()));
        Assert.Equal(PlayWithFriendsSlider.State.IN_END_GAME_STATE, Friends.slider.state);
        stage.Run(1);
        var close = Bg.C.popups.activePopup!.closeButton!.Node;
        Assert.False(close.WorldBounds.IntersectsWith(Friends.slider.sliderContent.WorldBounds));
        // Whoever plays the tournament again can't come. Without the coins for it, the player gets to its lobby.
        if (isEarly)
            Bg.M.tournament.rounds!.ForEach(round =>
                (round.buyInType, round.buyInAmount) = (TournamentController.COINS, long.MaxValue)
            );
        // In both cases the button must also put the invitation away, whether the player enters
        // the tournament again or lacks the coins.
        Assert.True(Game.Seat.Press(Bg.C.popups.activePopup!.Node, "actionButton"));
        Assert.False(Friends.IsSliderDisplayed());

        static void Invite() => Answers.Receive("LK{0,1,,{7,7,Ann,a3.png},{},{101,60,1}}");
    }

    /// <summary>The panel stays for a minute, in which the player may open and close other things.</summary>
    [Theory]
    [InlineData(PlayWithFriendsSlider.State.IN_LOBBY_STATE)]
    [InlineData(PlayWithFriendsSlider.State.IN_GAME_INVITE_STATE)]
    public void An_invitation_makes_room_for_the_X_of_a_popup_that_opens_below_it(PlayWithFriendsSlider.State state)
    {
        using var client = new ClientStage();
        SampleLobby.Fill();
        Bg.M.player.numGames = 1;
        Bg.V.ShowLobby();
        client.Run(0.2);
        Friends.InitSliderParams("7", "a3.png", "Ann", 101);
        Friends.ShowSlider(state);
        client.Run(1);
        // Measured before any popup is open, as the place that the panel must leave and later
        // return to.
        var usual = Friends.slider.sliderContent.WorldBounds;
        BgPopupBase popup =
            state == PlayWithFriendsSlider.State.IN_LOBBY_STATE
                ? MessagePopup.Create("Sorry", 2, () => { })
                : SettingsPopupNew.Create();
        Bg.C.popups.ShowPopup(popup, removeCurrent: true, fifo: true);
        client.Run(1.5);
        var close = popup.closeButton!.Node.WorldBounds;
        // Proves that the two would collide. Without this, the next check could pass although the
        // panel had not moved at all.
        Assert.True(usual.IntersectsWith(close));
        Assert.False(Friends.slider.sliderContent.WorldBounds.IntersectsWith(close));
        popup.Close();
        client.Run(1.5);
        Assert.Equal(usual, Friends.slider.sliderContent.WorldBounds);
    }

    /// <summary>The news lies over the list of friends. A new invitation in its place stays.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_news_of_a_cancelled_invitation_leaves_when_the_player_was_there_to_read_it(bool isInvitedAgain)
    {
        using var client = new ClientStage();
        SampleLobby.Fill();
        Bg.M.player.numGames = 1;
        Bg.V.ShowLobby();
        client.Run(0.2);
        Answers.Receive("LK{0,5,,{7,7,Ann,a3.png},{},{}}");
        // A minute without any input must not remove the news, since nobody may have been there to
        // read it.
        client.Run(60);
        Assert.True(Bg.C.playWithFriends.IsSliderDisplayed());
        // Moving the pointer shows that the player is present. The news has to be gone ten seconds
        // later, the 1 and the 9 run below.
        client.Stage.Scene.System<Pointer>().Move(new(640, 300));
        client.Run(1);
        // Comes one second after the pointer has moved, so whatever is to remove the old news must
        // spare the invitation that replaced it.
        if (isInvitedAgain)
            Answers.Receive("LK{0,1,,{7,7,Ann,a3.png},{},{101,60,1}}");
        client.Run(9);
        Assert.Equal(isInvitedAgain, Bg.C.playWithFriends.IsSliderDisplayed());
    }

    /// <summary>An invitation can be posted only if the settings name a site for posts.</summary>
    [Theory]
    [InlineData("", "copy mail")]
    [InlineData("https://posts.example", "copy mail twitter")]
    public void Invitations_go_out_where_something_takes_them(string site, string ways)
    {
        using var client = new ClientStage(settings: new() { social = new() { twitterUrl = site } });
        Uri? opened = null;
        // Keeps the address instead of opening a browser, and returns true for any address that is
        // not null.
        Browser.Opener = address => (opened = address) != null;
        var view = Views.Show("social", client.Stage.Scene.Root).Descendant("shareButtons")!;
        view.Get<ShareButtonsView>()!.SetModel("share content subject", "share content body");
        client.Run(0.1);
        // SMS and WhatsApp are left out of the comparison, so the expected names cover only the
        // other ways.
        var shown = view.FindAll<InviterBase>()
            .Where(way => way.option is not (MediaOptions.Sms or MediaOptions.Whatsapp));
        Assert.Equal(ways, string.Join(' ', shown.Select(way => way.Node.Name)));
        // The last way is mail without a site and twitter with one, which decides the scheme
        // expected below.
        shown.Last().OnClick();
        Assert.Equal(site == "" ? "mailto" : "https", opened!.Scheme);
        // This is ?pid=Viral&c= in escaped form. The link travels inside another address, whose
        // own query would be cut short by a bare ? or &.
        Assert.Contains("%3Fpid%3DViral%26c%3D", opened.AbsoluteUri);

        Bg.M.playWithFriends.inviteCode = "ABC";
        // The way of sharing fills {0} and the invite code {1}, so mail and ABC give /mail/ABC.
        LocalDataController.Instance!.SetSettings(new() { ["InviteLink"] = "https://friends.example/{0}/{1}" });
        Assert.Equal("https://friends.example/mail/ABC", ShareButtonsView.ResolveInviteLink("mail"));
    }

    /// <summary>The server of a player who plays alone can only be reached on the same machine.</summary>
    [Theory]
    [InlineData("http://127.0.0.1:5000/invite", "", "\nABC")]
    [InlineData(
        "https://a.example/invite",
        " Click now to join the fun!\nhttps://a.example/invite?pid=Viral&c=picture&af_sub1=ABC",
        "\nhttps://a.example/invite?pid=Viral&c=mail&af_sub1=ABC"
    )]
    public void Friends_get_a_link_only_if_it_leads_somewhere(string page, string won, string invited)
    {
        using var client = new ClientStage(settings: new() { social = new() { inviteUrl = page } });
        Bg.M.playWithFriends.inviteCode = "ABC";
        // With the loopback address nothing follows the sentence. With the other one comes a link
        // whose c names the picture and whose af_sub1 carries the code.
        Assert.Equal(
            $"We have a WINNER! I just won a game of Kestrune Backgammon!{won}",
            WinSharer.TextOf(FaceookShareEventId.CASH_GAME_WIN_EVENT)
        );
        var view = Views.Show("social", client.Stage.Scene.Root).Descendant("shareButtons")!;
        view.Get<ShareButtonsView>()!.SetModel("share content subject", "share content body");
        // A mail without a usable link still carries the bare code, so that the friend can enter
        // it.
        Assert.Equal(
            $"I saved you a seat in Kestrune Backgammon.{invited}",
            view.Find<MailInviter>()!.BuildInviterBody()
        );
    }

    private sealed class InvitationDesk : MockComms
    {
        public List<string> Requests { get; } = [];

        /// <summary>
        /// Nothing calls this directly; the attribute ties it to LK requests. It keeps the first
        /// field of each.
        /// </summary>
        [Answer("LK")]
        private object?[]? Note(MMessage request)
        {
            Requests.Add(request.GetString(0));
            return null;
        }
    }
}
