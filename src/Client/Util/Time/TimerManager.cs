namespace Kestrune.Client.Util;

/// <summary>Lets all running timers of a scene go on together, and wakes the scene when the next of them is due.</summary>
public sealed class TimerManager : SceneSystem
{
    /// <summary>Shortest time between two passes: a display of 60 frames a second has one in every frame.</summary>
    private const double Pass = 0.0165;

    private readonly List<Run> _running = [];
    private double _stamp;

    /// <summary>After the messages of the frame: what was answered while the program was minimised hasn't timed out.</summary>
    public override Phase Phase => Phase.Late;

    public override double? NextWake =>
        _running.Count == 0 ? null : Math.Max(_stamp + Pass, _running.Min(r => r.Since + r.Timer.NextNews));

    internal void AddTimer(Timer timer) => _running.Add(new Run(timer) { Since = Scene.Clock.RealTime });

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
            // One before it may have stopped it, or begun it anew.
            if (run.IsOver)
                continue;
            var elapsed = now - run.Since;
            run.Since = now;
            run.Timer.Update((float)elapsed);
        }
    }

    /// <summary>A timer from its start to its stop.</summary>
    private sealed class Run(Timer timer)
    {
        public Timer Timer => timer;

        /// <summary>Up to then it has counted.</summary>
        public double Since { get; set; }

        public bool IsOver { get; set; }
    }
}
