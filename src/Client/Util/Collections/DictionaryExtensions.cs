namespace Kestrune.Client.Util;

/// <summary>
/// Reads dictionaries with a default value, refills them in place, and merges them without replacing anything.
/// </summary>
public static class DictionaryExtensions
{
    public static TValue? GetOrDefault<TKey, TValue>(this IReadOnlyDictionary<TKey, TValue> self, TKey key) =>
        self.TryGetValue(key, out var value) ? value : default;

    public static TValue GetOrDefault<TKey, TValue>(
        this IReadOnlyDictionary<TKey, TValue> self,
        TKey key,
        TValue defaultValue
    ) => self.TryGetValue(key, out var value) ? value : defaultValue;

    public static Dictionary<TKey, TValue> Reset<TKey, TValue>(
        this Dictionary<TKey, TValue>? self,
        IReadOnlyDictionary<TKey, TValue>? newValue = null
    )
        where TKey : notnull
    {
        self ??= [];
        self.Clear();
        foreach (var (key, value) in newValue ?? new Dictionary<TKey, TValue>())
            self.Add(key, value);
        return self;
    }

    /// <summary>Adds the entries of another dictionary. Keys that exist already keep their values.</summary>
    public static Dictionary<TKey, TValue> AddWithDuplicationProtection<TKey, TValue>(
        this Dictionary<TKey, TValue>? self,
        IReadOnlyDictionary<TKey, TValue>? addedData,
        bool suppressErrors = false
    )
        where TKey : notnull
    {
        self ??= [];
        foreach (var (key, value) in addedData ?? new Dictionary<TKey, TValue>())
            if (!self.TryAdd(key, value) && !suppressErrors)
                QuillmarLogger.Error($"{nameof(AddWithDuplicationProtection)} object with the key:{key} already exist");
        return self;
    }
}
