namespace Kestrune.Client.Features.Events;

/// <summary>The lava quest; no plan is active.</summary>
public class BgLavaQuestController { }
