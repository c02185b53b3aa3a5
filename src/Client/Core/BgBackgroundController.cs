namespace Kestrune.Client.Core;

/// <summary>
/// Watches whether the program is minimised or the machine sleeps, and can disconnect players who are idle for too long.
/// </summary>
public class BgBackgroundController : BackgroundController
{
    private InactivityController? _inactivityController;

    public BgBackgroundController()
    {
        SessionTimeoutSec = Bg.initParams.app.backgroundSessionTimeoutSec;
        SavePrefsOnPause = true;
    }

    public bool isInBackground { get; private set; }

    /// <summary>
    /// Starts or stops the check for idle players. On a desktop, it only runs with <see cref="InactivityController.isFast"/>.
    /// </summary>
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
