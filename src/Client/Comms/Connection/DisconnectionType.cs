namespace Kestrune.Client.Comms;

/// <summary>
/// How the last connection ended, which the next login tells the server: with a new session, by a loss, or for good.
/// </summary>
public enum DisconnectionType
{
    Login = 0,
    Regular = 1,
    Force = 2,
}
