/*
 * Stages the friends popup, invitations between two players and shared pictures, by feeding the
 * client the messages a server would send. Prepare comes first in these scenes: it sees to the
 * lobby, makes the player user 7 and delivers the friends. Open then adds the popup, while Invite
 * and Receive play an invitation from either side. Delays are in frames and build on each other:
 * messages arrive at 5, sliders come at 8, clicks at 15 and pictures at 25. A new step must keep
 * its place in that order.
 */
namespace Kestrune.Gallery;

/// <summary>Friends, gifts, and the games to which players invite each other.</summary>
public static class FriendPages
{
    /// <summary>
    /// The two players of an invitation, without outer braces, which the messages add. The 7 must
    /// match the user id set in Prepare, and 21 is the first friend in All, with the same name and
    /// picture.
    /// </summary>
    private const string Own = "7,7,Ines,a3.png";
    private const string Their = "21,21,Kostas,a4.png";

    /// <summary>
    /// Friends in the order in which Prepare takes them, so a smaller number keeps the first ones.
    /// They cover awkward cases: a name written from right to left, one with markup, negative and
    /// very large amounts, and an empty country. Fields are split by commas, so a name must not
    /// contain one.
    /// </summary>
    private static readonly string[] All =
    [
        "21,21,Kostas,GR,a4.png,14,12,5,7250,1,17",
        "22,22,Ingrid the Wise,NO,a11.png,9,3,8,-1200,1,11",
        "23,23,ליאור,IL,a7.png,22,0,0,0,0,0",
        "24,24,<b>Emre</b>,TR,a12.png,5,1,1,-100,0,2",
        "25,25,Yuki,JP,a5.png,31,44,40,1250000,0,84",
        "26,26,Kofi,GH,a10.png,3,0,2,-500,0,2",
        "27,27,Lucía,,a9.png,6,2,0,500,0,2",
    ];

    [Exhibit(After = 1)]
    public static void FriendsInvite(Node screen) => Open(SocialPopup.Tab.Invite);

    /// <summary>The server is the one that the program runs for its player alone.</summary>
    [Exhibit(After = 1)]
    public static void FriendsElsewhere(Node screen)
    {
        // Set before Open, so that the popup is created with the feature already closed.
        Bg.C.playWithFriends.isFeatureOpen = false;
        Open(SocialPopup.Tab.Invite, friends: 0);
    }

    [Exhibit(After = 1)]
    public static void FriendsPlay(Node screen) => Open(SocialPopup.Tab.PlayWithFriends);

    [Exhibit(After = 1)]
    public static void FriendsPlayNobody(Node screen) => Open(SocialPopup.Tab.PlayWithFriends, friends: 0);

    [Exhibit(After = 1)]
    public static void FriendsPlayInfo(Node screen)
    {
        var popup = Open(SocialPopup.Tab.PlayWithFriends);
        FrameHooks.OnEnterFrame(30, () => popup.Node.Find<PlayWithFriendsView>()!.ShowInfo());
    }

    [Exhibit(After = 1)]
    public static void FriendsGive(Node screen)
    {
        Open(SocialPopup.Tab.SendGifts);
        // Sent after the friends have been delivered by Open, and names two of them, so that the
        // list shows both kinds of friends.
        Answers.Receive("LC{{22,24}}");
    }

    /// <summary>All friends have already got something today.</summary>
    [Exhibit(After = 1)]
    public static void FriendsAllHave(Node screen)
    {
        var popup = Open(SocialPopup.Tab.SendGifts);
        // The ids 21 to 27 cover all seven friends; 28 to 30 belong to nobody in the list.
        // SendToAll thus finds no one left to give to.
        Answers.Receive("LC{{21,22,23,24,25,26,27,28,29,30}}");
        FrameHooks.OnEnterFrame(30, () => popup.Node.Find<SendGiftsView>()!.SendToAll());
    }

    [Exhibit(After = 1)]
    public static void FriendsGiveNobody(Node screen) => Open(SocialPopup.Tab.SendGifts, friends: 0);

    [Exhibit(After = 1)]
    public static void FriendsCollect(Node screen)
    {
        Open(SocialPopup.Tab.CollectGifts);
        // Ids and names are matched by their place, so both lists need the same length. The third
        // giver, 29, is not among the friends, so the name has to come from this message.
        Answers.Receive("LS{0,{21,22,29},{Kostas,Ingrid the Wise,Old Tom}}");
    }

    [Exhibit(After = 1)]
    public static void FriendsCollectNothing(Node screen) => Open(SocialPopup.Tab.CollectGifts);

    [Exhibit(After = 1)]
    public static void FriendsNewcomers(Node screen)
    {
        Prepare();
        // The bonus message must arrive before CreateNews, which takes no arguments and so depends
        // on what the client already knows.
        Answers.Receive("B2{13,3000,0,0,1,12500,900,{21,22,23}}");
        Bg.C.popups.AddPopUp(InvitedFriendsBonusPopup.CreateNews(), fifo: true);
        FillFaces();
    }

    [Exhibit(After = 1)]
    public static void FriendsLeaderboardOffer(Node screen)
    {
        Prepare();
        Bg.C.popups.AddPopUp(LeaderboardInviteFriendsPopup.Create(), fifo: true);
    }

    [Exhibit(After = 1)]
    public static void InvitationTables(Node screen) => Invite("0", "{101,102,103,201}", toInviter: true);

    [Exhibit(After = 1)]
    public static void InvitationForFun(Node screen) => Invite("0", "{101}", toInviter: true, isForFun: true);

    [Exhibit(After = 1.5)]
    public static void InvitationForFunReceived(Node screen)
    {
        Receive("1", "{101,0,1},1");
        // The slider is asked for at frame 8, after the invitation that Receive delivers at frame
        // 5.
        FrameHooks.OnEnterFrame(8, () => Bg.C.playWithFriends.ShowSlider(PlayWithFriendsSlider.State.IN_LOBBY_STATE));
    }

    /// <summary>
    /// The time is worked out when the scene starts, 57 seconds ahead, and not when the message
    /// goes out five frames later.
    /// </summary>
    [Exhibit(After = 1)]
    public static void InvitationSent(Node screen) => Invite("1", $"{{101,{Now.Seconds + 57},1}}");

    [Exhibit(After = 1)]
    public static void InvitationToSomebodyAway(Node screen) => Invite("1", $"{{101,{Now.Seconds + 297},0}}");

    [Exhibit(After = 1)]
    public static void InvitationCopied(Node screen)
    {
        InvitationToSomebodyAway(screen);
        // Frame 15 leaves time for the answer that Invite sends at frame 5, since the ways to
        // invite are looked for in the popup that is active by then. Each one found is clicked.
        FrameHooks.OnEnterFrame(
            15,
            () => Bg.C.popups.activePopup!.Node.FindAll<NativeInviter>().ForEach(way => way.button.Click())
        );
    }

    [Exhibit(After = 1)]
    public static void InvitationPutOff(Node screen) => Invite("2", "{101,77}");

    [Exhibit(After = 1)]
    public static void InvitationDeclined(Node screen) => Invite("4", "{}");

    [Exhibit(After = 1)]
    public static void InvitationExpired(Node screen) => Invite("6", "{}");

    [Exhibit(After = 1)]
    public static void InvitationAccepted(Node screen) => Invite("3", "{}");

    [Exhibit(After = 1.5)]
    public static void InvitationReceived(Node screen)
    {
        Receive("1", "{101,0,1}");
        FrameHooks.OnEnterFrame(8, () => Bg.C.playWithFriends.ShowSlider(PlayWithFriendsSlider.State.IN_LOBBY_STATE));
    }

    [Exhibit(After = 1.5)]
    public static void InvitationReceivedInGame(Node screen) => Receive("1", "{101,0,1}");

    /// <summary>The picture that a player shares of a won game.</summary>
    [Exhibit(After = 1)]
    public static void SharedWin(Node screen) =>
        Share(FaceookShareEventId.CASH_GAME_WIN_EVENT, Bg.M.text.GetText("share picture gammon", "Kostas"));

    [Exhibit(After = 1)]
    public static void SharedCup(Node screen) =>
        Share(FaceookShareEventId.TOURAMENT_WIN_EVENT, "TOKYO GRAND PRIX, 3 : 1 against Captain Mia");

    [Exhibit(After = 1)]
    public static void SharedLevel(Node screen) =>
        Share(FaceookShareEventId.LEVEL_UP_EVENT, Bg.M.text.GetText("share picture level", 12));

    [Exhibit(After = 1.5)]
    public static void InvitationTakenBack(Node screen)
    {
        // Both messages are set for frame 5, so the scene relies on hooks of the same frame
        // running in the order in which they were added.
        Receive("1", "{101,0,1}");
        Receive("5", "{}");
    }

    /// <summary>
    /// Has a picture made for an event and lays it over the screen once it is done. The nickname is
    /// set before, as the picture is made for this player, and the 20 frames let the lobby be drawn
    /// first.
    /// </summary>
    private static void Share(FaceookShareEventId won, string caption)
    {
        Prepare();
        Bg.M.player.nickname = "Ines";
        var lobby = Bg.V.backLayer;
        FrameHooks.OnEnterFrame(
            20,
            () =>
                PolaroidShare
                    .CreateImageFileMedia(new(won, caption, 4000), lobby)
                    .Done(picture =>
                    {
                        var shown = new Node("picture", Bg.V.effectsLayer).At(352, 2, 576, 716);
                        shown.Add(new Picture { Sprite = picture });
                    })
        );
    }

    /// <summary>
    /// Opens the friends popup on a tab and returns it, so that callers can search its node later.
    /// The friends are delivered before the popup is created; with 0 the tab shows its empty state.
    /// </summary>
    private static SocialPopup Open(SocialPopup.Tab tab, int friends = 7)
    {
        Prepare(friends);
        var popup = SocialPopup.Create(tab);
        Bg.C.popups.AddPopUp(popup, fifo: true);
        FillFaces();
        return popup;
    }

    /// <summary>
    /// Plays an invitation that the player sends, so Own stands before Their. With toInviter, data
    /// is the list of tables, action is unused and a single message goes out. Otherwise the usual
    /// tables come first, and five frames later a second message carries action and data. For
    /// InvitationForFun the first message ends in {101},1}, where the 1 comes from isForFun.
    /// </summary>
    private static void Invite(string action, string data, bool toInviter = false, bool isForFun = false)
    {
        Prepare();
        var tables = toInviter ? data : "{101,102,103,201}";
        Answers.Receive($"LK{{0,0,7,{{{Own}}},{{{Their}}},{tables},{(isForFun ? 1 : 0)}}}");
        if (!toInviter)
            FrameHooks.OnEnterFrame(5, () => Answers.Receive($"LK{{0,{action},7,{{{Own}}},{{{Their}}},{data}}}"));
        FillFaces();
    }

    /// <summary>An invitation that arrives at the end of a game.</summary>
    [Exhibit(After = 5)]
    public static void InvitationAtGameEnd(Node screen) => Endings.End("R", then: _ => Receive("1", "{101,0,1}"));

    /// <summary>
    /// Plays an invitation that reaches the player: the friend's id 21 and Their come first, the
    /// reverse of Invite. Data is put in as it stands, so it may hold more than one field, as in
    /// {101,0,1},1 for a game for fun.
    /// </summary>
    private static void Receive(string action, string data)
    {
        Prepare();
        FrameHooks.OnEnterFrame(5, () => Answers.Receive($"LK{{0,{action},21,{{{Their}}},{{{Own}}},{data}}}"));
        FillFaces();
    }

    /// <summary>
    /// Brings the client to a state in which friends can be shown. More than seven friends still
    /// gives seven, as Take stops at the end of the list.
    /// </summary>
    private static void Prepare(int friends = 7)
    {
        // A scene may get here with a lobby or a game already there, as InvitationAtGameEnd does.
        // The lobby is filled only if there is none, and not shown over a running game.
        if (Bg.V.lobby == null)
        {
            SampleLobby.Fill();
            if (!Bg.V.HasGame())
                SampleLobby.Show();
        }
        Bg.M.player.SetUserId(7);
        (Bg.M.bonus.giftAmount, Bg.M.bonus.invitedFriendFacebookBonusData) = (100, [1000, 0]);
        // Each friend gets braces of its own inside the braces of the list: two friends give
        // {{21,...},{22,...}}, and none gives {}.
        Answers.Receive($"LJ{{{{{string.Join(',', All.Take(friends).Select(friend => $"{{{friend}}}"))}}},K7RMQ2XD}}");
    }

    /// <summary>Gives all players on screen the profile pictures that a server would send.</summary>
    private static void FillFaces() =>
        FrameHooks.OnEnterFrame(
            25,
            () =>
            {
                // Only faces that exist at this frame are served. Those without a user, with a
                // picture already or with an empty avatar id are passed over.
                foreach (var face in Scene.Current.Root.FindAll<AvatarView>())
                    if (face.model is { profilePicture: null } user && user.GetAvatarId() is { Length: > 0 } avatar)
                        user.profilePicture = Bg.assets.content.Sprite($"avatars/{avatar}");
            }
        );
}
