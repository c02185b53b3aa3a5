namespace Kestrune.Client.Util;

/// <summary>Updates all running timers of a scene, and wakes the scene when the next one is due.</summary>
public sealed class TimerManager : SceneSystem
{
    /// <summary>The shortest time between two updates, in seconds. At 60 frames per second, there is one in each frame.</summary>
    private const double Pass = 0.0165;

    private readonly List<Run> _running = [];
    private double _stamp;

    /// <summary>
    /// Timers run late in the frame, after the messages, so that answers that came during sleep prevent a timeout.
    /// </summary>
    public override Phase Phase => Phase.Late;

    public override double? NextWake =>
        _running.Count == 0 ? null : Math.Max(_stamp + Pass, _running.Min(r => r.Since + r.Timer.NextNews));

    internal void AddTimer(Timer timer) =>
        _running.Add(new Run(timer) { Since = Scene.Clock.RealTime, Lead = Scene.Clock.Lead });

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
            var elapsed = now - run.Since;
            if (run.Timer.countsSleep)
                elapsed += Scene.Clock.SleptSince(run.Lead);
            (run.Since, run.Lead) = (now, Scene.Clock.Lead);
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

        /// <summary>The value of <see cref="Clock.Lead"/> when the timer last counted.</summary>
        public double Lead { get; set; }

        public bool IsOver { get; set; }
    }
}
