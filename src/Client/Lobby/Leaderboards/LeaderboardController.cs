namespace Kestrune.Client.Lobby;

/// <summary>Asks the server for leaderboards, and opens the popup with them.</summary>
public class LeaderboardController
{
    /// <summary>The seconds for which a leaderboard's rows are used before they are fetched again.</summary>
    private const int Freshness = 30;

    private static LeaderBoardModel model => Bg.M.leaderboard;

    /// <summary>Whether the server has rows for the friends' leaderboard: at least the player's own one.</summary>
    internal static bool HasFriends => Bg.M.player.IsConnectedToFacebook() || Bg.M.gifts.friendsList.Count > 0;

    public void GetLeaderboards(float internalUserId)
    {
        if (Bg.M.player.CheckUserIsLoggedIn(nameof(GetLeaderboards)))
            Bg.C.comms.Send(BgMessages.Create<GetLeaderboardsListCommand>(internalUserId));
    }

    /// <returns>
    /// Whether the server was asked for the leaderboard's rows. If not, the model already has the rows to show, which
    /// may be none.
    /// </returns>
    public bool GetLeaderboard(int id)
    {
        model.currentBoardId = id;
        if (
            (id == LeaderBoardModel.FriendsBoard && !HasFriends)
            || !Bg.M.player.CheckUserIsLoggedIn(nameof(GetLeaderboard))
        )
        {
            model.currentLeaderBoardData = [];
            return false;
        }
        if (model.leaderboardsSendDates.TryGetValue(id, out var since) && Now.SecondsSince(since) < Freshness)
        {
            model.currentLeaderBoardData = model.allLeaderboardsDataArr[id];
            return false;
        }
        Bg.C.comms.SendAsync(BgMessages.Create<GetLeaderboardCommand>(id)).Catch(_ => ShowWhatIsKnown(id));
        return true;
    }

    public void OpenLeaderboardsPopup(LeaderboardsPopup.Tab tab) =>
        Bg.C.popups.DisplayPopup(() => LeaderboardsPopup.CreateAsync(tab), PopupDisplayMode.ShowAndRemove).Done();

    /// <summary>Shows the rows that were fetched last, since the server hasn't answered and the view waits for some.</summary>
    private static void ShowWhatIsKnown(int id)
    {
        if (id == model.currentBoardId)
            model.currentLeaderBoardData = model.allLeaderboardsDataArr.GetValueOrDefault(id) ?? [];
    }
}
