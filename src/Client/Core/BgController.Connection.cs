using System.Collections;
using static Kestrune.Client.Comms.CommsController;

namespace Kestrune.Client.Core;

/// <summary>Reacts when the connection to the server is made, lost or shut down.</summary>
public partial class BgController
{
    private const float PopupDelay = 0.5f;
    private const float PopupDelayAfterBackground = 2;

    /// <summary>The longest time in seconds for which the popup about a lost connection waits for a busy lounge.</summary>
    private const double LongestWaitForLounge = 20;

    /// <summary>Whether the client is connected; false as soon as a disconnection begins.</summary>
    private bool _state;

    /// <summary>Whether the player was away for so long that the next login begins a new session.</summary>
    private bool _isSessionOver;

    /// <summary>Whether a shutdown has stopped the music.</summary>
    private bool _isMusicStopped;

    /// <summary>Starts the client, and tries again after the start has failed.</summary>
    internal BgInit? start { get; set; }

    /// <summary>Called when the connection is back after a loss.</summary>
    public Action? onReconnected { get; set; }

    public Action? onDisconnected { get; set; }

    /// <summary>Whether an open lounge accepts no input now, for instance while cards are dealt or an answer is awaited.</summary>
    public bool isLoungeBusy =>
        GetFeatures().Any(feature => feature is { isLoungeOpen: true, isInteractable: false, popup.isParked: false });

    /// <summary>
    /// Connects again after too many failed attempts or a maintenance, or after the player was idle, in the web store or on another
    /// device.
    /// </summary>
    public void Revive()
    {
        Bg.Report("BgController will Revive?");
        if (!comms.Revive())
            return;
        Bg.Report("BgController Revive success");
        popups.dontShowPopUps = false;
        background.SetInactivtyMonitor(true);
    }

    /// <summary>Looks for the server again, after the connection or the start has been given up.</summary>
    public void TryAgain()
    {
        if (comms.state == State.Terminated)
            Revive();
        start?.TryAgain();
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
        // During the start, BgInit logs the player in.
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
        if (_isMusicStopped && !schooling.isTutorialActive)
            sound.PlayBackgroundSound();
        _isMusicStopped = false;
        onReconnected.SafeInvoke();
    }

    private void LogInAgain()
    {
        var fromStore = comms.terminationReason == TerminationReason.UserConnectedFromStore;
        var fromPurchase = appCharge.IsProcessingPurchase();
        var useFullLogin = !fromStore && !fromPurchase;
        if (_isSessionOver)
            Bg.M.player.disconnectType = DisconnectionType.Login;
        _isSessionOver = false;
        Bg.Report(
            $"BgController OnConnected invoking LoginRequest. useFullLogin:{useFullLogin} backFromExternalStore:{fromStore} backFromExternalPurchase:{fromPurchase}"
        );
        // The login fails only when the connection ends, and the player is told of that.
        lobby.LoginRequest(useFullLogin).DoneQuietly();
    }

    private void OnDisconnected() => OnLost(nameof(OnDisconnected));

    private void OnBeginDisconnect() => OnLost(nameof(OnBeginDisconnect));

    /// <summary>Reacts to a lost connection. A loss is reported by two events, and the second is ignored.</summary>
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
        EndLogin(DisconnectionType.Regular);
        StopTimers();
        ShowDisconnectPopupLater();
        onDisconnected.SafeInvoke();
    }

    /// <summary>
    /// Marks the player as logged out and in no game, and notes the reason, which the next login tells the server.
    /// </summary>
    private static void EndLogin(DisconnectionType how)
    {
        var player = Bg.M.player;
        if (player.userLogedIn)
        {
            player.disconnectType = how;
            Bg.C.playWithFriends.OnConnectionLost();
        }
        player.userLogedIn = false;
        Bg.M.lobby.gameInProcces = false;
    }

    /// <summary>
    /// Tells the player of the lost connection after a while, so that a short loss isn't noticed. Nothing is said of a loss in
    /// the background while the player pays outside the game.
    /// </summary>
    private void ShowDisconnectPopupLater()
    {
        var inBackground = comms.disconnectReason == DisconnectReason.ClosedInBackground;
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
                FrameHooks.StartRoutine(ShowDisconnectPopup(delay));
            }
        );
    }

    private IEnumerator ShowDisconnectPopup(float delay)
    {
        yield return Wait.Until(() => !isLoungeBusy, LongestWaitForLounge);
        if (comms.isConnected || popups.GetActivePopup<DisconnectPopup>() != null)
            yield break;
        Bg.Report($"BgController HandleDisconnect display DisconnectPopup after delay:{delay}");
        // A popup that still has something for the player, or in which they are buying, comes back after this one.
        var isNeeded = popups.activePopup?.LeaveWhenSeen() == true || store.isSelling;
        popups.DisplayPopup(
            DisconnectPopup.Create(),
            isNeeded ? PopupDisplayMode.ShowAndKeep : PopupDisplayMode.ShowAndRemove
        );
    }

    /// <summary>Stops timers, popups and music when the connection has been shut down, and tells the player why.</summary>
    private void OnShutdown()
    {
        SetState(false);
        EndLogin(DisconnectionType.Force);
        StopTimers();
        background.SetInactivtyMonitor(false);
        popups.ClearAllPopups();
        playWithFriends.CloseSlider();
        Bg.V.GetLobbyQueue().ClearCommandQueue();
        Bg.Report("ClearCommandQueue - OnShutdown");
        // Some popups open others when they close, so all are closed a second time.
        popups.ClearAllPopups();
        // The music stops after the popups: one that had silenced it turns it on again when it closes.
        sound.StopBackgroundSound();
        _isMusicStopped = true;
        ShowReason(comms.terminationReason);
        popups.dontShowPopUps = true;
    }

    private void ShowReason(TerminationReason reason)
    {
        BgPopupBase? popup = reason switch
        {
            TerminationReason.MaxReconnectAttempts => NoConnectionPopup.Create(),
            TerminationReason.UserConnectedFromOtherDevice => OtherDeviceConnectedPopup.Create(),
            TerminationReason.Maintenance => MaintenancePopup.Create(),
            TerminationReason.Inactivity => InactivityPopup.Create(),
            TerminationReason.UserBanned => LoginStatusPopup.Create(PlayerModel.LoginAccountStatus.BANNED),
            TerminationReason.CountryBanned => ErrorPopup.Create(
                new ErrorPopup.Config("Sorry", false, "The game is not available in your country", false, false)
            ),
            TerminationReason.UserConnectedFromStore => ConnectedFromStorePopup.Create(),
            _ => null,
        };
        if (popup != null)
            popups.ShowPopup(popup, true, reason == TerminationReason.CountryBanned);
    }
}
