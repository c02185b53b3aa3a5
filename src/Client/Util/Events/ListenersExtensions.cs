namespace Kestrune.Client.Util;

/// <summary>Subscribes to events by their names: <c>listeners.Add(player, nameof(player.onLevelUpdate), Refresh)</c>.</summary>
public static class ListenersExtensions
{
    public static void Add(this Listeners bag, object dispatcher, string name, Action listener) =>
        bag.Add(dispatcher, name, (Delegate)listener);

    public static void Add<T>(this Listeners bag, object dispatcher, string name, Action<T> listener) =>
        bag.Add(dispatcher, name, (Delegate)listener);

    /// <summary>Subscribes to an event with any number of arguments.</summary>
    public static void Add(this Listeners bag, object dispatcher, string name, Delegate listener)
    {
        var member = EventAccess.Resolve(dispatcher, name, listener);
        bag.Register(listener, () => member.Add(dispatcher, listener), () => member.Remove(dispatcher, listener));
    }

    public static void AddOnce(this Listeners bag, object dispatcher, string name, Action listener)
    {
        var member = EventAccess.Resolve(dispatcher, name, listener);
        bag.Register(listener, () => member.Add(dispatcher, Once), () => member.Remove(dispatcher, Once));

        void Once()
        {
            member.Remove(dispatcher, Once);
            listener();
        }
    }

    public static void AddOnce<T>(this Listeners bag, object dispatcher, string name, Action<T> listener)
    {
        var member = EventAccess.Resolve(dispatcher, name, listener);
        bag.Register(listener, () => member.Add(dispatcher, Once), () => member.Remove(dispatcher, Once));

        void Once(T value)
        {
            member.Remove(dispatcher, Once);
            listener(value);
        }
    }
}
