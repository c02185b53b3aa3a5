namespace Kestrune.Client.Comms;

/// <summary>Game servers and the addresses of the services.</summary>
public class CommsModel { }
