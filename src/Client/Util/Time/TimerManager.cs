namespace Kestrune.Client.Util;

/// <summary>Lets all running timers of a scene go on together, and wakes the scene when the next of them is due.</summary>
public sealed class TimerManager : SceneSystem
{
    /// <summary>Shortest time between two passes: a display of 60 frames a second has one in every frame.</summary>
    private const double Pass = 0.0165;

    private readonly List<(Timer Timer, double Since)> _timers = [];
    private double _stamp;

    public override double? NextWake =>
        _timers.Count == 0 ? null : Math.Max(_stamp + Pass, _timers.Min(t => t.Since + t.Timer.NextNews));

    internal void AddTimer(Timer timer) => _timers.Add((timer, Scene.Clock.RealTime));

    internal void RemoveTimer(Timer timer) => _timers.RemoveAll(t => t.Timer == timer);

    protected override void Step()
    {
        var now = Scene.Clock.RealTime;
        if (_timers.Count == 0 || now - _stamp < Pass)
            return;
        _stamp = now;
        var pass = _timers.ToArray();
        for (var i = 0; i < pass.Length; i++)
            _timers[i] = (pass[i].Timer, now);
        foreach (var (timer, since) in pass)
            timer.Update((float)(now - since));
    }
}
