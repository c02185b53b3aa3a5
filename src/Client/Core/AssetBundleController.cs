namespace Kestrune.Client.Core;

/// <summary>Packages of views, pictures and sounds that arrive later.</summary>
public class AssetBundleController { }
