namespace Kestrune.Client.Util;

/// <summary>Listens to a signal for one firing only.</summary>
public static class Events
{
    /// <returns>The same step, for a caller who doesn't want to wait for the signal.</returns>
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
