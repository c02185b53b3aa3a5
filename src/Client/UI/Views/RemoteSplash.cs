namespace Kestrune.Client.UI;

/// <summary>Loads pictures that the content server may have for the splash screen.</summary>
public static class RemoteSplash
{
    /// <summary>Loads and shows a picture of the splash screen. If the server has none, nothing changes.</summary>
    public static void Show(string path, Picture target)
    {
        if (Bg.M.splash.SplashRemotePath == "")
            return;
        var cache = Bg.M.splash.needToUpdateSplash ? ImageCache.None : ImageCache.Disk;
        var url = Bg.M.view.assetPath.remote + path;
        LoaderTools
            .LoadSprite(url, null, cache)
            .Then(sprite =>
            {
                if (cache == ImageCache.None && sprite is FileSprite file)
                {
                    var what = path == Bg.M.splash.fillRemotePath ? "fill" : "bg";
                    Bg.Report($"TryUpdateSplashRemote saving {what} splash to path {IOTools.GetFileNameFromUrl(url)}");
                    IOTools.SaveImageToDisk(url, file);
                }
                if (target.IsDestroyed)
                    return;
                target.Sprite = sprite;
                target.Node.Active = true;
            })
            .Catch(error =>
                Bg.ReportError($"{nameof(SplashScreenView)} TryUpdateSplashRemote failed with error {error}")
            );
    }
}
