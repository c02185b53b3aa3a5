namespace Kestrune.Client.Social;

/// <summary>Sign-in with a social account; a desktop has none.</summary>
public class BgFacebookController { }
