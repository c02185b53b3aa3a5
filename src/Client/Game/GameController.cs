namespace Kestrune.Client.Game;

/// <summary>The flow of a game, turn by turn.</summary>
public class GameController { }
