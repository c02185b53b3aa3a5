namespace Kestrune.Stage;

/// <summary>One frame: what happens in it, in which order, and when the next one is wanted.</summary>
public sealed partial class Scene
{
    /// <summary>One frame up to the drawing: callbacks from other threads, updates, motion, late updates, layout, farewells.</summary>
    public void Step()
    {
        MakeCurrent();
        Clock.Step();
        Main.Run();
        Ring();
        Run(Phase.Input);
        Start();
        for (var i = 0; i < _updating.Count; i++)
            if (_updating[i].IsLive)
                _updating[i].Update();
        Routines.Step();
        Run(Phase.Motion);
        Start();
        for (var i = 0; i < _lateUpdating.Count; i++)
            if (_lateUpdating[i].IsLive)
                _lateUpdating[i].LateUpdate();
        Run(Phase.Late);
        // Nothing is drawn before it has started.
        Start();
        Bury();
        Layouts.Settle();
        if (Main.Rejections.AreWaiting)
            Main.Rejections.EndFrame(Report);
        _updating.RemoveAll(c => !c.IsLive);
        _lateUpdating.RemoveAll(c => !c.IsLive);
        Clock.Rest();
    }

    /// <summary>
    /// Seconds until the next frame is wanted: 0 for at once, null when the scene can sleep until something happens.
    /// </summary>
    public double? NextFrameIn
    {
        get
        {
            if (
                NeedsDraw
                || Layouts.IsDirty
                || _starting.Count > 0
                || _dying.Count > 0
                || Main.HasWork
                || Main.Rejections.AreWaiting
            )
                return 0;
            if (_updating.Exists(c => c.IsLive && !c.Idle) || _lateUpdating.Exists(c => c.IsLive && !c.Idle))
                return 0;
            var next = Earlier(Routines.NextWake, NextAlarm());
            foreach (var system in _order)
                next = Earlier(next, system.NextWake);
            return next is { } time ? Math.Max(0, time - Clock.RealTime) : null;
        }
    }

    internal void Register(Component component)
    {
        var hooks = Hooks.Of(component);
        if (!component.IsStarted)
            _starting.Add(component);
        if (hooks.Update && !_updating.Contains(component))
            _updating.Add(component);
        if (hooks.LateUpdate && !_lateUpdating.Contains(component))
            _lateUpdating.Add(component);
        if (hooks.Resize || component is Layout)
            component.Node.HearResize();
        ReportLooksOf(component);
    }

    internal void Unregister(Component component) => ReportLooksOf(component);

    internal void DestroyLater(object nodeOrComponent) => _dying.Add(nodeOrComponent);

    private void Ring()
    {
        // What a callback asks for in turn waits for the next frame, even when it is due at once.
        var end = _alarmCount;
        while (_alarms.TryPeek(out var alarm, out var due) && due.Item1 <= Clock.RealTime && due.Item2 < end)
        {
            _alarms.Dequeue();
            Guard(alarm.Ring, null);
        }
    }

    private void Run(Phase phase)
    {
        for (var i = 0; i < _order.Count; i++)
            if (_order[i].Phase == phase)
                Guard(_order[i].StepAction, _order[i]);
    }

    private void Start()
    {
        for (var i = 0; i < _starting.Count; i++)
            if (_starting[i] is { IsLive: true, IsStarted: false } component)
                component.StartOnce();
        _starting.Clear();
    }

    private void Bury()
    {
        for (var i = 0; i < _dying.Count; i++)
            if (_dying[i] is Node node)
                node.End();
            else if (_dying[i] is Component { IsDestroyed: false } component)
                component.Node.Remove(component);
        _dying.Clear();
    }

    /// <summary>Real time at which the next alarm rings; those that were cancelled are forgotten on the way.</summary>
    private double? NextAlarm()
    {
        while (_alarms.TryPeek(out var alarm, out var due))
        {
            if (alarm.IsWaiting)
                return due.Item1;
            _alarms.Dequeue();
        }
        return null;
    }

    private static double? Earlier(double? a, double? b) =>
        a == null ? b
        : b == null ? a
        : Math.Min(a.Value, b.Value);
}
