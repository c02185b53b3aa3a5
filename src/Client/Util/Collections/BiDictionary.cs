using System.Diagnostics.CodeAnalysis;

namespace Kestrune.Client.Util;

/// <summary>Pairs that are found from either side. Nothing on either side occurs twice.</summary>
public class BiDictionary<TFirst, TSecond> : Dictionary<TFirst, TSecond>
    where TFirst : notnull
    where TSecond : notnull
{
    private readonly Dictionary<TSecond, TFirst> _ValueKey = [];

    public Dictionary<TFirst, TSecond> KeyValue => this;

    public Dictionary<TSecond, TFirst> ValueKey => _ValueKey;

    /// <summary>Writing replaces the value of a key that is there.</summary>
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

    /// <summary>Writing gives a value that is there another key.</summary>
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

    /// <exception cref="ArgumentException">One of the two is there already; nothing has changed.</exception>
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

    /// <exception cref="KeyNotFoundException">There is no such key.</exception>
    public new bool Remove(TFirst key) => _ValueKey.Remove(base[key]) & base.Remove(key);

    public new void Clear()
    {
        base.Clear();
        _ValueKey.Clear();
    }
}
