namespace Kestrune.Client.Social;

/// <summary>The state of an invitation to a game with a friend.</summary>
public class InvitationData
{
    public int state { get; set; }

    public long expirationTime { get; set; }

    public List<int> tableIds { get; set; } = [];

    public int tableId { get; set; }

    /// <summary>
    /// Whether the game is played without coins, since the stake is more than the players can still win from each other today.
    /// </summary>
    public bool isForFun { get; set; }

    /// <summary>
    /// Whether the game brings nothing but its stake, since the two players have played enough with each other today.
    /// </summary>
    public bool isForStakeAlone { get; set; }

    public bool isFriendOnline { get; set; }

    public string? facebookId { get; set; }

    public string? nickname { get; set; }

    public string? avatarId { get; set; }

    public long gameId { get; set; }
}
