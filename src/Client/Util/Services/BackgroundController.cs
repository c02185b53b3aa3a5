namespace Kestrune.Client.Util;

/// <summary>
/// Calls back when the window is minimised, and again when it is back. After the machine has slept, one call comes right after
/// the other. Where the program goes on in a minimised window, only <see cref="OnRestored"/> is called.
/// </summary>
public class BackgroundController : Component
{
    private DateTimeOffset pauseTime;
    private DateTimeOffset _minimisedAt;

    /// <summary>The value of <see cref="Clock.Lead"/> in the last frame, by which sleep of the machine is noticed.</summary>
    private double _lead;

    public static BackgroundController? Instance => Scene.CurrentOrNull?.Single<BackgroundController>();

    /// <summary>The seconds in the background after which the session is over.</summary>
    public double SessionTimeoutSec { get; set; } = 300;

    public bool SavePrefsOnPause { get; set; }

    public Action? OnGoingToBackground { get; set; }

    /// <summary>
    /// Called when the program is back from the background, with whether the session is over, and with the time that it was
    /// away.
    /// </summary>
    public Action<bool, TimeSpan>? OnBackFromBackground { get; set; }

    /// <summary>
    /// Called when the player has restored a minimised window in which the program went on, with whether the session is over, and
    /// with the time for which the window was minimised.
    /// </summary>
    public Action<bool, TimeSpan>? OnRestored { get; set; }

    public Action? OnSessionTimeout { get; set; }

    public void ForceSessionTimeout() => OnSessionTimeout.SafeInvoke();

    protected override bool Idle => true;

    protected override void OnCreate()
    {
        (_lead, pauseTime) = (Scene.Clock.Lead, Scene.Clock.UtcNow);
        if (Instance == null)
            Scene.SetSingle(this);
        Scene.Minimised += OnMinimised;
    }

    protected override void OnPause(bool paused)
    {
        if (paused)
            Leave();
        else
            Return();
    }

    protected override void OnUpdate() => _lead = Scene.Clock.Lead;

    private void OnMinimised(bool isMinimised)
    {
        if (isMinimised)
        {
            _minimisedAt = Scene.Clock.UtcNow;
            return;
        }
        var away = Scene.Clock.UtcNow - _minimisedAt;
        OnRestored.SafeInvoke(away.TotalSeconds >= SessionTimeoutSec, away);
    }

    private void Leave()
    {
        LoggerController.Instance?.LogFormat("Application paused, time: {0}", Now.Local);
        // Sleep is only noticed when the machine is awake again, but the player has been away since the sleep began.
        pauseTime = Scene.Clock.UtcNow.AddSeconds(-Scene.Clock.SleptSince(_lead));
        _lead = Scene.Clock.Lead;
        if (SavePrefsOnPause)
            _ = Scene.System<PreferencesSaver>().Save();
        OnGoingToBackground.SafeInvoke();
    }

    private void Return()
    {
        var away = Scene.Clock.UtcNow - pauseTime;
        LoggerController.Instance?.LogFormat(
            "Application resumed, time: {0}, interval: {1} sec , sessionTimeout: {2} sec",
            Now.Local,
            away.TotalSeconds,
            SessionTimeoutSec
        );
        var timedOut = away.TotalSeconds >= SessionTimeoutSec;
        OnBackFromBackground.SafeInvoke(timedOut, away);
        if (timedOut)
            OnSessionTimeout.SafeInvoke();
        // After sleep, the window may still be minimised.
        pauseTime = _minimisedAt = Scene.Clock.UtcNow;
    }
}
