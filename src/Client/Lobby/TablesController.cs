namespace Kestrune.Client.Lobby;

/// <summary>The tables and who may sit at them.</summary>
public class TablesController { }
