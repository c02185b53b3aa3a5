namespace Kestrune.Client.Lobby;

/// <summary>Login and the arrival in the lobby.</summary>
public class LobbyController { }
