/*
 * Builds the addresses of bundles, mini-games and images from one root, which comes from the
 * production settings unless it is overridden. The folder addresses are computed at each read, so
 * they follow an override at once, while strings read earlier keep the old root.
 */
namespace Kestrune.Client.Core;

/// <summary>The root address of remote content, and those of the folders below it.</summary>
public class ViewModel
{
    private AssetPath? _assetPath;

    public string xmlVer { get; set; } = "?b=1065";

    public string assetVer { get; set; } = "?a=1098";

    public string sndVer { get; set; } = "?a=11";

    /// <summary>
    /// Appended as it stands to an avatar's address, so it has to bring its own question mark.
    /// </summary>
    public string avaterVer { get; set; } = "?a=13";

    /// <summary>The version in the address of the bundles; if empty, the program's version is used.</summary>
    public string remoteBundlesVersionOverride { get; set; } = "";

    /// <summary>
    /// Made at the first read, so the settings must be loaded by then, unless a path was set
    /// before.
    /// </summary>
    public AssetPath assetPath =>
        _assetPath ??= new CustomAssetPath(Bg.initParams.initParamsAsset.urls.prod.remoteAssets);

    public string bgRemoteAssetsFolderPath => $"{assetPath.remote}platform/orvel_assets/";

    public string remoteBundleFolderPath => $"{bgRemoteAssetsFolderPath}assetBundels/{ResolveRemoteAssetVersion()}";

    public string remoteMiniGamesFolderPath => $"{bgRemoteAssetsFolderPath}miniGames/";

    public string remoteImagesFolderPath => $"{bgRemoteAssetsFolderPath}images/";

    /// <summary>
    /// A null or empty path is reported and leaves the present root in place.
    /// </summary>
    public void OverrideAssetPath(string? newPath)
    {
        if (string.IsNullOrEmpty(newPath))
        {
            Bg.ReportError($"trying to override asset path with null value:{newPath} current:{assetPath}");
            return;
        }
        Bg.Report($"AssetPath override to new path:{newPath} current:{assetPath}");
        _assetPath = new CustomAssetPath(newPath);
    }

    public string ResolveRemoteAssetVersion() =>
        remoteBundlesVersionOverride != "" ? remoteBundlesVersionOverride : Bg.consts.version.version;
}
