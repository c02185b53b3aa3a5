namespace Kestrune.Client.Util;

/// <summary>An operation that loads something on another thread, and its progress. It ends on the scene's thread.</summary>
public sealed class LoadOperation<T>
{
    private float _progress;

    /// <param name="load">Loads the value. It gets a function for its progress, from 0 to 1.</param>
    public LoadOperation(Func<Action<float>, Task<T>> load) =>
        Errand
            .Run(() => load(share => Volatile.Write(ref _progress, share)))
            .Done(result => Complete(result, null), error => Complete(default, error));

    public event Action? Completed;

    public bool IsDone { get; private set; }

    public float PercentComplete => Volatile.Read(ref _progress);

    /// <summary>The loaded value; the default of its type before the end and after a failure.</summary>
    public T? Result { get; private set; }

    public Exception? OperationException { get; private set; }

    private void Complete(T? result, Exception? error)
    {
        (IsDone, Result, OperationException) = (true, result, error);
        Completed?.Invoke();
    }
}
