/*
 * Measures how long the pointer has rested and raises an event once that reaches a limit. While a
 * session runs, a check on each frame stores the time and place of the last movement, and a slower
 * timer compares that time with the limit.
 */
using SkiaSharp;

namespace Kestrune.Client.Game;

/// <summary>Notices when the player hasn't moved the pointer for a long time.</summary>
public sealed class InactivityController : IDisposable
{
    public const float MIN_TIMEOUT_SECONDS = 60;
    public const float PING_INTERVAL_SECONDS = 60;

    private double _lastInputActivityTime;
    private SKPoint _lastPlace;
    private BackgroundTimer? _timer;

    public event Action? onInactivityTimeout;

    /// <summary>Whether the player counts as inactive after one or two minutes already. Developers can switch it on.</summary>
    public static bool isFast => !BgConsts.IsProdcution && Bg.initParams.debug.fastInactivty;

    private static double Now => Scene.Current.Clock.RealTime;

    private static SKPoint Place => Scene.Current.System<Pointer>().Position;

    public void StartSession()
    {
        // Without this, a second start would leave the earlier timer and frame subscription
        // running beside the new ones.
        StopSession();
        (_lastInputActivityTime, _lastPlace) = (Now, Place);
        FrameHooks.onFrame += CheckPointer;
        _timer = new BackgroundTimer(PING_INTERVAL_SECONDS);
        _timer.onTick += CheckIdle;
        _timer.Start();
    }

    public void StopSession()
    {
        _timer?.Dispose();
        _timer = null;
        FrameHooks.onFrame -= CheckPointer;
    }

    public void Dispose()
    {
        onInactivityTimeout = null;
        StopSession();
    }

    private void CheckPointer()
    {
        if (Place == _lastPlace)
            return;
        (_lastInputActivityTime, _lastPlace) = (Now, Place);
    }

    /// <summary>
    /// With a limit of 90 seconds and ticks every 60, a pointer at rest from the start is reported
    /// at about 120. Nothing is reset here, so later ticks raise the event again until the pointer
    /// moves or the session stops.
    /// </summary>
    private void CheckIdle(float running)
    {
        var idle = Now - _lastInputActivityTime;
        // A configured limit of 30 counts as 60.
        var timeout = isFast
            ? MIN_TIMEOUT_SECONDS
            : Math.Max(Bg.initParams.app.inactivityTimeoutSeconds, MIN_TIMEOUT_SECONDS);
        Bg.Report($"InactiviotyPing:{idle} timeout:{timeout}");
        if (timeout > idle)
            return;
        Bg.Report($"InactiviotyPing Timeouttttttttttttttt:{idle} timeout:{timeout}");
        onInactivityTimeout?.Invoke();
    }
}
