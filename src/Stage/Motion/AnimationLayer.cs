using System.Numerics;

namespace Kestrune.Stage;

/// <summary>One of the states that an <see cref="Animator"/> plays at the same time.</summary>
public sealed class AnimationLayer
{
    /// <summary>A cue at the very start comes after this.</summary>
    private const double BeforeStart = -1;

    private readonly Animator _animator;
    private readonly List<(Track Track, Dial Dial, Vector4 Start)> _moving = [];
    private TaskCompletionSource? _played;
    private double _seconds;
    private double _lastCue;
    private int _rounds;
    private int _begunIn;
    private int _plays;

    internal AnimationLayer(Animator animator)
    {
        _animator = animator;
    }

    public AnimationState? State { get; private set; }

    /// <summary>Share of the state that has passed; of one that loops, the whole part counts the rounds.</summary>
    public double Time =>
        State == null ? 0
        : State.Length > 0 ? _rounds + _seconds / State.Length
        : 1;

    /// <summary>False when the state has come to its end, or there is none.</summary>
    public bool IsMoving { get; private set; }

    /// <summary>What it shows has all been seen, and will go on and on.</summary>
    internal bool IsEndless => State is { Loops: true } && Time >= 1;

    /// <summary>Ends when the present state has played through once or is left.</summary>
    internal Task Played => Time >= 1 || !IsMoving ? Task.CompletedTask : (_played ??= new TaskCompletionSource()).Task;

    internal void Play(AnimationState state, double from)
    {
        var left = Clear();
        var play = _plays;
        if (from == 0 && state.Offset != null)
            from = _animator.Get(state.Offset);
        State = state;
        IsMoving = true;
        _begunIn = Scene.Current.Clock.Frame;
        _rounds = state.Loops ? (int)from : 0;
        _seconds = (from - _rounds) * state.Length;
        _lastCue = from > 0 ? _seconds : BeforeStart;
        foreach (var track in state.Tracks)
            _animator.Try(track.Source, () => Bind(track));
        foreach (var cue in state.Cues)
            if (cue.IsLasting && cue.At <= _lastCue && play == _plays)
                Run(cue);
        if (play == _plays)
            Advance(0);
        left?.TrySetResult();
    }

    /// <summary>Forgets the state; everything stays as it looks.</summary>
    internal void Leave() => Clear()?.TrySetResult();

    internal void Step(Clock clock, double speed)
    {
        if (IsMoving)
            Advance(clock.PassedFor(_begunIn) * speed);
    }

    internal void Finish() => Advance(Math.Max(0, State!.Length - _seconds));

    private void Advance(double seconds)
    {
        var (state, play) = (State!, _plays);
        _seconds += seconds;
        while (_seconds >= state.Length - Tween.Hair)
        {
            var rest = Math.Max(0, _seconds - state.Length);
            _seconds = state.Length;
            Show();
            if (!RunCues())
                return;
            if (state.Loops && state.Length > 0)
                (_rounds, _seconds, _lastCue) = (_rounds + 1, rest, BeforeStart);
            else
                IsMoving = false;
            Release();
            if (!IsMoving || play != _plays)
                return;
        }
        Show();
        RunCues();
    }

    private void Show()
    {
        foreach (var (track, dial, start) in _moving)
            dial.Set(track.At(_seconds, start));
    }

    /// <summary>Runs what has fallen due; false when one of these has begun another state.</summary>
    private bool RunCues()
    {
        var (cues, play, last) = (State!.Cues, _plays, _lastCue);
        _lastCue = _seconds + Tween.Hair;
        foreach (var cue in cues)
        {
            if (cue.At > last && cue.At <= _lastCue)
                Run(cue);
            if (play != _plays)
                return false;
        }
        return true;
    }

    private void Run(Cue cue) => _animator.Try((cue as SetCue)?.Source, () => cue.Run(_animator));

    private void Bind(Track track)
    {
        var dial = Dial.Find(_animator.Find(track.Of), track.What);
        _moving.Add((track, dial, dial.Get()));
    }

    private void Release()
    {
        var played = _played;
        _played = null;
        played?.TrySetResult();
    }

    private TaskCompletionSource? Clear()
    {
        var left = _played;
        _plays++;
        _played = null;
        _moving.Clear();
        State = null;
        IsMoving = false;
        return left;
    }
}
