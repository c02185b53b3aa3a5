namespace Kestrune.Client.Lobby;

/// <summary>Whether a table is open, announced, or closed until enough players are online.</summary>
public enum ServerLockMode
{
    OPEN = 0,
    LOCKED = 1,
    LIQUIDITY = 2,
}
