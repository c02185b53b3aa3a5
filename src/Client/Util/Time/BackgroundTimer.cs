using System.Collections;

namespace Kestrune.Client.Util;

/// <summary>Ticks in real time, whatever becomes of game time, and tells how long it has been running.</summary>
public sealed class BackgroundTimer : IDisposable
{
    public const float MIN_INTERVAL_SECONDS = 0.1f;

    private float _interval;
    private Routine? _ticking;

    public BackgroundTimer(float intervalSeconds) => SetInterval(intervalSeconds);

    /// <summary>Hears the seconds since the start.</summary>
    public event Action<float>? onTick;

    /// <summary>Somebody stopped it while it was running.</summary>
    public event Action? onStop;

    public bool isRunning => _ticking != null;

    /// <summary>Calls back once. The test is asked at the end whether nobody wants that any more.</summary>
    public static BackgroundTimer Delay(float interval, Action onComplete, Func<bool>? cancel = null)
    {
        var timer = new BackgroundTimer(interval);
        timer.onTick += _ =>
        {
            timer.Dispose();
            if (cancel?.Invoke() != true)
                onComplete();
        };
        timer.Start();
        return timer;
    }

    /// <summary>Resolves once; the token rejects it before that.</summary>
    public static IPromise Delay(float interval, PromiseToken? token = null)
    {
        var promise = new Promise();
        var timer = Delay(interval, promise.Resolve);
        token?.OnCancel(reason =>
        {
            if (promise.State != PromiseState.Pending)
                return;
            timer.Dispose();
            promise.Reject(new CancelException(reason));
        });
        return promise;
    }

    /// <summary>Ends a timer and forgets it; false when there was none.</summary>
    public static bool Dispose(ref BackgroundTimer? timer)
    {
        if (timer == null)
            return false;
        timer.Dispose();
        timer = null;
        return true;
    }

    public void SetInterval(float intervalSeconds) => _interval = Math.Max(intervalSeconds, MIN_INTERVAL_SECONDS);

    /// <summary>Begins anew when it is already running.</summary>
    public void Start()
    {
        Stop();
        _ticking = FrameHooks.StartRoutine(Tick());
    }

    public void Stop()
    {
        if (_ticking == null)
            return;
        _ticking.Stop();
        _ticking = null;
        onStop?.Invoke();
    }

    /// <summary>Stops it and drops its listeners.</summary>
    public void Dispose()
    {
        Stop();
        onTick = null;
        onStop = null;
    }

    private IEnumerator Tick()
    {
        var start = Scene.Current.Clock.RealTime;
        while (true)
        {
            yield return Wait.RealSeconds(_interval);
            onTick?.Invoke((float)(Scene.Current.Clock.RealTime - start));
        }
    }
}
