using System.Collections;

namespace Kestrune.Stage;

/// <summary>The running routines of a scene. Each frame continues those that no longer have to wait.</summary>
public sealed class Routines(Scene scene)
{
    private readonly List<Routine> _running = [];

    /// <summary>Starts a routine that belongs to no component. Its first steps run during this call.</summary>
    public Routine Start(IEnumerator steps) => Start(steps, null);

    internal Routine Start(IEnumerator steps, Component? owner)
    {
        var routine = new Routine(scene, steps, owner);
        routine.Step();
        if (!routine.IsDone)
            _running.Add(routine);
        return routine;
    }

    internal IEnumerable<string> Restless =>
        _running.Where(r => !r.IsDone && r.WakeAt <= scene.Clock.RealTime).Select(r => $"{r}");

    internal void Step()
    {
        var count = _running.Count;
        for (var i = 0; i < count; i++)
            if (!_running[i].IsDone)
                _running[i].GoOn();
        _running.RemoveAll(r => r.IsDone);
    }

    /// <summary>The real time at which the next routine needs a frame; null when none does.</summary>
    internal double? NextWake
    {
        get
        {
            double? next = null;
            foreach (var routine in _running)
                if (!routine.IsDone && routine.WakeAt is { } wake && !(next <= wake))
                    next = wake;
            return next;
        }
    }
}
