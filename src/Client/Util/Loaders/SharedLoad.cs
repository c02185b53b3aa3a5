namespace Kestrune.Client.Util;

/// <summary>Something that is loaded once for several. It is broken off when all of them have given it up.</summary>
public sealed class SharedLoad<T>
{
    private readonly CancellationTokenSource _end = new();
    private readonly IPromise<T> _work;
    private int _waiting;

    public SharedLoad(Func<CancellationToken, IPromise<T>> load) => _work = load(_end.Token);

    /// <summary>Whoever comes now gets what comes of it.</summary>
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
