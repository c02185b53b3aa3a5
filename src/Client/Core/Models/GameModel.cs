namespace Kestrune.Client.Core;

/// <summary>The game being played and its board.</summary>
public class GameModel { }
