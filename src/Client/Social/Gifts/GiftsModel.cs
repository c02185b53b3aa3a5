namespace Kestrune.Client.Social;

/// <summary>The gifts between the player and friends.</summary>
public class GiftsModel
{
    public Action? onSendGiftError { get; set; }

    public Action? onExcludedFriendsUpdate { get; set; }

    public Action? onRequestsChanged { get; set; }

    /// <summary>The ids of friends who can't be sent a gift any more today.</summary>
    public List<string> excludeFriendList { get; set; } = [];

    /// <summary>The ids of friends to whom the player has sent a gift, until the server has answered.</summary>
    public HashSet<string> unconfirmed { get; } = [];

    public List<FriendModel> friendsList { get; set; } = [];

    /// <summary>The gifts that wait to be collected.</summary>
    public List<RequestModel> requests { get; set; } = [];

    /// <summary>
    /// The code of a friend, from an invite link or entered by the player, until the server has answered; empty for none.
    /// </summary>
    public string invitingPlayerFbid { get; set; } = "";

    /// <summary>Forgets the friends and gifts of the former player, since another one has logged in.</summary>
    public void Reset()
    {
        excludeFriendList = [];
        friendsList = [];
        unconfirmed.Clear();
        RemoveAllRequests(true);
    }

    public FriendModel? FindFriend(string? id) => friendsList.Find(friend => friend.fbId == id);

    /// <summary>Replaces the list of friends who can't be sent a gift any more today by the server's latest one.</summary>
    public void SetExcludedFriends(IEnumerable<string> ids)
    {
        excludeFriendList = [.. ids];
        onExcludedFriendsUpdate.SafeInvoke();
    }

    public void AddExcludedFriends(IEnumerable<string> ids)
    {
        excludeFriendList = [.. excludeFriendList.Concat(ids).Distinct()];
        onExcludedFriendsUpdate.SafeInvoke();
    }

    public void AddRequest(RequestModel request) => requests.Add(request);

    public void RemoveRequest(string requestId)
    {
        var request = requests.Find(r => r.fromId == requestId);
        if (request == null)
            return;
        requests.Remove(request);
        request.onRequestRemoved.SafeInvoke();
        onRequestsChanged.SafeInvoke();
    }

    public void RemoveAllRequests(bool dispatchChangeEvent)
    {
        requests.Clear();
        if (dispatchChangeEvent)
            onRequestsChanged.SafeInvoke();
    }
}
