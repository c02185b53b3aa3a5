namespace Kestrune.Client.Game;

/// <summary>Hints for moves.</summary>
public class HintPointsController { }
