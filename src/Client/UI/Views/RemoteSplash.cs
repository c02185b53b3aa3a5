namespace Kestrune.Client.UI;

/// <summary>Pictures that the content server may have for the splash screen.</summary>
public static class RemoteSplash
{
    /// <summary>Shows a picture when it arrives; without one everything stays as it is.</summary>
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
                    IOTools.SaveImageToDisk(url, file);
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
