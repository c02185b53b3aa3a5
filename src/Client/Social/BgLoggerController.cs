namespace Kestrune.Client.Social;

/// <summary>Logging, and the routing of tracked events.</summary>
public class BgLoggerController : Component { }
