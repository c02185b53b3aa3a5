namespace Kestrune.Client.Features.Framework;

/// <summary>Holds what features show during a game.</summary>
public sealed class InGamePanelParentView : Component;
