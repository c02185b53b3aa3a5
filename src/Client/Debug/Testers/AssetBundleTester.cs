namespace Kestrune.Client.Debug;

/// <summary>Cheats that show a feature in another skin than that of its plan, or look for a picture.</summary>
[CheatClass("Skins")]
public static class AssetBundleTester
{
    /// <param name="feature">The name of the feature, such as <c>picker</c>.</param>
    /// <param name="folderName">
    /// The skin's folder under <c>content/features</c>, its name on the content server, or any folder with its files.
    /// </param>
    [CheatMethod]
    public static void SetSimulateLocalBundle(string feature, string folderName)
    {
        if (Find(feature) is not { } found)
            return;
        if (Directory.Exists(folderName))
            Bg.C.assetBundles.SimulateBundleFromDirectory(folderName)
                .Done(found.SimulateLocalBundle, error => Bg.ReportError(error.Message));
        else
            found.SimulateLocalBundle(folderName);
    }

    /// <summary>Shows a feature in the skin of its plan again.</summary>
    [CheatMethod]
    public static void StopSimulate(string feature) => Find(feature)?.StopSimulateLocalBundle();

    /// <summary>Logs whether a picture exists, and its size.</summary>
    /// <param name="name">The name of the picture, as views use it.</param>
    [CheatMethod]
    public static void LogPicture(string name) =>
        new SpriteRef(name)
            .Load()
            .Done(sprite => Bg.Report($"{name}: {sprite.Size}"), error => Bg.ReportError(error.Message));

    private static FeatureControllerBase? Find(string feature)
    {
        var found = Bg.C.GetFeatures().FirstOrDefault(other => other.name == feature);
        if (found == null)
            Bg.ReportError($"There is no feature {feature}.");
        return found;
    }
}
