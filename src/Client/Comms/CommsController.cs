namespace Kestrune.Client.Comms;

/// <summary>The connection to the game server.</summary>
public class CommsController { }
