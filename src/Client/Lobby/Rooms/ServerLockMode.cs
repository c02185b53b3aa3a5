namespace Kestrune.Client.Lobby;

/// <summary>Whether a table is open, announced, or opens when enough players wait for it.</summary>
public enum ServerLockMode
{
    OPEN = 0,
    LOCKED = 1,
    LIQUIDITY = 2,
}
