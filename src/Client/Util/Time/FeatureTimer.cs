namespace Kestrune.Client.Util;

/// <summary>Counts down the seconds to the end of something that a feature offers.</summary>
public sealed class FeatureTimer
{
    private const float Early = 0.05f;

    private bool _endsOnDate;

    public FeatureTimer()
    {
        timer = new Timer(1, 1);
        timer.onComplete += OnTimerComplete;
        timer.onRepeat += () =>
        {
            if (_endsOnDate)
                Align();
            onPlanTimerUpdate.Raise(timer.remainingCount);
        };
    }

    /// <summary>The seconds that are left: at the start, after each second, and at the end.</summary>
    public Signal<int> onPlanTimerUpdate { get; } = new();

    public Signal onPlanTimerEnd { get; } = new();

    public Timer timer { get; }

    public bool isRunning => timer.isRunning;

    public int remainingSeconds => isRunning ? timer.remainingCount : 0;

    /// <param name="endDate">Unix seconds; what has passed stops the countdown, and nobody hears of it.</param>
    public void StartTimer(long endDate)
    {
        RemoveTimer();
        if (endDate > 0)
            StartTimerByDuration(Math.Max(0, endDate - DateUtils.UnixTimestamp()));
        if (_endsOnDate = isRunning)
            Align();
    }

    public void StartTimerByDuration(long duration)
    {
        if (duration < 1)
            return;
        _endsOnDate = false;
        timer.Restart(1, (int)Math.Min(duration, int.MaxValue));
        onPlanTimerUpdate.Raise(timer.remainingCount);
    }

    public void RemoveTimer() => timer.Reset(0, 0);

    /// <summary>
    /// Dates are whole seconds: it counts when the clock does. So none runs late, and several wake the scene together.
    /// </summary>
    private void Align()
    {
        var passed = (float)(Scene.Current.Clock.UtcNow.Ticks % TimeSpan.TicksPerSecond) / TimeSpan.TicksPerSecond;
        // The frame may come a little before the second that it was meant for.
        timer.currentDeltaTime = passed > 1 - Early ? passed - 1 : passed;
    }

    private void OnTimerComplete()
    {
        RemoveTimer();
        onPlanTimerUpdate.Raise(0);
        onPlanTimerEnd.Raise();
    }
}
