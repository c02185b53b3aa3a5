namespace Kestrune.Client.Game;

/// <summary>Which moves the board allows.</summary>
public class RulesValidator { }
