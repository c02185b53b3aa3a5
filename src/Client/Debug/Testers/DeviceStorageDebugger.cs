namespace Kestrune.Client.Debug;

/// <summary>Cheats for the downloads that are stored on this device.</summary>
[CheatClass("Cache")]
public static class DeviceStorageDebugger
{
    [CheatMethod]
    public static void Log() => Bg.Report($"{DeviceStorage.instance}");

    /// <summary>Forgets stored texts and pictures that are too old.</summary>
    [CheatMethod]
    public static void Refresh() => DeviceStorage.instance.Refresh();

    /// <summary>Deletes the stored texts and pictures.</summary>
    [CheatMethod]
    public static void DeleteStorage() => DeviceStorage.instance.DeleteStorage();

    /// <summary>Deletes the downloaded bundles: skins of features, and views of messages.</summary>
    [CheatMethod]
    public static void ClearBundleCache() => Bg.C.assetBundles.ClearBundleCache();
}
