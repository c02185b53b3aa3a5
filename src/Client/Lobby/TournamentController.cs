namespace Kestrune.Client.Lobby;

/// <summary>Tournaments; none is open.</summary>
public class TournamentController { }
