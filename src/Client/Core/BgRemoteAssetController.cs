namespace Kestrune.Client.Core;

/// <summary>Pictures and documents from the content server.</summary>
public class BgRemoteAssetController { }
