namespace Kestrune.LocalServer;

/// <summary>Whether a table is open, only announced, or waits until enough players are online.</summary>
public enum LockMode
{
    Open = 0,
    ComingSoon = 1,
    WaitsForPlayers = 2,
}
