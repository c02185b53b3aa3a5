using System.Collections;

namespace Kestrune.Stage;

/// <summary>
/// Steps that are spread over several frames. A step may yield null (to continue in the next frame), a <see cref="Wait"/>,
/// another routine or sequence of steps, a task, a promise, a tween, or a condition as a <c>Func&lt;bool&gt;</c>. When the
/// routine is stopped, its open finally blocks run.
/// </summary>
public sealed class Routine
{
    /// <summary>
    /// The most steps in one frame. A routine that takes more of them waits for nothing any more, and would stop the whole program.
    /// </summary>
    private const int MostSteps = 100_000;

    private readonly Scene _scene;
    private readonly Component? _owner;
    private readonly Stack<IEnumerator> _steps = new();
    private Func<bool>? _ready;
    private Wait? _wait;
    private bool _isHeld;
    private bool _isStepping;
    private Action? _onFailed;

    internal Routine(Scene scene, IEnumerator steps, Component? owner)
    {
        _scene = scene;
        _owner = owner;
        _steps.Push(steps);
    }

    /// <summary>A routine that has ended without a single step.</summary>
    public static Routine Ended { get; } = new(null!, Array.Empty<object>().GetEnumerator(), null) { IsDone = true };

    public bool IsDone { get; private set; }

    /// <summary>Whether a step has thrown an error; the error was already reported.</summary>
    public bool HasFailed { get; private set; }

    /// <summary>
    /// The real time at which the routine needs a frame: 0 for the very next one, null when no time is known.
    /// </summary>
    internal double? WakeAt =>
        IsPutAside ? null
        : IsReady ? 0
        : _wait?.EndsAt(_scene.Clock);

    /// <summary>Whether the routine's owner starts it again each time it is enabled.</summary>
    internal bool IsRenewed { get; set; }

    private bool IsPutAside => _owner is { IsPutAside: true };

    /// <summary>
    /// Whether the routine can continue. A condition that throws counts as fulfilled, so that the next frame reports the error.
    /// </summary>
    private bool IsReady
    {
        get
        {
            try
            {
                return _ready == null || _ready();
            }
            catch (Exception)
            {
                return true;
            }
        }
    }

    /// <summary>Calls back when a step throws an error, or at once if one already has.</summary>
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
        // A step that stops its own routine runs on to its next wait before the routine is closed.
        if (!_isStepping)
            Close();
    }

    public override string ToString() => $"{_steps.FirstOrDefault()} of {_owner}";

    /// <summary>
    /// Continues the routine, unless its owner is put aside. When the owner is back, an interrupted wait takes only the time
    /// that was left.
    /// </summary>
    internal void GoOn()
    {
        var isPutAside = IsPutAside;
        if (isPutAside && !_isHeld)
            _wait = _wait?.Remainder(_scene.Clock);
        else if (!isPutAside && _isHeld)
            _ready = _wait?.Begin(_scene.Clock) ?? _ready;
        _isHeld = isPutAside;
        if (!isPutAside)
            Step();
    }

    internal void Step()
    {
        _isStepping = true;
        var count = 0;
        try
        {
            while (!IsDone && (_ready == null || _ready()))
            {
                if (++count > MostSteps)
                    throw new InvalidOperationException($"{this} goes round and round without waiting.");
                (_ready, _wait) = (null, null);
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
                WaitFor(new Wait.NextFrame());
                break;
            case Wait wait:
                _wait = wait;
                _ready = wait.Begin(_scene.Clock);
                break;
            case Routine routine:
                _ready = () => routine.IsDone;
                break;
            case IEnumerator inner:
                _steps.Push(inner);
                break;
            case Task task:
                _ready = () => task.IsCompleted;
                _scene.Main.WakeAfter(task);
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
