namespace Kestrune.Client.Core;

/// <summary>The root address under which pictures, texts and bundles are found.</summary>
public abstract class AssetPath
{
    public abstract string remote { get; }

    public override string ToString() => $" remote:{remote}";
}

/// <summary>A root that was given.</summary>
public sealed class CustomAssetPath(string path) : AssetPath
{
    public override string remote => path;
}
