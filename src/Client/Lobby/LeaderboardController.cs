namespace Kestrune.Client.Lobby;

/// <summary>Leaderboards; none is active.</summary>
public class LeaderboardController { }
