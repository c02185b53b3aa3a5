namespace Kestrune.Client.Core;

/// <summary>Knows whether the program is out of sight, and for how long it may be before the session is over.</summary>
public class BgBackgroundController : BackgroundController
{
    public BgBackgroundController()
    {
        SessionTimeoutSec = Bg.initParams.app.backgroundSessionTimeoutSec;
        SavePrefsOnPause = true;
    }

    public bool isInBackground { get; private set; }

    /// <summary>Only in a browser is a player sent away for doing nothing.</summary>
    public void SetInactivtyMonitor(bool state) { }

    protected override void OnPause(bool paused)
    {
        isInBackground = paused;
        base.OnPause(paused);
    }
}
