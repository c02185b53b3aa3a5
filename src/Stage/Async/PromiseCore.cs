namespace Kestrune.Stage;

/// <summary>
/// The base of promises with and without a value. A promise belongs to the main thread on which it was made. When another thread
/// settles the promise, this takes effect in the next frame.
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

    /// <summary>Whether somebody waits for the outcome or has read the error, and so handles a failure.</summary>
    internal bool IsFollowed { get; private set; }

    public void Reject(Exception error) => Settle(PromiseState.Rejected, error);

    /// <summary>Reports the operation's progress, from 0 to 1. After the promise has settled, this does nothing.</summary>
    public void ReportProgress(float fraction) =>
        AtHome(() =>
        {
            if (State == PromiseState.Pending)
                Guard(() => _progress?.Invoke(fraction));
        });

    public void OnProgress(Action<float> callback) =>
        AtHome(() =>
        {
            // A settled promise may be kept for long, and with it everything that its callbacks hold.
            if (State == PromiseState.Pending)
                _progress += callback;
        });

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

    /// <summary>
    /// Runs a callback, and reports an error in it instead of passing the error on to the caller. Without a main thread, the
    /// error is passed on.
    /// </summary>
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
