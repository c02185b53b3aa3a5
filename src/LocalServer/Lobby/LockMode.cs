namespace Kestrune.LocalServer;

/// <summary>Whether a table is played at, announced, or opens when enough players wait for it.</summary>
public enum LockMode
{
    Open = 0,
    ComingSoon = 1,
    WaitsForPlayers = 2,
}
