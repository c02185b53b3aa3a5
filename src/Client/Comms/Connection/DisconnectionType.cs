namespace Kestrune.Client.Comms;

/// <summary>How the last connection ended. The next login tells the server.</summary>
public enum DisconnectionType
{
    Login = 0,
    Regular = 1,
    Force = 2,
}
