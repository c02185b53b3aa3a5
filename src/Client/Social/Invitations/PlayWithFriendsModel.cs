namespace Kestrune.Client.Social;

/// <summary>The server's answer to a friend's code.</summary>
public enum InviteCodeStatus
{
    Joined = 0,
    Unknown = 1,
    Own = 2,
    TooMany = 3,
}

/// <summary>The friends to play against, and the code with which others become the player's friends.</summary>
public class PlayWithFriendsModel
{
    private List<PlayWithFriendsPlayerModel> _playWithFriendsList = [];

    public Action? onPlayWithFriendsDataUpdate { get; set; }

    /// <summary>Raised with the server's answer to a friend's code.</summary>
    public Signal<InviteCodeStatus> onCodeAnswered { get; } = new();

    /// <summary>The code that others enter to become the player's friends.</summary>
    public string inviteCode { get; set; } = "";

    public bool isPlayWithFriendsState { get; set; }

    public List<PlayWithFriendsPlayerModel> playWithFriendsList
    {
        get => _playWithFriendsList;
        set
        {
            _playWithFriendsList = value;
            onPlayWithFriendsDataUpdate.SafeInvoke();
        }
    }
}
