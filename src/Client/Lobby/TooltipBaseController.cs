namespace Kestrune.Client.Lobby;

/// <summary>Where tooltips stand and when they leave.</summary>
public class TooltipBaseController { }
