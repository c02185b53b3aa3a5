namespace Kestrune.Client.Meta;

/// <summary>Missions; none is active.</summary>
public class MissionsController { }
