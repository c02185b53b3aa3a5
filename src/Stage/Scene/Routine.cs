using System.Collections;

namespace Kestrune.Stage;

/// <summary>
/// Steps spread over frames. A step may yield null (the next frame), a <see cref="Wait"/>, another routine or
/// sequence of steps, a task, a promise, a tween, or a condition as a <c>Func&lt;bool&gt;</c>. Stopping runs the open
/// finally blocks.
/// </summary>
public sealed class Routine
{
    private readonly Scene _scene;
    private readonly Component? _owner;
    private readonly Stack<IEnumerator> _steps = new();
    private Func<bool>? _ready;
    private bool _isStepping;
    private Action? _onFailed;

    internal Routine(Scene scene, IEnumerator steps, Component? owner)
    {
        _scene = scene;
        _owner = owner;
        _steps.Push(steps);
    }

    public bool IsDone { get; private set; }

    /// <summary>A step has thrown, which was reported.</summary>
    public bool HasFailed { get; private set; }

    /// <summary>True when the routine waits for something other than the very next frame.</summary>
    internal double? WakeAt { get; private set; }

    /// <summary>Calls back when a step throws; at once when one has.</summary>
    public void OnFailed(Action callback)
    {
        if (HasFailed)
            callback();
        else
            _onFailed += callback;
    }

    public void Stop()
    {
        if (IsDone)
            return;
        IsDone = true;
        _owner?.Forget(this);
        // Steps that stop their own routine come to their next wait before they are closed.
        if (!_isStepping)
            Close();
    }

    internal void Step()
    {
        _isStepping = true;
        try
        {
            while (!IsDone && (_ready == null || _ready()))
            {
                _ready = null;
                WakeAt = null;
                if (_steps.Count == 0)
                {
                    Stop();
                    break;
                }
                var steps = _steps.Peek();
                if (!steps.MoveNext())
                {
                    _steps.Pop();
                    continue;
                }
                if (IsDone)
                    break;
                WaitFor(steps.Current);
            }
        }
        catch (Exception error)
        {
            _scene.Report(error, _owner);
            HasFailed = true;
            Stop();
        }
        _isStepping = false;
        if (IsDone)
            Close();
        if (HasFailed && _onFailed != null)
            _scene.Guard(_onFailed, _owner);
    }

    private void Close()
    {
        while (_steps.TryPop(out var steps))
            if (steps is IDisposable open)
                _scene.Guard(open.Dispose, _owner);
    }

    private void WaitFor(object? what)
    {
        switch (what)
        {
            case null:
                var frame = _scene.Clock.Frame;
                _ready = () => _scene.Clock.Frame > frame;
                break;
            case Wait wait:
                _ready = wait.Begin(_scene.Clock);
                WakeAt = wait.EndsAt;
                break;
            case Routine routine:
                _ready = () => routine.IsDone;
                break;
            case IEnumerator inner:
                _steps.Push(inner);
                break;
            case Task task:
                _ready = () => task.IsCompleted;
                break;
            case Tween tween:
                _ready = () => tween.IsDone;
                break;
            case IPromise promise:
                _ready = () => promise.State != PromiseState.Pending;
                break;
            case Func<bool> condition:
                _ready = condition;
                break;
            default:
                throw new InvalidOperationException($"A routine can't wait for a {what.GetType().Name}.");
        }
    }
}

/// <summary>What a routine can wait for besides frames and other routines.</summary>
public abstract class Wait
{
    /// <summary>Seconds of game time.</summary>
    public static Wait Seconds(double seconds) => new Span(seconds, c => c.Time, false);

    /// <summary>Seconds of real time, also while game time stands still.</summary>
    public static Wait RealSeconds(double seconds) => new Span(seconds, c => c.RealTime, true);

    public static Func<bool> Until(Func<bool> condition) => condition;

    public static Func<bool> While(Func<bool> condition) => () => !condition();

    internal double? EndsAt { get; private protected set; }

    internal abstract Func<bool> Begin(Clock clock);

    private sealed class Span(double seconds, Func<Clock, double> time, bool real) : Wait
    {
        internal override Func<bool> Begin(Clock clock)
        {
            var end = time(clock) + seconds;
            EndsAt =
                real ? end
                : clock.Scale > 0 ? clock.RealTime + (end - clock.Time) / clock.Scale
                : null;
            return () => time(clock) >= end - 1e-6;
        }
    }
}

/// <summary>All routines of a scene, stepped once a frame in the order in which they were started.</summary>
public sealed class Routines(Scene scene)
{
    private readonly List<Routine> _running = [];

    /// <summary>Starts a routine that belongs to nobody; its first steps run inside this call.</summary>
    public Routine Start(IEnumerator steps) => Start(steps, null);

    internal Routine Start(IEnumerator steps, Component? owner)
    {
        var routine = new Routine(scene, steps, owner);
        routine.Step();
        if (!routine.IsDone)
            _running.Add(routine);
        return routine;
    }

    internal void Step()
    {
        var count = _running.Count;
        for (var i = 0; i < count; i++)
            if (!_running[i].IsDone)
                _running[i].Step();
        _running.RemoveAll(r => r.IsDone);
    }

    /// <summary>Real time at which the next routine wants a frame; null when none runs.</summary>
    internal double? NextWake => _running.Count == 0 ? null : _running.Min(r => r.WakeAt ?? 0);
}
