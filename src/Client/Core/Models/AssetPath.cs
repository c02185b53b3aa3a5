namespace Kestrune.Client.Core;

/// <summary>The root address of pictures, texts and bundles.</summary>
public abstract class AssetPath
{
    public abstract string remote { get; }

    public override string ToString() => $" remote:{remote}";
}

/// <summary>The root address that the settings or the configuration give.</summary>
public sealed class CustomAssetPath(string path) : AssetPath
{
    public override string remote => path;
}
