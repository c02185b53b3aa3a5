namespace Kestrune.Client.Core;

/// <summary>Handles the back key, and stops and restarts the client's timers.</summary>
public partial class BgController
{
    public void ExitApp()
    {
        if (!BgConsts.IsWeb)
            Scene.Current.Single<Window>()?.Close();
    }

    public void RestartTimers()
    {
        Bg.Report("startAllTimers");
        SetTimers(true);
        Scene.Current.System<Tweens>().ResumeAll();
    }

    /// <summary>
    /// Stops the timers, and all that moves on the screens. What moves over them goes on: popups, one of which tells the player of a
    /// lost connection, and what would otherwise stand still over that popup, such as coins in the air.
    /// </summary>
    public void StopTimers()
    {
        Bg.Report("stopAllTimers");
        SetTimers(false);
        Scene.Current.System<Tweens>().PauseBelow(Bg.V.backLayer);
    }

    /// <summary>Finds the objects of a type in the chosen groups: displayed views, controllers, message commands.</summary>
    public IEnumerable<T> BgObjectsOfType<T>(bool views, bool controllers, bool commands)
        where T : class
    {
        var found = new List<T>();
        if (views)
            found.AddRange(Bg.V.rootCanvas.FindAll<T>());
        if (controllers)
            found.AddRange(_controllers.OfType<T>());
        if (commands)
            found.AddRange(commander.Commands.Values.OfType<T>());
        return found;
    }

    private void Listen()
    {
        comms.onConnected += OnConnected;
        comms.onDisconnected += OnDisconnected;
        comms.onBeginDisconnect += OnBeginDisconnect;
        comms.onShutdown += OnShutdown;
        background.OnBackFromBackground += OnBackFromBackground;
        background.OnRestored += OnRestored;
        background.OnGoingToBackground += () => Bg.ReportEvent(BgTrackedEvent.Custom, "OnGoingToBackground");
        backButton.BackButtonClicked += OnBackButtonClicked;
        // Without this secret and the player's token, the services would refuse the requests of features.
        QuillmarRestClient.dp = Bg.M.comms.url.signingSalt;
        Bg.M.player.onLoginTokenChange += change => QuillmarRestClient.LoginToken = change.Item1;
    }

    private void OnBackButtonClicked()
    {
        if (Bg.isSleeping)
            return;
        var popup = popups?.activePopup;
        // The foremost view comes last. Views behind a popup can't be closed.
        var laidOver = (popup == null ? Bg.V.rootCanvas : Bg.V.floatLayer).FindAll<ILaidOver>();
        if (laidOver.AsEnumerable().Reverse().Any(view => view.CloseIfOpen()))
            return;
        if (popup != null)
        {
            // A popup that lies on another one is closed first.
            popup.Node.FindAll<BgPopupBase>()[^1].OnBackButtonClick();
            return;
        }
        foreach (var handler in BgObjectsOfType<IBackButtonHandler>(views: true, controllers: false, commands: false))
            handler.OnBackButtonClick();
    }

    private void SetTimers(bool running)
    {
        foreach (var owner in BgObjectsOfType<ITimerOwner>(views: true, controllers: true, commands: true))
            Scene.Current.Guard(() => owner.OnTimeStateChange(running), owner);
    }
}
