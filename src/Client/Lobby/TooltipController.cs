namespace Kestrune.Client.Lobby;

/// <summary>Small explanations beside things.</summary>
public class TooltipController { }
