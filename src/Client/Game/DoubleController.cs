namespace Kestrune.Client.Game;

/// <summary>The doubling cube: offers and answers.</summary>
public class DoubleController { }
