namespace Kestrune.Stage;

/// <summary>Decides when the scene needs a frame, and when it can sleep.</summary>
public sealed partial class Scene
{
    private readonly Predicate<Component> _wants;

    /// <summary>
    /// Whether the player has the game in front, and not another program. If not, endless motion pauses, unless something else is
    /// still moving: a wheel that stops while a coin flies over it would look broken.
    /// </summary>
    public bool IsWatched
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Tell(Watched, value);
        }
    } = true;

    /// <summary>Whether the scene goes on in a minimised window. It is false for a scene that pauses there.</summary>
    public bool IsMinimised
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Tell(Minimised, value);
        }
    }

    /// <summary>
    /// The seconds until the scene needs the next frame: 0 for at once, null when it can sleep until something happens.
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

    /// <summary>
    /// Names the components, routines, tweens and systems that need the next frame, to find out why a scene at rest doesn't
    /// sleep.
    /// </summary>
    public IEnumerable<string> Restless =>
        [
            .. _updating.Concat(_lateUpdating).Where(Wants).Select(c => $"{c}"),
            .. Routines.Restless,
            .. System<Tweens>().Restless,
            .. _order.Where(s => s is not Tweens && s.NextWake <= Clock.RealTime).Select(s => s.GetType().Name),
        ];

    /// <summary>Whether endless motion pauses in this frame.</summary>
    internal bool StandsStill { get; private set; }

    /// <summary>Whether a component or a tween is in a motion that ends.</summary>
    private bool HasWayToGo => _updating.Exists(HasWay) || _lateUpdating.Exists(HasWay) || System<Tweens>().HaveWayToGo;

    private static bool HasWay(Component component) => component is { IsLive: true, Idle: false, IsEndless: false };

    private bool Wants(Component component) =>
        component is { IsLive: true, Idle: false } && (!component.IsEndless || (IsWatched && component.Node.HasSight));

    /// <summary>The real time of the next alarm; null when none is set. Cancelled alarms are removed on the way.</summary>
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
