namespace Kestrune.Client.Debug;

/// <summary>Tries looks that no plan has brought yet.</summary>
[CheatClass("Skins")]
public static class AssetBundleTester
{
    /// <param name="feature">Its name, such as <c>picker</c>.</param>
    /// <param name="folderName">The skin's folder under <c>content/features</c>; its own name for the usual looks.</param>
    [CheatMethod]
    public static void SimulateLocalBundle(string feature, string folderName)
    {
        if (Bg.C.GetFeatures().Any(other => other.name == feature))
            Bg.C.GetFeature(feature).SimulateLocalBundle(folderName);
        else
            Bg.ReportError($"There is no feature {feature}.");
    }
}
