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

    /// <summary>Whether a picture can be had, and how large it is.</summary>
    /// <param name="name">As views write it.</param>
    [CheatMethod]
    public static void LogPicture(string name) =>
        new SpriteRef(name)
            .Load()
            .Done(sprite => Bg.Report($"{name}: {sprite.Size}"), error => Bg.ReportError(error.Message));
}
