using System.Collections;

namespace Kestrune.Client.Util;

/// <summary>Raises an event at intervals of real time, whatever the speed of game time.</summary>
public sealed class BackgroundTimer : IDisposable
{
    public const float MIN_INTERVAL_SECONDS = 0.1f;

    private float _interval;
    private Routine? _ticking;

    public BackgroundTimer(float intervalSeconds) => SetInterval(intervalSeconds);

    /// <summary>Raised after each interval, with the seconds since the timer was started.</summary>
    public event Action<float>? onTick;

    /// <summary>Raised when the running timer is stopped, also by a new start.</summary>
    public event Action? onStop;

    public bool isRunning => _ticking != null;

    /// <summary>Calls back once after some seconds, unless <c>cancel</c> returns true then.</summary>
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

    /// <summary>Resolves after some seconds. Cancelling the token before that rejects the promise.</summary>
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

    /// <summary>Stops a timer and sets the variable to null. Returns false when the variable was null already.</summary>
    public static bool Dispose(ref BackgroundTimer? timer)
    {
        if (timer == null)
            return false;
        timer.Dispose();
        timer = null;
        return true;
    }

    public void SetInterval(float intervalSeconds) => _interval = Math.Max(intervalSeconds, MIN_INTERVAL_SECONDS);

    /// <summary>Starts the timer. If it is running already, it starts again.</summary>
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

    /// <summary>Stops the timer, and removes its listeners.</summary>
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
