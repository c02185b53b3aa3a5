namespace Kestrune.Stage;

/// <summary>When the scene wants a frame, and when it can do without.</summary>
public sealed partial class Scene
{
    private readonly Predicate<Component> _wants;

    /// <summary>
    /// The player has it before him, and not another program. While he hasn't, what moves for ever stands still, unless
    /// something else is on its way: a wheel that turns under a coin that flies would look broken if it stopped.
    /// </summary>
    public bool IsWatched { get; set; } = true;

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
            if (_updating.Exists(_wants) || _lateUpdating.Exists(_wants))
                return 0;
            var next = Earlier(Routines.NextWake, NextAlarm());
            foreach (var system in _order)
                next = Earlier(next, system.NextWake);
            return next is { } time ? Math.Max(0, time - Clock.RealTime) : null;
        }
    }

    /// <summary>Names whoever wants the next frame, for those who wonder why a still scene doesn't sleep.</summary>
    public IEnumerable<string> Restless =>
        [
            .. _updating.Concat(_lateUpdating).Where(Wants).Select(c => $"{c}"),
            .. Routines.Restless,
            .. System<Tweens>().Restless,
            .. _order.Where(s => s is not Tweens && s.NextWake <= Clock.RealTime).Select(s => s.GetType().Name),
        ];

    /// <summary>What moves for ever doesn't in this frame.</summary>
    internal bool StandsStill { get; private set; }

    /// <summary>Something moves that will come to its end.</summary>
    private bool HasWayToGo => _updating.Exists(HasWay) || _lateUpdating.Exists(HasWay) || System<Tweens>().HaveWayToGo;

    private static bool HasWay(Component component) => component is { IsLive: true, Idle: false, IsEndless: false };

    private bool Wants(Component component) =>
        component is { IsLive: true, Idle: false } && (!component.IsEndless || (IsWatched && component.Node.HasSight));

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
