namespace Kestrune.Client.Comms;

/// <summary>How the last connection ended, told with the next login.</summary>
public enum DisconnectionType
{
    Login = 0,
    Regular = 1,
    Force = 2,
}
