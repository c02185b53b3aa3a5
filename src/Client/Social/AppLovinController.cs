namespace Kestrune.Client.Social;

/// <summary>Rewarded adverts; a desktop has none.</summary>
public class AppLovinController { }
