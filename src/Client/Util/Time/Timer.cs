namespace Kestrune.Client.Util;

/// <summary>
/// Counts intervals of real time: one for a delay, several for a countdown, or 0 to go on without end. Raises <see
/// cref="onRepeat"/> after each interval, but <see cref="onComplete"/> after the last.
/// </summary>
public sealed class Timer
{
    /// <summary>The shortest interval that a timer can have, in seconds.</summary>
    public const float MIN_TICK_TIME = 0.0167f;

    private const int Minute = 60;

    private static int TIMER_ID_INDEX;

    private readonly int _id = TIMER_ID_INDEX++;
    private bool _running;

    public Timer(float interval, int repeatCount, Action? onComplete = null, Action? onRepeat = null)
    {
        this.onComplete = onComplete;
        this.onRepeat = onRepeat;
        Reset(interval, repeatCount);
    }

    /// <summary>
    /// Raised after each interval except the last. When a long frame covers several intervals, it is raised once.
    /// </summary>
    public event Action? onRepeat;

    public event Action? onComplete;

    public event Action? onStart;

    public event Action? onStop;

    /// <summary>
    /// Raised up to sixty times a second while an interval lasts. While a timer with such listeners runs, the scene can't sleep.
    /// </summary>
    public event Action? onTick;

    public static TimerManager manager => Scene.Current.System<TimerManager>();

    public float interval { get; set; }

    public int repeatCount { get; set; }

    /// <summary>Whether the timer stands still at present; null for a timer that always counts.</summary>
    public Func<bool>? isHeld { get; init; }

    /// <summary>
    /// Whether the time beyond a whole interval counts for the next one. A clock of many short intervals would otherwise be slow.
    /// </summary>
    public bool keepsRest { get; init; }

    /// <summary>The seconds since the present interval began.</summary>
    public float currentDeltaTime { get; set; }

    /// <summary>
    /// The number of intervals that are left, including the present one; 0 for a timer without end. A timer that is complete
    /// keeps the last number.
    /// </summary>
    public int remainingCount { get; private set; }

    public int currentCount => repeatCount - remainingCount;

    public bool isLooping => repeatCount < 1;

    public bool IsComplete => remainingCount == 1 && currentDeltaTime >= interval;

    /// <summary>
    /// The progress over all intervals, or over the present one for a timer without end: from 0 to 1, and a little more in the
    /// last frame.
    /// </summary>
    public float progress =>
        isLooping
            ? currentDeltaTime / interval
            : (currentDeltaTime + interval * currentCount) / (interval * repeatCount);

    public bool isRunning
    {
        get => _running;
        set
        {
            if (_running == value)
                return;
            _running = value;
            if (value)
            {
                manager.AddTimer(this);
                Fire(onStart, nameof(onStart));
            }
            else
            {
                manager.RemoveTimer(this);
                Fire(onStop, nameof(onStop));
            }
        }
    }

    /// <summary>
    /// Whether the time for which the machine sleeps counts, too. What comes in more than a minute, such as an offer's end, comes
    /// at a certain time of day. Shorter countdowns and the clocks of games go on where the player has left them.
    /// </summary>
    internal bool countsSleep => isHeld == null && interval * repeatCount > Minute;

    /// <summary>The seconds until the timer raises its next event; 0 when it raises one in every frame.</summary>
    internal float NextNews =>
        isHeld?.Invoke() == true ? interval
        : onTick != null ? 0
        : currentDeltaTime < interval ? interval - currentDeltaTime
        : float.MaxValue;

    /// <summary>Calls back once after some seconds, unless <c>cancel</c> returns true then.</summary>
    public static void Delay(float interval, Action? onComplete, Func<bool>? cancel = null) =>
        new Timer(
            interval,
            1,
            () =>
            {
                if (cancel?.Invoke() != true)
                    onComplete?.Invoke();
            }
        ).Start();

    /// <summary>Resolves after some seconds. Cancelling the token before that rejects the promise.</summary>
    public static IPromise Delay(float interval, PromiseToken? cancel = null)
    {
        var promise = new Promise();
        var timer = new Timer(interval, 1, promise.Resolve);
        cancel?.OnCancel(reason =>
        {
            if (promise.State != PromiseState.Pending)
                return;
            timer.Clear();
            promise.Reject(new CancelException(reason));
        });
        timer.Start();
        return promise;
    }

    /// <summary>Calls back after each interval except the last, until <c>cancel</c> returns true.</summary>
    public static void Repeat(float interval, int repeatCount, Action onRepeat, Func<bool>? cancel = null)
    {
        var timer = new Timer(interval, repeatCount);
        timer.onRepeat += () => timer.GoOn(onRepeat, cancel);
        timer.Start();
    }

    /// <summary>
    /// Calls back about sixty times a second, until <c>timeout</c> seconds are over or <c>cancel</c> returns true.
    /// </summary>
    public static void Tick(Action onTick, Func<bool>? cancel = null, float timeout = float.MaxValue)
    {
        var timer = new Timer(timeout, 1);
        timer.onTick += () => timer.GoOn(onTick, cancel);
        timer.Start();
    }

    /// <summary>Stops a timer and sets the variable to null. Returns false when the variable was null already.</summary>
    public static bool Dispose(ref Timer? timer)
    {
        if (timer == null)
            return false;
        timer.Clear();
        timer = null;
        return true;
    }

    public Timer Start()
    {
        isRunning = true;
        return this;
    }

    public Timer Stop()
    {
        isRunning = false;
        return this;
    }

    /// <summary>Stops the timer and sets it back to its start.</summary>
    public Timer Reset()
    {
        isRunning = false;
        currentDeltaTime = 0;
        remainingCount = repeatCount;
        return this;
    }

    public Timer Reset(float interval, int repeatCount)
    {
        this.interval = Math.Max(interval, MIN_TICK_TIME);
        this.repeatCount = repeatCount;
        return Reset();
    }

    public Timer Restart() => Reset().Start();

    public Timer Restart(float interval, int repeatCount) => Reset(interval, repeatCount).Start();

    /// <summary>Stops the timer, and removes all its listeners.</summary>
    public void Clear()
    {
        isRunning = false;
        onRepeat = onComplete = onStart = onStop = onTick = null;
    }

    /// <summary>Ends the present interval at once.</summary>
    public void Complete()
    {
        if (interval > currentDeltaTime)
            Update(interval - currentDeltaTime);
    }

    /// <summary>
    /// Adds seconds to the present interval, and raises the events that are due. Time beyond the last whole interval is dropped,
    /// unless the timer keeps it (see <see cref="keepsRest"/>).
    /// </summary>
    public void Update(float elapsed)
    {
        var before = currentDeltaTime;
        currentDeltaTime += elapsed;
        if (before >= interval || currentDeltaTime < interval)
        {
            Fire(onTick, nameof(onTick));
            return;
        }
        var covered = Math.Max(1, (int)Math.Min(int.MaxValue, currentDeltaTime / interval));
        if (remainingCount != 0 && covered >= remainingCount)
        {
            isRunning = false;
            Fire(onComplete, nameof(onComplete));
            return;
        }
        if (remainingCount > 0)
            remainingCount -= covered;
        currentDeltaTime = keepsRest ? currentDeltaTime - covered * interval : 0;
        Fire(onRepeat, nameof(onRepeat));
    }

    public override string ToString() =>
        $"{GetType().FullName} id:{_id} interval:{interval} repeatCount:{repeatCount} running:{isRunning}"
        + $" currentTime:{currentDeltaTime} currentCount:{currentCount}";

    private void GoOn(Action callback, Func<bool>? cancel)
    {
        if (cancel?.Invoke() == true)
            Clear();
        else
            callback();
    }

    private static void Fire(Action? callbacks, string eventName)
    {
        try
        {
            callbacks?.Invoke();
        }
        catch (Exception error)
        {
            QuillmarLogger.Error($"Timer {eventName} callback error:{error}");
        }
    }
}
