namespace Kestrune.Client.Util;

/// <summary>An operation that loads something for several callers. It is cancelled when all of them have cancelled it.</summary>
public sealed class SharedLoad<T>
{
    private readonly CancellationTokenSource _end = new();
    private readonly IPromise<T> _work;
    private int _waiting;

    public SharedLoad(Func<CancellationToken, IPromise<T>> load) => _work = load(_end.Token);

    /// <summary>Whether the operation is running, so that more callers can join it.</summary>
    public bool IsRunning => _work.State == PromiseState.Pending && !_end.IsCancellationRequested;

    public IPromise<T> Join(CancellationToken end)
    {
        _waiting++;
        if (IsRunning)
            end.Register(Leave);
        return _work;
    }

    private void Leave()
    {
        if (--_waiting == 0)
            _end.Cancel();
    }
}
