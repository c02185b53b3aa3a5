namespace Kestrune.Client.Core;

/// <summary>Makes room on the device: what was downloaded long ago is asked for again, should anybody still want it.</summary>
public class BgRemoteAssetController
{
    private const string VersionSetting = "files_cache_version";
    private const string FirstVersion = "v2";

    private static Preferences Stored => Scene.Current.Single(() => new Preferences());

    public void Init()
    {
        IOTools.CleanOldFiles(IOTools.texturesFolder, IOTools.DAYS_TO_KEEP_CACHE);
        IOTools.CleanOldFiles(BundleLoader.bundlesFolder, IOTools.DAYS_TO_KEEP_CACHE);
        LocalDataController.Instance?.OnRemoteSettingsLoaded += FollowSettings;
    }

    /// <summary>
    /// Pictures go by their names. Whoever has put others in their place gives them all a new version, and every device fetches
    /// them once more.
    /// </summary>
    private static void FollowSettings()
    {
        var settings = LocalDataController.Instance!;
        var version = settings.GetSetting(VersionSetting, FirstVersion);
        var isKnown = version == Stored.GetText(VersionSetting, FirstVersion);
        if (isKnown && settings.GetSettingAsBool("UseCacheForRemoteAssets", true))
            return;
        IOTools.Clear(IOTools.texturesFolder);
        Stored.Set(VersionSetting, version);
    }
}
