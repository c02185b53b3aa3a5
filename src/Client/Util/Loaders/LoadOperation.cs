namespace Kestrune.Client.Util;

/// <summary>Something that is loaded on another thread, and how far it is. It ends on the scene's own thread.</summary>
public sealed class LoadOperation<T>
{
    private float _progress;

    /// <param name="load">Gets what it may tell the share that it has done, from 0 to 1.</param>
    public LoadOperation(Func<Action<float>, Task<T>> load) =>
        Errand
            .Run(() => load(share => Volatile.Write(ref _progress, share)))
            .Done(result => Complete(result, null), error => Complete(default, error));

    public event Action? Completed;

    public bool IsDone { get; private set; }

    public float PercentComplete => Volatile.Read(ref _progress);

    /// <summary>None before the end, and after a failure.</summary>
    public T? Result { get; private set; }

    public Exception? OperationException { get; private set; }

    private void Complete(T? result, Exception? error)
    {
        (IsDone, Result, OperationException) = (true, result, error);
        Completed?.Invoke();
    }
}
