namespace Kestrune.Client.Util;

/// <summary>
/// The subscriptions of one owner, which can all be ended or paused with one call. The owner can subscribe to signals, to events
/// by their names, and to properties that hold a callback.
/// </summary>
public sealed class Listeners
{
    private readonly List<Slot> _slots = [];

    public int listenerCount => _slots.Count;

    public void Add(Signal dispatcher, Action listener) =>
        Register(listener, () => dispatcher.Add(listener), () => dispatcher.Remove(listener), dispatcher);

    public void Add<T>(Signal<T> dispatcher, Action<T> listener) =>
        Register(listener, () => dispatcher.Add(listener), () => dispatcher.Remove(listener), dispatcher);

    public void Add(Func<Action?> get, Action<Action?> set, Action listener) =>
        Register(listener, () => set(get() + listener), () => set(get() - listener));

    public void Add<T>(Func<Action<T>?> get, Action<Action<T>?> set, Action<T> listener) =>
        Register(listener, () => set(get() + listener), () => set(get() - listener));

    /// <summary>Adds a subscription that ends at its first call. <see cref="Enable()"/> starts it again.</summary>
    public void AddOnce(Signal dispatcher, Action listener)
    {
        Register(listener, () => dispatcher.Add(Once), () => dispatcher.Remove(Once), dispatcher);

        void Once()
        {
            dispatcher.Remove(Once);
            listener();
        }
    }

    public void AddOnce<T>(Signal<T> dispatcher, Action<T> listener)
    {
        Register(listener, () => dispatcher.Add(Once), () => dispatcher.Remove(Once), dispatcher);

        void Once(T value)
        {
            dispatcher.Remove(Once);
            listener(value);
        }
    }

    public void AddOnce(Func<Action?> get, Action<Action?> set, Action listener)
    {
        Register(listener, () => set(get() + Once), () => set(get() - Once));

        void Once()
        {
            set(get() - Once);
            listener();
        }
    }

    public void AddOnce<T>(Func<Action<T>?> get, Action<Action<T>?> set, Action<T> listener)
    {
        Register(listener, () => set(get() + Once), () => set(get() - Once));

        void Once(T value)
        {
            set(get() - Once);
            listener(value);
        }
    }

    /// <summary>Adds a subscription, and starts it.</summary>
    /// <param name="listener">The callback, by which the subscription can be paused or removed.</param>
    /// <param name="attach">Starts the subscription, also after a pause.</param>
    /// <param name="detach">Ends or pauses the subscription.</param>
    /// <param name="dispatcher">The signal of the subscription; null for an event or a property.</param>
    public void Register(Delegate listener, Action attach, Action detach, object? dispatcher = null)
    {
        _slots.Add(new Slot(listener, attach, detach, dispatcher));
        attach();
    }

    /// <summary>Ends all subscriptions.</summary>
    public void Remove() => Remove(_ => true);

    public void Remove(Action listener) => Remove(slot => slot.Listener.Equals(listener));

    public void Remove<T>(Action<T> listener) => Remove(slot => slot.Listener.Equals(listener));

    public void Remove(Signal dispatcher) => Remove(slot => slot.Dispatcher == dispatcher);

    public void Remove<T>(Signal<T> dispatcher) => Remove(slot => slot.Dispatcher == dispatcher);

    /// <summary>
    /// Starts all subscriptions again after <see cref="Disable()"/>. A callback that wasn't paused is called twice from then on.
    /// </summary>
    public void Enable() => Each(_ => true, slot => slot.Attach());

    public void Enable(Action listener) => Each(slot => slot.Listener.Equals(listener), slot => slot.Attach());

    public void Enable<T>(Action<T> listener) => Each(slot => slot.Listener.Equals(listener), slot => slot.Attach());

    /// <summary>Pauses all subscriptions until <see cref="Enable()"/> is called.</summary>
    public void Disable() => Each(_ => true, slot => slot.Detach());

    public void Disable(Action listener) => Each(slot => slot.Listener.Equals(listener), slot => slot.Detach());

    public void Disable<T>(Action<T> listener) => Each(slot => slot.Listener.Equals(listener), slot => slot.Detach());

    public bool Contains(Delegate listener) => _slots.Exists(slot => slot.Listener.Equals(listener));

    private void Remove(Predicate<Slot> which)
    {
        var removed = _slots.FindAll(which);
        _slots.RemoveAll(which);
        removed.ForEach(slot => slot.Detach());
    }

    private void Each(Predicate<Slot> which, Action<Slot> action) => _slots.FindAll(which).ForEach(action);

    private sealed class Slot(Delegate listener, Action attach, Action detach, object? dispatcher)
    {
        public Delegate Listener => listener;

        public object? Dispatcher => dispatcher;

        public void Attach() => attach();

        public void Detach() => detach();
    }
}
