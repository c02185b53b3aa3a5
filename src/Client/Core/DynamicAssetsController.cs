namespace Kestrune.Client.Core;

/// <summary>Addresses and versions of remote content.</summary>
public class DynamicAssetsController { }
