namespace Kestrune.Client.Core;

/// <summary>Knows whether the program is out of sight, and for how long it may be before the session is over.</summary>
public class BgBackgroundController : BackgroundController
{
    private InactivityController? _inactivityController;

    public BgBackgroundController()
    {
        SessionTimeoutSec = Bg.initParams.app.backgroundSessionTimeoutSec;
        SavePrefsOnPause = true;
    }

    public bool isInBackground { get; private set; }

    /// <summary>Only in a browser is a player sent away for doing nothing, unless a developer wants to see it.</summary>
    public void SetInactivtyMonitor(bool state)
    {
        _inactivityController?.Dispose();
        _inactivityController = null;
        if (!state || !(BgConsts.IsWeb || InactivityController.isFast))
            return;
        _inactivityController = new InactivityController();
        _inactivityController.onInactivityTimeout += SendAway;
        _inactivityController.StartSession();
    }

    private void SendAway()
    {
        Bg.Report("Background Controller InactivityTimeout");
        SetInactivtyMonitor(false);
        Bg.C.comms.ShutDown(CommsController.TerminationReason.Inactivity);
    }

    protected override void OnPause(bool paused)
    {
        isInBackground = paused;
        base.OnPause(paused);
    }
}
