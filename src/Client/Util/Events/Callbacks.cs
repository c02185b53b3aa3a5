namespace Kestrune.Client.Util;

/// <summary>Calls what others have added to a model's event, so that one who fails keeps nobody else from hearing.</summary>
public static class Callbacks
{
    public static void Raise(this Action? callbacks)
    {
        foreach (var callback in Delegate.EnumerateInvocationList(callbacks))
            Scene.Current.Guard(callback, callback.Target);
    }

    public static void Raise<T>(this Action<T>? callbacks, T value)
    {
        foreach (var callback in Delegate.EnumerateInvocationList(callbacks))
            Scene.Current.Guard(() => callback(value), callback.Target);
    }
}
