namespace Kestrune.Client.Social;

/// <summary>An invitation to a game with a friend, as it stands.</summary>
public class InvitationData
{
    public int state { get; set; }

    public long expirationTime { get; set; }

    public List<int> tableIds { get; set; } = [];

    public int tableId { get; set; }

    /// <summary>The two have won enough from each other today, and play without coins.</summary>
    public bool isForFun { get; set; }

    /// <summary>The two have played enough with each other today, and only coins are left to win.</summary>
    public bool isForStakeAlone { get; set; }

    public bool isFriendOnline { get; set; }

    public string? facebookId { get; set; }

    public string? nickname { get; set; }

    public string? avatarId { get; set; }

    public long gameId { get; set; }
}
