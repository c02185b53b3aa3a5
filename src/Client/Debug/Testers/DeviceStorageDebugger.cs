namespace Kestrune.Client.Debug;

/// <summary>What was downloaded and is kept for the next starts.</summary>
[CheatClass("Cache")]
public static class DeviceStorageDebugger
{
    [CheatMethod]
    public static void Log() => Bg.Report($"{DeviceStorage.instance}");

    /// <summary>Forgets what is too old.</summary>
    [CheatMethod]
    public static void Refresh() => DeviceStorage.instance.Refresh();

    /// <summary>Texts and pictures.</summary>
    [CheatMethod]
    public static void DeleteStorage() => DeviceStorage.instance.DeleteStorage();

    /// <summary>The looks of features.</summary>
    [CheatMethod]
    public static void ClearBundleCache() => Bg.C.assetBundles.ClearBundleCache();
}
