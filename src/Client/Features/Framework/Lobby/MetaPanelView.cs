namespace Kestrune.Client.Features.Framework;

/// <summary>Holds the buttons of the features in the lobby.</summary>
public sealed class MetaPanelView : Component;
