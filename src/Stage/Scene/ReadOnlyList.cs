using System.Collections;

namespace Kestrune.Stage;

/// <summary>
/// A list that only its owner can change. It is a struct, so that looping over it allocates nothing: each frame does this
/// thousands of times.
/// </summary>
public readonly struct ReadOnlyList<T>(List<T> items) : IReadOnlyList<T>
{
    public int Count => items.Count;

    public T this[int index] => items[index];

    public List<T>.Enumerator GetEnumerator() => items.GetEnumerator();

    IEnumerator<T> IEnumerable<T>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
