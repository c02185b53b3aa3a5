namespace Kestrune.Client.Core;

/// <summary>Rooms, tables and the switches of the configuration.</summary>
public class LobbyModel { }
