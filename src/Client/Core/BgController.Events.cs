namespace Kestrune.Client.Core;

/// <summary>What the client does when the connection comes and goes, and when the player leaves and returns.</summary>
public partial class BgController
{
    private const float PopupDelay = 0.5f;
    private const float PopupDelayAfterBackground = 2;
    private const float RefreshDelay = 1;
    private const float RefreshTimeout = 10;

    private bool _state;

    /// <summary>The way in; whoever hasn't come through yet goes on there.</summary>
    internal BgInit? start { get; set; }

    /// <summary>The connection is there again after a loss.</summary>
    public Action? onReconnected { get; set; }

    public Action? onDisconnected { get; set; }

    /// <summary>Goes on after the player was sent to the web store.</summary>
    public void Revive()
    {
        Bg.Report("BgController will Revive?");
        if (!comms.Revive())
            return;
        Bg.Report("BgController Revive success");
        popups.dontShowPopUps = false;
        background.SetInactivtyMonitor(true);
    }

    /// <summary>Looks for the server once more, after the connection or the start has been given up.</summary>
    public void TryAgain()
    {
        if (comms.state == CommsController.State.Terminated)
            Revive();
        start?.TryAgain();
    }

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

    public void StopTimers()
    {
        Bg.Report("stopAllTimers");
        SetTimers(false);
        Scene.Current.System<Tweens>().PauseAll();
    }

    /// <summary>Everything of a kind: displayed views, then controllers, then the server's commands.</summary>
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
        background.OnGoingToBackground += () => Bg.ReportEvent(BgTrackedEvent.Custom, "OnGoingToBackground");
        backButton.BackButtonClicked += OnBackButtonClicked;
        // What features ask over HTTP, they ask in the name of whoever is logged in.
        QuillmarRestClient.dp = Bg.M.comms.url.signingSalt;
        Bg.M.player.onLoginTokenChange += change => QuillmarRestClient.LoginToken = change.Item1;
    }

    private void SetState(bool value)
    {
        if (value == _state)
            Bg.ReportError($"BgController Same State Change error:{value}");
        else
            Bg.Report($"BgController State Change to:{value} from:{_state}");
        _state = value;
    }

    private void OnConnected()
    {
        SetState(true);
        popups?.ClosePopUp<NoConnectionPopup>();
        // The start has a way of its own to log in.
        if (comms.IsFirstConnection())
            return;
        popups!.ClosePopUp<DisconnectPopup>();
        if (Bg.M.player.token != "")
        {
            Bg.ReportEvent(BgTrackedEvent.Custom, "onConnectAfterDisconnect - Send login");
            LogInAgain();
        }
        RestartTimers();
        commander.Unlock();
        onReconnected.SafeInvoke();
    }

    private void LogInAgain()
    {
        var fromStore = comms.terminationReason == CommsController.TerminationReason.UserConnectedFromStore;
        var fromPurchase = appCharge.IsProcessingPurchase();
        var useFullLogin = !fromStore && !fromPurchase;
        Bg.Report(
            $"BgController OnConnected invoking LoginRequest. useFullLogin:{useFullLogin} backFromExternalStore:{fromStore} backFromExternalPurchase:{fromPurchase}"
        );
        // It fails only when the connection ends, and the player is told of that.
        lobby.LoginRequest(useFullLogin).DoneQuietly();
    }

    private void OnDisconnected() => OnLost(nameof(OnDisconnected));

    private void OnBeginDisconnect() => OnLost(nameof(OnBeginDisconnect));

    /// <summary>The connection tells twice that it ends; the first time counts.</summary>
    private void OnLost(string how)
    {
        Bg.ReportEvent(BgTrackedEvent.Custom, $"BgController {how}. state:{_state}");
        if (_state)
            HandleDisconnect();
    }

    private void HandleDisconnect()
    {
        SetState(false);
        Bg.ReportEvent(BgTrackedEvent.Custom, "HANDLE DISCONNECT");
        Bg.M.player.userLogedIn = false;
        StopTimers();
        Bg.M.lobby.gameInProcces = false;
        ShowDisconnectPopupLater();
        onDisconnected.SafeInvoke();
    }

    /// <summary>A short loss passes without a word.</summary>
    private void ShowDisconnectPopupLater()
    {
        var inBackground = comms.disconnectReason == CommsController.DisconnectReason.ClosedInBackground;
        var isPurchasing = appCharge.IsProcessingPurchase();
        var delay =
            !inBackground ? PopupDelay
            : isPurchasing ? -1
            : PopupDelayAfterBackground;
        Bg.Report(
            $"BgController HandleDisconnect disconnectedPopupDisplayDelay:{delay} disconnectedInBackground:{inBackground} isMidExternalPurchase:{isPurchasing} disconnectReason:{comms.disconnectReason}"
        );
        if (delay <= 0)
            return;
        Bg.Report($"BgController HandleDisconnect delaying DisconnectPopup...{delay}");
        Timer.Delay(
            delay,
            () =>
            {
                Bg.Report(
                    $"BgController HandleDisconnect delaying DisconnectPopup done. Bg.C.comms.isConnected:{comms.isConnected}"
                );
                if (comms.isConnected || popups.GetActivePopup<DisconnectPopup>() != null)
                    return;
                Bg.Report($"BgController HandleDisconnect display DisconnectPopup after delay:{delay}");
                popups.DisplayPopup(DisconnectPopup.Create(), PopupDisplayMode.ShowAndRemove);
            }
        );
    }

    /// <summary>The connection has ended for good: one last popup says why.</summary>
    private void OnShutdown()
    {
        SetState(false);
        Bg.M.player.userLogedIn = false;
        StopTimers();
        background.SetInactivtyMonitor(false);
        popups.ClearAllPopups();
        playWithFriends.CloseSlider();
        // After the popups: one that had silenced the music gives it back when it goes.
        sound.StopBackgroundSound();
        Bg.V.GetLobbyQueue().ClearCommandQueue();
        Bg.Report("ClearCommandQueue - OnShutdown");
        ShowReason(comms.terminationReason);
        popups.dontShowPopUps = true;
    }

    private void ShowReason(CommsController.TerminationReason reason)
    {
        BgPopupBase? popup = reason switch
        {
            CommsController.TerminationReason.MaxReconnectAttempts => NoConnectionPopup.Create(),
            CommsController.TerminationReason.UserConnectedFromOtherDevice => OtherDeviceConnectedPopup.Create(),
            CommsController.TerminationReason.Maintenance => MaintenancePopup.Create(),
            CommsController.TerminationReason.Inactivity => InactivityPopup.Create(),
            CommsController.TerminationReason.UserBanned => LoginStatusPopup.Create(
                PlayerModel.LoginAccountStatus.BANNED
            ),
            CommsController.TerminationReason.CountryBanned => ErrorPopup.Create(
                new ErrorPopup.Config("Sorry", false, "The game is not available in your country", false, false)
            ),
            CommsController.TerminationReason.UserConnectedFromStore => ConnectedFromStorePopup.Create(),
            _ => null,
        };
        if (popup != null)
            popups.ShowPopup(popup, true, reason == CommsController.TerminationReason.CountryBanned);
    }

    private void OnBackFromBackground(bool timeout, TimeSpan interval)
    {
        Bg.ReportEvent(
            BgTrackedEvent.Custom,
            $"OnBackFromBackground timeout:{timeout} intervalSeconds:{interval.TotalSeconds}"
        );
        // A game that still runs is rejoined, however long the player was away.
        if (!timeout || Bg.M.lobby.gameInProcces)
        {
            Bg.Report($"OnBackFromBackground NOT timeout. interval:{interval.TotalSeconds}");
            comms.Resume();
            game?.OnBackFromBackground(interval);
            return;
        }
        Bg.Report($"OnBackFromBackground TIMEOUT. interval:{interval.TotalSeconds}");
        if (!Bg.M.lobby.isLobbyShown)
        {
            comms.Resume();
            return;
        }
        Bg.Report($"DEACTIVATE_TIME, user logedIn == {Bg.M.player.userLogedIn}");
        if (Bg.M.player.userLogedIn)
        {
            popups.ClearAllPopups();
            Bg.V.GetLobbyQueue().ClearCommandQueue();
            Bg.Report("ClearCommandQueue - OnBackFromBackground");
            FrameHooks.OnEnterFrame(ShowLobbyAgain);
        }
        // Whoever has lost the connection meanwhile is led on by the login, perhaps into a game that still runs.
        comms.Resume();
        UpdateIMS(interval);
    }

    private static void ShowLobbyAgain()
    {
        if (Bg.V.lobby is { isDisplayed: true })
            Bg.V.TryShowTutorial();
        else
            Bg.V.ShowLobby();
    }

    private void UpdateIMS(TimeSpan away)
    {
        var refreshInterval = Bg.initParams.app.imsRefreshIntervalMinutes;
        Bg.Report(
            $"UpdateIMS back from background after:{away.TotalMinutes} minutes where refresh interval is:{refreshInterval} minutes"
        );
        if (away.TotalMinutes < refreshInterval)
            return;
        Bg.Report("UpdateIMS on back from background resending ims login");
        if (comms.isConnected)
            Timer.Delay(RefreshDelay, () => RefreshIMS(away));
        else
            lobby.RequestIMSLoginAgain();
    }

    private void RefreshIMS(TimeSpan away)
    {
        Bg.Report(
            $"RefreshIMS back from background after:{away.TotalMinutes} minutes where refresh interval is:{Bg.initParams.app.imsRefreshIntervalMinutes} minutes, resending ims login"
        );
        Bg.V.preloader.Show(new Preloader.DisplayConfig(showModalBg: true));
        ims.RequestEventData(BgIMSController.EventDataRequestId.IMS_LOGIN_EVENT_ID)
            .Then(() => ims.TriggerEvent(BgIMSConsts.TRIGGER_LOGIN))
            .SetTimeout(RefreshTimeout)
            .Catch(error => Bg.ReportError($"IMS login request on return from background failed with error:{error}"))
            .Finally(() => Bg.V.preloader.Hide())
            .Done();
    }

    private void OnBackButtonClicked()
    {
        if (Bg.isSleeping)
            return;
        var popup = popups?.activePopup;
        // The foremost comes last. Behind a popup nothing is in reach.
        var laidOver = (popup == null ? Bg.V.rootCanvas : Bg.V.floatLayer).FindAll<ILaidOver>();
        if (laidOver.AsEnumerable().Reverse().Any(view => view.CloseIfOpen()))
            return;
        if (popup != null)
        {
            // One that lies on it is nearer to the player.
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
