namespace Kestrune.Client.Util;

/// <summary>Counts down the seconds until something in a feature ends, such as an offer.</summary>
public sealed class FeatureTimer
{
    /// <summary>A countdown may show its next number up to this many seconds early, since frames aren't exactly on time.</summary>
    private const float Early = 0.05f;

    private const int Minute = 60;

    /// <summary>The seconds by which the clock may be ahead of the countdown without having been set.</summary>
    private const int Lead = 5;

    private long _endDate;

    public FeatureTimer()
    {
        timer = new Timer(1, 1);
        timer.onComplete += OnTimerComplete;
        timer.onRepeat += () =>
        {
            if (_endDate > 0)
                FollowClock();
            onPlanTimerUpdate.Raise(timer.remainingCount);
        };
    }

    /// <summary>Raised with the seconds that are left: at the start, after each second, and at the end.</summary>
    public Signal<int> onPlanTimerUpdate { get; } = new();

    public Signal onPlanTimerEnd { get; } = new();

    public Timer timer { get; }

    public bool isRunning => timer.isRunning;

    public int remainingSeconds => isRunning ? timer.remainingCount : 0;

    /// <param name="endDate">
    /// The end of the countdown in Unix seconds. When this time has passed already, nothing is counted and no event is raised.
    /// </param>
    public void StartTimer(long endDate)
    {
        RemoveTimer();
        if (endDate <= DateUtils.UnixTimestamp())
            return;
        Count(Math.Max(1, SecondsUntil(endDate)));
        _endDate = endDate;
        Align();
    }

    /// <summary>
    /// Starts a countdown of some seconds; 0 changes nothing. A countdown of more than a minute follows the clock, so it also
    /// goes on while the machine sleeps.
    /// </summary>
    public void StartTimerByDuration(long duration)
    {
        if (duration > Minute)
            StartTimer(DateUtils.EndIn(duration));
        else if (duration > 0)
            Count(duration);
    }

    public void RemoveTimer() => timer.Reset(0, 0);

    private void Count(long seconds)
    {
        _endDate = 0;
        timer.Restart(1, (int)Math.Min(seconds, int.MaxValue));
        onPlanTimerUpdate.Raise(timer.remainingCount);
    }

    private static long SecondsUntil(long endDate) => endDate - Now.Utc.AddSeconds(Early).ToUnixTimeSeconds();

    /// <summary>Corrects the seconds that are left, in case the machine has slept or its clock was changed.</summary>
    private void FollowClock()
    {
        var left = (int)Math.Clamp(SecondsUntil(_endDate), 1, int.MaxValue);
        // The clock may be wrong until the server has told its time. If the machine has slept, the timer soon counts that itself.
        if (timer.countsSleep && left < timer.remainingCount - Lead)
            return;
        if (left != timer.remainingCount)
            timer.Restart(1, left);
        Align();
    }

    /// <summary>
    /// Lets the countdown change when the clock begins a new second, so that several countdowns change in the same frame.
    /// </summary>
    private void Align()
    {
        var passed = (float)(Now.Utc.Ticks % TimeSpan.TicksPerSecond) / TimeSpan.TicksPerSecond;
        timer.currentDeltaTime = passed > 1 - Early ? passed - 1 : passed;
    }

    private void OnTimerComplete()
    {
        // The last second may have begun while the clock was wrong.
        if (_endDate > 0 && SecondsUntil(_endDate) > 0)
        {
            StartTimer(_endDate);
            return;
        }
        RemoveTimer();
        onPlanTimerUpdate.Raise(0);
        onPlanTimerEnd.Raise();
    }
}
