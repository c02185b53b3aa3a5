namespace Kestrune.Client.Social;

/// <summary>Analytics and attribution; a desktop has none.</summary>
public class BgTrackingController { }
