/*
 * Starts a game server in a temporary folder, connects a whole client to it and opens the social
 * tabs, the popup for an unavailable reward and the bonus wheel one after another. Where friends
 * can come, the invitation must be visible; elsewhere it must be hidden, and the tabs mention
 * --http instead. IsShown and Says look only at the active popup, so Show waits for its popup
 * first.
 */
using Kestrune.LocalServer;

namespace Kestrune.Client.Tests.Social;

/// <summary>What the game says of friends on the server that the program runs for its player alone, and on others.</summary>
public sealed class LonePlayerTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance for each case, so no case sees another's data.
    /// </summary>
    private readonly string _folder = Directory.CreateTempSubdirectory("kestrune").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    /// <summary>With the debug option, the server makes friends for a developer who is alone.</summary>
    [Theory]
    [InlineData(true, false, false)]
    [InlineData(true, true, true)]
    [InlineData(false, false, true)]
    public async Task Players_are_asked_to_invite_friends_only_to_servers_to_which_these_can_come(
        bool isForOnePlayer,
        bool isDebug,
        bool canCome
    )
    {
        var time = new ManualTime();
        await using var server = await GameServer.StartAsync(
            new()
            {
                DataFolder = Path.Combine(_folder, "server"),
                IsForOnePlayer = isForOnePlayer,
                Debug = isDebug,
                Time = time,
            }
        );
        // Shares the server's clock. Being declared later, it is disposed before the server.
        using var client = new WholeClient(_folder, server, time: time);
        client.AwaitLobby();
        foreach (var tab in Enum.GetValues<SocialPopup.Tab>())
        {
            Show(SocialPopup.Create(tab));
            // One of the two must hold and not the other: with canCome false, the pair is (false,
            // true).
            Assert.Equal((canCome, !canCome), (IsShown(InvitesOn(tab)), Says("--http")));
        }
        Show(UnavailableRewardPopup.Create());
        Assert.Equal(canCome, IsShown("inviteBtn"));
        MegaBonusPopup? wheel = null;
        MegaBonusPopup.CreateAsync().Done(popup => Show(wheel = popup));
        client.Await(() => wheel is { isAddedToHierarchy: true });
        wheel!.SpinWheel();
        client.Await(() => IsShown("collectButton"));
        Assert.Equal(canCome, IsShown("inviteBtn"));

        void Show(BgPopupBase popup)
        {
            Bg.C.popups.ClearAllPopups();
            Bg.C.popups.AddPopUp(popup, fifo: true);
            client.Await(() => Bg.C.popups.activePopup == popup && popup.isAddedToHierarchy);
        }
    }

    /// <summary>The name of what asks players without friends to invite some.</summary>
    private static string InvitesOn(SocialPopup.Tab tab) =>
        tab switch
        {
            SocialPopup.Tab.Invite => "titleTxt",
            SocialPopup.Tab.PlayWithFriends => "inviteFriends",
            SocialPopup.Tab.SendGifts => "inviteFriendsBtn",
            _ => "inviteBtn",
        };

    /// <summary>
    /// A name that the popup lacks throws, so a renamed node fails the test instead of counting as
    /// hidden.
    /// </summary>
    private static bool IsShown(string name) => Bg.C.popups.activePopup!.Node.Descendant(name)!.IsActiveInTree;

    private static bool Says(string words) =>
        Bg.C.popups.activePopup!.Node.FindAll<TextField>().Exists(field => field.text.Contains(words));
}
