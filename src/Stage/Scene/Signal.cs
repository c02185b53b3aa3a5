namespace Kestrune.Stage;

/// <summary>
/// A list of callbacks that others fill. They run in the order in which they were added, and one that fails doesn't
/// keep the rest from running. What is added or removed meanwhile counts from the next time on.
/// </summary>
public sealed class Signal
{
    private Action? _callbacks;

    public bool IsEmpty => _callbacks == null;

    public void Add(Action callback) => _callbacks += callback;

    /// <summary>Removes the callback that was added last, when the same one is there several times.</summary>
    public void Remove(Action callback) => _callbacks -= callback;

    public void RemoveAll() => _callbacks = null;

    public void Raise()
    {
        foreach (var callback in Delegate.EnumerateInvocationList(_callbacks))
            Scene.Current.Guard(callback, callback.Target);
    }

    /// <summary>The same for who reports himself what fails.</summary>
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

/// <summary>A <see cref="Signal"/> that tells its callbacks something.</summary>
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
