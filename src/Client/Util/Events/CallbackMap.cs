namespace Kestrune.Client.Util;

/// <summary>Callbacks that wait under a key for its answer; the answer calls them once and forgets them.</summary>
public sealed class CallbackMap<TKey, TEvent>
    where TKey : notnull
{
    private readonly Dictionary<TKey, Action<TEvent>?> _callbackMap = [];

    public bool isEmpty => _callbackMap.Count == 0;

    public void AddCallback(TKey key, Action<TEvent>? callback) =>
        _callbackMap[key] = _callbackMap.GetValueOrDefault(key) + callback;

    /// <summary>Callbacks that are added meanwhile wait for the next answer.</summary>
    /// <returns>Whether anybody waited.</returns>
    public bool Invoke(TKey key, TEvent data)
    {
        if (!_callbackMap.Remove(key, out var callbacks))
            return false;
        callbacks?.Invoke(data);
        return true;
    }

    public bool Contains(TKey key) => _callbackMap.ContainsKey(key);

    /// <summary>A view of the map: copy it before answering.</summary>
    public IReadOnlyCollection<TKey> GetKeys() => _callbackMap.Keys;

    public void Clear() => _callbackMap.Clear();
}
