namespace Kestrune.Client.Social;

/// <summary>Push and local notifications.</summary>
public class BgNotificationsController { }
