namespace Kestrune.Stage;

/// <summary>
/// A change that takes time. It begins by itself with the next motion step, ends with its owner, and can be awaited by
/// <see cref="Ended"/>, yielded in a routine, or put into a <see cref="Sequence"/>.
/// </summary>
public abstract class Tween
{
    /// <summary>Number of rounds for <see cref="Loop"/> that never ends.</summary>
    public const int Forever = int.MaxValue;

    /// <summary>Sums of frame times miss the exact end by a hair; nobody sees a tenth of a millisecond.</summary>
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

    /// <summary>True once it has reached its end or was killed.</summary>
    public bool IsDone { get; private set; }

    public bool IsPaused { get; private set; }

    /// <summary>Its node is put aside.</summary>
    internal bool IsResting => Target is Node { IsPutAside: true };

    /// <summary>Ends when the tween does: true at its own end, false when it was killed before.</summary>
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

    /// <summary>Seconds of one round.</summary>
    internal abstract double Span { get; }

    /// <summary>Seconds from the start of the delay to the end of the last round.</summary>
    internal double Total => _rounds == Forever ? double.PositiveInfinity : _delay + _rounds * Span;

    internal bool IsEndless => _rounds == Forever;

    /// <summary>Seconds until something moves.</summary>
    internal virtual double Rest => Math.Max(0, _delay - _elapsed);

    internal bool IsReal { get; private set; }

    internal bool IsNested { get; set; }

    internal object? Owner { get; set; }

    internal object? Target { get; set; }

    internal object? Id { get; private set; }

    private protected Ease Ease { get; set; } = Ease.Linear;

    /// <summary>Waits so long before it begins.</summary>
    public Tween After(double seconds)
    {
        _delay = seconds;
        return this;
    }

    /// <summary>Runs several times, always from the start or, with <paramref name="yoyo"/>, there and back in turns.</summary>
    public Tween Loop(int rounds = Forever, bool yoyo = false)
    {
        _rounds = Math.Max(1, rounds);
        _yoyo = yoyo;
        return this;
    }

    /// <summary>Spends its time by an ease; a sequence spends the time of all that is in it.</summary>
    public Tween Eased(Ease ease)
    {
        Ease = ease;
        return this;
    }

    /// <summary>Runs in real time, also while game time is slowed or stopped.</summary>
    public Tween RealTime()
    {
        IsReal = true;
        return this;
    }

    /// <summary>A name by which it can be found: see <see cref="Tweens.Kill"/>.</summary>
    public Tween Named(object id)
    {
        Id = id;
        return this;
    }

    /// <summary>Calls back when the delay is over.</summary>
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

    /// <summary>Calls back at the end, not when it is killed before.</summary>
    public Tween OnDone(Action callback)
    {
        _done += callback;
        return this;
    }

    public void Pause() => IsPaused = true;

    public void Resume() => IsPaused = false;

    /// <summary>Jumps to the end and calls back as if it had been reached. An endless tween ends with its present round.</summary>
    public void Complete()
    {
        if (IsDone)
            return;
        if (_rounds == Forever)
            _rounds = _round + 1;
        Go(Total);
        End();
    }

    /// <summary>Ends it where it stands, or at its end.</summary>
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

    /// <summary>Goes to a point of its whole time, forwards or backwards.</summary>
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

    /// <summary>Kills this tween, or those inside it, where the key is their target or id.</summary>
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

    /// <summary>The first round begins: looks where things stand.</summary>
    private protected virtual void Capture() { }

    /// <summary>Shows what things look like after this share of a round.</summary>
    private protected abstract void Show(double share);

    /// <summary>A new round begins from the start.</summary>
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
