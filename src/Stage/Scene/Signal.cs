namespace Kestrune.Stage;

/// <summary>
/// An event to which callbacks can be added. They run in the order in which they were added, and an error in one doesn't keep the
/// others from running. Changes during a call take effect with the next one.
/// </summary>
public sealed class Signal
{
    private Action? _callbacks;

    public bool IsEmpty => _callbacks == null;

    public void Add(Action callback) => _callbacks += callback;

    /// <summary>Removes a callback; if it was added several times, the last one.</summary>
    public void Remove(Action callback) => _callbacks -= callback;

    public void RemoveAll() => _callbacks = null;

    public void Raise()
    {
        foreach (var callback in Delegate.EnumerateInvocationList(_callbacks))
            Scene.Current.Guard(callback, callback.Target);
    }

    /// <summary>Runs all callbacks and passes their errors to the caller, instead of reporting them to the scene.</summary>
    public void Raise(Action<Exception> failed)
    {
        foreach (var callback in Delegate.EnumerateInvocationList(_callbacks))
            try
            {
                callback();
            }
            catch (Exception error)
            {
                failed(error);
            }
    }
}

/// <summary>A <see cref="Signal"/> that passes a value to its callbacks.</summary>
public sealed class Signal<T>
{
    private Action<T>? _callbacks;

    public bool IsEmpty => _callbacks == null;

    public void Add(Action<T> callback) => _callbacks += callback;

    public void Remove(Action<T> callback) => _callbacks -= callback;

    public void RemoveAll() => _callbacks = null;

    public void Raise(T value)
    {
        foreach (var callback in Delegate.EnumerateInvocationList(_callbacks))
            Scene.Current.Guard(() => callback(value), callback.Target);
    }
}
