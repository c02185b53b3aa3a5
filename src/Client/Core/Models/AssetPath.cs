namespace Kestrune.Client.Core;

/// <summary>The root address of remote pictures, texts and bundles.</summary>
public abstract class AssetPath
{
    public abstract string remote { get; }

    public override string ToString() => $" remote:{remote}";
}

/// <summary>The root address of remote assets from the client's settings or the configuration.</summary>
public sealed class CustomAssetPath(string path) : AssetPath
{
    public override string remote => path;
}
