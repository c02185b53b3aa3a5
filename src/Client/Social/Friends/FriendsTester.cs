namespace Kestrune.Client.Social;

/// <summary>What the server can be asked to do for a player without friends.</summary>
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

/// <summary>Friends for a developer who is alone.</summary>
[CheatClass("Friends")]
public sealed class FriendsTester : FeatureTester<FriendsTester>
{
    [CheatMethod]
    public static void MakeFriend() => Cheat(FriendsDebugCommand.MakeFriend());

    /// <summary>One from each friend who hasn't given any today.</summary>
    [CheatMethod]
    public static void GetGifts() => Cheat(FriendsDebugCommand.GetGifts());

    /// <param name="tableId">101 is the first table.</param>
    [CheatMethod(ClosesPanel = true)]
    public static void GetInvitation(int tableId = 101) => Cheat(FriendsDebugCommand.GetInvitation(tableId));

    [CheatMethod(ClosesPanel = true)]
    public static void OpenTab(SocialPopup.Tab tab) => Bg.C.popups.AddPopUp(SocialPopup.Create(tab), fifo: true);
}
