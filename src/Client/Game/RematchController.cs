namespace Kestrune.Client.Game;

/// <summary>Another game against the same opponent.</summary>
public class RematchController { }
