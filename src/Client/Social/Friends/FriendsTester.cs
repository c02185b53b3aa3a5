namespace Kestrune.Client.Social;

/// <summary>Asks the server for a friend, gifts or an invitation, for testers without friends.</summary>
public sealed class FriendsDebugCommand() : FeatureDebugCommand(CODE)
{
    private const string CODE = "XL";
    private const int MAKE_FRIEND = 0;
    private const int GET_GIFTS = 1;
    private const int GET_INVITATION = 2;

    public static MMessage MakeFriend() => QuillmarMessages.Create(CODE, MAKE_FRIEND);

    public static MMessage GetGifts() => QuillmarMessages.Create(CODE, GET_GIFTS);

    public static MMessage GetInvitation(int tableId) => QuillmarMessages.Create(CODE, GET_INVITATION, tableId);
}

/// <summary>Cheats that give a developer who is alone friends, gifts and invitations.</summary>
[CheatClass("Friends")]
public sealed class FriendsTester : FeatureTester<FriendsTester>
{
    [CheatMethod]
    public static void MakeFriend() => Cheat(FriendsDebugCommand.MakeFriend());

    /// <summary>Asks for a gift from each friend who can still give one today.</summary>
    [CheatMethod]
    public static void GetGifts() => Cheat(FriendsDebugCommand.GetGifts());

    /// <param name="tableId">The table of the invitation; 101 is the first one.</param>
    [CheatMethod(ClosesPanel = true)]
    public static void GetInvitation(int tableId = 101) => Cheat(FriendsDebugCommand.GetInvitation(tableId));

    [CheatMethod(ClosesPanel = true)]
    public static void OpenTab(SocialPopup.Tab tab) => Bg.C.popups.AddPopUp(SocialPopup.Create(tab), fifo: true);
}
