namespace Kestrune.Client.Util;

/// <summary>
/// Callbacks that wait for an answer, such as the reply to a message. Each is called once, when its key is answered.
/// </summary>
public sealed class CallbackMap<TKey, TEvent>
    where TKey : notnull
{
    private readonly Dictionary<TKey, Action<TEvent>?> _callbackMap = [];

    public bool isEmpty => _callbackMap.Count == 0;

    public void AddCallback(TKey key, Action<TEvent>? callback) =>
        _callbackMap[key] = _callbackMap.GetValueOrDefault(key) + callback;

    /// <summary>Calls all callbacks of a key. Callbacks that are added during the call wait for the next answer.</summary>
    /// <returns>Whether an answer to the key was awaited, with or without a callback.</returns>
    public bool Invoke(TKey key, TEvent data)
    {
        if (!_callbackMap.Remove(key, out var callbacks))
            return false;
        callbacks?.Invoke(data);
        return true;
    }

    public bool Contains(TKey key) => _callbackMap.ContainsKey(key);

    /// <summary>
    /// The keys whose answers are awaited. A loop that calls <see cref="Invoke"/> needs a copy, since callbacks can add keys.
    /// </summary>
    public IReadOnlyCollection<TKey> GetKeys() => _callbackMap.Keys;

    public void Clear() => _callbackMap.Clear();
}
