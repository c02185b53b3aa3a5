namespace Kestrune.Client.Core;

/// <summary>Deletes old downloads from this device. They are downloaded again when they are needed.</summary>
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
    /// Deletes all downloaded pictures when the remote settings name a new version for them, or forbid keeping them. A picture
    /// that has changed at its old address would otherwise be downloaded again only after months.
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
