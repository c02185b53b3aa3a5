namespace Kestrune.Stage;

/// <summary>
/// A change over time, such as a movement. It starts by itself and ends with its owner. It can be awaited through <see
/// cref="Ended"/>, yielded in a routine, or added to a <see cref="Sequence"/>.
/// </summary>
public abstract class Tween
{
    /// <summary>The number of rounds for a <see cref="Loop"/> that never ends.</summary>
    public const int Forever = int.MaxValue;

    /// <summary>The tolerance in seconds for the end of a tween, since the sum of many frame times is never exact.</summary>
    internal const double Hair = 1e-4;

    private TaskCompletionSource<bool>? _ended;
    private Action? _started;
    private Action? _updated;
    private Action? _done;
    private double _delay;
    private double _elapsed;
    private int _rounds = 1;
    private int _round;
    private bool _yoyo;
    private bool _hasBegun;
    private bool _isAtEnd;
    private int _begunIn;
    private Scene _scene = null!;

    /// <summary>
    /// Whether the tween was killed or has reached its end; for a tween in a sequence, the end of the whole sequence.
    /// </summary>
    public bool IsDone { get; private set; }

    public bool IsPaused { get; private set; }

    /// <summary>Whether the tween pauses because its node is put aside (see <see cref="Node.PutsAside"/>).</summary>
    internal bool IsPutAside => Target is Node { IsPutAside: true };

    /// <summary>Completes when the tween ends: with true if it has reached its end, otherwise with false.</summary>
    public Task<bool> Ended
    {
        get
        {
            _ended ??= new TaskCompletionSource<bool>();
            if (IsDone)
                _ended.TrySetResult(_isAtEnd);
            return _ended.Task;
        }
    }

    /// <summary>The seconds that one round of the tween takes.</summary>
    internal abstract double Span { get; }

    /// <summary>The seconds from the start of the delay to the end of the last round.</summary>
    internal double Total => _rounds == Forever ? double.PositiveInfinity : _delay + _rounds * Span;

    internal bool IsEndless => _rounds == Forever;

    /// <summary>The seconds until the tween changes something; 0 while it moves.</summary>
    internal virtual double SecondsUntilMotion => Math.Max(0, _delay - _elapsed);

    internal bool IsReal { get; private set; }

    internal bool IsNested { get; set; }

    internal object? Owner { get; set; }

    internal object? Target { get; set; }

    internal object? Id { get; private set; }

    private protected Ease Ease { get; set; } = Ease.Linear;

    /// <summary>Delays the start by this many seconds.</summary>
    public Tween After(double seconds)
    {
        _delay = seconds;
        return this;
    }

    /// <summary>
    /// Repeats the tween, always from the start or, with <paramref name="yoyo"/>, alternately forwards and backwards.
    /// </summary>
    public Tween Loop(int rounds = Forever, bool yoyo = false)
    {
        _rounds = Math.Max(1, rounds);
        _yoyo = yoyo;
        return this;
    }

    /// <summary>Sets the pace of the tween. For a sequence, the ease applies to the whole.</summary>
    public Tween Eased(Ease ease)
    {
        Ease = ease;
        return this;
    }

    /// <summary>Runs the tween in real time, even while game time is slowed down or stopped.</summary>
    public Tween RealTime()
    {
        IsReal = true;
        return this;
    }

    /// <summary>Gives the tween an id by which <see cref="Tweens.Kill"/> can find it.</summary>
    public Tween Named(object id)
    {
        Id = id;
        return this;
    }

    /// <summary>Adds a callback for when the tween begins, after its delay.</summary>
    public Tween OnStart(Action callback)
    {
        _started += callback;
        return this;
    }

    public Tween OnUpdate(Action callback)
    {
        _updated += callback;
        return this;
    }

    /// <summary>Adds a callback for when the tween reaches its end, by itself or by <see cref="Complete"/>.</summary>
    public Tween OnDone(Action callback)
    {
        _done += callback;
        return this;
    }

    public void Pause() => IsPaused = true;

    public void Resume() => IsPaused = false;

    /// <summary>Jumps to the end and runs the callbacks for it. An endless tween ends with its current round.</summary>
    public void Complete()
    {
        if (IsDone)
            return;
        if (_rounds == Forever)
            _rounds = _round + 1;
        Go(Total);
        End();
    }

    /// <summary>Ends the tween at its current state or, with <paramref name="complete"/>, at its end.</summary>
    public void Kill(bool complete = false)
    {
        if (complete)
            Complete();
        else
            End();
    }

    internal void Enter(Scene scene)
    {
        _scene = scene;
        _begunIn = scene.Clock.Frame;
    }

    internal void Step(Clock clock)
    {
        _elapsed += clock.PassedFor(_begunIn, IsReal);
        Go(_elapsed);
        if (_isAtEnd)
            End();
    }

    /// <summary>Moves the tween to a point of its total time, forwards or backwards.</summary>
    internal void Go(double time)
    {
        var isAtEnd = time >= Total - Hair;
        time = (isAtEnd ? Total : time) - _delay;
        if (time < 0 && !_hasBegun)
            return;
        if (!_hasBegun)
        {
            _hasBegun = true;
            Capture();
            Invoke(_started);
        }
        GoTo(Math.Max(0, time));
        _updated?.Invoke();
        if (IsDone)
            return;
        var arrives = isAtEnd && !_isAtEnd;
        _isAtEnd = isAtEnd;
        if (!arrives)
            return;
        IsDone |= !IsNested;
        Invoke(_done);
        _ended?.TrySetResult(true);
    }

    /// <summary>
    /// Kills the tween if the key is its target or id. A sequence tests each of its tweens in the same way.
    /// </summary>
    internal virtual void KillWhere(object key, bool complete)
    {
        if (Answers(key))
            Kill(complete);
    }

    internal void PauseWhere(object key, bool paused)
    {
        if (Answers(key))
            IsPaused = paused;
    }

    internal virtual void End()
    {
        IsDone = true;
        _ended?.TrySetResult(_isAtEnd);
    }

    /// <summary>Called when the first round begins, to read the values from which the tween starts.</summary>
    private protected virtual void Capture() { }

    /// <summary>Shows the tween's state after a share of a round.</summary>
    private protected abstract void Show(double share);

    /// <summary>Called when a new round begins from the start.</summary>
    private protected virtual void Rewind() { }

    private void GoTo(double time)
    {
        var round = Span > 0 ? (int)Math.Min(time / Span, _rounds - 1) : _round;
        while (_round < round)
        {
            ShowEased(IsBackwards ? 0 : 1);
            _round++;
            if (!_yoyo)
                Rewind();
        }
        _round = round;
        var share = Span > 0 ? Math.Min(1, time / Span - round) : 1;
        ShowEased(IsBackwards ? 1 - share : share);
    }

    private bool Answers(object key) => Equals(Target, key) || Equals(Id, key);

    private protected bool IsBackwards => _yoyo && _round % 2 == 1;

    private void ShowEased(double share) => Show(Ease == Ease.Linear ? share : Ease.At((float)share));

    private protected void Invoke(Action? callback)
    {
        if (callback != null)
            _scene.Guard(callback, Owner);
    }
}
