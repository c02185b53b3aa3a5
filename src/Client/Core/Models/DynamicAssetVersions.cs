namespace Kestrune.Client.Core;

/// <summary>Versions of remote content.</summary>
public class DynamicAssetVersions { }
