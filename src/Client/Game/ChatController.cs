namespace Kestrune.Client.Game;

/// <summary>Words between the players of a game.</summary>
public class ChatController { }
