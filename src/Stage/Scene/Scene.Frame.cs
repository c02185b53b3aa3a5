namespace Kestrune.Stage;

/// <summary>The scene's frame: what happens in it, and in which order.</summary>
public sealed partial class Scene
{
    /// <summary>
    /// Runs one frame up to the drawing: callbacks from other threads, alarms, input, updates, routines, motion, late updates,
    /// removal of destroyed nodes, layout.
    /// </summary>
    public void Step()
    {
        MakeCurrent();
        StandsStill = !IsWatched && !HasWayToGo;
        Clock.Step();
        Main.Run();
        Ring();
        Run(Phase.Input);
        Start();
        for (var i = 0; i < _updating.Count; i++)
            if (_updating[i].IsLive && !(StandsStill && _updating[i].IsEndless))
                _updating[i].Update();
        Routines.Step();
        Run(Phase.Motion);
        Start();
        for (var i = 0; i < _lateUpdating.Count; i++)
            if (_lateUpdating[i].IsLive)
                _lateUpdating[i].LateUpdate();
        Run(Phase.Late);
        // New components have to be started before they are drawn.
        Start();
        Bury();
        Layouts.Settle();
        if (Main.Rejections.AreWaiting)
            Main.Rejections.EndFrame(Report);
        _updating.RemoveAll(c => !c.IsLive);
        _lateUpdating.RemoveAll(c => !c.IsLive);
        Clock.EndWork();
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
        // An alarm that is set by a callback waits for the next frame, even if it is due at once.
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
}
