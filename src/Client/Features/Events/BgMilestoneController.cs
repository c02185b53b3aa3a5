namespace Kestrune.Client.Features.Events;

/// <summary>Milestones; no plan is active.</summary>
public class BgMilestoneController { }
