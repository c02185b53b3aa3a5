namespace Kestrune.LocalServer;

/// <summary>A line of a leaderboard before it has a rank.</summary>
public sealed record Standing(long Id, string Name, string Country, string Avatar, double Experience);
