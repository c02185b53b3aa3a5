namespace Kestrune.Client.Util;

/// <summary>Runs the callbacks of <see cref="FrameHooks"/>.</summary>
public sealed class Ticker : SingletonBehaviour<Ticker>
{
    /// <summary>The most seconds between two looks at what is waited for, while the scene has no other reason for a frame.</summary>
    private const double Patience = 0.2;

    private readonly Dictionary<int, Signal> _enterFrame = [];
    private readonly Dictionary<int, Signal> _endOfFrame = [];
    private readonly List<(Func<bool> Predicate, Action Callback)> _waiting = [];
    private bool _isAsked;
    private Alarm? _look;

    public Signal onFrame { get; } = new();

    /// <summary>Raised late in every frame. Its listeners don't keep the scene awake while nothing moves.</summary>
    public Signal onLateFrame { get; } = new();

    protected override bool Idle => onFrame.IsEmpty && _enterFrame.Count + _endOfFrame.Count == 0 && !_isAsked;

    public void AddEnterFrameCallback(int frameCount, Action callback) => Add(_enterFrame, frameCount, callback);

    public void AddEndOfFrameCallback(int frameCount, Action callback) => Add(_endOfFrame, frameCount, callback);

    public void AddWaitWhileCallback(Func<bool> predicate, Action callback)
    {
        _waiting.Add((predicate, callback));
        _isAsked = true;
    }

    protected override void OnUpdate()
    {
        onFrame.Raise();
        Process(_enterFrame);
        ProcessWaiting();
    }

    protected override void OnLateUpdate()
    {
        onLateFrame.Raise();
        Process(_endOfFrame);
    }

    private void Add(Dictionary<int, Signal> calls, int frameCount, Action callback)
    {
        var frame = Scene.Clock.Frame + Math.Max(frameCount, 1);
        if (!calls.TryGetValue(frame, out var due))
            calls[frame] = due = new Signal();
        due.Add(callback);
    }

    private void ProcessWaiting()
    {
        _isAsked = false;
        for (var i = 0; i < _waiting.Count; )
        {
            var wait = _waiting[i];
            // A condition or callback that throws must not do so again in each frame.
            _waiting.RemoveAt(i);
            if (wait.Predicate())
                _waiting.Insert(i++, wait);
            else
                wait.Callback();
        }
        if (_waiting.Count > 0 && _look is not { IsWaiting: true })
            _look = Scene.After(Patience, () => { });
    }

    private void Process(Dictionary<int, Signal> calls)
    {
        if (calls.Remove(Scene.Clock.Frame, out var due))
            due.Raise();
    }
}
