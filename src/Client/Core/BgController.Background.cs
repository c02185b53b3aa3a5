namespace Kestrune.Client.Core;

/// <summary>Reacts when the player comes back to the program.</summary>
public partial class BgController
{
    private const float RefreshDelay = 1;
    private const float RefreshTimeout = 10;

    /// <summary>
    /// Begins a new session after a long absence from the lobby, unless the player waits for a friend there. Nothing else is out of
    /// date, since the program went on in the minimised window.
    /// </summary>
    private void OnRestored(bool timeout, TimeSpan interval)
    {
        if (
            !timeout
            || Bg.M.lobby.gameInProcces
            || popups.Find<PlayWithFriendsInvitaionPopup>() is { hasFailed: false }
        )
            return;
        OnBackFromBackground(timeout, interval);
        // With a connection that lives on, the new session has begun, unless a purchase goes on.
        _isSessionOver &= !comms.isConnected || store.isSelling;
    }

    private void OnBackFromBackground(bool timeout, TimeSpan interval)
    {
        Bg.ReportEvent(
            BgTrackedEvent.Custom,
            $"OnBackFromBackground timeout:{timeout} intervalSeconds:{interval.TotalSeconds}"
        );
        _isSessionOver |= timeout;
        // However long the player was away, a game that still runs is rejoined, and a purchase goes on.
        if (!timeout || Bg.M.lobby.gameInProcces || store.isSelling)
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
            popups.ClearSeenPopups();
            Bg.V.GetLobbyQueue().ClearCommandQueue();
            Bg.Report("ClearCommandQueue - OnBackFromBackground");
            FrameHooks.OnEnterFrame(ShowLobbyAgain);
        }
        // If the connection was lost meanwhile, the player logs in again, and may come back to a game that still runs.
        comms.Resume();
        UpdateIMS(interval);
    }

    private static void ShowLobbyAgain()
    {
        // An opponent was found meanwhile, and the game has just begun.
        if (Bg.M.lobby.gameInProcces)
            return;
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
}
