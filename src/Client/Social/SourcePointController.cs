namespace Kestrune.Client.Social;

/// <summary>Privacy consent; a desktop needs none.</summary>
public class SourcePointController { }
