namespace Kestrune.Client.Util;

/// <summary>Properties, methods and events of the game's window.</summary>
public static class AppTools
{
    public static event Action onScreenSizeChange
    {
        add => Watch.SizeChanged.Add(value);
        remove => Watch.SizeChanged.Remove(value);
    }

    /// <summary>Raised at any press in the window.</summary>
    public static event Action onStageClick
    {
        add => Watch.Pressed.Add(value);
        remove => Watch.Pressed.Remove(value);
    }

    public static event Action onFullScreenChange
    {
        add => Watch.FullScreenChanged.Add(value);
        remove => Watch.FullScreenChanged.Remove(value);
    }

    /// <summary>Whether the program is ending or has ended. Whatever waits for a frame then waits in vain.</summary>
    public static bool isQuitting => Scene.CurrentOrNull is not { HasEnded: false };

    public static bool isRunning => !isQuitting;

    public static int screenWidth => Scene.Current.Pixels.Width;

    public static int screenHeight => Scene.Current.Pixels.Height;

    public static bool IsFullScreen => Scene.Current.Single<Window>()?.FullScreen ?? false;

    private static AppWatch Watch => Scene.Current.System<AppWatch>();

    public static void SetFullScreen(bool value)
    {
        if (Scene.Current.Single<Window>() is { } window)
            window.FullScreen = value;
    }

    /// <summary>Sets whether the screen stays on while nothing is pressed, as it should when a player thinks.</summary>
    public static void KeepScreenOn(bool value) => Scene.Current.Single<Window>()?.KeepScreenOn(value);

    /// <summary>Marks the window for a player who uses another program, since the game waits for them.</summary>
    public static void CallPlayer() => Scene.Current.Single<Window>()?.CallPlayer();

    /// <summary>Ends the program, as closing the window does.</summary>
    public static void Quit() => Scene.Current.Single<Window>()?.Close();
}
