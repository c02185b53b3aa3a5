namespace Kestrune.Client.Comms;

/// <summary>
/// What a login tells the server about the end of the last connection: nothing, that it was lost, or that it was shut down.
/// </summary>
public enum DisconnectionType
{
    Login = 0,
    Regular = 1,
    Force = 2,
}
