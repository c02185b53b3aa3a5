namespace Kestrune.Stage;

/// <summary>
/// What promises with and without a value share. A promise lives on the main thread on which it was made: settled from
/// elsewhere, it settles there with the next frame.
/// </summary>
public abstract class PromiseCore : IPromise
{
    private readonly MainThread? _home = MainThread.Current;
    private Exception? _error;
    private List<Action>? _waiting;
    private Action<float>? _progress;

    private protected PromiseCore() { }

    public string? Name { get; set; }

    public PromiseState State { get; private set; }

    public Exception? Error
    {
        get
        {
            IsFollowed |= _error != null;
            return _error;
        }
    }

    /// <summary>Somebody waits for the outcome or has asked for the error, and so deals with a failure.</summary>
    internal bool IsFollowed { get; private set; }

    public void Reject(Exception error) => Settle(PromiseState.Rejected, error);

    /// <summary>Tells those who watch how far the step is; too late, it tells nobody.</summary>
    public void ReportProgress(float fraction) =>
        AtHome(() =>
        {
            if (State == PromiseState.Pending)
                Guard(() => _progress?.Invoke(fraction));
        });

    public void OnProgress(Action<float> callback) => AtHome(() => _progress += callback);

    public void OnSettled(Action callback) =>
        AtHome(() =>
        {
            IsFollowed = true;
            if (State == PromiseState.Pending)
                (_waiting ??= []).Add(callback);
            else
                Guard(callback);
        });

    public override string ToString() => Name == null ? $"{State} promise" : $"{State} promise '{Name}'";

    private protected void Settle(PromiseState state, Exception? error, Action? store = null) =>
        AtHome(() =>
        {
            if (State != PromiseState.Pending)
                throw new PromiseStateException(this, $"become {state}");
            store?.Invoke();
            _error = error;
            State = state;
            if (error != null && !IsFollowed)
                _home?.Rejections.Add(this, error);
            var waiting = _waiting;
            _waiting = null;
            _progress = null;
            foreach (var callback in waiting ?? [])
                Guard(callback);
        });

    private void AtHome(Action action)
    {
        if (_home == null)
            action();
        else
            _home.Invoke(action);
    }

    /// <summary>One who waits can't keep the others from hearing; without a main thread there is nobody to tell.</summary>
    private void Guard(Action callback)
    {
        try
        {
            callback();
        }
        catch (Exception error) when (_home != null)
        {
            _home.Report(error);
        }
    }
}
