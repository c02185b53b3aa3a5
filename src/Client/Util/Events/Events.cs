namespace Kestrune.Client.Util;

/// <summary>Subscribes to a signal for a single call.</summary>
public static class Events
{
    /// <returns>The subscribed callback, with which the subscription can be removed or called early.</returns>
    public static Action AddOnce(this Signal dispatcher, Action? call)
    {
        dispatcher.Add(Once);
        return Once;

        void Once()
        {
            dispatcher.Remove(Once);
            call?.Invoke();
        }
    }

    public static Action<T> AddOnce<T>(this Signal<T> dispatcher, Action<T>? call)
    {
        dispatcher.Add(Once);
        return Once;

        void Once(T value)
        {
            dispatcher.Remove(Once);
            call?.Invoke(value);
        }
    }
}
