using System.Diagnostics.CodeAnalysis;

namespace Kestrune.Client.Util;

/// <summary>Pairs that can be found by their keys and by their values. Both are unique.</summary>
public class BiDictionary<TFirst, TSecond> : Dictionary<TFirst, TSecond>
    where TFirst : notnull
    where TSecond : notnull
{
    private readonly Dictionary<TSecond, TFirst> _ValueKey = [];

    public Dictionary<TFirst, TSecond> KeyValue => this;

    public Dictionary<TSecond, TFirst> ValueKey => _ValueKey;

    /// <summary>The value of a key. Setting it replaces the value; the key has to exist.</summary>
    public new TSecond this[TFirst key]
    {
        get => base[key];
        set
        {
            var old = base[key];
            if (EqualityComparer<TSecond>.Default.Equals(old, value))
                return;
            _ValueKey.Add(value, key);
            _ValueKey.Remove(old);
            base[key] = value;
        }
    }

    /// <summary>The key of a value. Setting it replaces the key; the value has to exist.</summary>
    public TFirst this[TSecond val]
    {
        get => _ValueKey[val];
        set
        {
            var old = _ValueKey[val];
            if (EqualityComparer<TFirst>.Default.Equals(old, value))
                return;
            base.Add(value, val);
            base.Remove(old);
            _ValueKey[val] = value;
        }
    }

    /// <exception cref="ArgumentException">The key or the value exists already; nothing was changed.</exception>
    public new void Add(TFirst key, TSecond value)
    {
        base.Add(key, value);
        if (_ValueKey.TryAdd(value, key))
            return;
        base.Remove(key);
        throw new ArgumentException($"{value} belongs to {_ValueKey[value]} already");
    }

    public bool TryGetValue(TSecond value, [MaybeNullWhen(false)] out TFirst key) =>
        _ValueKey.TryGetValue(value, out key);

    public bool Contains(KeyValuePair<TFirst, TSecond> item) =>
        ContainsKey(item.Key) && _ValueKey.ContainsKey(item.Value);

    public bool Remove(KeyValuePair<TFirst, TSecond> item) => base.Remove(item.Key) & _ValueKey.Remove(item.Value);

    /// <exception cref="KeyNotFoundException">The key doesn't exist.</exception>
    public new bool Remove(TFirst key) => _ValueKey.Remove(base[key]) & base.Remove(key);

    public new void Clear()
    {
        base.Clear();
        _ValueKey.Clear();
    }
}
