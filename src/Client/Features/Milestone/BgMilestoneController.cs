namespace Kestrune.Client.Features.Milestone;

/// <summary>Milestones; no plan is active.</summary>
public class BgMilestoneController { }
