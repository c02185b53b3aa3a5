namespace Kestrune.Client.Util;

/// <summary>Updates all running timers of a scene, and wakes the scene when the next one is due.</summary>
public sealed class TimerManager : SceneSystem
{
    /// <summary>The shortest time between two updates, in seconds. At 60 frames per second, there is one in each frame.</summary>
    private const double Pass = 0.0165;

    /// <summary>The seconds by which the time of day may be corrected without the machine having slept.</summary>
    private const double Correction = 5;

    /// <summary>
    /// The seconds before sleep counts, since a correction of this machine's clock looks like sleep until the server has told its
    /// time.
    /// </summary>
    private const double Doubt = 3;

    private readonly List<Run> _running = [];
    private double _stamp;

    /// <summary>
    /// Timers run late in the frame, after the messages, so that answers that came during sleep prevent a timeout.
    /// </summary>
    public override Phase Phase => Phase.Late;

    public override double? NextWake =>
        _running.Count == 0 ? null : Math.Max(_stamp + Pass, _running.Min(r => r.Since + r.Timer.NextNews));

    /// <summary>The seconds by which <see cref="Now"/> is ahead of real time, more after each sleep of the machine.</summary>
    private double Lead => Now.Unix.TotalSeconds - Scene.Clock.RealTime;

    internal void AddTimer(Timer timer) => _running.Add(new Run(timer) { Since = Scene.Clock.RealTime, Lead = Lead });

    internal void RemoveTimer(Timer timer)
    {
        foreach (var run in _running)
            run.IsOver |= run.Timer == timer;
        _running.RemoveAll(run => run.IsOver);
    }

    protected override void Step()
    {
        var now = Scene.Clock.RealTime;
        if (_running.Count == 0 || now - _stamp < Pass)
            return;
        _stamp = now;
        foreach (var run in _running.ToArray())
        {
            // The timer may have been stopped or restarted by another one in this update.
            if (run.IsOver)
                continue;
            var (elapsed, slept) = (now - run.Since, Lead - run.Lead);
            run.Since = now;
            if (Math.Abs(slept) < Correction)
                (run.Lead, run.Jumped) = (run.Lead + slept, null);
            else if (now - (run.Jumped ??= now) > Doubt)
            {
                run.Lead += slept;
                elapsed += run.Timer.countsSleep ? Math.Max(0, slept) : 0;
            }
            if (run.Timer.isHeld?.Invoke() != true)
                run.Timer.Update((float)elapsed);
        }
    }

    /// <summary>One run of a timer, from its start until it is stopped.</summary>
    private sealed class Run(Timer timer)
    {
        public Timer Timer => timer;

        /// <summary>The real time up to which the timer has counted, in seconds since the start of the scene's clock.</summary>
        public double Since { get; set; }

        /// <summary>The value of <see cref="TimerManager.Lead"/> up to which the timer has counted.</summary>
        public double Lead { get; set; }

        /// <summary>The real time at which <see cref="TimerManager.Lead"/> has jumped; null when it hasn't.</summary>
        public double? Jumped { get; set; }

        public bool IsOver { get; set; }
    }
}
