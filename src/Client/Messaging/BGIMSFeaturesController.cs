namespace Kestrune.Client.Messaging;

/// <summary>Messages that open features.</summary>
public class BGIMSFeaturesController { }
