using System.Numerics;

namespace Kestrune.Stage;

/// <summary>
/// One layer of an <see cref="Animator"/>. It plays one state at a time; the states of different layers play together.
/// </summary>
public sealed class AnimationLayer
{
    /// <summary>A time before the start of every state, so that a cue at 0 counts as coming after it.</summary>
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

    /// <summary>
    /// The played share of the state, from 0 to 1. A looping state goes on counting: 2.5 is the middle of its third round.
    /// </summary>
    public double Time =>
        State == null ? 0
        : State.Length > 0 ? _rounds + _seconds / State.Length
        : 1;

    /// <summary>Whether a state is playing; false once it has ended.</summary>
    public bool IsMoving { get; private set; }

    /// <summary>Whether the state loops and has been played once, so that it shows nothing new.</summary>
    internal bool IsEndless => State is { Loops: true } && Time >= 1;

    /// <summary>Completes when the current state has been played once or is left.</summary>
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

    /// <summary>Leaves the state without changing how anything looks.</summary>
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

    /// <summary>Runs the cues that are due; false when one of them has made the layer leave its state.</summary>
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
