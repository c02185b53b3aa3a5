namespace Kestrune.Client.Social;

/// <summary>The social screen.</summary>
public class SocialController { }
