/*
 * Puts up the splash screen, the download progress or the waiting wheel, and never closes them.
 */
namespace Kestrune.Gallery;

/// <summary>Screens that are shown until something has loaded.</summary>
public static class Waiting
{
    [Exhibit]
    public static void Splash(Node screen)
    {
        var splash = SplashScreenView.Create(screen);
        screen.Scene.After(0.1, () => splash.UpdatePreloadPercent(0.62f));
    }

    [Exhibit]
    public static void PreloaderView(Node screen)
    {
        var downloads = PreloaderBase.instance;
        // Two downloads are announced but only "cities" gets progress, so the view is seen with
        // one of them still unreported.
        downloads.Show(["cities", "dice"]);
        downloads.gameobject.Get<PreloaderView>()!.UpdateProgress(0.7f, "cities");
    }

    [Exhibit]
    public static void Wheel(Node screen) => Bg.V.preloader.Show(new(showModalBg: true, modalBgAlpha: 0.6f));
}
