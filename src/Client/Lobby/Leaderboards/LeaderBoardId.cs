namespace Kestrune.Client.Lobby;

/// <summary>The leaderboards, by the numbers that the server gives them.</summary>
public enum LeaderBoardId
{
    Global = 1,
    Friends = 2,
    Local = 3,
    Region = 4,
}
