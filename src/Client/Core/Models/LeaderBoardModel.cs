namespace Kestrune.Client.Core;

/// <summary>Leaderboards.</summary>
public class LeaderBoardModel { }
