namespace Kestrune.Client.Lobby;

/// <summary>Trials of new things; none runs.</summary>
public class ABTestController { }
