namespace Kestrune.Client.Meta;

/// <summary>Mini-games; none is active.</summary>
public class MiniGamesController { }
